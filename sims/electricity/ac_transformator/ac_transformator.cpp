// A transformer, U2 / U1 = N2 / N1, fed from a dial. A primary coil that gets more than it is made
// for glows, and at last burns out.
#include <algorithm>
#include <array>
#include <cmath>
#include <string>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/handle.h"
#include "common/meter.h"
#include "common/number_text.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "common/toggles.h"
#include "sims/electricity/ac_transformator/smoke.h"
#include "sims/electricity/common/instrument.h"
#include "sims/electricity/common/voltage_letters.h"
#include "stage/device.h"
#include "stage/film.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace ac_transformator {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

struct Coil {
    int zavity;        // turns
    double maxNapeti;  // V: as a primary
    stage::Colour colour;
    double heating;  // how fast it heats up above maxNapeti; 0: the dial can't exceed that
};
constexpr std::array<Coil, 5> coils{{{60, 20, 0xFFAEC9, 10},
                                     {300, 100, 0xEFE4B0, 5},
                                     {600, 200, 0xB5E61D, 1},
                                     {1200, 430, 0x99D9EA, 0},
                                     {12000, 7000, 0xC8BFE7, 0}}};
// U2 / U1 = N2 / N1
struct Model {
    int U1 = 0;                          // V: by the dial, also while it is off
    bool zapnuto = true;                 // the dial's switch
    std::size_t civka1 = 2, civka2 = 3;  // which coils of the table are on the core

    int N1() const { return coils[civka1].zavity; }
    int N2() const { return coils[civka2].zavity; }
    double primaryVoltage() const { return zapnuto ? U1 : 0; }    // V
    double U2() const { return primaryVoltage() * N2() / N1(); }  // V
};
constexpr double prirustek = 1.0 / 24;             // s a frame
constexpr double burnt = 255;                      // the heat at which a coil burns out
constexpr double highestU1 = 230;                  // V
constexpr double zeroAngle = 108, dialTurn = 265;  // degrees: where the dial has 0 V, from there on
constexpr double degreesPerVolt = dialTurn / highestU1;
constexpr Point dialPlace{14, 196};  // left top of what the handle may reach, 200 by 100 px
constexpr Point dialMiddle{dialPlace.x + 100, dialPlace.y + 50};
constexpr double leftLegX = 286, rightLegX = 420;  // px: the middles of the core's legs
constexpr double coilTop = 88;                     // px: the coils' upper edge
// The coils on the shelves: two for the primary's place, two for the secondary's.
constexpr std::array<Point, 4> sparePlaces{{{160, 38}, {160, 118}, {556, 52}, {556, 131}}};
constexpr double benchY = 364;                         // px
constexpr double coilWidth = 88, coilHeight = 118;     // px
constexpr double spareScale = 0.6;                     // of the coils on the shelves
constexpr double cheekHeight = 16, socketOffset = 40;  // px: of a coil's cheek, to its sockets
constexpr stage::Colour limitColour = 0xFF00FF;        // the mark of what the primary may get
constexpr stage::Colour voltageColour = 0xD64541;
// The colours of the sockets at a coil's two ends.
constexpr stage::Colour upperEndColour = 0xD8322B, lowerEndColour = 0x2F6FD0;

// The lines between neighbouring turns.
void drawTurns(Drawing& d, std::size_t type, const stage::LineStyle& style) {
    constexpr std::array<int, 5> turnsSeen{7, 12, 18, 28, 46};
    const double windingHeight = coilHeight - 2 * cheekHeight;
    d.line(style.width, style.colour, style.alpha);
    for (int i = 1; i < turnsSeen[type]; ++i) {
        const double y = cheekHeight + windingHeight * i / turnsSeen[type];
        d.moveTo(-coilWidth / 2, y + 1).lineTo(coilWidth / 2, y - 1);
    }
    d.noLine();
}

// A coil stands around x = 0, from y = 0 down. This is its wire.
void drawWinding(Drawing& d, std::size_t type) {
    const double windingHeight = coilHeight - 2 * cheekHeight;
    const stage::Gradient copper{.stops = {{0, 0x8A4A1C}, {0.35, 0xF2B07A}, {1, 0x7A3B12}},
                                 .box = {-coilWidth / 2, 0, coilWidth, 1}};
    d.fill(copper).rect(-coilWidth / 2, cheekHeight, coilWidth, windingHeight).endFill();
    drawTurns(d, type, {.width = 1, .colour = 0x6B3410, .alpha = 0.8});
}

