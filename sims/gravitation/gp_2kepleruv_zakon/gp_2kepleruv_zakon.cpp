// Kepler's second law: the line from the Sun to a comet sweeps equal areas in equal times.
#include <algorithm>
#include <array>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/pair.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/soft_ground.h"
#include "sims/gravitation/common/bodies.h"
#include "sims/gravitation/common/starry_sky.h"
#include "stage/formula.h"
#include "stage/module.h"

namespace gp_2kepleruv_zakon {
namespace {

using stage::Item;
using stage::pi;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400};
constexpr kit::Sizes sizes{sceneSize};
constexpr Point middle{320, 160};                  // of the ellipse
constexpr stage::Colour measureColour = 0x9FB4CB;  // of the lines that measure the ellipse
constexpr stage::Colour areaColour = 0x0099FF;
constexpr double rozdil = 20;    // px: e stays so much below a
constexpr double flat = 45;      // px: with a smaller b there is no room for letters
constexpr double tallest = 150;  // px: a larger b would lie below the card

// The comet stands at x = a cos t, y = b sin t from the ellipse's middle; t falls from 2 pi to 0.
// In a frame the area b r dt / 2 is swept, r being the distance from the Sun. It stays the same,
// since the step dt is in proportion to 1 / r.
struct Orbit {
    static constexpr double meanStep = 0.05;  // radians: that of t where r = a

    double a = 150, e = 130;      // px: half the long axis, a focus's distance from the middle
    double deltaAkt = 2 * pi;     // radians: t
    double prirustek = meanStep;  // radians: its next step

    double b() const { return std::sqrt(a * a - e * e); }
    Point sun() const { return middle - Point{e, 0}; }
    Point pointAt(double t) const { return middle + Point{a * std::cos(t), b() * std::sin(t)}; }
    Point comet() const { return pointAt(deltaAkt); }
    double pace() const { return a / distance(comet(), sun()); }  // of t: 1 where r = a
    bool isNearlyRound() const { return deltaAkt <= 1; }          // no other sector fits in
    void step() {
        deltaAkt -= prirustek;
        if (deltaAkt <= 0) deltaAkt = 2 * pi;  // round once
        prirustek = meanStep * pace();
    }
};

class Kepler : public stage::Module {
public:
    Kepler();

private:
    void addMeasures();
    void addVelocity();
    void nastaveni();  // back to the start
    void placeMeasures();
    void kresleni();  // a step
    void fillSwept();
    void endSector();
    void pohybKomety();  // moves the comet and its arrow

    // Sectors and gaps take turns, each 15 frames long, until the comet has been round.
    static constexpr int sectorFrames = 15;
    Orbit orbit;
    int pocitadlo = 0;                     // frames
    int poradi = 0;                        // sectors and gaps so far
    bool zmena = true;                     // a sector grows, not a gap
    bool kreslit = true;                   // sectors are drawn: still on the first round
    double predDelta = 0, predDelta2 = 0;  // radians: where the last sector and the last gap ended
    Point bodPred;                         // where the comet was

