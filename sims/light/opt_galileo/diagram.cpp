#include "sims/light/opt_galileo/diagram.h"

#include "sims/light/opt_galileo/puppet.h"

namespace opt_galileo {

using stage::Point;

namespace {

constexpr double objectiveX = 200;  // px
constexpr double drop = 26;         // px that the beam falls on its way to the objective
const kit::DiagramDetails galilean{
    .origin = {26, 246},
    .scale = 1,
    .objectiveHeight = 150,
    .eyepieceHeight = 96,
    .lenses = {.c1 = objectiveX, .f12 = 425, .c2 = 380, .f22 = 335, .slope = drop / objectiveX},
    .eyepieceFocus = 425,
    .objectiveImage = "MCpinocch",
    .finalImage = "MCpinocch2",
    .drawThing = drawPuppet,
    .eye = {459, 72},
    .f1ArrowY = -77,
    .f2ArrowY = -53,
    .distanceArrowY = 90,
    .magnificationAt = {486, -62},
    .belowF22 = 27,
};

// The x, in px, that the dashes reach on their way back...
constexpr double formulaX = 200;  // ... when the magnification is told
constexpr double endX = 100;      // ... when the construction is complete
constexpr double thinnest = 0.1;  // px: as thin as the screen can show

}  // namespace

MCvysvetleni_11::MCvysvetleni_11(const kit::RayColours& colours)
    : TelescopeDiagram(colours, galilean) {}

void MCvysvetleni_11::colourRays() {
    for (Ray& ray : rays) ray.setLook(1, ray.colour);
}

void MCvysvetleni_11::greyRays() {
    for (Ray& ray : rays) ray.setLook(thinnest, 0xCCCCCC);
}

void MCvysvetleni_11::prepareConstruction() {
    MCoko.visible = false;
    construction.until([this] { return drawBeam(); });
    construction.until([this] { return growToEyepiece(); });
    construction.until([this] { return growToFirstImage(); });
    construction.once([this] {
        colourRays();
        MCoko.visible = true;  // far off the axis: it comes as the light goes there
    });
    addWayBack(formulaX, endX);
}

bool MCvysvetleni_11::growToEyepiece() {
    for (Ray& ray : rays) {
        if (ray.line.end == ray.atEyepiece) continue;  // it waits there for the others
        ray.line.draw();
        ray.line.grow();
        if (!ray.line.isPast(lenses.c2)) continue;
        ray.line.end = ray.atEyepiece;
        ray.line.draw();
    }
    if (rays[0].line.end != rays[0].atEyepiece) return false;
    greyRays();
    dashPen = {0};
    return true;
}

bool MCvysvetleni_11::growToFirstImage() {
    const Point image = lenses.objectiveImage();
    for (Ray& ray : rays) {
        if (ray.line.isPast(image.x)) continue;
        ray.line.draw(dashPen);
        ray.line.grow();
    }
    dashPen.next();
    if (!rays[0].line.isPast(image.x)) return false;
    for (Ray& ray : rays) ray.layer.pen.lineTo(image);
    MCobraz1.visible = true;
    return true;
}

void MCvysvetleni_11::nakreslit() {
    const Point image = lenses.objectiveImage();
    for (Ray& ray : rays) {
        ray.line.end = ray.atEyepiece;
        ray.line.aimAt(image);
    }
    greyRays();
    dashPen = {pokolika, false};
    while (rays[3].line.end.x <= image.x - step) dashOn();
    for (Ray& ray : rays) ray.layer.pen.lineTo(image);
    colourRays();
    drawExit();
    returnToEyepiece();
    dashBack(0);
}

}  // namespace opt_galileo