// The cheeks at the coil's two ends, with their sockets.
void drawCheeks(Drawing& d) {
    for (const double y : {0.0, coilHeight - cheekHeight}) {
        kit::plate(d, {-coilWidth / 2 - 6, y, coilWidth + 12, cheekHeight}, 4, 0x3A4653);
        for (const double x : {-socketOffset, socketOffset}) {
            kit::socket(d, {x, y + cheekHeight / 2}, y == 0 ? upperEndColour : lowerEndColour);
        }
    }
}

void drawLabel(Drawing& d, int frame) {
    const Coil& coil = coils[frame - 1];
    d.line(1, palette::ink).fill(coil.colour).roundRect(-31, -15, 62, 30, 5).endFill().noLine();
    const std::string text = kit::tisice(coil.zavity);
    const stage::TextFormat format{.size = 17, .colour = palette::ink, .bold = true};
    d.add(stage::outlines(text, format), stage::at(-stage::measure(text, format).width / 2, -11));
}

class Transformer : public stage::Module {
public:
    Transformer();

private:
    void buildCore();
    void buildShelves();
    void buildDial();
    void buildDialDisplay();  // its voltage, and the switch beside it
    void buildHandle();
    void buildSpares();
    void buildPaper();
    void labelVoltages();
    void connectLeads();
    void otocitJezdce();                // the dial's handle has moved
    void nakresliJezdec(double angle);  // degrees on from 0 V
    void drawWedge(Item& layer, double angle, stage::Colour);
    void nastavCivkuTrafo(bool isPrimary);  // another coil is on the core
    void drawLimit(double volts);           // the mark of what the primary may get
    void showSpares();
    void zapnout(bool);  // the dial's switch
    void vypocty();      // all voltages
    void zchladit();     // the primary is cold again
    void akceKresleni();

    Model model;
    bool tocit = false;  // a finger turns the dial
    double cas = 0;      // the primary's heat

    Item& leads = add("leads");
    std::array<Item*, 5> leftWindings, rightWindings;  // MCzavity60L .. MCzavity12000R
    Item* glowingTurns = nullptr;
    Film *MCcivkaPredL, *MCcivkaPredR;  // the labels before the coils
    std::array<Film*, 4> spares;        // MCcivkaA1, A2: other primaries; B1, B2: other secondaries
    // The dial. MCpaprsekJezdec: its pointer; MCpaprsekJezdec2: the mark of the primary's limit.
    Item &MCautotransformator = add("MCautotransformator"), *MCpaprsekJezdec = nullptr,
         *MCpaprsekJezdec2 = nullptr;
    std::unique_ptr<kit::Display> dialDisplay;
    Film* MCvypinac = nullptr;  // the dial's switch
    // MCukazovatko: the dial's handle; MCpapir: the paper with the equation.
    Item &MCukazovatko = add("MCukazovatko"), &MCpapir = add("MCpapir");
    Item& ratio = MCpapir.add("ratio");  // the bar between the voltages, and the "=" on either side
    // The voltmeter.
    kit::Instrument MCmerak{*this,
                            "MCmerak",
                            {520, 206},
                            {.material = 0xD9A425,
                             .display = "MCdisplej",
                             .digits = 4,
                             .units = {"V~"},
                             .sockets = {{"V", upperEndColour}, {"COM", lowerEndColour}},
                             .ranges = {"MAX", "200", "600"}}};
    stage::Text *textU1, *textU2, *textN1, *textN2;
    kit::VoltageLetters voltageLetters;
    Smoke smoke{*this, {leftLegX, coilTop - 6}};
    stage::EveryFrame everyFrame{*this, [this] { akceKresleni(); }};
};

Transformer::Transformer() : Module({640, 400}) {
    kit::room(*this, benchY);
    kit::shadow(*this, {dialMiddle.x, benchY}, 168);
    kit::shadow(*this, {574, benchY}, 108);
    buildShelves();
    buildCore();
    buildSpares();
    buildDial();  // its handle lies over a spare coil
    buildPaper();
    connectLeads();
    kit::addLogoButton(*this, 572, 8);
    // A low voltage to begin with.
    const double startAngle = stage::radians(125 + 80 * stage::random());
    MCukazovatko.moveTo(dialMiddle.x + 100 * std::cos(startAngle),
                        dialMiddle.y - 20 + 60 * std::sin(startAngle));
    nastavCivkuTrafo(true);
    nastavCivkuTrafo(false);
    showSpares();
    otocitJezdce();
    raise(smoke.particleCanvas);
    everyFrame.start();
}

