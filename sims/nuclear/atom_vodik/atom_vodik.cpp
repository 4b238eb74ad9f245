// The hydrogen atom, twice: as a ladder of energies and as orbits. An electron that falls sends out
// light; one that rises takes it in. The longer the step, the shorter the wave.
#include <algorithm>
#include <array>
#include <cmath>
#include <stdexcept>
#include <string>
#include <tuple>
#include <vector>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/info_panel.h"
#include "common/language_route.h"
#include "common/number_text.h"
#include "common/photon.h"
#include "common/run_buttons.h"
#include "common/soft_ground.h"
#include "sims/nuclear/atom_vodik/levels.h"
#include "sims/nuclear/common/nucleus.h"
#include "stage/device.h"
#include "stage/film.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/time.h"

namespace atom_vodik {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr double prirustek = 1.0 / 24;                     // s: a tick
constexpr double rychlost = 4;                             // rad/s: the electron at n = 1
constexpr int podilHladin = 10;                            // steps of a jump
constexpr double rychlostFoton = 10;                       // px a tick
constexpr double vzdalenostFotonu = 100;                   // px: from where a photon comes
constexpr int dobaElektronu = 16;                          // ticks that it flies to its electron
constexpr double ladderWidth = 250;                        // px: left of the atom
constexpr double buttonX = 50, markerX = 88, odstupX = 7;  // px; the last one from jump to jump
constexpr Point nucleus{438, 200};
constexpr stage::Colour grey = 0xCCCCCC, standingWave = 0x99CCFF;
constexpr stage::Colour night = 0x0E1926;  // behind the atom
constexpr Point away{-200, -200};

enum Look { unmarked = 1, marked };  // marked: the present level; all while the electron jumps
enum Jump { rest, approaches, leaps, landed };  // a photon approaches an electron that is to rise

// The colour of a level's way and orbit, as it shines in the dark.
stage::Colour levelColour(int L) { return stage::mix(level(L).colour, 0xFFFFFF, 0.35); }

constexpr double buttonPitch = 35.5;  // px from button to button
double buttonY(int L) { return 15 + buttonPitch * (levelCount - 1 - L); }

void drawButton(Drawing& art, int L, int look) {
    const stage::Colour colour = stage::mix(level(L).colour, palette::ink, 0.15);
    const bool isFree = look == unmarked;
    art.fill(0, 0).rect(-42, -buttonPitch / 2, 42, buttonPitch).endFill();  // no gaps for a thumb
    art.line(2, isFree ? colour : grey).fill(isFree ? palette::card : palette::shade);
    art.roundRect(-42, -14, 42, 28, 7).endFill().noLine();
    const std::string n = "n = " + std::to_string(L + 1);
    art.add(stage::formula(n, 14, isFree ? palette::ink : palette::softInk), stage::at(-38, -9));
}

// The electron: the higher its level, the farther out and the more slowly it circles. It goes from
// one to another in ten steps.
struct Model {
    int hladinaElektron = 0, hladinaKam = 0;  // its level, and where it jumps to
    int stepsDone = 0;                        // of the jump
    double cas = 0;                           // rad on its orbit

    double anglePerTick() const { return rychlost * prirustek / (hladinaElektron + 1); }  // rad
    double polomer() const {  // px: of its orbit
        return onWay(level(hladinaElektron).polomer, level(hladinaKam).polomer);
    }
    double y() const {  // px: on the ladder
        return onWay(level(hladinaElektron).y, level(hladinaKam).y);
    }
    Point onOrbit(double angle) const {
        return {nucleus.x - polomer() * std::cos(angle), nucleus.y + polomer() * std::sin(angle)};
    }

private:
    double onWay(double from, double to) const {
        return stage::onLine(stepsDone, {0, from}, {podilHladin, to});
    }
};

// A photon flies on. Its dots lie behind it along its own x, so it moves the other way.
void fly(kit::Photon& photon, double px) {
    photon.moveTo(photon.place() - stage::polar(px, stage::radians(photon.rotation)));
    photon.unrolled += px;
}

class Hydrogen : public stage::Module {
public:
    Hydrogen();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    struct Arrow {
        int lower, upper;  // indices of the levels
        Item* item;
    };
    void drawBackground();
    void addLevels();
    void addPanel();
    void addButtons();
    void setUp();

