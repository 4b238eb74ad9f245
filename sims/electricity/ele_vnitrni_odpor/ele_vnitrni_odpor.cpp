// The internal resistance of a source: the same resistor on an ideal source and on real cells,
// I = U / R against I = U / (R + Ri).
#include <array>
#include <vector>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/number_text.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "sims/electricity/common/instrument.h"
#include "sims/electricity/common/resistance.h"
#include "sims/electricity/common/voltage_letters.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace ele_vnitrni_odpor {
namespace {

using stage::Film;
using stage::Item;
namespace palette = stage::palette;

// Cells of 1.5 V and 1 ohm: one, two in a row for 3 V, or two side by side. In a row they have
// twice the resistance of one, side by side half of it.
struct Source {
    double NAPETI = 1.5;  // V
    int POCET = 1;        // cells at 1.5 V, side by side

    double Ri() const { return NAPETI == 3 ? 2 : POCET == 2 ? 0.5 : 1; }  // ohms
};

constexpr double halfX = 320;               // px: where the real source's half begins
constexpr double minusX = 10, plusX = 310;  // px: the upright leads on either side of a half
// Letters, values and drawn parts of a quantity have its colour.
constexpr stage::Colour voltageColour = 0xD64541, resistanceColour = 0x2E9E5B,
                        currentColour = 0x2367C9, internalColour = 0x8E44AD;

// The voltmeters and the ideal source: their sockets stand on either side of the display.
kit::Instrument::Look instrument(stage::Colour colour, const char* digits, int digitCount,
                                 double room = 0) {
    return {.material = colour,
            .display = digits,
            .digits = digitCount,
            .unit = "MCjednotkaV",
            .units = {"V"},
            .sockets = {{"−", kit::toMinus}, {"+", kit::toPlus}},
            .room = room,
            .atItsEnds = true,
            .letters = palette::card};
}
const kit::Instrument::Look voltmeter = instrument(0x3C6E9F, "MCdisplay", 4);

// The ideal source's selector points at the chosen voltage.
void drawSelector(stage::Drawing& art, int frame) {
    const stage::TextFormat marks{.size = 11, .colour = palette::card, .bold = true};
    art.add(stage::outlines("1.5", marks), stage::at(-30, -6.5));
    art.add(stage::outlines("3", marks), stage::at(14, -6.5));
    kit::ball(art, 0, 0, 9, 0x3A4653);
    art.line(3, 0xFFFFFF).moveTo(0, 0).lineTo(frame == 1 ? -6 : 6, 0).noLine();
}

// A real cell: on the way to its minus there is a resistance.
kit::Ends drawCell(stage::Drawing& art) {
    constexpr stage::Rect cell{0, 0, 128, 30}, resistance{24, 5, 32, 20};
    constexpr double axis = cell.height / 2;
    const kit::Ends ends = kit::battery(art, cell);
    art.line(1.5, internalColour)
        .fill(palette::card)
        .rect(resistance.x, resistance.y, resistance.width, resistance.height);
    art.endFill().noLine();
    const stage::Drawing sign = stage::formula("1 [Ω]", 14, internalColour);
    const stage::Rect box = sign.bounds();
    art.add(sign, stage::at(resistance.x + (resistance.width - box.width) / 2 - box.x,
                            axis - box.height / 2 - box.y));
    const stage::TextFormat format{.size = 13, .colour = palette::card, .bold = true};
    art.add(stage::outlines("1.5 V", format),
            stage::at(60, axis - stage::measure("1.5 V", format).height / 2));
    return ends;
}

class InternalResistance : public stage::Module {
public:
    InternalResistance();

private:
    struct Circuit {  // ideal on the left, real on the right
        kit::Ammeter ammeter;
        kit::Instrument voltmeter;
        kit::ResistorWithDisplay resistor;
    };
    stage::Button& addChoice(const char* name, const char* label, double x, double width,
                             std::function<void()> work);
    stage::Button& addCountChoice(const char* name, const char* label, std::function<void()> work);
    void drawCircuits();
    void buildCells();
    void buildBoard();
    void buildPage(Item& page, const char* law);
    void turnBoard();  // to the other page, which lies over the other source
    void placeBoard();
    stage::Text& addInserted(Item& page, const char* name, double x, double y, stage::Colour);
    stage::Text& addReadout(Item& page, const char* name, const char* quantity, double x, double y,
                            stage::Colour);
    void showCells();
    void vypocitejMeraky();  // what the meters and the board show

    Source source;
    bool sideBySide = false;  // at 1.5 V even a single cell stands in the places side by side