void Transformer::buildCore() {
    // The core, its lacquer.
    Item &MCvrch = add("MCvrch"), &MCvrch2 = MCvrch.add("MCvrch2");
    const auto drawCore = [](Drawing& d, stage::Colour colour) {
        for (const stage::Rect& r :
             {stage::Rect{leftLegX - 22, 64, 44, 170}, stage::Rect{rightLegX - 22, 64, 44, 170},
              stage::Rect{leftLegX - 36, 50, rightLegX - leftLegX + 72, 34},
              stage::Rect{leftLegX - 36, 204, rightLegX - leftLegX + 72, 38}})
            kit::plate(d, r, 3, colour);
    };
    drawCore(MCvrch.art, 0xA9B4BE);
    MCvrch.art.line(0.75, 0x6D7985);
    for (int i = 1; i < 8; ++i)
        MCvrch.art.moveTo(leftLegX - 36, 50 + 4.25 * i)
            .lineTo(rightLegX + 36, 50 + 4.25 * i)
            .moveTo(leftLegX - 36, 204 + 4.75 * i)
            .lineTo(rightLegX + 36, 204 + 4.75 * i);
    MCvrch.art.noLine();
    constexpr stage::Colour lacquer = 0x3A4653;
    for (const double x : {leftLegX, rightLegX})  // labels that the iron's white letters stand on
        MCvrch.art.fill(lacquer).roundRect(x - 17, 55, 29, 22, 3).endFill();
    drawCore(MCvrch2.art, lacquer);  // lacquered; without it the iron's sheets are seen
    for (const double x : {leftLegX, rightLegX}) {
        Item& cheeks = add("cheeks");
        cheeks.moveTo(x, coilTop);
        drawCheeks(cheeks.art);
    }
    for (std::size_t i = 0; i < coils.size(); ++i) {
        for (const auto& [windings, x, side] : {std::tuple{&leftWindings, leftLegX, "L"},
                                                std::tuple{&rightWindings, rightLegX, "R"}}) {
            Item& winding = add("MCzavity" + std::to_string(coils[i].zavity) + side);
            winding.moveTo(x, coilTop);
            drawWinding(winding.art, i);
            winding.visible = false;
            (*windings)[i] = &winding;
        }
    }
    glowingTurns = &add("glowingTurns");  // dark lines between the turns, over the glow
    glowingTurns->moveTo(leftLegX, coilTop);
    MCcivkaPredL = &add<Film>("MCcivkaPredL", 5, drawLabel, false);
    MCcivkaPredR = &add<Film>("MCcivkaPredR", 5, drawLabel, false);
    MCcivkaPredL->moveTo(leftLegX, coilTop + coilHeight / 2);
    MCcivkaPredR->moveTo(rightLegX, coilTop + coilHeight / 2);
    // Takes the lacquer off, or puts it on again.
    kit::addRoundSwitch(
        *this, "bCerny", lacquer,
        [](Drawing& d) {
            d.line(0.14, palette::card)
                .moveTo(-0.45, -0.3)
                .lineTo(0.45, -0.3)
                .moveTo(-0.45, 0)
                .lineTo(0.45, 0)
                .moveTo(-0.45, 0.3)
                .lineTo(0.45, 0.3)
                .noLine();
        },
        [&MCvrch2] { return MCvrch2.visible; }, 335, 252, 36)
        .onTap = [&MCvrch2](auto&) { MCvrch2.visible = !MCvrch2.visible; };
}

// The core stands on a small table, the spare coils on stands with two shelves.
void Transformer::buildShelves() {
    constexpr double thickness = 8;  // px
    for (const double x : {leftLegX - 40, rightLegX + 40})
        kit::plate(art, {x - 5, 247, 10, benchY - 245}, 2, palette::wood);
    kit::plate(art, {leftLegX - 50, 241, rightLegX - leftLegX + 100, thickness}, 2, palette::wood);
    for (const Point coil : {sparePlaces[0], sparePlaces[2]}) {
        // A post for both shelves of a side; an instrument hides its foot.
        const double y = coil.y + spareScale * coilHeight;
        kit::plate(art, {coil.x - 5, y, 10, benchY - 40 - y}, 2, palette::wood);
    }
    for (const Point coil : sparePlaces) {
        const double y = coil.y + spareScale * coilHeight - 1;
        kit::plate(art, {coil.x - 42, y, 84, thickness}, 2, palette::wood);
    }
}

