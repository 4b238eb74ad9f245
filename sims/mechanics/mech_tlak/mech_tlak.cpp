// Pressure: one pump presses air into a vessel, another draws it out. A gauge with open works and a
// board with nine units show what that does.
#include <algorithm>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/bourdon.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/store.h"
#include "sims/mechanics/mech_tlak/model.h"
#include "stage/controls.h"
#include "stage/film.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/stage.h"

namespace mech_tlak {
namespace {

using stage::Colour;
using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{960, 600, 24};
constexpr kit::Sizes sizes{sceneSize};
constexpr double benchY = 496;  // px
constexpr Point gaugeCentre{220, 232};
constexpr double dialRadius = 204;                 // px
constexpr stage::Rect window{-118, -56, 210, 38};  // px: in the vessel's side
constexpr double stroke = 100;                     // px: the rod's way
constexpr int rodUp = 30, pumpStates = 60;         // the hand pump's highest state, and its last
constexpr int vacuumStates = 30;
constexpr Colour outsideAir = 0xD7F6FF;

// 0.x, where x are the digits of i in reverse: each next number falls into a gap of those before.
double intoGap(int i, int base) {
    double number = 0;
    for (double step = 1.0 / base; i > 0; i /= base, step /= base) number += step * (i % base);
    return number;
}

// Air as molecules: so many of them, spread evenly over a box.
void drawAir(Drawing& art, int count, const stage::Rect& box) {
    for (int i = 1; i <= count; ++i)
        art.fill(0x2E7DB8)
            .circle(box.x + intoGap(i, 2) * box.width, box.y + intoGap(i, 3) * box.height, 2.2)
            .endFill();
}

// --- The hand pump: the rod rises from state 1 to `rodUp` and is pressed down until the last one.

class HandPump : public Film {
public:
    HandPump();
    void showCasing(bool);
    double rodY() const { return MCtahlo.y; }
    void showHand(bool on) { hand.visible = on; }
    double density = 1;  // of the vessel's air, against that outside

private:
    static double wayDown(int state) {
        return state <= rodUp ? stroke * (rodUp - state) / (rodUp - 1)
                              : stroke * (state - rodUp) / (pumpStates - rodUp);
    }
    static void drawTube(Drawing&, int look);
    static constexpr double pistonY = -134,  // px: the piston's lower face when it is up
        floorY = -24;                        // the casing's floor

