// Light and heat free electrons in silicon: each leaves a hole where it was, and when it comes back
// both are gone.
#include <algorithm>
#include <cmath>
#include <string>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/handle.h"
#include "common/lamps.h"
#include "common/pointing_hand.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "sims/electricity/common/silicon_lattice.h"
#include "stage/device.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace pol_generace {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400, 20};
constexpr kit::Sizes sizes{sceneSize};
constexpr Point middle{320, 200};  // px: the lattice's middle

// --- The photon: a short wave whose head leads.

constexpr double amplituda0 = 12;       // px
constexpr double frekvenceVlny = 8;     // rad for a unit of the clock
constexpr int pocetBodu = 60;           // dots
constexpr double delkaVlny = 2;         // px: twice the way from dot to dot
constexpr double prirustek = 1.0 / 24;  // of the clock, from dot to dot
constexpr double rychlostVlny = frekvenceVlny * delkaVlny / (2 * stage::pi);  // px a frame
constexpr stage::Colour photonColour = 0xFF00FF;

struct CvlnaGenerace : Item {
    CvlnaGenerace();
    void vlnit(double cas);  // ripples as at this time
    void aim(double radians);

    double uhelR = 0;  // rad: where it flies, clockwise from the right
    std::vector<Item*> dots;
};

// --- The electron: it flies out, slower and slower, and falls back at a constant speed.

struct Flight {
    double nahoru = 10;  // a frame takes it 1 / nahoru of the way that is left
    double dolu = 40;    // frames that the way back takes; fewer once the candle is taken away
};

class CelektronGeneraceExterni : public kit::BondElectron {
public:
    CelektronGeneraceExterni(int ordinal, const Flight& flight)
        : BondElectron(ordinal), flight(flight) {}
    void spustGeneraci(Point vychylka);  // px from its place

    bool blokovat = false;  // a photon has been sent to it and has not met it

private:
    void step();

    const Flight& flight;
    Point vychylka;  // px from its place: so far it flies out
    bool isFallingBack = false;
    stage::EveryFrame akceKresleni{*this, [this] { step(); }};
};

// --- The flame: atoms near it swing farther and faster.

constexpr double plamen = 50;        // px above the candle's origin
constexpr double dalsiGEN = 0.25;    // of the clock, at least, from one pair to the next
constexpr double kontrolaGEN = 0.5;  // of the clock, from one try to free an electron to the next
constexpr double hotFrom = 3;        // the swing from which an atom counts as hot

// How far and how fast an atom swings that is d px from the flame, in parts of the usual. The
// frequency is odd: only so do neighbours stay opposed.
double amplitudeAt(double d) { return std::max(1.0, 5 - 0.00009 * d * d); }

double frequencyAt(double d) {
    const int f = int(stage::rounded(10 - 0.00019 * d * d));
    return std::max(1, f % 2 ? f : f + 1);
}

// The candle's handle: it asks for a finger until it has had one.
void drawHandle(stage::Drawing& art, int frame) {
    art.fill(0, 0).rect(-13, -70, 26, 138).endFill();  // the whole candle can be taken
    kit::handle(art, kit::Ways::everywhere, {.alpha = frame == 1 ? 1 : 0.45});
}

// A short candle in a circle of radius 1, its flame as large as can be.
void drawCandleSign(stage::Drawing& art) {
    stage::Drawing wax, flame;
    kit::candle(wax, 80, false);
    kit::candleFlame(flame, 100, false);
    art.add(wax, {0.017, 0, 0, 0.0085, 0, -0.2}).add(flame, {0.022, 0, 0, 0.022, 0, -0.3});
}

class PairGeneration : public stage::Module {
public:
    PairGeneration();

private:
    void buildLattice();
    void addCandle();
    void addButtons();

    void kresleni();      // a frame
    void zmenaPohledu();  // the lattice has been turned

    void tlacitkoKlikF();     // sends a photon
    void vlnit();             // the photons fly
    void zmenaSmeruFotonu();  // and aim anew

    void tlacitkoKlikR();  // lights the candle, or takes it away
    void mouseDOWNukazovatkoSvicka();
    void mouseMOVEukazovatkoSvicka();
    void mouseUPukazovatkoSvicka();
    void vypocitejVzdalenosti();  // the flame heats the atoms
    void generaceParu(int atom);  // heat frees an electron