void Transformer::buildDial() {
    MCautotransformator.moveTo(dialPlace);
    Drawing& d = MCautotransformator.art;
    const stage::Gradient body{.stops = {{0, 0x3F5A78}, {0.35, 0x8FB0D0}, {1, 0x2C4159}},
                               .box = {16, 0, 168, 1}};
    d.line(1, 0x22364F).fill(body).path("M16 52V150C16 172 184 172 184 150V52Z").endFill().noLine();
    constexpr double scale = 1.7;
    Item& MCjezdec = MCautotransformator.add("MCjezdec");  // the dial's top
    MCjezdec.moveTo(100 - 50 * scale, 50 - 33 * scale);
    MCjezdec.setScale(scale);
    MCjezdec.art.line(1, 0x22364F)
        .fill(0xE9EEF3)
        .ellipse(50, 33, 49, 26)
        .endFill()
        .fill(0xC9D2DA)
        .ellipse(50, 33, 40, 19)
        .endFill()
        .noLine();
    Item& MCpaprsekStupnice = MCjezdec.add("MCpaprsekStupnice");  // its scale
    MCpaprsekJezdec2 = &MCjezdec.add("MCpaprsekJezdec2");
    MCpaprsekJezdec = &MCjezdec.add("MCpaprsekJezdec");
    for (Item* layer : {&MCpaprsekStupnice, MCpaprsekJezdec, MCpaprsekJezdec2})
        layer->moveTo(50, 33);
    for (int v = 0; v <= highestU1; v += 10) {
        if (v >= 100 && v < 190) continue;  // hidden behind the dial's own top
        const bool isLonger = v % 30 == 0 || v == highestU1;
        const double a = stage::radians(zeroAngle + v * degreesPerVolt), r = isLonger ? 1.05 : 1.03;
        MCpaprsekStupnice.art.line(isLonger ? 1 : 0.5)
            .moveTo(49 * std::cos(a), 26 * std::sin(a))
            .lineTo(49 * r * std::cos(a), 26 * r * std::sin(a));
        if (isLonger)  // and over the rim to its number
            MCpaprsekStupnice.art.line(0.5)
                .moveTo(49 * std::cos(a), 26 * std::sin(a))
                .lineTo(40 * std::cos(a), 19 * std::sin(a));
    }
    const auto writeNumber = [&MCpaprsekStupnice](const char* text, Point middle) {
        const stage::TextFormat format{.size = 7.5, .colour = palette::ink, .bold = true};
        const stage::TextSize size = stage::measure(text, format);
        MCpaprsekStupnice.art.add(stage::outlines(text, format),
                                  stage::at(middle.x - size.width / 2, middle.y - size.height / 2));
    };
    writeNumber("0", {-10, 13});
    writeNumber("30", {-25, 8});
    writeNumber("60", {-33, 0});
    writeNumber("90", {-26, -7.5});
    writeNumber("210", {30.5, -3.7});
    writeNumber("230", {30.5, 4.3});
    buildDialDisplay();
    buildHandle();
}

void Transformer::buildDialDisplay() {
    dialDisplay = std::make_unique<kit::Display>(MCautotransformator, "MCdisplej", 26, 108, 3, 18,
                                                 kit::litRed, 18);
    Item& volt = MCautotransformator.add("volt");
    volt.art.add(stage::outlines("V", {.size = 13, .colour = kit::litRed, .bold = true}),
                 stage::at(79, 116));
    MCvypinac = &MCautotransformator.add<Film>(
        "MCvypinac", 2,
        [](Drawing& d, int f) {
            d.line(1, 0x11181F)
                .fill(f == 1 ? palette::go : 0x55616E)
                .roundRect(0, 0, 44, 24, 12)
                .endFill()
                .noLine();
            kit::ball(d, f == 1 ? 32 : 12, 12, 10, 0xF4F6F8);
        },
        false);
    MCvypinac->moveTo(102, 112);
    MCvypinac->handCursor = true;
    MCvypinac->onTap = [this](auto&) {
        zchladit();
        zapnout(!model.zapnuto);
    };
}

