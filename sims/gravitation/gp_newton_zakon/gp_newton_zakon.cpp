// Newton's law of gravitation: an astronaut between the Earth and the Moon, and how each pulls at
// him.
#include "common/arrow.h"
#include "common/art.h"
#include "common/handle.h"
#include "common/night.h"
#include "common/number_text.h"
#include "common/readout.h"
#include "common/sizes.h"
#include "sims/gravitation/common/far_globe.h"
#include "sims/gravitation/common/starry_sky.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace gp_newton_zakon {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{.width = 440, .height = 275};
constexpr kit::Sizes sizes{sceneSize};

// A body of mass M pulls at the astronaut's m, r from its middle, with F = kapa M m / r^2.
constexpr double kapa = 6.67e-11;                         // N m^2 / kg^2
constexpr double Mz = 5.98e24, Mm = 7.35e22, m = 100;     // kg: the Earth, the Moon, the astronaut
constexpr double polomerZ = 6371000, polomerM = 1738000;  // m: radii of the Earth and the Moon
constexpr double vzdalenost = 384400000;                  // m: from one's middle to the other's
double force(double M, double r) { return kapa * M * m / (r * r); }  // N

constexpr double vlevo = 90, vpravo = 350;  // x: on the Earth, on the Moon
constexpr double stred = 324.7;             // x: there the pulls are equal
constexpr double catchDistance = 4;  // px: how near an end he is caught; in the middle half of it
constexpr double axisY = 92;         // y of the line between the two bodies
constexpr double earthRadius = 74, moonRadius = 20;  // px: their radii on the scene
constexpr double moonLeft = vpravo - 1;              // x: he stands a px within its edge
constexpr stage::Colour earthColour = 0x6FB7FF, moonColour = 0xF2D98B;

class Gravitation : public stage::Module {
public:
    Gravitation();

private:
    void addBodies();
    void addAstronaut();
    void kresleni();  // all of it for his present place
    void drawMeasures();
    void drawMeasure(double from, double to, stage::Colour, const char* symbol);
    void catchAt(double x);
    void poseAstronaut();
    stage::Text& addReadout(const char* name, const char* symbol, stage::Colour, Point);

    // x: the place that caught him last lets him pass until another one has caught him.
    double caughtAt = stred;
    // MCzeme is the Earth, MCmesic the Moon, MCastro the astronaut.
    Item &MCzeme = add("MCzeme"), &MCmesic = add("MCmesic"), &measures = add("measures"),
         &MCastro = add("MCastro"), &figure = MCastro.add("figure"), &tip = MCastro.add("tip"),
         &grip = MCastro.add("grip");
    stage::Text &textr1 = addReadout("textr1", "r_1", earthColour, {24, 207}),
                &textr2 = addReadout("textr2", "r_2", moonColour, {24, 227}),
                &textFz = addReadout("textFz", "F_1", earthColour, {226, 207}),
                &textFm = addReadout("textFm", "F_2", moonColour, {226, 227}),
                &textRozdil = addReadout("textRozdil", "F_1 - F_2", palette::card, {226, 247});
};

constexpr double soles = -12;  // y: of his soles, above his place
void drawAstronaut(Drawing& art) {
    constexpr stage::Colour suit = 0xF4F7FA;
    art.line(1, 0x6E7C8A).fill(0xB9C4CF).roundRect(-9, -38, 18, 20, 4).endFill();
    for (const double s : {-1.0, 1.0}) {  // arms
        art.fill(suit);
        art.polygon({{6 * s, -35}, {15 * s, -41}, {19 * s, -37}, {8 * s, -28}}).endFill();
    }
    art.fill(suit);
    art.path("M-7-37H7C9-32 9-26 7-22V-12H2V-20H-2V-12H-7V-22C-9-26-9-32-7-37Z").endFill();
    art.fill(suit).circle(0, -43, 8).endFill().noLine();
    art.fill(0xE9A83A).ellipse(1, -43, 5.5, 4.5).endFill();
    art.fill(palette::card, 0.8).ellipse(-1, -45, 1.6, 1).endFill();
    art.fill(palette::halt).rect(-3, -31, 6, 3).endFill();
}

Gravitation::Gravitation() : Module(sceneSize) {
    kit::starrySky(*this);
    addBodies();
    addAstronaut();
    kresleni();
}

void Gravitation::addBodies() {
    MCzeme.moveTo(vlevo - 2 * earthRadius, axisY - earthRadius);
    kit::airGlow(MCzeme.art, {earthRadius, earthRadius}, earthRadius);
    Item& globe = kit::addGlobe(MCzeme, "globe", earthRadius);
    globe.moveTo(earthRadius, earthRadius);
    kit::drawFarGlobe(globe, {.radius = earthRadius, .otocenoX = 70, .otocenoZ = 20});

    MCmesic.moveTo(moonLeft, axisY);
    kit::ball(MCmesic.art, moonRadius, 0, moonRadius, 0xC9C6BD);
    const struct {
        double x, y, r;
    } craters[] = {{12, -6, 3.5}, {25, 3, 5}, {16, 9, 2.5}, {27, -9, 2.5}};
    for (const auto& c : craters) MCmesic.art.fill(0x9B978C, 0.7).circle(c.x, c.y, c.r).endFill();

    art.line(1, 0x7F94AD, 0.8).polyline({{vlevo, axisY}, {vpravo, axisY}}).noLine();
}