    void showOrbit();
    void nakresliCary();                                    // from the buttons to the levels
    void nakresliVektory();                                 // the jumps' lines
    void nastavitLambdu(int upper, int lower, bool emits);  // the jump's light
    void drawWave(stage::Colour, double nm);
    void showSeries();
    Item& arrowOf(int lower, int upper);

    void tlacitkoElektron(int L);  // a jump to this level begins
    void colourPhoton();
    void launchPhoton();
    void lock(bool on);
    void znovuNastavit();  // the next jump may come
    void kresleni();       // a tick
    void jump();
    void land();
    void emitPhoton();
    void flyPhoton();
    void vytvoritSinusoidu(int L);  // the electron as a wave around its orbit
    void tlacitkoKlikB();           // a particle or a wave
    void placeElectron(double angle);

    bool kreslit = true;        // it runs
    bool obehy = true;          // the electron is a particle, not a wave
    bool vlneni = false;        // a photon flies off
    Jump startElektron = rest;  // how far its jump has come
    Model model;
    stage::Colour photonColour = 0;                // of the present jump's light,
    double photonLength = 0;                       // px
    Point elektronAtomPred;                        // where the electron was a tick ago
    std::array<double, levelCount> amplitudy{};    // px: of the standing waves
    std::array<bool, levelCount> smeryAmplitud{};  // rising