void Transformer::buildHandle() {
    kit::handle(MCukazovatko.art, kit::Ways::round);
    MCukazovatko.handCursor = true;
    MCukazovatko.onPress = [this](auto&) {
        MCukazovatko.startDrag(stage::Rect{dialPlace.x, dialPlace.y, 200, 100});
        tocit = true;
    };
    MCukazovatko.onMove = [this](auto&) {
        if (tocit) otocitJezdce();
    };
    MCukazovatko.onRelease = [this](auto&) {
        MCukazovatko.stopDrag();
        tocit = false;
    };
    raise(MCukazovatko);
}

void Transformer::buildSpares() {
    constexpr const char* names[] = {"MCcivkaA1", "MCcivkaA2", "MCcivkaB1", "MCcivkaB2"};
    for (std::size_t i = 0; i < spares.size(); ++i) {
        spares[i] = &add<Film>(
            names[i], 5,
            [](Drawing& d, int frame) {
                Drawing winding, label;
                drawWinding(winding, std::size_t(frame - 1));
                drawCheeks(winding);
                drawLabel(label, frame);
                d.add(winding, {spareScale, 0, 0, spareScale, 0, 0})
                    .add(label, {0.8, 0, 0, 0.8, 0, spareScale * coilHeight / 2});
            },
            false);
        spares[i]->moveTo(sparePlaces[i]);
        spares[i]->handCursor = true;
        // An arrow to the coil's place, until somebody has tapped one.
        Item& bKlik = spares[i]->add("bKlik");
        const double direction = i < 2 ? 1 : -1, y = 0.82 * coilHeight * spareScale;
        kit::ball(bKlik.art, 0, y, 10, palette::accent);
        kit::arrow(bKlik.art, {-6 * direction, y}, {7 * direction, y}, palette::card, 2.5);
        // At the press, so that it also takes a finger that drags the coil to its place.
        spares[i]->onPress = [this, i](auto&) {
            for (Film* other : spares) other->child("bKlik")->visible = false;
            std::size_t& coil = i < 2 ? model.civka1 : model.civka2;
            coil = (coil + (i % 2 ? 1 : coils.size() - 1)) % coils.size();
            nastavCivkuTrafo(i < 2);
            showSpares();
        };
    }
}

void Transformer::buildPaper() {
    MCpapir.moveTo(224, 296);
    MCpapir.art.fill(0, 0.12)
        .rect(3, 4, 268, 62)
        .endFill()
        .line(0.75, palette::rule)
        .fill(0xFEFDF4)
        .rect(0, 0, 268, 62)
        .endFill()
        .noLine();
    const auto addValue = [this](const char* name, double x, double y, double width,
                                 stage::Colour colour) {
        auto& text = MCpapir.add<stage::Text>(
            name, "",
            stage::TextFormat{
                .size = 17, .colour = colour, .bold = true, .align = stage::TextFormat::centre},
            width, 23.0);
        text.moveTo(x, y);
        return &text;
    };
    // U2 / U1 = N2 / N1, in letters and in numbers.
    voltageLetters.add(MCpapir, "MCnapeti2_2", "U_2", 18, voltageColour).moveTo(10, 7);
    voltageLetters.add(MCpapir, "MCnapeti2_1", "U_1", 18, voltageColour).moveTo(10, 33);
    MCpapir.art.line(1.5, palette::ink)
        .moveTo(8, 31)
        .lineTo(34, 31)
        .moveTo(52, 31)
        .lineTo(80, 31)
        .moveTo(204, 31)
        .lineTo(260, 31)
        .noLine();
    MCpapir.art.add(stage::formula("N_2", 18, 0x2367C9), stage::at(54, 7))
        .add(stage::formula("N_1", 18, 0x2367C9), stage::at(54, 33));
    ratio.art.line(1.5, palette::ink).moveTo(104, 31).lineTo(184, 31).noLine();
    for (const auto& [on, x] : {std::pair{&MCpapir, 38}, {&ratio, 88}, {&ratio, 189}})
        on->art.add(stage::outlines("=", {.size = 17, .colour = palette::ink}), stage::at(x, 20));
    textU2 = addValue("MCvysledek", 104, 7, 80, voltageColour);
    textU1 = addValue("MCu1", 104, 34, 80, voltageColour);
    textN2 = addValue("MCcnCislo2", 202, 7, 60, 0x2367C9);
    textN1 = addValue("MCcnCislo1", 202, 34, 60, 0x2367C9);
    labelVoltages();
}