    // From bottom to top: the leads, the things.
    Item& leads = add("leads");
    // The leads to the cells. MCvodiceSer: to one or two in a row; MCvodiceSer3: to two there;
    // MCvodiceSer15: to one there. MCvodicePar, MCvodicePar15: to the places side by side;
    // MCvodicePar2x15: to the second cell there.
    Item &MCvodiceSer = add("MCvodiceSer"), &MCvodiceSer3 = add("MCvodiceSer3"),
         &MCvodiceSer15 = add("MCvodiceSer15"), &MCvodicePar = add("MCvodicePar"),
         &MCvodicePar15 = add("MCvodicePar15"), &MCvodicePar2x15 = add("MCvodicePar2x15");
    Circuit ideal{{*this, "MCdisplayA1", {190, 8}, kit::Ammeter::plain},
                  {*this, "MCdisplayV1", {92, 282}, voltmeter},
                  {*this, "MCrezistorL", 24, 30}};
    Circuit real{{*this, "MCdisplayA2", {halfX + 186, 8}, kit::Ammeter::plain},
                 {*this, "MCdisplayV2", {halfX + 92, 282}, voltmeter},
                 {*this, "MCrezistorR", halfX + 24, 30}};
    kit::Instrument MCzdroj{*this, "MCzdroj", {108, 200}, instrument(0x55616E, "MCnapeti", 2, 16)};
    Film& MCjezdecZdroj = MCzdroj.item.add<Film>("MCjezdecZdroj", 2, drawSelector, false);
    std::array<Item*, 4> cells;  // MCclanekS1, S2, P1, P2
    // Each shows what is chosen, and a tap changes it: the voltage, the number of cells.
    stage::Button &tlacitko15, &tlacitko3, &tlacitko1, &tlacitko2;
    kit::ResistanceControls resistance{*this, 50, 370, 10, [this] { vypocitejMeraky(); }};