    CelektronGeneraceExterni& electron(int n) {
        auto& atom = *lattice.atoms[n / 4];
        return static_cast<CelektronGeneraceExterni&>(*atom.electrons[n % 4]);
    }

    Flight flight;
    Item& MCatomy = add("MCatomy");
    kit::SiliconLattice lattice{
        MCatomy, [this](int n) { return std::make_unique<CelektronGeneraceExterni>(n, flight); }};
    std::vector<CvlnaGenerace*> vlny;  // a photon for each electron

    Item& MCsvicka = add("MCsvicka");  // the candle, and its handle
    stage::Film& MCukazovatkoSvicka = add<stage::Film>("MCukazovatkoSvicka", 2, drawHandle, false);
    bool SVICKA = false;                     // the candle is there
    Point poziceUkazovatkoSvicka{320, 274};  // where the candle last heated the atoms
    int maxAtom = 12;                        // the hottest one
    double casGEN = 0;                       // of the clock: the last pair by heat
    double casKontrolaGEN = 0;               // the last try

    Item& MCukazovatko = add("MCukazovatko");  // the handle that turns the lattice
    kit::ViewHandle viewHandle{MCukazovatko, lattice.otoceniX, lattice.otoceniZ, lattice.handle(),
                               [this] { zmenaPohledu(); }};
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
};

// --- Photon

CvlnaGenerace::CvlnaGenerace() {
    visible = false;
    finger = stage::Finger::through;
    art.fill(photonColour).polygon({{9, 0}, {-2, -5}, {-2, 5}}).endFill();
    for (int i = 0; i < pocetBodu; ++i) {
        Item& dot = add("MCfoton" + std::to_string(i));
        dot.x = -i * delkaVlny / 2;
        Item& spot = dot.add("MCbarvaFoton");
        spot.art.fill(0xFFFFFF).circle(0, 0, 1.6).endFill();
        spot.colour = stage::ColourChange::tint(photonColour);
        dots.push_back(&dot);
    }
}

void CvlnaGenerace::aim(double radians) {
    uhelR = radians;
    rotation = stage::degrees(radians);
}

// The wave ripples most in its middle, and not at all at its ends.
void CvlnaGenerace::vlnit(double cas) {
    std::vector<Point> line;
    for (int i = 0; i < pocetBodu; ++i) {
        const double envelope = std::sin(i * stage::pi / pocetBodu);
        dots[i]->y = amplituda0 * envelope * std::sin(frekvenceVlny * (cas - i * prirustek));
        line.push_back(dots[i]->place());
    }
    pen.clear();
    pen.line(3, photonColour).polyline(line).noLine();  // no gaps where it is steep
}

// --- Electron

void CelektronGeneraceExterni::spustGeneraci(Point to) {
    vychylka = to;
    MCdira.visible = true;
    akceKresleni.start();
}

void CelektronGeneraceExterni::step() {
    if (!isFallingBack) {
        MCelektron.moveTo(MCelektron.place() +
                          (vychylka - MCelektron.place()) * (1 / flight.nahoru));
        if (std::abs(vychylka.y - MCelektron.y) < 2) isFallingBack = true;
        return;
    }
    MCelektron.moveTo(MCelektron.place() - vychylka * (1 / flight.dolu));
    if (std::abs(MCelektron.y) >= 10) return;
    isFallingBack = false;
    MCelektron.moveTo(0, 0);
    akceKresleni.stop();
    MCdira.visible = false;
}

// --- Scene

PairGeneration::PairGeneration() : Module(sceneSize) {
    kit::darkRoom(*this);
    buildLattice();
    addCandle();
    kit::drawViewSign(MCukazovatko.art, 21);
    addButtons();
    const Item& tlacitkoF = *child("tlacitkoF");
    kit::addPointingHand(*this, tlacitkoF.place() + Point{0, sizes.runButton / 2}, 90);
    akceKresleni.start();
}

// The photons that fly at an electron below its atom stay below the atom themselves.
void PairGeneration::buildLattice() {
    MCatomy.moveTo(middle);
    vlny.resize(4 * kit::SiliconLattice::pocetAtomu);
    const auto addWave = [this](int n) {
        vlny[n] = &MCatomy.add<CvlnaGenerace>("vlny" + std::to_string(n));
    };
    for (int k = 0; k < kit::SiliconLattice::pocetAtomu; ++k) {
        addWave(4 * k + 2);
        addWave(4 * k + 3);
        lattice.addAtom();
        addWave(4 * k);
        addWave(4 * k + 1);
    }
    lattice.otoc();
}