// At the dial, at the coils and on the core above them, and at the meter.
void Transformer::labelVoltages() {
    const struct {
        const char *name, *letter;
        Point place;
        stage::Colour colour;
    } labels[]{{"MCnapeti1_1", "U_1", {164, 302}, palette::card},
               {"MCnapeti1_2", "U_1", {219, 136}, voltageColour},
               {"MCnapeti1_3", "U_1", {leftLegX - 11, 55}, palette::card},
               {"MCnapeti1_4", "U_2", {rightLegX - 11, 55}, palette::card},
               {"MCnapeti1_5", "U_2", {474, 136}, voltageColour},
               {"MCnapeti1_6", "U_2", {565, 336}, palette::ink}};
    for (const auto& [name, letter, place, colour] : labels) {
        Film& label = voltageLetters.add(*this, name, letter, 16, colour);
        label.moveTo(place);
        label.finger = stage::Finger::through;
    }
    voltageLetters.addButton(*this, "bZmena", 256, 252, 36);
}

// From the dial to the primary, and from the secondary to the meter.
void Transformer::connectLeads() {
    const auto addPlug = [this](const char* name, double x, double y, double out,
                                stage::Colour colour) {
        Item& plug = add(name);
        return kit::plug(plug.art, {x, y}, {out, 0}, colour);
    };
    const double upperY = coilTop + cheekHeight / 2,
                 lowerY = coilTop + coilHeight - cheekHeight / 2;
    const kit::Terminal L1 =
        addPlug("MCzdirkaL1", leftLegX - socketOffset, upperY, -1, upperEndColour);
    const kit::Terminal L2 =
        addPlug("MCzdirkaL2", leftLegX - socketOffset, lowerY, -1, lowerEndColour);
    const kit::Terminal R1 =
        addPlug("MCzdirkaR1", rightLegX + socketOffset, upperY, 1, upperEndColour);
    const kit::Terminal R2 =
        addPlug("MCzdirkaR2", rightLegX + socketOffset, lowerY, 1, lowerEndColour);

    Drawing& dial = MCautotransformator.art;
    const auto fromDial = [&](double y, stage::Colour colour) {
        kit::socket(dial, {160, y}, colour);
        return kit::outside(MCautotransformator, kit::plug(dial, {160, y}, {1, 0}, colour));
    };
    kit::Lead(fromDial(96, upperEndColour), {206}, L1).draw(leads.art, upperEndColour);
    kit::Lead(fromDial(138, lowerEndColour), {214}, L2).draw(leads.art, lowerEndColour);
    kit::Lead(R1, {512, 384}, MCmerak.terminal(0)).draw(leads.art, upperEndColour);
    kit::Lead(R2, {502, 392}, MCmerak.terminal(1)).draw(leads.art, lowerEndColour);
}

// 245 degrees of the handle's way, clockwise from below left, cover the dial's whole scale; on the
// rest of the circle the dial stays at the nearer end.
void Transformer::otocitJezdce() {
    const Point p = MCukazovatko.place() - dialMiddle;
    const double d = std::fmod(stage::degrees(std::atan2(p.y, p.x)) - 122 + 720, 360);
    nakresliJezdec(d > 300 ? 0 : dialTurn * stage::share(d, 0, 245));
    zchladit();
}

void Transformer::nakresliJezdec(double angle) {
    model.U1 = int(stage::rounded(angle / degreesPerVolt));
    drawWedge(*MCpaprsekJezdec, zeroAngle + angle, 0xFF0000);
    vypocty();
}

// A wedge on the dial's rim, its tip outwards.
void Transformer::drawWedge(Item& layer, double angle, stage::Colour colour) {
    std::vector<Point> points;
    for (int i = -5; i <= 5; ++i)
        points.push_back(
            {40 * std::cos(stage::radians(angle + i)), 19 * std::sin(stage::radians(angle + i))});
    points.push_back({49 * std::cos(stage::radians(angle)), 26 * std::sin(stage::radians(angle))});
    layer.pen.clear();
    layer.pen.fill(colour).polygon(points).endFill();
}

