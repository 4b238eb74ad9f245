// Circuits to build and to measure: cells, bulbs, a switch and a rheostat on a board, joined by
// leads. After every change the board is read as a network and solved by Kirchhoff's laws
// (network.h); the currents light the bulbs, burst them, and show on the meters.
#include "sims/electricity/ele_obvod/ele_obvod.h"

#include "common/art.h"
#include "common/backdrop.h"
#include "sims/electricity/ele_obvod/art.h"
#include "stage/palette.h"
#include "stage/stage.h"

namespace ele_obvod {

using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

Circuits::Circuits() : Module(sceneSize, 2) {
    drawTable(*this);
    buildArrowSlots();
    buildPanels();
    buildMeters();
    buildPlugs();
    buildSpares();
    addButtons();
    buildInfo();
    for (Item* upper : {&MCplochaBananky, &MCplochaSpojeni, &MCodstranit, ammeterCrosses[0],
                        ammeterCrosses[1], &MCinfo})
        raise(*upper);

    for (Item* untouched : {&MCdrat, &MCdratVA0, &MCdratVA1, &MCdratBananky, &MCtma, MCsvetlo[0],
                            MCsvetlo[1], MCsvetlo[2]})
        untouched->finger = stage::Finger::through;
    // The dark lies over the whole table, and lets through what one must still see.
    MCtma.art.fill(0x0A1020, 0.48)
        .rect(-kit::beyond, -kit::beyond, sceneSize.width + 2 * kit::beyond,
              sceneSize.height + 2 * kit::beyond)
        .endFill();
    for (Item* light : MCsvetlo) {
        constexpr double r = 32;  // px: of a bulb at half its current
        light->art.fill(
            stage::Gradient{.kind = stage::Gradient::radial,
                            .stops = {{0, 0xFFFFFF, 0.3}, {0.5, 0xFFFFFF, 0.25}, {1, 0xFFFFFF, 0}},
                            .box = {-r, -r, 2 * r, 2 * r}});
        light->art.circle(0, 0, r).endFill();
        light->blend = stage::Blend::screen;
        light->visible = false;
    }

    for (int i = 0; i < count(); ++i) hold(child(i), 2, 2);
    label(2, "s0");
    rule(2, [this] { nastaveni(); });
}

void Circuits::nastaveni() {
    auto& info = MCinfo.get<stage::Text>("info");
    const auto line = [&](const std::string& thing, const std::string& resistance) {
        const double width = stage::measure(thing + ": " + resistance, info.format()).width;
        return "\n" + thing + (width < info.width() ? ": " : ":\n") + resistance;
    };
    info.setText(
        language["suppose_for_simplicity"] +
        line(language["battery"], language["internal_resistance"] + " = 0 Ω") +
        line(language["bulb"], language["resistance"] + " = 7.5 Ω (" + language["constant"] + ")"));
    const stage::TextSize size = info.textSize();
    MCinfo.art.clear();
    kit::card(MCinfo.art, {0, 0, size.width + 12, size.height + 2}, 6);
    nacti(poleUlozeno[ulozeno]);
}

void Circuits::buildArrowSlots() {
    constexpr Point places[]{{36, -24}, {0, -8}, {-36, -24}, {0, -41}};  // px, of each arrow
    for (int i = 0; i < arrowSlotCount; ++i) {
        auto& place = MCplochaSipky.add<Film>(
            "MCsipky" + std::to_string(i), columnCount,
            [](stage::Drawing& art, int frame) { drawSlot(art, frame - 1); }, false);
        ArrowSlot slot{place, {}};
        for (int j = 0; j < 4; ++j) {
            Item& arrow = place.add("MCsipka" + std::to_string(j));
            arrow.moveTo(places[j]);
            drawTouchArea(arrow.art, 0, 0, j % 2 ? 36 : 40, j % 2 ? 30 : 50);
            drawArrow(arrow.art, 90 * j);
            arrow.handCursor = true;
            arrow.onTap = [this, i, j](auto&) {
                sipkyKlik(i, j);
                stage::Stage::now().skipSecondClick();  // the panel comes under the finger
            };
            slot.arrows[j] = &arrow;
        }
        arrowSlots.push_back(slot);
    }
}

void Circuits::buildPanels() {
    const auto toggles = [this](int panel) { return [this, panel] { toggle(panel); }; };
    Item& layer = MCplochaPanely;
    for (const int p : {baterka0, baterka1}) {
        panels[p] = &layer.add<Battery>(polePanelu[p], board, p, toggles(p));
    }
    for (const int p : {holder0, holder1, holder2}) {
        Item& light = *MCsvetlo[p - holder0];
        panels[p] = &layer.add<BulbHolder>(polePanelu[p], board, p, light, toggles(p));
    }
    panels[spinac] = &layer.add<Switch>(polePanelu[spinac], board, toggles(spinac));
    MCreostat = &layer.add<Rheostat>(polePanelu[rheostat], board, [this] { wiperMoved(); });
    panels[rheostat] = MCreostat;
    for (const int p : {spojka0, spojka1}) {
        panels[p] = &layer.add<Connector>(polePanelu[p], board, p);
    }
    for (BoardPanel* panel : panels) {
        panel->voltmetrKlik = [this](Jack jack) { voltmetrKlik(jack); };
    }
}

void Circuits::buildMeters() {
    for (const int m : {1, 0}) {
        meters[m] = &MCplochaMerak.add<Multimeter>("MCmerak" + std::to_string(m), m,
                                                   m == 0 ? Point{14, 386} : Point{62, 191});
        meters[m]->tlacitkoKlikVA = [this, m](Multimeter::Mode mode) { switchMeter(m, mode); };
        meters[m]->tlacitkoKlikZmena = [this, m] { turnMeter(m); };
    }
}

void Circuits::buildPlugs() {
    for (int i = 0; i < 2; ++i) {
        plugs[i] = &MCplochaBananky.add<Plug>(
            "MCbananek" + std::to_string(i), i,
            Plug::Events{.pressed = [this] { ukazatOdstranit(false); },
                         .jackAt = [this, i](Point p) { return findJack(p, plugs[1 - i]->zdirka); },
                         .moved = [this] { drawLooseLead(); },
                         .connected = [this, i](auto jack) { connectPlug(i, jack); }});
    }
}

// Beside the board lie the cells and the bulbs. What is in use leaves its place empty.
void Circuits::buildSpares() {
    constexpr int order[]{baterka0, baterka1, holder0, holder1, holder2};
    double y = 80;
    for (const int panel : order) {
        const bool isCell = isBattery(panel);
        const int ordinal = panel - (isCell ? baterka0 : holder0);
        // The first half of the pictures shows the part, the second its empty place.
        const int pictures = isCell ? 1 : 3;
        auto& film =
            add<Film>((isCell ? "MCclanek" : "MCzarovka") + std::to_string(ordinal), 2 * pictures,
                      [isCell, pictures](stage::Drawing& art, int frame) {
                          (isCell ? drawSpareCell : drawSpareBulb)(art, frame > pictures);
                      },
                      false);
        film.moveTo(609 + 0.08 * (y - 80), y);  // along the board's edge
        drawDots(film.pen, ordinal + 1, {0, 21});
        film.handCursor = true;
        film.onTap = [this, panel](auto&) { toggle(panel); };
        (isCell ? MCclanek[ordinal] : MCzarovka[ordinal]) = &film;
        y += 41;
    }
}

void Circuits::buildInfo() {
    // Four lines in many languages: they end right above the plugs of the upper meter.
    MCinfo.moveTo(2, 5);
    const stage::TextFormat format{.size = 10.5, .colour = palette::ink};
    MCinfo.add<stage::Text>("info", "", format, 194.0, 0.0).moveTo(6, 1);
    MCinfo.visible = false;
}

// Lays a board out anew, with its leads and its meters.
void Circuits::nacti(const std::string& text) {
    board = readBoard(text);
    SPUSTITZNOVU = false;
    MCreostat->povolit = true;

    auto arrows = arrowSlots.begin();
    for (int row = 0; row < rowCount; ++row) {
        for (int column = 0; column < columnCount; ++column) {
            if (const std::optional<int> panel = board.POLE[row][column])
                panels[*panel]->nastavSouradnice(row, column);
            else
                arrows++->nastavSouradnice(row, column);
        }
    }
    nastavitSipky();

    for (Item* layer : {&MCdrat, &MCdratVA0, &MCdratVA1, &MCdratBananky}) layer->pen.clear();
    for (Item* mark : {&MCodstranit, ammeterCrosses[0], ammeterCrosses[1]}) mark->visible = false;
    MCpoleSpojeni.removeAll();
    marks.clear();
    for (std::size_t i = 0; i < board.spojeni.size(); ++i) addMarks();

    for (int m = 0; m < 2; ++m) {
        meters[m]->znovunastav();
        if (board.leadWith(m)) meters[m]->setMode(Multimeter::current);
        if (!board.poleVoltmetru[m].measures()) continue;
        nakresliDratMerakV(m);
        meters[m]->setMode(Multimeter::voltage);
    }

    for (Plug* plug : plugs) plug->vratitBananek(true);
    drawLooseLead();
    analyzovatObvody(true);
}

void Circuits::analyzovatObvody(bool keepMeters) {
    MCinfo.visible = false;
    zrusitProudyPotencialy();
    if (!keepMeters) {
        for (int m = 0; m < 2; ++m) vypni(m);
    }
    skryjVoltmetry();
    skryjAmpermetry();
    network.analyzovatObvody();
    for (int k = 0; k < 2; ++k) {
        if (network.obvody[k] != none) solve(k);
    }
    if (network.obvody[0] != none) return;  // then all of this is done
    nastavSvetlo();
    nastavSpojeni();
}

void Circuits::solve(int circuit) {
    const bool again = network.solve(circuit);
    nastavSvetlo();
    showPanels();
    if (again) {
        SPUSTITZNOVU = true;
        MCreostat->povolit = false;
        timer.start();
        return;
    }
    // Both meters: a voltmeter's second probe may be in the other circuit.
    for (int m = 0; m < 2; ++m) {
        if (measuredCircuit(m)) updateDisplay(m);
    }
    nastavSpojeni();
}

// The same circuits, with other resistances.
void Circuits::wiperMoved() {
    const auto [circuit02, circuit21] = board.rheostatCircuits;
    for (int k = 0; k < 2; ++k) {
        if (circuit02 != k && circuit21 != k) continue;
        solve(k);
        if (MCinfo.visible) nastavitProudyPotencialy();  // also when a bulb bursts
    }
}

void Circuits::cekat() {
    SPUSTITZNOVU = false;
    analyzovatObvody();
    MCreostat->povolit = true;
}

void Circuits::nastavSvetlo() { MCtma.alpha = network.darkness(); }

void Circuits::toggle(int panel) {
    Panel& p = board.panels[panel];
    p.praskla = false;
    p.conducts = !p.conducts;
    showPanels();
    analyzovatObvody();
}

void Circuits::showPanels() {
    for (BoardPanel* panel : panels) panel->show();
    for (int i = 0; i < 2; ++i) MCclanek[i]->goTo(board.panels[baterka0 + i].conducts ? 2 : 1);
    for (int i = 0; i < 3; ++i) {
        const Panel& p = board.panels[holder0 + i];
        MCzarovka[i]->goTo(i + (p.conducts || p.praskla ? 4 : 1));
    }
}

const stage::Registration here = stage::simulation<Circuits>("ele_obvod");

}  // namespace ele_obvod
