#include "sims/light/opt_kepler/diagram.h"

#include <algorithm>

#include "sims/light/opt_kepler/saucer.h"

namespace opt_kepler {

namespace {

constexpr double objectiveX = 110;  // px
constexpr double drop = 6;          // px that the beam falls on its way to the objective
const kit::DiagramDetails keplerian{
    .origin = {28, 220},
    .scale = 1.3,
    .objectiveHeight = 100,
    .eyepieceHeight = 60,
    .lenses = {.c1 = objectiveX, .f12 = 310, .c2 = 350, .f22 = 390, .slope = drop / objectiveX},
    .eyepieceFocus = 310,
    .objectiveImage = "MCufon",
    .finalImage = "MCufon2",
    .drawThing = drawSmallSaucer,
    .eye = {424, -5},
    .f1ArrowY = 66,
    .f2ArrowY = 66,
    .distanceArrowY = 88,
    .magnificationAt = {384, 56},
    .belowF22 = 12,
};

}  // namespace

MCvysvetleni_1::MCvysvetleni_1(const kit::RayColours& colours)
    : TelescopeDiagram(colours, keplerian) {}

void MCvysvetleni_1::prepareConstruction() {
    construction.until([this] { return drawBeam(); });
    construction.until([this] { return growToFirstImage(); });
    construction.until([this] { return growToEyepiece(); });
    addWayBack(lenses.c2, (lenses.c1 + lenses.c2) / 2);  // the magnification is told at once
}

bool MCvysvetleni_1::growToFirstImage() {
    for (Ray& ray : rays) {
        ray.line.draw();
        ray.line.grow();
    }
    if (!rays[3].line.isPast(lenses.f12)) return false;
    MCobraz1.visible = true;
    return true;
}

bool MCvysvetleni_1::growToEyepiece() {
    for (Ray& ray : rays) {
        if (ray.line.isPast(lenses.c2)) continue;
        ray.line.draw();
        ray.line.grow();
    }
    if (!rays[0].line.isPast(lenses.c2)) return false;
    for (Ray& ray : rays) ray.layer.pen.lineTo(ray.atEyepiece);
    return true;
}

void MCvysvetleni_1::nakreslit() {
    drawExit();
    // The dashes begin at the far ends. The final image may be as wide as the sky: they stop where
    // the card does.
    dashBack(std::max(-2 * MCobraz2.width(), clip->x));
}

}  // namespace opt_kepler