void Transformer::nastavCivkuTrafo(bool isPrimary) {
    const std::size_t type = isPrimary ? model.civka1 : model.civka2;
    for (std::size_t i = 0; i < coils.size(); ++i)
        (isPrimary ? leftWindings : rightWindings)[i]->visible = i == type;
    (isPrimary ? MCcivkaPredL : MCcivkaPredR)->goTo(int(type) + 1);
    if (isPrimary) {
        drawLimit(coils[type].maxNapeti);
        zchladit();
    }
    vypocty();
}

void Transformer::drawLimit(double volts) {
    Drawing& pen = MCpaprsekJezdec2->pen;
    pen.clear();
    if (volts > highestU1) return;
    const double angle = zeroAngle + volts * degreesPerVolt;
    drawWedge(*MCpaprsekJezdec2, angle, limitColour);
    const stage::TextFormat format{.size = 7.5, .colour = limitColour, .bold = true};
    const stage::TextSize text = stage::measure("max", format);
    const Point beside{62 * std::cos(stage::radians(angle)), 33 * std::sin(stage::radians(angle))};
    const Point middle = beside.x < 0 ? beside : Point{43.5, -24.5};  // clear of the leads
    const Point corner = middle - Point{text.width / 2, text.height / 2};
    if (middle.y > 0)  // before the dial's blue body
        pen.fill(palette::card, 0.85)
            .roundRect(corner.x - 1, corner.y, text.width + 2, text.height, 2)
            .endFill();
    pen.add(stage::outlines("max", format), stage::at(corner));
}

void Transformer::showSpares() {
    const std::size_t n = coils.size();
    spares[0]->goTo(int((model.civka1 + n - 1) % n) + 1);
    spares[1]->goTo(int((model.civka1 + 1) % n) + 1);
    spares[2]->goTo(int((model.civka2 + n - 1) % n) + 1);
    spares[3]->goTo(int((model.civka2 + 1) % n) + 1);
}

void Transformer::zapnout(bool on) {
    model.zapnuto = on;
    MCvypinac->goTo(on ? 1 : 2);
    vypocty();
}

void Transformer::vypocty() {
    const double U2 = model.U2();
    std::string digits = std::to_string(model.U1);
    digits.insert(0, 3 - digits.size(), '0');
    dialDisplay->ukaz(model.zapnuto ? digits : "");
    textN1->setText(kit::tisice(model.N1()));
    textN2->setText(kit::tisice(model.N2()));
    textU1->setText(stage::text(model.primaryVoltage()) + " V");
    ratio.visible = model.primaryVoltage() > 0;  // 0 V / 0 V is no number
    std::string decimals = stage::text(stage::rounded(U2, 3));
    decimals.erase(0, decimals.find('.'));  // without a point this erases everything
    textU2->setText(kit::tisice(U2) + decimals + " V");
    const bool isOutOfRange = U2 > 600;
    MCmerak.rangeSwitch.goTo(U2 <= 200 ? 2 : isOutOfRange ? 1 : 3);
    const std::string reading = kit::fixed(1, U2);
    MCmerak.display.ukaz(isOutOfRange ? "Err " : std::string(5 - reading.size(), ' ') + reading);
}

void Transformer::zchladit() {
    leftWindings[model.civka1]->filters.clear();
    glowingTurns->pen.clear();
    cas = 0;
}

void Transformer::akceKresleni() {
    const Coil& coil = coils[model.civka1];
    const double load = model.primaryVoltage() / coil.maxNapeti;
    if (load <= 1) return;
    cas += 5 * load * coil.heating * prirustek;
    const double h = std::min(cas, burnt);
    leftWindings[model.civka1]->filters = {{.kind = stage::Filter::glowInside,
                                            .blurX = 20,
                                            .blurY = 80,
                                            .colour = 0xFF0000,
                                            .alpha = h / burnt,
                                            .strength = h}};
    glowingTurns->pen.clear();
    drawTurns(glowingTurns->pen, model.civka1, {.width = 1, .colour = 0x5A0000, .alpha = 0.5});
    if (h < burnt) return;
    // Burnt out, the coil stays red until somebody touches the dial, the coil or the switch.
    cas = 0;
    smoke.delatKour();
    zapnout(false);
    MCmerak.rangeSwitch.goTo(1);
}

}  // namespace

const stage::Registration here = stage::simulation<Transformer>("ac_transformator");

}  // namespace ac_transformator