    // From back to front.
    Item& MCpaprsek = add("MCpaprsek");          // from the buttons to the levels
    Item& MCpaprsekCara = add("MCpaprsekCara");  // the jumps
    std::vector<Arrow> arrows;
    std::array<Film*, levelCount> markers, buttons;
    std::array<Item*, levelCount> orbits, waves;
    Item *MCproton, *MCelektronAtom, *MCelektron;  // the last one stands on the ladder
    Item* MCserie;                                 // the series' name
    std::array<stage::Text*, 2> serieText;
    kit::InfoPanel* MCpanel;
    // MClambda: the wavelength, as a number and as a wave; MCpodklad: its ground.
    Item *MCpodklad, *MClambda, *MCpaprsekLambda;
    stage::Text* lambdaText;
    kit::Photon *MCvlna, *MCvlnaAtom;  // on the ladder, at the atom
    kit::LanguageRoute language{
        *this,
        {"lyman_series", "balmer_series", "paschen_series", "brackett_series", "pfund_series"},
        "s0"};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

Hydrogen::Hydrogen() : Module({640, 400}, 2) {
    drawBackground();
    addLevels();
    addPanel();
    addButtons();
    raise(*MCpanel);  // over the buttons, wherever it is dragged
    label(2, "s0");
    rule(2, [this] { setUp(); });
}

// --- What there is

void Hydrogen::drawBackground() {
    kit::space(*this);
    art.fill(night, 0.75).circle(nucleus, 187).endFill();
}

void Hydrogen::addLevels() {
    for (int L = 0; L < levelCount; ++L) {
        const std::string number = std::to_string(L);
        const double y = level(L).y;
        Item& line = add("MChladina" + number);
        line.moveTo(markerX + 9, y);
        line.art.line(1.75, palette::card).moveTo(0, 0).lineTo(146, 0).noLine();
        const auto i = std::size_t(L);
        markers[i] = &add<Film>(
            "MCsipka" + number, 2,
            [](Drawing& art, int look) {
                art.fill(look == unmarked ? 0x9AA8B5u : palette::card);
                art.polygon({{0, -3.5}, {8, 0}, {0, 3.5}}).endFill();
            },
            false);
        markers[i]->moveTo(markerX, y);
    }
    const auto addEnergy = [this](const char* text, double y) {  // right of where the electron goes
        const Drawing formula = stage::formula(text, 14, palette::rule);
        art.add(formula, stage::at(ladderWidth - 8 - formula.bounds().right(), y));
    };
    addEnergy("-13.6 [eV]", 373);
    addEnergy("-3.4 [eV]", 161);
    addEnergy("-1.5 [eV]", 72);

    double x = markerX + 25;
    for (int lower = 0; lower < levelCount; ++lower) {
        for (int upper = lower + 1; upper < levelCount; ++upper) {
            Item& item = add("MCvektor" + std::to_string(lower + 1) + std::to_string(upper + 1));
            item.moveTo(x, level(lower).y);
            item.art.fill(0x9DAEBE).polygon({{0, 0}, {-3, -8}, {3, -8}}).endFill();
            arrows.push_back({lower, upper, &item});
            x += odstupX;
        }
    }

    for (int L = 0; L < levelCount; ++L) {
        Item& orbit = add("MCkruznice" + std::to_string(L));
        orbit.moveTo(nucleus);
        orbits[L] = &orbit;
        orbit.art.line(1.25, levelColour(L), 0.75).circle(0, 0, level(L).polomer).noLine();
    }
    for (int L = 0; L < levelCount; ++L) waves[L] = &add("MCpaprsek" + std::to_string(L));
    MCproton = &add("MCproton");
    MCproton->moveTo(nucleus);
    const stage::Gradient glow{.kind = stage::Gradient::radial,
                               .stops = {{0, 0xFFB36B, 0.55}, {1, 0xFFB36B, 0}},
                               .box = {-26, -26, 52, 52}};
    MCproton->art.fill(glow).circle(0, 0, 26).endFill();
    kit::proton(MCproton->art, {}, 2);
    MCelektronAtom = &add("MCelektronAtom");
    Drawing electron;
    kit::ball(electron, 0, 0, 5.5, 0x6FB7FF);  // pale, on the dark ground
    electron.fill(palette::ink).rect(-3, -0.75, 6, 1.5).endFill();
    MCelektronAtom->art = electron;
    MCelektron = &add("MCelektron");
    MCelektron->art.add(electron, stage::at(0, -6.5));  // it stands on its level's line
}

void Hydrogen::addPanel() {
    // Photons fly behind the panel.
    MCvlna = &add<kit::Photon>("MCvlna", kit::Photon::Wave{});
    MCvlnaAtom = &add<kit::Photon>("MCvlnaAtom", kit::Photon::Wave{});
    MCserie = &add("MCserie");
    MCserie->x = ladderWidth + 8;
    MCserie->finger = stage::Finger::through;
    // The same words twice: dark ones below keep the light ones legible on the orbits.
    for (const auto& [name, colour, offset] :
         {std::tuple{"serieText2", night, 1.2}, std::tuple{"serieText", 0xFFFFFFu, 0.0}}) {
        auto& text = MCserie->add<stage::Text>(
            name, "", stage::TextFormat{.size = 16, .colour = colour, .bold = true});
        text.moveTo(offset, -21 + offset);
        serieText[offset > 0] = &text;
    }
    kit::softGround(*MCserie, night);

    MCpanel = &add<kit::InfoPanel>("MCpanel", 300, 82, "celek");
    MCpanel->moveTo(336, 290);
    MCpanel->onPress = [this](auto&) { MCpanel->startDrag(stage::Rect{0, 0, 340, 371}); };
    MCpanel->onSwitch = [this](bool) { showSeries(); };
    MCpanel->contents().art.add(
        stage::formula("{1}/{lambda} = R ({1}/{n_1^2} - {1}/{n_2^2})", 15, palette::ink),
        stage::at(14, 11));
    Item& MCpanel2 = MCpanel->get<Item>("MCpanel2");
    MCpanel2.art.add(stage::formula("E_n = -13.6 [eV] / n^2", 15, palette::ink),
                     stage::at(126, 11));
    MCpodklad = &MCpanel2.add("MCpodklad");
    MCpodklad->moveTo(10, 42);
    MCpodklad->art.fill(0xFFFFFF).roundRect(0, 0, 280, 34, 8).endFill();
    MClambda = &MCpanel2.add("MClambda");
    MClambda->moveTo(10, 42);
    lambdaText =
        &MClambda->add<stage::Text>("lambdaText", "", stage::TextFormat{.size = 14, .bold = true});
    lambdaText->moveTo(6, 8);
    MCpaprsekLambda = &MClambda->add("MCpaprsekLambda");
    MCpaprsekLambda->moveTo(106, 17);
}

void Hydrogen::addButtons() {
    for (int L = 0; L < levelCount; ++L) {
        auto& b = add<Film>(
            "tlacitkoElektron" + std::to_string(L), 2,
            [L](Drawing& art, int look) { drawButton(art, L, look); }, false);
        b.moveTo(buttonX, buttonY(L));
        b.onTap = [this, L](auto&) { tlacitkoElektron(L); };
        buttons[L] = &b;
    }
    constexpr double size = 40, x = 10;
    stage::Button& tlacitkoG = kit::addRunButton(*this, "tlacitkoG", kit::Run::go, x, 220, size);
    kit::ringWhile(tlacitkoG, [this] { return kreslit; });
    tlacitkoG.onTap = [this](auto&) { kreslit = true; };
    kit::addRunButton(*this, "tlacitkoY", kit::Run::step, x, 263, size).onTap = [this](auto&) {
        kreslit = false;
        kresleni();
    };
    kit::addRunButton(*this, "tlacitkoR", kit::Run::reset, x, 306, size).onTap = [this](auto&) {
        kreslit = false;
    };
    const auto wave = [](Drawing& sign) {  // the orbit as a wave
        sign.line(0.13, 0xFFFFFF);
        for (int i = 0; i <= 60; ++i) {
            const Point p =
                stage::polar(0.46 + 0.13 * std::sin(stage::pi * i / 6), stage::pi * i / 30);
            i == 0 ? sign.moveTo(p) : sign.lineTo(p);
        }
        sign.noLine();
    };
    stage::Button& tlacitkoB =
        kit::addRoundButton(*this, "tlacitkoB", palette::blueButton, wave, x, 349, size);
    kit::ringWhile(tlacitkoB, [this] { return !obehy; });
    tlacitkoB.onTap = [this](auto&) { tlacitkoKlikB(); };
}

void Hydrogen::setUp() {
    model.hladinaElektron = int(std::floor(stage::random() * levelCount));
    smeryAmplitud.fill(true);
    nakresliVektory();
    MCpodklad->visible = MClambda->visible = MCserie->visible = false;
    for (Item* packet : {MCvlna, MCvlnaAtom}) {
        packet->moveTo(away);
        packet->visible = false;
    }
    placeElectron(0);
    const int L = model.hladinaElektron;
    MCelektron->moveTo(arrowOf(std::max(L - 1, 0), std::max(L, 1)).x, level(L).y);
    znovuNastavit();
    akceKresleni.start();
}

// --- Levels and light

Item& Hydrogen::arrowOf(int lower, int upper) {
    for (const Arrow& arrow : arrows)
        if (arrow.lower == lower && arrow.upper == upper) return *arrow.item;
    throw std::invalid_argument("no such jump");
}

// The orbit that the electron is on shines.
void Hydrogen::showOrbit() {
    for (int L = 0; L < levelCount; ++L) {
        Drawing& pen = orbits[L]->pen;
        pen.clear();
        if (L != model.hladinaElektron) continue;
        const stage::Colour colour = levelColour(L);
        const double strength = L == 0 ? 0.4 : 1;  // it leaves the proton free
        pen.line(7 * strength, colour, 0.3).circle(0, 0, level(L).polomer);
        pen.line(2 * strength, colour).circle(0, 0, level(L).polomer).noLine();
    }
}

void Hydrogen::nakresliCary() {
    MCpaprsek.pen.clear();
    for (int L = levelCount - 1; L >= 0; --L) {
        // Each line turns at an x of its own, or they would meet; the lowest one alone leads down.
        const double turnX = buttonX + (L == 0 ? 20 : 5 * (levelCount + 1 - L));
        MCpaprsek.pen.line(1, L == model.hladinaElektron ? grey : levelColour(L), 0.8);
        MCpaprsek.pen.moveTo(buttonX, buttonY(L)).lineTo(turnX, buttonY(L));
        MCpaprsek.pen.lineTo(turnX, level(L).y).lineTo(markerX, level(L).y);
    }
}

void Hydrogen::nakresliVektory() {
    MCpaprsekCara.pen.clear();
    MCpaprsekCara.pen.line(1, grey, 0.45);
    for (const Arrow& arrow : arrows)
        MCpaprsekCara.pen.moveTo(arrow.item->x, arrow.item->y - 4)
            .lineTo(arrow.item->x, level(arrow.upper).y);
}

void Hydrogen::nastavitLambdu(int upper, int lower, bool emits) {
    const double lambda = wavelength(upper, lower);  // m
    const stage::Colour colour = lightColour(upper, lower);
    for (stage::Text* text : serieText) text->setText(language[level(lower).series]);
    MCserie->y = level(lower).y;

    MClambda->visible = MCpodklad->visible = emits;
    MCpaprsekLambda->pen.clear();
    if (emits) {
        const auto solid = stage::ColourChange::tint(colour);
        MClambda->colour = solid;
        const bool isPale = (colour >> 8 & 0xFF) > 0x80;  // the pale blue of 486 nm
        MCpodklad->colour = stage::ColourChange::tint(isPale ? 0x14202E : 0xDDE6EE);
        Item& arrow = arrowOf(lower, upper);
        if (arrow.colour != solid) {  // it stays: once is enough
            arrow.colour = solid;
            // A pale rim, by which dark light too is seen on the dark ground.
            for (const stage::LineStyle& stroke :
                 {stage::LineStyle{3.5, 0xFFFFFF}, {1.5, colour}}) {
                MCpaprsekCara.pen.line(stroke)
                    .moveTo(arrow.place())
                    .lineTo(arrow.x, level(upper).y);
                MCpaprsekCara.pen.polygon(
                    {{arrow.x, arrow.y}, {arrow.x - 3, arrow.y - 8}, {arrow.x + 3, arrow.y - 8}});
            }
        }
        lambdaText->setText("λ = " + kit::tisice(stage::rounded(lambda * 1e9)) + " nm");
        drawWave(colour, lambda * 1e9);
    }
    showSeries();
    // The photon's length in px, from the shortest wave to the longest.
    photonLength = stage::onLine(lambda, {wavelength(levelCount - 1, 0), 5},
                                 {wavelength(levelCount - 1, levelCount - 2), 50});
    // Light that no eye sees is black, which the dark ground would hide.
    photonColour = colour == 0 ? palette::card : colour;
}

void Hydrogen::drawWave(stage::Colour colour, double nm) {
    constexpr int length = 170;  // px
    constexpr double nmPerPx = 40;
    Drawing& pen = MCpaprsekLambda->pen;
    pen.line(0.1, colour).moveTo(0, 0);
    for (int i = 0; i < 10 * length; ++i) {
        const double x = 0.1 * i;
        pen.lineTo(x, -10 * std::sin(2 * stage::pi * nmPerPx * x / nm));
    }
    pen.line(1, 0xFFFFFF).moveTo(-5, 0).lineTo(length, 0).moveTo(0, -10).lineTo(0, 10);
}

void Hydrogen::showSeries() { MCserie->visible = MCpanel->isOpen() && MClambda->visible; }

// --- Jumps

void Hydrogen::tlacitkoElektron(int L) {
    if (startElektron != rest || L == model.hladinaElektron) return;
    model.cas = std::fmod(model.cas, 2 * stage::pi);
    const bool emits = L < model.hladinaElektron;
    const auto [lower, upper] = std::minmax(L, model.hladinaElektron);
    MCelektron->x = arrowOf(lower, upper).x;
    nastavitLambdu(upper, lower, emits);
    model.hladinaKam = L;
    startElektron = emits ? leaps : approaches;
    if (!emits) launchPhoton();
    MCvlna->visible = MCvlnaAtom->visible = true;
    lock(true);
}

// A photon that still flies keeps its look until the next one sets out.
void Hydrogen::colourPhoton() {
    for (kit::Photon* packet : {MCvlna, MCvlnaAtom})
        packet->zmenaVlny(photonColour, photonLength / 10);
}

// In both views a photon sets out so that it meets the electron at the same moment.
void Hydrogen::launchPhoton() {
    vlneni = false;
    colourPhoton();
    MCvlna->moveTo(MCelektron->x + vzdalenostFotonu, MCelektron->y - vzdalenostFotonu);
    MCvlna->rotation = -45;
    MCvlna->unrolled = MCvlnaAtom->unrolled = INFINITY;
    const Point P = model.onOrbit(model.cas + dobaElektronu * model.anglePerTick());
    // The photon comes from the nucleus's side, 36 degrees off the straight way.
    const Point fromNucleus = P - nucleus;
    const double uhelNarazu =
        std::atan2(fromNucleus.y, fromNucleus.x) + stage::pi - 2 * stage::pi / 10;
    MCvlnaAtom->rotation = stage::degrees(uhelNarazu);
    MCvlnaAtom->moveTo(P + stage::polar(vzdalenostFotonu, uhelNarazu));
    // While all is halted, too, one sees what is coming.
    MCvlna->vlnit(model.cas);
    MCvlnaAtom->vlnit(model.cas);
}

void Hydrogen::lock(bool on) {
    for (std::size_t i = 0; i < buttons.size(); ++i) {
        buttons[i]->enabled = buttons[i]->handCursor = !on;
        buttons[i]->goTo(on ? marked : unmarked);
        markers[i]->goTo(on ? marked : unmarked);
    }
}

void Hydrogen::znovuNastavit() {
    lock(false);
    nakresliCary();
    showOrbit();
    const auto i = std::size_t(model.hladinaElektron);
    buttons[i]->enabled = buttons[i]->handCursor = false;
    buttons[i]->goTo(marked);
    markers[i]->goTo(marked);
    startElektron = rest;
}

// On the lowest orbit it is drawn smaller, so that the proton is seen beside it.
void Hydrogen::placeElectron(double angle) {
    MCelektronAtom->moveTo(model.onOrbit(angle));
    MCelektronAtom->setScale(std::min(0.105 * model.polomer(), 1.0));
}

void Hydrogen::kresleni() {
    model.cas += model.anglePerTick();
    placeElectron(model.cas);
    jump();
    if (!obehy) vytvoritSinusoidu(model.hladinaElektron);  // on its new orbit, once it has landed
    if (vlneni) flyPhoton();
}

void Hydrogen::jump() {
    switch (startElektron) {
        case rest:
            break;
        case approaches:
            if (MCvlna->x > MCelektron->x) {
                fly(*MCvlna, rychlostFoton);
                fly(*MCvlnaAtom, vzdalenostFotonu / dobaElektronu);
                MCvlna->vlnit(model.cas);
                MCvlnaAtom->vlnit(model.cas);
            } else {
                startElektron = leaps;
                for (Item* packet : {MCvlna, MCvlnaAtom}) {
                    packet->visible = false;
                    packet->moveTo(away);
                }
            }
            break;
        case leaps:
            ++model.stepsDone;
            MCelektron->y = model.y();
            if (model.stepsDone == podilHladin)
                land();
            else
                elektronAtomPred = MCelektronAtom->place();
            break;
        case landed:
            znovuNastavit();
            break;
    }
}

void Hydrogen::land() {
    const bool fell = model.hladinaKam < model.hladinaElektron;
    waves[model.hladinaElektron]->pen.clear();
    model.hladinaElektron = model.hladinaKam;
    model.stepsDone = 0;
    startElektron = landed;
    if (fell) emitPhoton();
}

void Hydrogen::emitPhoton() {
    vlneni = true;
    colourPhoton();
    MCvlna->moveTo(MCelektron->place());
    MCvlna->rotation = 45;
    MCvlna->unrolled = MCvlnaAtom->unrolled = 0;
    MCvlnaAtom->moveTo(MCelektronAtom->place());
    const Point back = elektronAtomPred - MCelektronAtom->place();
    MCvlnaAtom->rotation = stage::degrees(std::atan2(back.y, back.x));
}

// It unrolls from the electron as it flies off.
void Hydrogen::flyPhoton() {
    constexpr double end = 25;  // rad that the electron has circled: by then it is out of sight
    if (model.cas >= end) {
        vlneni = false;
        return;
    }
    fly(*MCvlna, rychlostFoton);
    fly(*MCvlnaAtom, rychlostFoton);
    MCvlna->vlnit(model.cas);
    MCvlnaAtom->vlnit(model.cas);
}

// n waves fit around the nth orbit.
void Hydrogen::vytvoritSinusoidu(int L) {
    const auto i = std::size_t(L);
    const double amplitude = L == 0 ? 6 : 10;  // px
    double& A = amplitudy[i];
    A += smeryAmplitud[i] ? 1 : -1;
    if (A >= amplitude) smeryAmplitud[i] = false;
    if (A <= -amplitude) smeryAmplitud[i] = true;

    Drawing& pen = waves[i]->pen;
    pen.clear();
    pen.line(1, standingWave);
    const double r = level(L).polomer;
    for (const double phase : {0.0, stage::pi}) {
        pen.moveTo(nucleus.x - r, nucleus.y);
        for (int j = 0; 0.03 * j <= 2 * stage::pi + 0.1; ++j) {
            const double phi = 0.03 * j, radius = r + A * std::sin(phase + (L + 1) * phi);
            pen.lineTo(nucleus - stage::polar(radius, phi));
        }
    }
}

void Hydrogen::tlacitkoKlikB() {
    obehy = !obehy;
    if (obehy)
        waves[model.hladinaElektron]->pen.clear();
    else if (!kreslit)
        vytvoritSinusoidu(model.hladinaElektron);  // while it is halted nothing else draws it
    MCelektronAtom->visible = obehy;
}

}  // namespace

const stage::Registration here = stage::simulation<Hydrogen>("atom_vodik");

}  // namespace atom_vodik
