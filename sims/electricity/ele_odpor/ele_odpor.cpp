// The resistance of a wire: R = rho l / S. The user chooses the metal, the length and the
// cross-section.

#include "common/backdrop.h"
#include "common/drop_down.h"
#include "common/number_text.h"
#include "common/store.h"
#include "sims/electricity/common/growing_law.h"
#include "sims/electricity/common/resistor.h"
#include "sims/electricity/ele_odpor/wire.h"
#include "stage/controls.h"
#include "stage/device.h"
#include "stage/film.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace ele_odpor {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Text;
using stage::TextFormat;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400};
constexpr double scrollL = 100, scrollS = 1000;  // slider units for one of `delka`, of `obsah`
constexpr double maxL = 1e10, maxS = 1e4;        // the largest `nasobekL`, `nasobekS`
constexpr stage::Rect lawBox{18, 18, 228, 160};  // px
constexpr double matY = 248, matHeight = 142;    // px: the dark mat on which the wire lies
constexpr double toDimension = 40;               // px: from the wire down to its dimension line
// The colours of the length and the cross-section, wherever they stand.
constexpr stage::Colour lengthColour = 0x009900, areaColour = palette::halt;
const stage::Filter lightEdge{.kind = stage::Filter::glowOutside,
                              .blurX = 5,
                              .blurY = 5,
                              .colour = 0xFFFFFF,
                              .alpha = 1,
                              .strength = 3};

struct Metal {
    const char *symbol, *rezistivita;  // ohm mm2 / m
    stage::Colour colour;
};
constexpr Metal metals[] = {
    {"Ag", "0.016", 0xEFEEED}, {"Cu", "0.017", 0xCA6321}, {"Au", "0.026", 0xFF9900},
    {"Al", "0.027", 0xABAEB3}, {"W", "0.056", 0x404549},  {"Zn", "0.059", 0x909994},
    {"Ni", "0.070", 0x918B79}, {"Fe", "0.097", 0x968B7E}, {"Pt", "0.106", 0xD9D8D7},
    {"Sn", "0.115", 0xAEBBC1}, {"Ta", "0.124", 0xD1D1C5}, {"Pb", "0.220", 0x66665E}};

struct Decade {  // the unit in which a decade is written, and what its digit is multiplied by
    const char* unit;
    double factor;
};
constexpr Decade lengths[] = {{"mm", 1},   {"cm", 1},    {"dm", 1},    {"m", 1},
                              {"m", 10},   {"m", 100},   {"km", 1},    {"km", 10},
                              {"km", 100}, {"km", 1000}, {"km", 10000}};
constexpr Decade areas[] = {{"mm", 0.1}, {"mm", 1}, {"mm", 10}, {"cm", 1}, {"cm", 10}};

const Decade& decadeOf(const Decade* table, double factor) {
    return table[int(stage::rounded(std::log10(factor)))];
}

class Resistance : public stage::Module {
public:
    Resistance();

private:
    kit::GrowingLetter growingLetter(const char* name, const char* first, const char* second,
                                     double size, stage::Colour colour) {
        constexpr double readable = 20;  // px
        return kit::addGrowingLetter(formula, name, {first, second, colour}, size, readable);
    }
    void drawGround();
    void addDimension();
    void drawLetterSwitch(Drawing&) const;
    void connectControls();
    stage::Button& addDecadeButton(const char* name, double x, double y, int direction);
    void nastaveniL();               // writes the length
    void nastaveniS();               // the cross-section, with radius and diameter
    void zmenaOdporu(bool redraws);  // the resistance has changed
    void nakresliOdpor();            // the wire
    void drawDimension(const Wire&);
    void tlacitkoKlikL(double factor);  // another decade of the length
    void tlacitkoKlikS(double factor);  // of the cross-section
    void tlacitkoKlikZmena();           // the other letters
    void zmenaSeznamu(int metal);       // another metal