    Item& MChadice = add("MChadice");  // the hose
    // The foot.
    Film& MCnoha = add<Film>(
        "MCnoha", 2,
        [](Drawing& art, int look) {
            art.line(kit::edge, 0x2E3944).fill(0x4A5867, look == 1 ? 1 : 0.35);
            art.path("M-70 0V-12H-22V-24H22V-12H70V0Z").endFill().noLine();
        },
        false);
    Item& air = add("air");
    Item& MCtahlo = add("MCtahlo");  // the rod with the piston
    Item& hand = MCtahlo.add("hand");
    Film& MCtuba = add<Film>("MCtuba", 2, drawTube, false);  // the casing
    // Its lid.
    Film& MCzatka = add<Film>(
        "MCzatka", 2,
        [](Drawing& art, int look) {
            if (look == 1)
                kit::plate(art, {-27, -248, 54, 14}, 4, palette::steel);
            else
                art.line(kit::edge, 0x7E8A96).roundRect(-27, -248, 54, 14, 4).noLine();
        },
        false);
    // Its outlet.
    Film& MCcudlik = add<Film>(
        "MCcudlik", 2,
        [](Drawing& art, int look) {
            art.line(kit::edge, kit::tone(palette::brass).edge);
            art.fill(palette::brass, look == 1 ? 1 : 0.35)
                .roundRect(-36, -52, 14, 20, 3)
                .endFill()
                .noLine();
        },
        false);
};

HandPump::HandPump() : Film(pumpStates, {}, false) {
    // Rod, handle, and the piston that only the open casing shows.
    Drawing& rod = MCtahlo.art;
    kit::plate(rod, {-3.5, -356, 7, 204}, 2, palette::steel);
    kit::plate(rod, {-52, -368, 104, 18}, 8, 0x3E6EA8);
    kit::plate(rod, {-20, pistonY - 20, 40, 20}, 4, palette::rubber);
    rod.fill(palette::brass)
        .polygon({{-9, pistonY}, {9, pistonY}, {0, pistonY + 8}})
        .endFill();  // valve
    kit::hand(hand.art, 60);
    hand.moveTo(32, -359);
    MChadice.art.line(11, 0x2E3944).moveTo(-30, -42);
    MChadice.art.cubicTo(-90, -42, -90, -32, -150, -32).noLine();
    kit::plate(MChadice.art, {-162, -42, 18, 20}, 3, palette::brass);
    // Going up the piston lets in fresh air. Going down it presses that together until it is as
    // dense as the vessel's, and then over into the vessel.
    pose([this](int state) {
        constexpr int full = 46;  // molecules
        MCtahlo.y = wayDown(state);
        const stage::Rect below{-17, pistonY + MCtahlo.y + 10, 34,
                                floorY - pistonY - MCtahlo.y - 13};
        const double room = below.height / (floorY - pistonY - 13);
        air.art.clear();
        drawAir(air.art, int(full * std::min(room * (state < rodUp ? 1 : density), 1.0)), below);
    });
}

void HandPump::drawTube(Drawing& art, int look) {
    if (look == 1) {
        kit::plate(art, {-23, -240, 46, 218}, 5, 0xC94B40);
        return;
    }
    art.line(kit::edge, 0x7E8A96)
        .fill(palette::glass, 0.35)
        .roundRect(-23, -240, 46, 218, 5)
        .endFill();
    art.fill(palette::brass).rect(-23, -46, 12, 4).endFill().noLine();
}

void HandPump::showCasing(bool on) {
    for (Film* part : {&MCnoha, &MCtuba, &MCzatka, &MCcudlik}) part->goTo(on ? 1 : 2);
}

// --- The vacuum pump: two rotors that roll off each other

class VacuumPump : public Film {
public:
    VacuumPump();
    Item& MCvzduch = add("MCvzduch");  // the air in it, the paler the thinner

private:
    Item& casing = add("casing");
    Item &MCvrtuleD = add("MCvrtuleD"), &MCvrtuleT = add("MCvrtuleT");  // the rotors
};

VacuumPump::VacuumPump() : Film(vacuumStates, {}, false) {
    MCvzduch.art.fill(outsideAir).roundRect(-74, -96, 148, 82, 38).endFill();
    Drawing& d = casing.art;
    const kit::Tone t = kit::tone(0x5F8FB8);
    d.line(kit::edge, t.edge).fill(t.lit);
    d.path(
        "M-100 -2V-104Q-100 -118 -86 -118H86Q100 -118 100 -104V-2Z"
        "M-36 -96A41 41 0 0 0 -36 -14H36A41 41 0 0 0 36 -96Z");
    d.endFill().noLine();
    for (const double x : {-88.0, 70.0}) kit::plate(d, {x, -4, 18, 6}, 2, palette::rubber);
    d.line(11, 0x2E3944).moveTo(-100, -26).lineTo(-160, -26).noLine();
    for (auto [rotor, x] : {std::pair{&MCvrtuleD, -27.0}, {&MCvrtuleT, 27.0}}) {
        rotor->moveTo(x, -55);
        rotor->art.line(kit::edge, kit::tone(palette::steel).edge).fill(palette::steel);
        rotor->art.path(
            "M-7 0Q-15 -17 -10 -28Q0 -40 10 -28Q15 -17 7 0Q15 17 10 28Q0 40 -10 28"
            "Q-15 17 -7 0Z");
        rotor->art.endFill().noLine();
        kit::ball(rotor->art, 0, 0, 5, palette::brass);
    }
    pose([this](int state) {
        MCvrtuleD.rotation = 12 * (state - 1);
        MCvrtuleT.rotation = 90 - 12 * (state - 1);
    });
}

// --- The scene

class Pressure : public stage::Module {
public:
    Pressure();

private:
    enum class Mode { start, handPump, vacuumPump, venting };
    enum class Valve { closed, letsIn, letsOut };
    struct Buttons {  // of a pump
        stage::Button &green, &yellow, &red, &again;
        void show(bool on) const { green.visible = yellow.visible = red.visible = on; }
    };
    Buttons addRunButtons(const std::string& whose, double x);
    void addGauge();
    void addVessel();
    void addBoard();
    void addButtons();
    void showMode(Mode);