void PairGeneration::addCandle() {
    stage::Drawing candle;
    kit::candle(candle, 90, true);
    MCsvicka.art.add(candle, stage::at(0, -plamen));
    MCsvicka.finger = stage::Finger::through;
    MCukazovatkoSvicka.handCursor = true;
    MCukazovatkoSvicka.onPress = [this](auto&) { mouseDOWNukazovatkoSvicka(); };
    MCukazovatkoSvicka.onMove = [this](auto&) { mouseMOVEukazovatkoSvicka(); };
    MCukazovatkoSvicka.onRelease = [this](auto&) { mouseUPukazovatkoSvicka(); };
    for (Item* item : {&MCsvicka, static_cast<Item*>(&MCukazovatkoSvicka)}) {
        item->moveTo(poziceUkazovatkoSvicka);
        item->visible = false;
    }
}

void PairGeneration::addButtons() {
    const double size = sizes.runButton;
    const double margin = sizes.gap;
    const double x = sceneSize.width - margin - size, y = sceneSize.height - margin - size;
    // The buttons' card hides the atoms that would be seen between them.
    const stage::Rect cardRoom{x - 1.75 * margin - size, y - 0.75 * margin, 2 * size + 2.5 * margin,
                               size + 1.5 * margin};
    Item& card = add("card");
    card.finger = stage::Finger::blocked;
    kit::solidCard(card.art, cardRoom, sizes.corner);
    auto& tlacitkoF = kit::addRoundButton(
        *this, "tlacitkoF", palette::acceleration,
        [](stage::Drawing& art) {
            art.line(0.13, 0xFFFFFF)
                .path("M-0.62 0C-0.5-0.5-0.35-0.5-0.24 0C-0.12 0.5 0.02 0.5 0.14 0H0.3");
            art.noLine().fill(0xFFFFFF).polygon({{0.66, 0}, {0.26, -0.26}, {0.26, 0.26}}).endFill();
        },
        x - margin - size, y);
    tlacitkoF.onTap = [this](auto&) { tlacitkoKlikF(); };
    auto& tlacitkoR = kit::addRoundButton(*this, "tlacitkoR", palette::halt, drawCandleSign, x, y);
    tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };

    // A candle that is left here can be taken away again.
    raise(MCsvicka);
    raise(MCukazovatkoSvicka);
}

void PairGeneration::kresleni() {
    lattice.otoc();
    if (SVICKA && lattice.cas > casKontrolaGEN + kontrolaGEN) {
        generaceParu(maxAtom);
        generaceParu(-1);
        casKontrolaGEN = lattice.cas;
    }
    vlnit();
}

void PairGeneration::zmenaPohledu() {
    lattice.vypocitejodstupy();
    zmenaSmeruFotonu();
    if (SVICKA) vypocitejVzdalenosti();
}

// --- Light

// From above, steeply to the right, at any electron well inside the scene that is at home.
void PairGeneration::tlacitkoKlikF() {
    constexpr double margin = 50;  // px
    const stage::Rect inner{margin, margin, sceneSize.width - 2 * margin,
                            sceneSize.height - 2 * margin};
    std::vector<int> candidates;
    for (int n = 0; n < int(vlny.size()); ++n) {
        const Point p = middle + lattice.place(electron(n));
        if (inner.contains(p) && !electron(n).MCdira.visible && !vlny[n]->visible)
            candidates.push_back(n);
    }
    if (candidates.empty()) return;

    const int n = candidates[stage::random() * double(candidates.size())];
    electron(n).blokovat = true;
    const Point target = lattice.place(electron(n));
    CvlnaGenerace& wave = *vlny[n];
    wave.aim(stage::radians(-(280 + 20 * stage::random())));
    wave.y = MCatomy.fromScreen({}).y;  // from the edge of the screen
    wave.x = target.x - (target.y - wave.y) * std::cos(wave.uhelR) / std::sin(wave.uhelR);
    if (wave.x < -middle.x) {  // from the corner instead
        wave.x = -middle.x;
        wave.aim(stage::pi + std::atan2(wave.y - target.y, wave.x - target.x));
    }
    wave.vlnit(lattice.cas);
    wave.visible = true;
}