void Gravitation::addAstronaut() {
    kit::handle(grip.art, kit::Ways::aside, {.size = sizes.thumb});
    drawAstronaut(figure.art);
    tip.art.fill(palette::card).polygon({{0, 0}, {-4, -7}, {4, -7}}).endFill();  // at his place
    MCastro.moveTo(stred, axisY);
    MCastro.handCursor = true;
    MCastro.onPress = [this](auto&) {
        MCastro.startDrag(stage::Rect{vlevo, axisY, vpravo - vlevo, 0}, true);
    };
    MCastro.onMove = [this](auto&) { kresleni(); };
    MCastro.onRelease = [this](auto&) { MCastro.stopDrag(); };
}

stage::Text& Gravitation::addReadout(const char* name, const char* symbol, stage::Colour colour,
                                     Point place) {
    return kit::addValue(*this, name, symbol, "", place.x, place.y,
                         {.size = 1.2 * sizes.readout, .colour = colour});
}

void Gravitation::catchAt(double x) {
    MCastro.x = caughtAt = x;
    MCastro.stopDrag();
}

// In space he floats above his place; on the Earth and on the Moon he stands on the ground.
void Gravitation::poseAstronaut() {
    const int direction = MCastro.x == vlevo ? 1 : MCastro.x == vpravo ? -1 : 0;  // his head's
    figure.rotation = 90 * direction;
    figure.x = soles * direction;
    tip.visible = direction == 0;
    grip.y = direction == 0 ? 13 : 19;  // clear of his legs
}

void Gravitation::kresleni() {
    // The middle comes first: a quick finger passes it from one move to the next.
    const bool comesToMiddle = (caughtAt == vlevo && MCastro.x > stred - catchDistance / 2) ||
                               (caughtAt == vpravo && MCastro.x < stred + catchDistance / 2);
    if (comesToMiddle) catchAt(stred);
    if (caughtAt != vlevo && MCastro.x < vlevo + catchDistance) catchAt(vlevo);
    if (caughtAt != vpravo && MCastro.x > vpravo - catchDistance) catchAt(vpravo);

    const double metresPerPx = (vzdalenost - polomerZ - polomerM) / (vpravo - vlevo);
    const double r1 = polomerZ + (MCastro.x - vlevo) * metresPerPx, r2 = vzdalenost - r1;
    const double earthPull = force(Mz, r1), moonPull = force(Mm, r2);
    const auto km = [](double metres) {
        return kit::tisice(stage::rounded(metres / 1000)) + " km";
    };
    const auto newtons = [](double F) {
        return kit::desetiny2(stage::rounded(F, 3)) + " N";  // "-0.00 N": the Moon pulls more
    };
    textr1.setText(km(r1));
    textr2.setText(km(r2));
    textFz.setText(newtons(earthPull));
    textFm.setText(newtons(moonPull));
    textRozdil.setText(newtons(earthPull - moonPull));
    poseAstronaut();
    drawMeasures();
}

// --- Which distance is which: from each body's middle to him, on one line below them

constexpr double measureY = 184;

void Gravitation::drawMeasures() {
    const double earthX = vlevo - earthRadius, moonX = moonLeft + moonRadius;
    measures.pen.clear();
    measures.pen.line(kit::thin, 0x9FB4CB, 0.8);
    for (const double x : {earthX, MCastro.x, moonX}) {
        measures.pen.polyline({{x, axisY + 4}, {x, measureY + 4}});
    }
    measures.pen.noLine();
    drawMeasure(earthX, MCastro.x, earthColour, "r_1");
    drawMeasure(MCastro.x, moonX, moonColour, "r_2");
}

// Neither body is to the scale of the way between them: below it the arrow is broken. A short
// distance is pointed at from its right, where its letter stands.
void Gravitation::drawMeasure(double from, double to, stage::Colour colour, const char* symbol) {
    constexpr double headLength = 10, y = measureY, size = 15;
    Drawing& art = measures.pen;
    const bool isShort = to - from < 4 * headLength;
    const double gap = from < vlevo ? from + 18 : to - 16;  // x: on the Earth, on the Moon
    for (const auto& [x, end] : {std::pair{gap, from}, {gap + 3, to}}) {
        if (isShort)
            art.line(1.5, colour).polyline({{x, y}, {end, y}}).noLine();
        else
            kit::arrow(art, {x, y}, {end, y}, colour, 1.5);
        art.line(1, colour).polyline({{x - 1.5, y + 4}, {x + 1.5, y - 4}}).noLine();
    }
    Point letter{(from + to) / 2 - 7, y - 20};
    if (isShort) {
        const double tail = to + 2.5 * headLength;
        kit::arrow(art, {tail, y}, {to, y}, colour, 1.5);
        letter = {tail + 4, y - 10};
    }
    art.add(stage::formula(symbol, size, colour), stage::at(letter));
}

}  // namespace

const stage::Registration here = stage::simulation<Gravitation>("gp_newton_zakon");

}  // namespace gp_newton_zakon