    void pridejTlak();     // a step of the hand pump
    void uberTlak();       // a step of the vacuum pump
    void vypocitejTlak();  // shows the pressure
    void obarviVzduch();   // colours the air in the vacuum pump
    void akceKresleni();   // each frame: air flows through the valve

    // Taps on the buttons of the hand pump (P) and of the vacuum pump (V).
    void tlacitkoKlikGP();
    void tlacitkoKlikYP();
    void tlacitkoKlikRP();
    void tlacitkoKlikReloadP();
    void tlacitkoKlikGV();
    void tlacitkoKlikYV();
    void tlacitkoKlikRV();
    void tlacitkoKlikReloadV();
    void tlacitkoKlikViditelnostP();
    void openValve(Valve);

    double TLAK = 0;                                   // Pa above the air around
    bool kreslitPumpa = false, kreslitVyveva = false;  // the hand pump runs, the vacuum pump
    Valve valve = Valve::closed;
    bool viditelnostPumpa = true;  // its casing is closed
    double tahloPRED = 0;          // px: its rod a step before

    Item& MCbatyskaf = add("MCbatyskaf");  // the vessel
    Item& air = MCbatyskaf.add("air");
    Film& MCotvor = MCbatyskaf.add<Film>("MCotvor", 2, Film::Draw{}, false);  // its valve
    VacuumPump& MCvyveva = add<VacuumPump>("MCvyveva");
    HandPump& MCpumpa = add<HandPump>("MCpumpa");
    Item& dial = add("dial");
    Item& connector = add("connector");
    kit::Bourdon& MCmanometr = add<kit::Bourdon>("MCmanometr", 150.0);
    Item& nut = add("nut");                // holds the tube's end
    Item& MCnastenka = add("MCnastenka");  // the board
    std::array<stage::Text*, std::size(units)> fields;
    // Of the hand pump and of the vacuum pump.
    const Buttons P = addRunButtons("P", 414), V = addRunButtons("V", 694);
    stage::EveryFrame everyFrame{*this, [this] { akceKresleni(); }};
};

Pressure::Pressure() : Module(sceneSize) {
    kit::room(*this, benchY);
    kit::shadow(*this, {222, benchY}, 270);
    kit::shadow(*this, {518, benchY}, 142);
    kit::shadow(*this, {797, benchY}, 190);
    addGauge();
    addVessel();
    addBoard();
    MCpumpa.moveTo(520, benchY);
    MCvyveva.moveTo(800, benchY);
    addButtons();

    MCpumpa.rule(1, [this] {
        if (!kreslitPumpa) MCpumpa.stop();
    });
    for (int state = 1; state <= rodUp; ++state)
        MCpumpa.rule(state, [this] { tahloPRED = MCpumpa.rodY(); });
    for (int state = rodUp + 1; state < pumpStates; ++state)
        MCpumpa.rule(state, [this] { pridejTlak(); });
    MCpumpa.rule(pumpStates, [this] {
        if (kreslitPumpa) pridejTlak();
    });
    MCvyveva.rule(1, [this] { kreslitVyveva ? uberTlak() : MCvyveva.stop(); });
    for (int state = 2; state <= vacuumStates; ++state)
        MCvyveva.rule(state, [this] { uberTlak(); });

    showMode(Mode::start);
    vypocitejTlak();
    everyFrame.start();
}

void Pressure::addGauge() {
    MCmanometr.moveTo(gaugeCentre);
    Drawing& d = dial.art;
    dial.moveTo(gaugeCentre + kit::Bourdon::axle);
    const kit::Tone steel = kit::tone(palette::steel);
    d.line(kit::edge, steel.edge).fill(steel.lit).circle(0, 0, dialRadius + 8).endFill();
    d.line(kit::thin, steel.edge).fill(0xFDFCF6).circle(0, 0, dialRadius).endFill().noLine();
    for (int kPa = -100; kPa <= 200; kPa += 10) {
        const double angle =
            stage::radians(kit::Bourdon::lowest - 90 +
                           (kPa + 100) * (kit::Bourdon::highest - kit::Bourdon::lowest) / 300);
        const Point direction = stage::polar(1, angle);
        const Colour colour = kPa < 0 ? palette::accent : kPa > 0 ? palette::halt : palette::ink;
        const bool isMain = kPa % 50 == 0;
        const double r = dialRadius - 39, length = isMain ? 14 : 8;  // clear of the tube
        d.line(isMain ? 3 : 1.5, colour).moveTo(r * direction.x, r * direction.y);
        d.lineTo((r - length) * direction.x, (r - length) * direction.y).noLine();
        if (!isMain) continue;
        const std::string number = std::to_string(kPa);
        const stage::TextFormat format{.size = sizes.smallest, .colour = colour, .bold = true};
        const stage::TextSize s = stage::measure(number, format);
        d.add(stage::outlines(number, format), stage::at((r + 19.5) * direction.x - s.width / 2,
                                                         (r + 19.5) * direction.y - s.height / 2));
    }
    d.add(stage::formula("[kPa]", sizes.label, palette::softInk), stage::at(-18, 90));

    // The air's way from the vessel into the tube.
    constexpr double tubeEndY = kit::Bourdon::polomer;
    for (Item* item : {&connector, &nut}) item->moveTo(gaugeCentre);
    kit::plate(connector.art, {-10, tubeEndY, 20, 64}, 2, palette::brass);
    kit::plate(nut.art, {-27, tubeEndY - 11, 40, 22}, 4, palette::brass);
    kit::plate(nut.art, {-16, benchY - 66 - gaugeCentre.y - 7, 32, 12}, 3, palette::brass);
}

void Pressure::addVessel() {
    MCbatyskaf.moveTo(220, benchY);
    Drawing& d = MCbatyskaf.art;
    // The vacuum pump's hose, which runs behind the hand pump.
    d.line(11, 0x2E3944).moveTo(130, -20).cubicTo(230, 0, 330, -26, 424, -26).noLine();
    const kit::Tone steel = kit::tone(0x9FB3C4);
    d.line(kit::edge, steel.edge);
    d.fill(stage::Gradient{.stops = {{0, steel.shine}, {0.35, steel.lit}, {1, steel.shaded}},
                           .box = {-150, -66, 300, 60},
                           .turn = 90});
    d.roundRect(-150, -66, 300, 60, 30).endFill().noLine();
    for (const double x : {-96.0, 74.0}) kit::plate(d, {x, -10, 22, 10}, 2, palette::rubber);
    // A window shows how much air there is.
    d.line(kit::strong, steel.edge).fill(0xF4FAFD);
    d.roundRect(window.x, window.y, window.width, window.height, window.height / 2)
        .endFill()
        .noLine();

    MCotvor.moveTo(118, -64);
    MCotvor.draw([this](Drawing& art, int state) {
        kit::plate(art, {-7, -16, 14, 20}, 2, palette::brass);
        const bool isOpen = state == 2;
        art.line(5, palette::halt).moveTo(isOpen ? 0 : -15, isOpen ? -34 : -20);
        art.lineTo(isOpen ? 0 : 15, isOpen ? -18 : -20).noLine();
        if (!isOpen) return;
        // Air rushes out, or in.
        const double direction = valve == Valve::letsOut ? 1 : -1;
        art.line(3, palette::accent);
        for (const double x : {16.0, 27.0, 38.0}) {
            const double y = -26 - (x - 16) * 0.35;
            art.moveTo(x, y + 9 * direction).lineTo(x, y - 9 * direction);
            art.moveTo(x - 4, y - 4 * direction)
                .lineTo(x, y - 9 * direction)
                .lineTo(x + 4, y - 4 * direction);
        }
        art.noLine();
    });
}

void Pressure::addBoard() {
    constexpr double lineHeight = 33, width = 210, x = 708, y = 20;
    MCnastenka.moveTo(x, y);
    kit::card(MCnastenka.art, {0, 0, width, 14 + lineHeight * std::size(units)}, sizes.corner);
    for (std::size_t i = 0; i < std::size(units); ++i) {
        const double lineY = 8 + lineHeight * double(i);
        // Numbers end at one line: the longest begin at the card's left edge.
        fields[i] = &MCnastenka.add<stage::Text>(units[i].field);
        fields[i]->setFormat({.size = sizes.readout * 0.9,
                              .colour = palette::ink,
                              .bold = true,
                              .align = stage::TextFormat::right});
        fields[i]->setWidth(112);
        fields[i]->moveTo(13, lineY);
        MCnastenka.art.add(stage::formula("[" + std::string(units[i].symbol) + "]",
                                          sizes.readout * 0.8, palette::softInk),
                           stage::at(133, lineY + 2));
    }
}

Pressure::Buttons Pressure::addRunButtons(const std::string& whose, double x) {
    constexpr double y = 514, pitch = 74;
    return {kit::addRunButton(*this, "tlacitkoG" + whose, kit::Run::go, x, y),
            kit::addRunButton(*this, "tlacitkoY" + whose, kit::Run::step, x + pitch, y),
            kit::addRunButton(*this, "tlacitkoR" + whose, kit::Run::reset, x + 2 * pitch, y),
            kit::addRunButton(*this, "tlacitkoReload" + whose, kit::Run::again, x + pitch, y)};
}

void Pressure::addButtons() {
    kit::ringWhile(P.green, [this] { return kreslitPumpa && MCpumpa.isPlaying(); });
    kit::paleWhile({&P.green, &P.yellow}, [this] { return TLAK >= maxTLAK; });
    P.green.onTap = [this](auto&) { tlacitkoKlikGP(); };
    P.yellow.onTap = [this](auto&) { tlacitkoKlikYP(); };
    P.red.onTap = [this](auto&) { tlacitkoKlikRP(); };
    P.again.onTap = [this](auto&) { tlacitkoKlikReloadP(); };
    kit::ringWhile(V.green, [this] { return kreslitVyveva && MCvyveva.isPlaying(); });
    kit::paleWhile({&V.green, &V.yellow}, [this] { return TLAK <= minTLAK; });
    V.green.onTap = [this](auto&) { tlacitkoKlikGV(); };
    V.yellow.onTap = [this](auto&) { tlacitkoKlikYV(); };
    V.red.onTap = [this](auto&) { tlacitkoKlikRV(); };
    V.again.onTap = [this](auto&) { tlacitkoKlikReloadV(); };

    // The pump's casing, half of it taken off.
    stage::Button& bViditelnostP = add<stage::Button>("bViditelnostP", "", 51, 51);
    bViditelnostP.moveTo(588, 300);
    bViditelnostP.setLook([](Drawing& art, stage::ButtonState state) {
        stage::drawPlainButton(art, 51, 51, state);
        art.fill(0xC94B40).rect(15, 9, 11, 33).endFill();
        art.line(2, 0x7E8A96).rect(26, 9, 11, 33).noLine();
    });
    bViditelnostP.onTap = [this](auto&) { tlacitkoKlikViditelnostP(); };
    kit::addLogoButton(*this, 20, 522, 0, true);
}

void Pressure::showMode(Mode mode) {
    const bool handPump = mode == Mode::start || mode == Mode::handPump;
    P.show(handPump);
    V.show(mode == Mode::start || mode == Mode::vacuumPump);
    MCpumpa.showHand(handPump);
    if (mode == Mode::venting) return;  // the others stay as they are
    P.again.visible = mode == Mode::vacuumPump;
    V.again.visible = mode == Mode::handPump;
}

// --- Pressure

void Pressure::pridejTlak() {
    const double change = std::max(0.0, pressedIn(MCpumpa.rodY() - tahloPRED));
    if (TLAK + change > maxTLAK && MCpumpa.frame() == pumpStates) {
        MCpumpa.stop();
        kreslitPumpa = false;
    }
    TLAK += change;
    vypocitejTlak();
    tahloPRED = MCpumpa.rodY();
}

void Pressure::uberTlak() {
    const double change = drawnOut(TLAK);
    if (TLAK - change <= minTLAK + 0.5) {
        TLAK = minTLAK;
        MCvyveva.stop();
        kreslitVyveva = false;
    } else {
        TLAK -= change;
    }
    obarviVzduch();
    vypocitejTlak();
}

void Pressure::vypocitejTlak() {
    for (std::size_t i = 0; i < std::size(units); ++i) {
        const double value = TLAK * units[i].perPascal;
        fields[i]->setText(units[i].hasDecimals ? prevodPSI(value) : prevodPA(value));
    }
    // The gauge's dial ends where the pressure does.
    MCmanometr.setPressure(stage::onLine(TLAK, {minTLAK, 0}, {maxTLAK, kit::Bourdon::range}));

    constexpr double molecules = 50;  // with the air of outside
    constexpr double margin = 7;      // px
    MCpumpa.density = (TLAK - minTLAK) / -minTLAK;
    air.art.clear();
    drawAir(air.art, int(molecules * MCpumpa.density),
            {window.x + margin, window.y + margin, window.width - 2 * margin,
             window.height - 2 * margin});
}

void Pressure::obarviVzduch() {
    const Colour colour = stage::mix(outsideAir, 0xFFFFFF, TLAK / minTLAK);  // white in a vacuum
    MCvyveva.MCvzduch.colour = stage::ColourChange::tint(colour);
}

void Pressure::akceKresleni() {
    if (valve == Valve::closed) return;
    const bool letsIn = valve == Valve::letsIn;
    TLAK -= vented(TLAK);
    if (std::abs(TLAK) < 2000) {
        TLAK = 0;
        valve = Valve::closed;
        MCotvor.goTo(1);
        showMode(letsIn ? Mode::handPump : Mode::vacuumPump);
    }
    if (letsIn) obarviVzduch();
    vypocitejTlak();
}

// --- Buttons

void Pressure::tlacitkoKlikGP() {
    kreslitPumpa = true;
    MCpumpa.play();
    kreslitVyveva = false;
    showMode(Mode::handPump);
}

void Pressure::tlacitkoKlikYP() {
    MCpumpa.stop();
    if (MCpumpa.frame() == pumpStates) MCpumpa.goTo(1);
    MCpumpa.next();
    kreslitVyveva = false;
    showMode(Mode::handPump);
}

// The stroke is finished from where the rod stands.
void Pressure::tlacitkoKlikRP() {
    const int state = MCpumpa.frame();
    kreslitPumpa = false;
    if (state == 1 || state == pumpStates)
        MCpumpa.stop();
    else if (state < rodUp)
        MCpumpa.goPlay(pumpStates - state);
    else
        MCpumpa.play();
}

void Pressure::tlacitkoKlikGV() {
    kreslitVyveva = true;
    MCvyveva.play();
    showMode(Mode::vacuumPump);
}

void Pressure::tlacitkoKlikYV() {
    MCvyveva.stop();
    if (MCvyveva.frame() == vacuumStates) MCvyveva.goTo(1);
    MCvyveva.next();
    showMode(Mode::vacuumPump);
}

void Pressure::tlacitkoKlikRV() {
    MCvyveva.stop();
    kreslitVyveva = false;
}

void Pressure::openValve(Valve way) {
    stage::Stage::now().skipSecondClick();  // a pump's button comes there when it shuts
    valve = way;
    showMode(Mode::venting);
    MCotvor.goTo(2);
}

void Pressure::tlacitkoKlikReloadP() {
    tlacitkoKlikRV();
    kreslitPumpa = false;
    openValve(Valve::letsIn);
}

void Pressure::tlacitkoKlikReloadV() {
    kreslitPumpa = false;
    MCpumpa.goTo(1);
    tlacitkoKlikRV();
    openValve(Valve::letsOut);
}

void Pressure::tlacitkoKlikViditelnostP() {
    viditelnostPumpa = !viditelnostPumpa;
    MCpumpa.showCasing(viditelnostPumpa);
}

const stage::Registration here = stage::simulation<Pressure>("mech_tlak");

}  // namespace
}  // namespace mech_tlak