void PairGeneration::vlnit() {
    constexpr double reach = 10;   // px from its electron
    constexpr double beyond = 80;  // px: so far from the screen a stray one is gone
    const Point edge = MCatomy.fromScreen({}), corner = edge - Point{beyond, beyond};
    // From a higher screen's edge light takes no longer than from the scene's.
    const double speed = rychlostVlny * edge.y / -middle.y;  // px a frame
    for (int n = 0; n < int(vlny.size()); ++n) {
        CvlnaGenerace& wave = *vlny[n];
        if (!wave.visible) continue;
        wave.vlnit(lattice.cas);
        wave.x += speed * std::cos(wave.uhelR);
        wave.y += speed * std::sin(wave.uhelR);

        const Point wayLeft = lattice.place(electron(n)) - wave.place();
        if (std::abs(wayLeft.x) <= reach && std::abs(wayLeft.y) <= reach) {
            wave.visible = false;
            const double r = 40 + 40 * stage::random();
            electron(n).blokovat = false;
            electron(n).spustGeneraci({r * std::cos(wave.uhelR), -r * std::sin(wave.uhelR)});
        }
        if (std::abs(wave.x) > -corner.x || std::abs(wave.y) > -corner.y) wave.visible = false;
    }
}

void PairGeneration::zmenaSmeruFotonu() {
    for (int n = 0; n < int(vlny.size()); ++n) {
        CvlnaGenerace& wave = *vlny[n];
        if (!wave.visible) continue;
        const Point target = lattice.place(electron(n));
        wave.aim(stage::pi + std::atan2(wave.y - target.y, wave.x - target.x));
    }
}

// --- Heat

void PairGeneration::tlacitkoKlikR() {
    SVICKA = !SVICKA;
    MCsvicka.visible = SVICKA;
    MCukazovatkoSvicka.visible = SVICKA;
    flight.dolu = SVICKA ? 40 : 10;
    if (SVICKA) return vypocitejVzdalenosti();
    for (auto* atom : lattice.atoms) {
        atom->amplitude = 1;
        atom->frequency = 1;
    }
}

void PairGeneration::mouseDOWNukazovatkoSvicka() {
    MCukazovatkoSvicka.startDrag(stage::Rect{20, 20, sceneSize.width - 40, sceneSize.height - 40});
    MCukazovatkoSvicka.goTo(2);
}

void PairGeneration::mouseMOVEukazovatkoSvicka() {
    if (!MCukazovatkoSvicka.isDragged()) return;
    MCsvicka.moveTo(MCukazovatkoSvicka.place());
    const Point way = MCsvicka.place() - poziceUkazovatkoSvicka;
    if (std::abs(way.x) > 5 || std::abs(way.y) > 5) vypocitejVzdalenosti();
}

void PairGeneration::mouseUPukazovatkoSvicka() { MCukazovatkoSvicka.stopDrag(); }

void PairGeneration::vypocitejVzdalenosti() {
    const Point fire = MCsvicka.place() - Point{0, plamen};
    for (auto* atom : lattice.atoms) {
        const double d = stage::distance(middle + atom->place(), fire);
        atom->amplitude = amplitudeAt(d);
        atom->frequency = frequencyAt(d);
    }
    poziceUkazovatkoSvicka = MCsvicka.place();
    const auto isColder = [](auto* a, auto* b) { return a->amplitude < b->amplitude; };
    maxAtom = (*std::max_element(lattice.atoms.begin(), lattice.atoms.end(), isColder))->ordinal;
}

// One try at an atom, or (-1) at a random one if it is hot; it may be drawn twice.
void PairGeneration::generaceParu(int atom) {
    for (int attempt = 0; atom < 0; ++attempt) {
        if (attempt == 2) return;
        const int k = int(stage::random() * kit::SiliconLattice::pocetAtomu);
        if (lattice.atoms[k]->amplitude > hotFrom) atom = k;
    }
    auto& chosen = electron(4 * atom + int(4 * stage::random()));
    if (chosen.MCdira.visible || chosen.blokovat || lattice.cas <= casGEN + dalsiGEN) return;

    const double asideX = 40 * stage::random() - 20;
    const double asideY = 40 * stage::random() - 20;
    const double outOfPlane = -40 * stage::random() - 80;
    const kit::View view{.otoceniX = lattice.otoceniX, .otoceniZ = lattice.otoceniZ};
    chosen.spustGeneraci(view.image({asideX, asideY, outOfPlane}));
    casGEN = lattice.cas;
}

const stage::Registration here = stage::simulation<PairGeneration>("pol_generace");

}  // namespace
}  // namespace pol_generace
