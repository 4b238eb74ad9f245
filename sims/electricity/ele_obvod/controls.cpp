#include "common/art.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "sims/electricity/ele_obvod/art.h"
#include "sims/electricity/ele_obvod/ele_obvod.h"
#include "stage/palette.h"
#include "stage/stage.h"

namespace ele_obvod {

using stage::Drawing;
using stage::Item;
namespace palette = stage::palette;

namespace {

constexpr int boardCount = int(poleUlozeno.size());

// Signs of the buttons, around (0, 0) in a circle of radius 1.

// An empty sheet with a plus.
void drawNewSign(Drawing& d) {
    d.fill(palette::card)
        .polygon({{-0.38, -0.55}, {0.14, -0.55}, {0.38, -0.3}, {0.38, 0.55}, {-0.38, 0.55}});
    d.endFill().line(0.1, palette::blueButton);
    d.moveTo(0, -0.12).lineTo(0, 0.36).moveTo(-0.24, 0.12).lineTo(0.24, 0.12).noLine();
}
// A cross, as it then lies on the leads.
void drawRemoveSign(Drawing& d) {
    d.line(0.16, palette::card)
        .moveTo(-0.4, -0.4)
        .lineTo(0.4, 0.4)
        .moveTo(-0.4, 0.4)
        .lineTo(0.4, -0.4)
        .noLine();
}
}  // namespace

void ArrowSlot::nastavSouradnice(int row, int column) {
    radek = row;
    sloupec = column;
    item.moveTo(poziceX[row][column], poziceY[row]);
    item.setScale(pomery[row]);
    item.goTo(column + 1);
}

void Circuits::addButtons() {
    constexpr double size = 36, y = 354, gap = 5;
    double x = 176;
    kit::card(add("toolbar").art, {170, y - 6, 301, size + 12}, 10);
    const auto addButton = [&](const char* name, stage::Colour colour, void (*sign)(Drawing&),
                               std::function<void()> tapped) {
        kit::addRoundButton(*this, name, colour, sign, x, y, size).onTap =
            [tapped = std::move(tapped)](auto&) { tapped(); };
        x += size + gap;
    };
    const auto addArrow = [&](const char* name, int direction) {
        kit::addArrowButton(*this, name, direction > 0, x, y, size, size).onTap =
            [this, direction](auto&) { changeBoard(direction); };
        x += size + gap;
    };
    addArrow("bTlacitkoVpred", -1);  // to the board before
    textPoradi = &add<stage::Text>(
        "textPoradi", "1",
        stage::TextFormat{
            .size = 20, .colour = palette::ink, .bold = true, .align = stage::TextFormat::centre});
    textPoradi->moveTo(x + 6, y + 6);
    x += 17;
    addArrow("bTlacitkoZpet", 1);  // to the next one
    x += 6;
    kit::addRunButton(*this, "bTlacitkoReOpen", kit::Run::again, x, y, size).onTap = [this](auto&) {
        changeBoard(0);
    };
    x += size + gap;
    addButton("bTlacitkoNew", palette::blueButton, drawNewSign,
              [this] { nacti(withoutLeads(poleUlozeno[ulozeno])); });
    x += 19;  // clear of what lays the board out anew
    addButton("bOdstranit", palette::halt, drawRemoveSign, [this] {
        if (MCinfo.visible) tlacitkoKlikInfo();
        ukazatOdstranit(!ODSTRANIT);
        skryjAmpermetry();
    });
    kit::addTheoryButton(*this, "bInfo", x, y, size).onTap = [this](auto&) { tlacitkoKlikInfo(); };
    kit::addLogoButton(*this, x + size + gap + 6, y, size, true);  // beside the card

    for (Item* mark : {&MCodstranit, ammeterCrosses[0], ammeterCrosses[1]}) {
        drawCross(mark->art);
        mark->handCursor = true;
    }
    MCodstranit.onTap = [this](auto&) { tlacitkoKlikPoloOdstranit(); };
    for (int m = 0; m < 2; ++m) {
        ammeterCrosses[m]->onTap = [this, m](auto&) { removeAmmeter(m); };
        // On the beginning of its black lead.
        ammeterCrosses[m]->moveTo(meters[m]->place() + stage::Point{82, -184} * meters[m]->scale);
    }
}

void Circuits::changeBoard(int step) {
    ulozeno = (ulozeno + step + boardCount) % boardCount;
    textPoradi->setText(std::to_string(ulozeno + 1));
    nacti(poleUlozeno[ulozeno]);
}

// --- Panels are moved into the empty slot beside them.

namespace {

struct Slot {
    int row, column;
    bool isOnBoard() const {
        return row >= 0 && row < rowCount && column >= 0 && column < columnCount;
    }
};

Slot neighbour(const ArrowSlot& slot, int arrow) {
    constexpr Slot directions[]{{0, 1}, {-1, 0}, {0, -1}, {1, 0}};
    return {slot.radek + directions[arrow].row, slot.sloupec + directions[arrow].column};
}

}  // namespace

void Circuits::nastavitSipky() {
    for (ArrowSlot& slot : arrowSlots) {
        for (int i = 0; i < 4; ++i) {
            const Slot beside = neighbour(slot, i);
            slot.arrows[i]->visible =
                beside.isOnBoard() && board.POLE[beside.row][beside.column].has_value();
        }
    }
}

void Circuits::sipkyKlik(int slot, int arrow) {
    ArrowSlot& empty = arrowSlots[slot];
    const Slot target = neighbour(empty, arrow), here{empty.radek, empty.sloupec};
    ODSTRANIT = false;
    std::swap(board.POLE[here.row][here.column], board.POLE[target.row][target.column]);
    const int panel = *board.POLE[here.row][here.column];
    empty.nastavSouradnice(target.row, target.column);
    panels[panel]->nastavSouradnice(here.row, here.column);
    nastavitSipky();

    nastavSpojeni();
    drawLooseLead();
    for (int m = 0; m < 2; ++m) {
        if (board.poleVoltmetru[m].odkud) nakresliDratMerakV(m);
    }
}

// --- What the board says in numbers.

void Circuits::tlacitkoKlikInfo() {
    MCinfo.visible = !MCinfo.visible;
    ODSTRANIT = false;  // the marks on the leads lie where the numbers go
    skryjAmpermetry();
    zrusitProudyPotencialy();
    nastavSpojeni();
}

void Circuits::nastavitProudyPotencialy() {
    for (const Branch& branch : network.poleVETVI) {
        for (const auto& [first, second, lead] : branch.vetev) {
            for (const Jack jack : {first, second})
                panels[jack.panel]->showVoltage(jack.zdirka, board.potencial(jack));
            if (!lead) continue;
            // No number where a meter is, or where its mark lies.
            LeadMarks& mark = marks[*lead];
            if (board.spojeni[*lead].merakA || mark.ampermetr.visible)
                mark.proudy.visible = false;
            else
                mark.showCurrent(board.spojeni[*lead].proud);
        }
    }
}

void Circuits::zrusitProudyPotencialy() {
    for (BoardPanel* panel : panels) panel->hideVoltages();
    for (LeadMarks& mark : marks) mark.proudy.visible = false;
}

// --- Leads that can be taken away carry a red cross: always those outside every circuit.

void Circuits::ukazatOdstranit(bool show) {
    ODSTRANIT = show;
    for (std::size_t i = 0; i < board.spojeni.size(); ++i) {
        const Lead& lead = board.spojeni[i];
        if (!lead.aktivni) continue;
        marks[i].odstranit.visible = !lead.merakA && (show || !lead.obvod);
        if (lead.merakA) ammeterCrosses[*lead.merakA]->visible = show;
    }
    if (board.freeEnd) MCodstranit.visible = show;
    if (show) skryjVoltmetry();
}

void Circuits::tlacitkoKlikPoloOdstranit() {
    MCodstranit.visible = false;
    board.freeEnd.reset();
    for (Plug* plug : plugs) {
        if (plug->zdirka) plug->vratitBananek(false);
    }
    showPanels();
    drawLooseLead();
    stage::Stage::now().skipSecondClick();  // an arrow may lie below the mark
}

void Circuits::skryjVoltmetry() {
    for (BoardPanel* panel : panels) panel->skryjVoltmetry();
}

void Circuits::skryjAmpermetry() {
    for (LeadMarks& mark : marks) mark.ampermetr.visible = false;
}

}  // namespace ele_obvod