    // The board, and its pages on the ideal and on the real source.
    Item& MCnastenka = add("MCnastenka");
    Item &MCnastenkaVlevo = MCnastenka.add("MCnastenkaVlevo"),
         &MCnastenkaVpravo = MCnastenka.add("MCnastenkaVpravo");
    kit::VoltageLetters voltageLetters;
    // The values on its pages.
    struct {
        stage::Text *Ue, *R, *I;
    } leftValues;
    struct {
        stage::Text *Ue, *U, *Ri, *R, *I, *insertedRi;
    } rightValues;
};

InternalResistance::InternalResistance()
    : Module({640, 400}),
      tlacitko15(addChoice("tlacitko15", "1.5 V", 358, 66,
                           [this] {
                               source.NAPETI = 3;
                               showCells();
                           })),
      tlacitko3(addChoice("tlacitko3", "3 V", 358, 66,
                          [this] {
                              source.NAPETI = 1.5;
                              sideBySide = source.POCET == 2;
                              showCells();
                          })),
      tlacitko1(addCountChoice("tlacitko1", "1 ×",
                               [this] {
                                   source.POCET = 2;
                                   sideBySide = true;
                                   showCells();
                               })),
      tlacitko2(addCountChoice("tlacitko2", "2 ×", [this] {
          source.POCET = 1;
          showCells();
      })) {
    drawCircuits();
    buildBoard();
    kit::addLogoButton(*this, 590, 350);
    kit::addTheoryButton(*this, "bNastenka", 520, 351, 38).onTap = [this](auto&) {
        MCnastenka.visible = !MCnastenka.visible;
        child("bZmenaV")->visible = MCnastenka.visible;
    };
    raise(MCnastenka);
    raise(*child("bZmenaV"));
    showCells();
}

stage::Button& InternalResistance::addChoice(const char* name, const char* label, double x,
                                             double width, std::function<void()> work) {
    auto& button = add<stage::Button>(name, label, width, 36.0);
    button.moveTo(x, 352);
    button.setFormat({.size = 17, .bold = true});
    button.onTap = [work = std::move(work)](auto&) { work(); };
    return button;
}

// A button with the number of cells, and a cell drawn behind it, where the label leaves room.
stage::Button& InternalResistance::addCountChoice(const char* name, const char* label,
                                                  std::function<void()> work) {
    stage::Button& button =
        addChoice(name, (std::string(label) + "\u2003\u2003").c_str(), 430, 82, std::move(work));
    Item& cell = button.add("cell");
    kit::battery(cell.art, {42, 11, 29, 13});
    cell.finger = stage::Finger::through;
    return button;
}

void InternalResistance::drawCircuits() {
    kit::room(*this);
    art.line(1, palette::rule).moveTo(halfX, 10).lineTo(halfX, 332).noLine();
    kit::card(art, {6, 340, 628, 56});
    art.add(stage::formula("R", 20, resistanceColour), stage::at(14, 357));
    // Ammeter, resistor, and back to the source; the voltmeter beside the source.
    for (Circuit* circuit : {&ideal, &real}) {
        const double x = circuit == &ideal ? 0 : halfX, lowerY = 188;  // px
        kit::Lead(circuit->resistor.right(), {x + 172, lowerY}, circuit->ammeter.minus())
            .draw(leads.art, kit::toMinus);
        kit::Lead(circuit->resistor.left(), {x + minusX}, circuit->voltmeter.terminal(0))
            .draw(leads.art, kit::toMinus);
        kit::Lead(circuit->ammeter.plus(), {lowerY, x + plusX}, circuit->voltmeter.terminal(1))
            .draw(leads.art, kit::toPlus);
    }
    MCjezdecZdroj.moveTo(MCzdroj.width / 2, 51);
    kit::branch(leads.art, MCzdroj.terminal(0), minusX, kit::toMinus);
    kit::branch(leads.art, MCzdroj.terminal(1), plusX, kit::toPlus);
    buildCells();
}

void InternalResistance::buildCells() {
    constexpr const char* names[] = {"MCclanekS1", "MCclanekS2", "MCclanekP1", "MCclanekP2"};
    constexpr stage::Point places[] = {{341, 215}, {481, 215}, {411, 197}, {411, 239}};
    std::array<kit::Ends, 4> poles;
    for (std::size_t i = 0; i < cells.size(); ++i) {
        cells[i] = &add(names[i]);
        cells[i]->moveTo(places[i]);
        const kit::Ends ends = drawCell(cells[i]->art);
        poles[i] = {kit::outside(*cells[i], ends.left), kit::outside(*cells[i], ends.right)};
    }
    const auto& [S1, S2, P1, P2] = poles;
    const double leftX = halfX + minusX, rightX = halfX + plusX;
    kit::branch(MCvodiceSer.art, S1.left, leftX, kit::toMinus);
    kit::branch(MCvodiceSer15.art, S1.right, rightX, kit::toPlus);
    kit::Lead(S1.right, S2.left).draw(MCvodiceSer3.art, kit::toPlus);
    kit::branch(MCvodiceSer3.art, S2.right, rightX, kit::toPlus);
    kit::branch(MCvodicePar.art, P1.left, leftX, kit::toMinus);
    kit::branch(MCvodicePar15.art, P1.right, rightX, kit::toPlus);
    kit::branch(MCvodicePar2x15.art, P2.left, leftX, kit::toMinus);
    kit::branch(MCvodicePar2x15.art, P2.right, rightX, kit::toPlus);
}

// --- The board with the formulas, one page for each source: its resistance, the law, the law with
// the values in it, what follows. A page lies over the other source, so that its own stays in
// sight.

constexpr stage::Rect board{0, 0, 312, 327};  // px
constexpr double margin = 22;                 // px: from its edge to the letters
constexpr double letterSize = 22;             // px
// px: the rows
constexpr double resistanceY = 20, lawY = 74, fractionY = 160, currentY = 204, voltageY = 242;
constexpr double numeratorY = fractionY - 26, denominatorY = fractionY + 1;

stage::Text& InternalResistance::addReadout(Item& page, const char* name, const char* quantity,
                                            double x, double y, stage::Colour colour) {
    const std::string beginning = std::string(quantity) + " =";
    voltageLetters.add(page, "vzorec", beginning, letterSize, colour).moveTo(x, y);
    auto& text = page.add<stage::Text>(
        name, "", stage::TextFormat{.size = letterSize, .colour = colour, .bold = true}, 150.0,
        27.0);
    text.moveTo(x + stage::formulaWidth(beginning, letterSize) + 6, y);
    return text;
}

// The value of a quantity, put into its place in a formula: x is its middle, y its top.
stage::Text& InternalResistance::addInserted(Item& page, const char* name, double x, double y,
                                             stage::Colour colour) {
    constexpr double width = 92, size = 19;  // px
    auto& text = page.add<stage::Text>(
        name, "",
        stage::TextFormat{
            .size = size, .colour = colour, .bold = true, .align = stage::TextFormat::centre},
        width, 23.0);
    text.moveTo(x - width / 2, y);
    return text;
}

void InternalResistance::buildPage(Item& page, const char* law) {
    voltageLetters.add(page, "vzorec", law, 28, palette::ink).moveTo(margin, lawY);
    page.art.add(stage::outlines("=", {.size = 24, .colour = palette::ink}),
                 stage::at(margin + 16, fractionY - 14));
}

void InternalResistance::buildBoard() {
    kit::plate(MCnastenka.art, board, 8, palette::wood);
    MCnastenka.art.fill(0xFDFDF8).rect(9, 9, board.width - 18, board.height - 18).endFill();
    const auto drawFractionLine = [](Item& page, double to) {
        page.art.line(1.5, palette::ink).moveTo(62, fractionY).lineTo(to, fractionY).noLine();
    };

    buildPage(MCnastenkaVlevo, "I = {U_e}/{R}");
    drawFractionLine(MCnastenkaVlevo, 162);
    MCnastenkaVlevo.art.add(stage::formula("R_i = 0 [Ω]", letterSize, internalColour),
                            stage::at(margin, resistanceY));
    leftValues = {&addInserted(MCnastenkaVlevo, "textU", 112, numeratorY, voltageColour),
                  &addInserted(MCnastenkaVlevo, "textR", 112, denominatorY, resistanceColour),
                  &addReadout(MCnastenkaVlevo, "textI", "I", margin, currentY, currentColour)};

    buildPage(MCnastenkaVpravo, "I = {U_e}/{R + R_i}");
    drawFractionLine(MCnastenkaVpravo, 226);
    MCnastenkaVpravo.art.add(stage::outlines("+", {.size = 18, .colour = palette::ink}),
                             stage::at(150, denominatorY));
    rightValues = {
        &addInserted(MCnastenkaVpravo, "textUe", 144, numeratorY, voltageColour),
        &addReadout(MCnastenkaVpravo, "textU", "U = R I", margin, voltageY, voltageColour),
        &addReadout(MCnastenkaVpravo, "textRi", "R_i", margin, resistanceY, internalColour),
        &addInserted(MCnastenkaVpravo, "textR", 106, denominatorY, resistanceColour),
        &addReadout(MCnastenkaVpravo, "textI", "I", margin, currentY, currentColour),
        &addInserted(MCnastenkaVpravo, "textRi2", 193, denominatorY, internalColour)};

    for (const bool isForward : {false, true}) {
        auto& button = kit::addArrowButton(MCnastenka, isForward ? "Bprepinac2" : "Bprepinac1",
                                           isForward, board.width - 59, board.height - 56, 40, 36);
        button.onTap = [this](auto&) { turnBoard(); };
        button.visible = !isForward;
    }
    stage::Button& bZmenaV = voltageLetters.addButton(*this, "bZmenaV", 0, 0, 36);
    MCnastenkaVlevo.visible = MCnastenka.visible = bZmenaV.visible = false;
    placeBoard();
}

void InternalResistance::turnBoard() {
    for (Item* item : {&MCnastenkaVlevo, &MCnastenkaVpravo, MCnastenka.child("Bprepinac1"),
                       MCnastenka.child("Bprepinac2")})
        item->visible = !item->visible;
    placeBoard();
}

void InternalResistance::placeBoard() {
    MCnastenka.moveTo(MCnastenkaVpravo.visible ? 4 : halfX + 4, 5);
    child("bZmenaV")->moveTo(MCnastenka.x + board.width - 65, MCnastenka.y + 18);
}

void InternalResistance::showCells() {
    const bool inSeries = source.NAPETI == 3, isPair = source.POCET == 2,
               inRow = inSeries || !sideBySide;
    cells[0]->visible = inRow;
    cells[1]->visible = inSeries;
    cells[2]->visible = !inRow;
    cells[3]->visible = !inRow && isPair;
    MCvodiceSer.visible = inRow;
    MCvodiceSer3.visible = inSeries;
    MCvodiceSer15.visible = inRow && !inSeries;
    MCvodicePar.visible = MCvodicePar15.visible = !inRow;
    MCvodicePar2x15.visible = !inRow && isPair;
    tlacitko15.visible = !inSeries;
    tlacitko3.visible = inSeries;
    tlacitko1.visible = !inSeries && !isPair;
    tlacitko2.visible = !inSeries && isPair;
    MCzdroj.display.ukaz(inSeries ? "3.0" : "1.5");
    MCjezdecZdroj.goTo(inSeries ? 2 : 1);
    vypocitejMeraky();
}

void InternalResistance::vypocitejMeraky() {
    const double R = resistance.ODPOR(), idealI = source.NAPETI / R,
                 realI = source.NAPETI / (R + source.Ri());
    for (Circuit* circuit : {&ideal, &real}) circuit->resistor.ukaz(resistance);
    const std::string U = kit::fixed(3, R * realI);  // between the real source's poles
    ideal.voltmeter.display.ukaz(source.NAPETI == 3 ? "3.000" : "1.500");
    real.voltmeter.display.ukaz(U);
    const std::string Ue = source.NAPETI == 3 ? "3.0 V" : "1.5 V";
    leftValues.Ue->setText(Ue);
    leftValues.R->setText(resistance.text());
    leftValues.I->setText(ideal.ammeter.show(idealI));
    rightValues.Ue->setText(Ue);
    rightValues.U->setText(U + " V");
    rightValues.R->setText(resistance.text());
    rightValues.I->setText(real.ammeter.show(realI));
    for (stage::Text* text : {rightValues.Ri, rightValues.insertedRi})
        text->setText(stage::text(source.Ri()) + " Ω");
}

}  // namespace

const stage::Registration here = stage::simulation<InternalResistance>("ele_vnitrni_odpor");

}  // namespace ele_vnitrni_odpor