    int chosenMetal = 1;
    // ohm mm2 / m: of that metal, or what was entered since
    double rezistivita = stage::number(metals[chosenMetal].rezistivita);
    int delka = 4, obsah = 6;  // digits, 1 to 10
    // The length is delka nasobekL mm, the cross-section obsah nasobekS / 10 mm2.
    double nasobekL = 100, nasobekS = 1000;
    bool zmena = false;  // written L and A in place of l and S
    double posunX = 16;  // px: where the wire begins

    Item& MCplocha = add("MCplocha");  // the wire
    // The dimension of its length.
    Item& MCpaprsekKota = add("MCpaprsekKota");  // its line
    stage::Film *MCkotaL, *MCkotaR;              // the tips of that
    // The lines from the wire's ends to it.
    Item &MCcaraL = add("MCcaraL"), &MCcaraR = add("MCcaraR");
    Item& card = add("card");
    Item& square = card.add("square");  // of the cross-section's unit
    Item& formula = add("vzorec");
    kit::GrowingLetter odporR = growingLetter("odporR", "R", "R", 26, palette::accent);
    kit::GrowingLetter odporRO = growingLetter("odporRO", "rho", "rho", 42, palette::acceleration);
    kit::GrowingLetter odporL = growingLetter("odporL", "l", "L", 42, lengthColour);
    kit::GrowingLetter odporS = growingLetter("odporS", "S", "A", 42, areaColour);
    kit::GrowingLaw law{formula, odporR, {odporRO, odporL}, {odporS}, formula.add("odporRovnaSe")};
    // The length's letter is paler on the dark mat.
    stage::Film &odporL2 = kit::addLetter(*this, "odporL2", {"l", "L", 0x33CC33}, 16),
                &odporS2 = kit::addLetter(*this, "odporS2", {"S", "A", 0xFF0000}, 20);

    // The values that are written.
    Text &hodnotaL,     // the length
        &hodnotaS,      // the cross-section
        &hodnotaR,      // the radius
        &hodnotaD,      // the diameter
        &hodnotaOdpor;  // the resistance
    stage::Slider& MCscrollL = add<stage::Slider>("MCscrollL", 112);
    stage::Slider& MCscrollS = add<stage::Slider>("MCscrollS", 112);
    // A tenth (mene) of the length and the cross-section, ten times (vice) as much.
    stage::Button &tlacitkoLmene = addDecadeButton("tlacitkoLmene", 272, 66, -1),
                  &tlacitkoLvice = addDecadeButton("tlacitkoLvice", 456, 66, 1);
    stage::Button &tlacitkoSmene = addDecadeButton("tlacitkoSmene", 272, 110, -1),
                  &tlacitkoSvice = addDecadeButton("tlacitkoSvice", 456, 110, 1);
    stage::Button& bZmena = add<stage::Button>("bZmena", "", 88, 34);
    stage::Button& bLOGO = kit::addLogoButton(*this, 470, 190, 34);
    Item& MCrezistor = add("MCrezistor");
    stage::Stepper& MCciselnikRO = add<stage::Stepper>("MCciselnikRO", 124, 34);  // rho
    kit::DropDown metalChoice{
        *this, {"CBBox", "CBLabel", "CBList"}, {296, 16, 78, 34}, {.size = 18, .colour = 0x0000FF}};
};

stage::Button& Resistance::addDecadeButton(const char* name, double x, double y, int direction) {
    auto& button = add<stage::Button>(name, direction < 0 ? "÷10" : "×10", 36, 34);
    button.moveTo(x, y - 2);
    button.setFormat({.size = 13, .colour = palette::accent, .bold = true});
    return button;
}

