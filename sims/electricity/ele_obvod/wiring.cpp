#include <algorithm>
#include <cmath>

#include "sims/electricity/ele_obvod/art.h"
#include "sims/electricity/ele_obvod/ele_obvod.h"
#include "stage/stage.h"

namespace ele_obvod {

using stage::Point;

// --- The pair of plugs lays a lead: the one into a jack, then the other.

// The jack that takes a plug from this place, but not the one where the other plug is.
std::optional<Jack> Circuits::findJack(Point p, std::optional<Jack> except) const {
    constexpr double blizko = 20;  // px: so near is near enough
    for (const BoardPanel* panel : panels) {
        for (int i = 0; i < jackCount(panel->panel); ++i) {
            const Point middle = panel->place() + plugTop(panel->panel, i), d = p - middle;
            const Jack jack{panel->panel, i};
            if (std::abs(d.x) < blizko && std::abs(d.y) < blizko && jack != except) return jack;
        }
    }
    return {};
}

void Circuits::connectPlug(int ordinal, std::optional<Jack> jack) {
    Plug &plug = *plugs[ordinal], &other = *plugs[1 - ordinal];
    if (jack && other.zdirka) {
        const Jack first = *other.zdirka;
        plug.vratitBananek(false);
        other.vratitBananek(false);
        board.freeEnd.reset();
        drawLooseLead();
        if (board.existujeAktivniVodic(*jack, first)) {
            showPanels();
            return;
        }
        board.layLead(*jack, first);
        if (marks.size() < board.spojeni.size()) addMarks();
        showLead(*board.existujeAktivniVodic(*jack, first));  // also when a bulb bursts at once
        analyzovatObvody();
        return;
    }
    if (jack) {
        board.freeEnd = jack;
        showPanels();
    } else if (!other.zdirka || plug.souradnice.y > frontY) {
        plug.vratitBananek(false);  // it never stays on a button
    }
    drawLooseLead();
}

// The lead of the plug pair: from the jack with the one plug to the other, or between both.
void Circuits::drawLooseLead() {
    MCdratBananky.pen.clear();
    const Plug &first = *plugs[0], &second = *plugs[1];
    if (!board.freeEnd) {
        drawLead(MCdratBananky.pen, fromLoosePlug(first.souradnice),
                 fromLoosePlug(second.souradnice), green, 1.5);
        return;
    }
    const Plug& loose = first.zdirka ? second : first;
    const LeadEnd a = fromJack(*panels[board.freeEnd->panel], board.freeEnd->zdirka),
                  b = fromLoosePlug(loose.souradnice);
    drawLead(MCdratBananky.pen, a, b, green);
    const Point middle = leadMiddle(a, b);
    MCodstranit.moveTo(middle.x, std::max(middle.y, 10.0));
}

// --- Laid leads

void Circuits::addMarks() {
    const int i = int(marks.size());
    marks.emplace_back(
        MCpoleSpojeni, i, [this, i] { insertAmmeter(i); }, [this, i] { removeLead(i); });
}

void Circuits::removeLead(int lead) {
    board.odstranitSpojeni(lead);
    marks[lead].odstranit.visible = marks[lead].ampermetr.visible = false;
    analyzovatObvody();
    stage::Stage::now().skipSecondClick();  // an arrow may lie below the mark
}

// From the back to the front; side by side, the later one lies above.
std::vector<int> Circuits::vytvoritSerazenePole() const {
    std::vector<int> leads;
    for (std::size_t i = 0; i < board.spojeni.size(); ++i) leads.push_back(int(i));
    const auto depth = [this](int i) {
        const Lead& lead = board.spojeni[i];
        return panels[lead.odkud.panel]->radek + panels[lead.kam.panel]->radek;
    };
    std::stable_sort(leads.begin(), leads.end(), [&](int a, int b) { return depth(a) > depth(b); });
    return leads;
}

// Draws all leads anew, and shows the panels with what is plugged in now. Where numbers are shown,
// those that a meter hid come back.
void Circuits::nastavSpojeni() {
    MCdrat.pen.clear();
    markPlaces.clear();
    for (stage::Item* layer : {&MCdrat, &MCdratVA0, &MCdratVA1})
        layer->alpha = MCinfo.visible ? 0.2 : 1;
    for (const int i : vytvoritSerazenePole()) {
        const Lead& lead = board.spojeni[i];
        marks[i].odstranit.visible = false;
        if (!lead.aktivni) continue;
        if (lead.merakA)
            nakresliDratMerakA(i);
        else
            showLead(i);
    }
    showPanels();
    ukazatOdstranit(ODSTRANIT);
    if (MCinfo.visible) nastavitProudyPotencialy();
}

// Where a lead's marks go: to its middle, or to where on its way they are clear of other things.
Point Circuits::freePlace(const LeadEnd& a, const LeadEnd& b, bool inCircuit) const {
    struct Thing {
        Point middle;
        double beside, above;  // px: a mark with its label is clear this far beside it or above it
    };
    std::vector<Thing> things;
    for (const Point mark : markPlaces) things.push_back({mark, 48, 24});
    for (const stage::Film* cell : MCclanek) things.push_back({cell->place(), 26, 26});
    for (const stage::Film* bulb : MCzarovka) things.push_back({bulb->place(), 26, 26});
    for (const BoardPanel* panel : panels) {
        if (isHolder(panel->panel))
            things.push_back({panel->place() + glassMiddle * panel->scaleX, 38, 22});
        if (panel->panel == rheostat)
            things.push_back({panel->place() + Point{0, windingY} * panel->scaleX, 74, 20});
        // Plugs, with their voltages below them.
        for (int jack = 0; jack < jackCount(panel->panel); ++jack)
            things.push_back({panel->leadStart(jack) + Point{0, 17}, 42, 27});
    }

    // Outside every circuit a lead always has its cross, also while a panel is to be moved: it
    // stays clear of the thumb on another cross, a cell, a bulb, the switch or an arrow.
    if (!inCircuit) {
        for (const Point mark : markPlaces) things.push_back({mark, 36, 36});
        for (const BoardPanel* panel : panels) {
            if (!isConnector(panel->panel) && panel->panel != rheostat)
                things.push_back({panel->place() + Point{0, -24} * panel->scaleX, 40, 34});
        }
        for (const ArrowSlot& slot : arrowSlots) {
            for (const stage::Item* arrow : slot.arrows) {
                if (arrow->visible)
                    things.push_back(
                        {slot.item.place() + arrow->place() * slot.item.scaleX, 36, 36});
            }
        }
    }

    Point best;
    double most = -1;
    for (int i = 0; i <= 18; ++i) {  // ever further from the middle, to both sides in turn
        const double way = 0.5 + (i % 2 ? -0.04 : 0.04) * ((i + 1) / 2);
        Point p = leadPoint(a, b, way);
        if (!inCircuit) p.y = std::max(p.y, 10.0);  // the cross stays in sight
        double clearance = 1;                       // below 1 it would touch something
        for (const Thing& thing : things) {
            const Point d = p - thing.middle;
            clearance = std::min(
                clearance, std::max(std::abs(d.x) / thing.beside, std::abs(d.y) / thing.above));
        }
        if (clearance <= most) continue;
        most = clearance;
        best = p;
    }
    return best;
}

void Circuits::showLead(int lead) {
    const Lead& laid = board.spojeni[lead];
    const auto ends = [&](double height) {
        return std::pair{fromJack(*panels[laid.odkud.panel], laid.odkud.zdirka, height),
                         fromJack(*panels[laid.kam.panel], laid.kam.zdirka, height)};
    };
    auto [a, b] = ends(rise);
    if (leadMiddle(a, b).y < 0) std::tie(a, b) = ends(rise / 2);  // it would leave the scene
    marks[lead].placeAt(freePlace(a, b, laid.obvod.has_value()));
    markPlaces.push_back(marks[lead].odstranit.place());
    drawLead(MCdrat.pen, a, b, std::abs(laid.proud) > PROUDMAX ? overloaded : green);
}

}  // namespace ele_obvod