    // The comet's sectors are filled on MCplatno, the ellipse lies on MCgraf, a on the two MCkota.
    Item &squares = add("squares"), &MCplatno = add("MCplatno"), &MCgraf = add("MCgraf"),
         &MCkota1 = add("MCkota1"), &MCkota2 = add("MCkota2"), &MCf1 = add("MCf1"),
         &MCf2 = add("MCf2"), &MCa1 = add("MCa1"), &MCa2 = add("MCa2"), &MCb = add("MCb"),
         &MCe1 = add("MCe1"), &MCe2 = add("MCe2"), &MCslunce = add("MCslunce");
    // The sectors' names.
    std::array<Item*, 4> MCs{&add("MCs1"), &add("MCs2"), &add("MCs3"), &add("MCs4")};
    // MCrychlost is the velocity's arrow: its shaft MCdelkaVektoru, its head MCsipka. MCkometa is
    // the comet.
    Item &MCrychlost = add("MCrychlost"), &MCdelkaVektoru = MCrychlost.add("MCdelkaVektoru"),
         &MCsipka = MCrychlost.add("MCsipka"), &MCkometa = add("MCkometa"), &card = add("card");
    kit::ModelRun modelRun{*this, kit::lowerLeft(*this), [this] { nastaveni(); },
                           [this] { kresleni(); }};
    kit::Pair pairA{*this,
                    "2a",
                    {.minimum = 40, .maximum = 300, .value = orbit.a, .snap = 1},
                    {.x = 194, .y = 334, .width = 426, .symbol = "a"},
                    [this] {
                        // The foci stay inside the ellipse.
                        const double highest = pairA.value() - rozdil;
                        pairE.setRange({.minimum = 0,
                                        .maximum = highest,
                                        .value = std::min(pairE.value(), highest - rozdil),
                                        .snap = 1});
                        nastaveni();
                    }};
    kit::Pair pairE{*this,
                    "2e",
                    {.minimum = 0, .maximum = orbit.a - 1, .value = orbit.e, .snap = 1},
                    {.x = 194, .y = 372, .width = 426, .symbol = "e"},
                    [this] { nastaveni(); }};
};

Kepler::Kepler() : Module(sceneSize) {
    kit::starrySky(*this);
    kit::solidCard(card.art, {182, 313, 448, 80}, sizes.corner);
    kit::sunDisc(MCslunce.art, 14);
    MCslunce.y = middle.y;
    kit::comet(MCkometa.art);
    addMeasures();
    addVelocity();
    nastaveni();
    modelRun.kreslit = true;
}

void Kepler::addMeasures() {
    constexpr double size = 16;
    const auto write = [](Item& to, const std::string& formula, Point offset) {
        to.art.add(stage::formula(formula, size, palette::card),
                   stage::at(offset.x - stage::formulaWidth(formula, size) / 2, offset.y - 10));
    };
    for (Item* focus : {&MCf1, &MCf2}) {
        focus->y = middle.y;
        focus->art.fill(measureColour).circle(0, 0, 3).endFill();
    }
    write(MCa1, "a", {-12, -6});
    write(MCa2, "a", {12, -6});
    write(MCb, "b", {9, 0});
    write(MCe1, "e", {0, 12});
    write(MCe2, "e", {0, 12});
    for (Item* letter : {&MCa1, &MCa2, &MCb, &MCe1, &MCe2}) kit::softGround(*letter, 0x20385C);
    for (int i = 0; i < 4; ++i) write(MCs[i]->add("letter"), "S_" + std::to_string(i + 1), {});
}

// The arrow runs to the left from the comet, before it is turned.
void Kepler::addVelocity() {
    constexpr stage::Colour colour = 0xFFD34D;
    constexpr double length = 80;  // px, at the pace 2
    MCdelkaVektoru.art.line({.width = 2.5, .colour = colour, .cap = stage::Cap::flat});
    MCdelkaVektoru.art.polyline({{0, 0}, {-length, 0}}).noLine();
    kit::arrowHead(MCsipka.art, colour, 180, 14);
    MCsipka.art = stage::Drawing().add(MCsipka.art, stage::at(-10, 0));
}

// --- The settings

void Kepler::nastaveni() {
    orbit = {.a = pairA.value(), .e = pairE.value()};
    // An ellipse that doesn't fit is seen from farther away.
    const double scale = std::min(1.0, tallest / orbit.b());
    orbit.a *= scale;
    orbit.e *= scale;
    for (Item* body : {&MCslunce, &MCkometa}) body->setScale(scale);
    modelRun.kreslit = false;
    pocitadlo = poradi = 0;
    zmena = kreslit = true;
    predDelta = predDelta2 = orbit.deltaAkt;
    for (Item* mark : MCs) mark->visible = false;
    squares.pen.clear();
    kit::squares(squares.pen, middle, scale);
    MCplatno.pen.clear();
    MCplatno.pen.line(0.75, areaColour);
    MCgraf.pen.clear();
    MCgraf.pen.line(1, measureColour, 0.8).polyline({middle, middle - Point{0, orbit.b()}});
    MCgraf.pen.line(2, 0xFFFFFF).ellipse(middle.x, middle.y, orbit.a, orbit.b()).noLine();
    placeMeasures();

    MCkometa.moveTo(orbit.comet());
    MCkometa.rotation = 0;
    MCrychlost.moveTo(orbit.comet());
    MCrychlost.rotation = 90;
    MCdelkaVektoru.scaleX = 0.1;
    MCsipka.x = -MCdelkaVektoru.width();
    bodPred = orbit.comet();
}

// a runs from each focus to the upper end of the short axis. Letters that would lie on one another
// are left out.
void Kepler::placeMeasures() {
    const double a = orbit.a, e = orbit.e, b = orbit.b();
    MCslunce.x = MCf1.x = middle.x - e;
    MCf2.x = middle.x + e;
    MCkota1.moveTo(MCf1.place());
    MCkota2.moveTo(MCf2.place());
    // The items are turned by whole degrees; the rest of the angle lies in the lines drawn on them.
    const double exact = std::acos(e / a), slope = std::floor(stage::degrees(exact));
    const double rest = a * std::tan(exact - stage::radians(slope));
    for (const auto& [measure, angle] : {std::pair{&MCkota1, -slope}, {&MCkota2, slope - 180}}) {
        measure->art.clear();
        const double endY = measure == &MCkota1 ? -rest : rest;
        measure->art.line(1, measureColour, 0.8).polyline({{0, 0}, {a, endY}}).noLine();
        measure->rotation = angle;
    }
    MCa1.moveTo(middle - Point{e / 2, b / 2});
    MCa2.moveTo(middle + Point{e / 2, -b / 2});
    MCb.moveTo(middle - Point{0, b / 2});
    MCe1.moveTo(middle - Point{e / 2, 0});
    MCe2.moveTo(middle + Point{e / 2, 0});
    constexpr double roomForLetters = 50;  // px
    const bool fits = a >= 80 && b > flat;
    MCa1.visible = fits;
    for (Item* letter : {&MCa2, &MCb, &MCe1, &MCe2}) letter->visible = fits && e > roomForLetters;
}

// --- The run

void Kepler::kresleni() {
    ++pocitadlo;
    orbit.step();
    pohybKomety();
    if (!kreslit) return;
    if (zmena) fillSwept();
    (zmena ? predDelta : predDelta2) = orbit.deltaAkt;
    if (pocitadlo % sectorFrames == 0) endSector();
}

// What the line from the Sun has swept in this frame.
void Kepler::fillSwept() {
    constexpr int steps = 12;
    std::vector<Point> sector{orbit.sun()};
    for (int i = 0; i <= steps; ++i) {
        sector.push_back(orbit.pointAt(predDelta + (orbit.deltaAkt - predDelta) * i / steps));
    }
    MCplatno.pen.fill(areaColour).polygon(sector).endFill();
}

// A sector ends and gets its name, or a gap does.
void Kepler::endSector() {
    if (zmena && poradi / 2 < int(MCs.size())) {
        const double halfway = (predDelta2 + predDelta) / 2;
        Item& mark = *MCs[poradi / 2];
        constexpr double share = 5.0 / 6, clearance = 12;  // of the way; px, letters to curve
        const Point rim = orbit.pointAt(halfway) - middle;
        mark.moveTo(middle + rim * share);
        const double b = orbit.b(), height = mark.y - middle.y;
        const double beside = height < 0 ? -b - clearance : b + clearance;  // beside a flat ellipse
        // The first letter lies farther out, clear of the line a that comes down to the focus.
        const double inside =
            std::min(poradi == 0 ? 0.89 : share, 1 - clearance / distance({}, rim));
        mark.child("letter")->moveTo(b > flat ? rim * (inside - share) : Point{0, beside - height});
        mark.visible = true;
    }
    ++poradi;
    zmena = !zmena;
    predDelta = predDelta2 = orbit.deltaAkt;
    if (orbit.isNearlyRound()) kreslit = false;
}

void Kepler::pohybKomety() {
    const auto wholeDegrees = [](double angle) { return std::floor(stage::degrees(angle)); };
    const Point P = orbit.comet(), fromSun = P - orbit.sun(), way = P - bodPred;
    MCkometa.moveTo(P);
    MCkometa.rotation = wholeDegrees(std::atan2(fromSun.y, fromSun.x));
    MCrychlost.moveTo(P);
    MCrychlost.rotation = 0;
    MCdelkaVektoru.scaleX = orbit.pace() / 2;
    MCsipka.x = -MCdelkaVektoru.width();
    MCrychlost.rotation = 270 - wholeDegrees(std::atan2(way.x, way.y));
    bodPred = P;
}

}  // namespace

const stage::Registration here = stage::simulation<Kepler>("gp_2kepleruv_zakon");

}  // namespace gp_2kepleruv_zakon