Resistance::Resistance()
    : Module(sceneSize),
      hodnotaL(add<Text>("hodnotaL", "", TextFormat{.size = 15, .colour = lengthColour})),
      hodnotaS(add<Text>("hodnotaS", "", TextFormat{.size = 15, .colour = areaColour})),
      hodnotaR(add<Text>("hodnotaR", "", TextFormat{.size = 14, .colour = palette::softInk})),
      hodnotaD(add<Text>("hodnotaD", "", TextFormat{.size = 14, .colour = palette::softInk})),
      hodnotaOdpor(
          add<Text>("hodnotaOdpor", "", TextFormat{.size = 28, .colour = palette::accent})) {
    drawGround();
    addDimension();
    const struct {
        Text& text;
        double x, y;
    } places[] = {
        {hodnotaL, 502, 72}, {hodnotaS, 502, 116}, {hodnotaR, 300, 150}, {hodnotaD, 420, 150}};
    for (const auto& place : places) place.text.moveTo(place.x, place.y);
    kit::addResistor(MCrezistor, 150);
    MCrezistor.moveTo(280, 178);
    connectControls();
    nastaveniL();
    nastaveniS();
    zmenaOdporu(true);
}

void Resistance::drawGround() {
    kit::room(*this, matY - 8);
    // A dark mat on the bench: silver and tungsten, thin as a hair, must both be seen on it.
    constexpr double x = -kit::beyond, width = sceneSize.width - 2 * x;
    art.fill(stage::Gradient{
        .stops = {{0, 0x2B3744}, {1, 0x1B2530}}, .box = {0, matY, 1, matHeight}, .turn = 90});
    art.rect(x, matY, width, matHeight).endFill();
    art.fill(0x4A5663).rect(x, matY, width, 2).endFill();                        // its lit edge
    art.fill(palette::ink, 0.25).rect(x, matY + matHeight, width, 3).endFill();  // its shadow
    card.art.line(0.75, palette::rule)
        .fill(palette::card)
        .roundRect(264, 8, 354, 228, 8)
        .roundRect(8, 8, 248, 228, 8)
        .endFill()
        .noLine();
    card.art.add(stage::formula("rho", 18, palette::acceleration), stage::at(274, 19));
    card.art.add(stage::formula("[Ω.mm^2.m^-1]", 13, palette::softInk), stage::at(510, 26));
    square.art.add(stage::outlines("2", {.size = 10, .colour = areaColour, .bold = true}));
}

void Resistance::addDimension() {
    // Its frame 2 points inward from outside.
    const auto addTip = [this](const char* name, double direction) {
        return &add<stage::Film>(
            name, 2,
            [direction](Drawing& arrow, int frame) {
                const double s = frame == 1 ? direction : -direction;
                arrow.fill(lengthColour).polygon({{0, 0}, {9 * s, -3.2}, {9 * s, 3.2}}).endFill();
            },
            false);
    };
    MCkotaL = addTip("MCkotaL", 1);
    MCkotaR = addTip("MCkotaR", -1);
    for (Item* line : {&MCcaraL, &MCcaraR})
        line->art.line(1, lengthColour).moveTo(0, 2).lineTo(0, toDimension + 1.5).noLine();
}

// Shows which of the two pairs of letters is written.
void Resistance::drawLetterSwitch(Drawing& look) const {
    constexpr double half = 44, height = 34;  // px: of a pair, of the switch
    look.line(0.75, palette::rule)
        .fill(palette::accentSoft)
        .roundRect(0, 0, 2 * half, height, 8)
        .endFill();
    look.line(1.5, palette::accent)
        .fill(palette::card)
        .roundRect(zmena ? half + 2 : 2, 2, half - 4, height - 4, 6)
        .endFill()
        .noLine();
    double middle = half / 2;
    for (const char* pair : {"l, S", "L, A"}) {
        const Drawing signs = stage::formula(pair, 16, palette::ink);
        const stage::Rect box = signs.bounds();
        look.add(signs, stage::at(middle - box.x - box.width / 2, 7));
        middle += half;
    }
}

void Resistance::connectControls() {
    bZmena.moveTo(520, 190);
    bZmena.setLook([this](Drawing& look, stage::ButtonState) { drawLetterSwitch(look); });
    bZmena.onTap = [this](auto&) { tlacitkoKlikZmena(); };
    tlacitkoLmene.onTap = [this](auto&) { tlacitkoKlikL(0.1); };
    tlacitkoLvice.onTap = [this](auto&) { tlacitkoKlikL(10); };
    tlacitkoSmene.onTap = [this](auto&) { tlacitkoKlikS(0.1); };
    tlacitkoSvice.onTap = [this](auto&) { tlacitkoKlikS(10); };

    MCscrollS.moveTo(326, 122);
    MCscrollS.setRange(1000, 10000, 6000);
    MCscrollS.onChange = [this](double v) {
        obsah = int(stage::rounded(v / scrollS));
        nastaveniS();
        zmenaOdporu(true);
    };
    MCscrollL.moveTo(326, 78);
    MCscrollL.setRange(100, 1000, 400);
    MCscrollL.onChange = [this](double v) {
        delka = int(stage::rounded(v / scrollL));
        nastaveniL();
        zmenaOdporu(true);
    };

    std::vector<stage::Choice> choices;
    for (const Metal& metal : metals) choices.push_back({metal.symbol, metal.rezistivita});
    metalChoice.setRows(choices, chosenMetal);
    metalChoice.onChosen = [this](int metal) { zmenaSeznamu(metal); };
    MCciselnikRO.moveTo(380, 16);
    MCciselnikRO.setFormat({.size = 18, .colour = 0x0000FF});
    MCciselnikRO.setRange(0.01, 0.3, 0.001, rezistivita);
    MCciselnikRO.onChange = [this](double v) {
        rezistivita = v;
        zmenaOdporu(false);
    };
}

// --- Texts

std::string equation(const char* letter, const std::string& value) {
    return std::string("<b><i>") + letter + "</i></b> = <b>" + value + "</b>";
}

void Resistance::nastaveniL() {
    const Decade& d = decadeOf(lengths, nasobekL);
    std::string number = stage::text(delka * d.factor);
    if (number.size() > 3) number.insert(number.size() - 3, " ");
    hodnotaL.setMarkup(equation(zmena ? "L" : "l", number + " " + d.unit));
}

void Resistance::nastaveniS() {
    const Decade& d = decadeOf(areas, nasobekS);
    const double a = stage::rounded(obsah * d.factor, 1);
    const bool isOne = nasobekS == 1 && obsah == 10;  // written 1.0, since it comes after 0.9
    const std::string unit = std::string(" ") + d.unit,
                      number = stage::text(a) + (isOne ? ".0" : "");
    hodnotaS.setMarkup(equation(zmena ? "A" : "S", number + unit));
    square.moveTo(hodnotaS.x + hodnotaS.textSize().width + 1, hodnotaS.y - 1);

    hodnotaR.setMarkup(equation("r", kit::fixed(2, std::sqrt(a / stage::pi)) + unit));
    hodnotaD.setMarkup(equation("d", kit::fixed(2, std::sqrt(4 * a / stage::pi)) + unit));
}

// --- Resistance

void Resistance::zmenaOdporu(bool redraws) {
    const double l = delka * nasobekL / 1000, S = obsah * nasobekS / 10 / 1e6;  // m, m^2
    const double R = rezistivita * 1e-6 * (l / S);                              // ohm

    // The letters are as large as what they stand for: from a tenth to 2.5 times their size over
    // the digits 1 to 10, and over the resistivities that can be entered.
    const auto scaleOf = [](double digit) { return digit * 0.27 - 0.17; };
    const double scaleL = scaleOf(MCscrollL.value() / scrollL);
    const double scaleS = scaleOf(MCscrollS.value() / scrollS);
    const double scaleRho = rezistivita * 8.28 + 0.02;
    odporL.setScale(scaleL);
    odporS.setScale(scaleS);
    odporRO.setScale(scaleRho);
    odporR.setScale(2.5 + scaleRho + scaleL - scaleS);
    law.layOut(lawBox);
    hodnotaOdpor.setMarkup(equation("R", kit::formatujVysledek(R) + "Ω"));
    hodnotaOdpor.moveTo(lawBox.x + (lawBox.width - hodnotaOdpor.textSize().width) / 2, 188);

    const auto bands = kit::bandsOf(R);
    MCrezistor.visible = bands.has_value();
    if (bands) kit::obarviRezistor(MCrezistor, *bands, kit::cislaBarva);
    if (redraws) nakresliOdpor();
}

void Resistance::nakresliOdpor() {
    const Wire wire{.radius = std::sqrt(obsah * nasobekS / 10 / stage::pi) / mmPerPx,
                    .length = MCscrollL.value() / scrollL * nasobekL / mmPerPx,
                    .colour = metals[chosenMetal].colour,
                    .start = posunX};
    // The first row lies in the middle of the mat, with the dimension below it.
    const double room = matHeight - 2 * wire.radius - toDimension;
    MCplocha.y = matY + room / 2;
    MCplocha.pen.clear();
    const bool fits = drawWire(MCplocha.pen, wire, sceneSize.height - MCplocha.y);
    if (!fits)  // the next one begins a little elsewhere
        posunX = std::floor(16 + 4 * stage::random());

    odporS2.visible = !wire.isThin();
    if (odporS2.visible) {
        const std::string_view symbol = metals[chosenMetal].symbol;
        const bool isWarm = symbol == "Cu" || symbol == "Au";
        odporS2.colour = stage::ColourChange::tint(isWarm ? 0xFFEEEE : 0xFF0000);
        odporS2.filters.clear();
        if (!isWarm) odporS2.filters = {lightEdge};  // red on a dark metal
        odporS2.setSize(0.6 * wire.radius, 1.4 * wire.radius);
        odporS2.moveTo(wire.start, MCplocha.y + wire.radius);
    }
    drawDimension(wire);
}

void Resistance::drawDimension(const Wire& wire) {
    const bool isSeen = wire.turns() == 0;
    for (Item* item : std::initializer_list<Item*>{MCkotaL, MCkotaR, &MCcaraL, &MCcaraR, &odporL2})
        item->visible = isSeen;
    MCpaprsekKota.pen.clear();
    if (!isSeen) return;
    const double from = wire.start, to = from + wire.length, bottom = MCplocha.y + 2 * wire.radius,
                 y = bottom + toDimension;
    constexpr double shortest = 40;  // px: its arrows stand outside
    for (stage::Film* arrow : {MCkotaL, MCkotaR}) arrow->goTo(wire.length < shortest ? 2 : 1);
    MCkotaL->moveTo(from, y);
    MCkotaR->moveTo(to, y);
    MCcaraL.moveTo(from, bottom);
    MCcaraR.moveTo(to, bottom);
    MCpaprsekKota.pen.line(1, lengthColour).moveTo(from, y).lineTo(to, y);
    const double room = odporL2.width() / 2 + 3;  // px: what the letter takes to either side
    odporL2.moveTo(wire.length < 2 * room ? to + room : (from + to) / 2, y - 10);
}

// --- Controls

void Resistance::tlacitkoKlikL(double factor) {
    nasobekL = stage::rounded(nasobekL * factor);
    tlacitkoLmene.visible = nasobekL > 1;
    tlacitkoLvice.visible = nasobekL < maxL;
    nastaveniL();
    zmenaOdporu(true);
}

void Resistance::tlacitkoKlikS(double factor) {
    nasobekS = stage::rounded(nasobekS * factor);
    tlacitkoSmene.visible = nasobekS > 1;
    tlacitkoSvice.visible = nasobekS < maxS;
    nastaveniS();
    zmenaOdporu(true);
}

void Resistance::tlacitkoKlikZmena() {
    zmena = !zmena;
    const int frame = zmena ? 2 : 1;
    for (const kit::GrowingLetter& letter : {odporL, odporS}) letter.goTo(frame);
    for (stage::Film* letter : {&odporL2, &odporS2}) letter->goTo(frame);
    law.layOut(lawBox);
    bZmena.redraw();
    nastaveniL();
    nastaveniS();
}

void Resistance::zmenaSeznamu(int metal) {
    chosenMetal = metal;
    rezistivita = stage::number(metals[metal].rezistivita);
    MCciselnikRO.setValue(rezistivita);
    zmenaOdporu(true);
}

}  // namespace

const stage::Registration here = stage::simulation<Resistance>("ele_odpor");

}  // namespace ele_odpor
