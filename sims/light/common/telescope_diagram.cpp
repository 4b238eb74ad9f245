#include "sims/light/common/telescope_diagram.h"

#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/sizes.h"
#include "sims/light/common/eye.h"
#include "sims/light/common/focus.h"
#include "sims/light/common/lens.h"
#include "stage/formula.h"
#include "stage/numbers.h"

namespace kit {

using stage::Colour;
using stage::Drawing;
using stage::Item;
using stage::Point;

namespace {

constexpr double odcocky = 4;  // px from the lens's rim to the outermost rays
constexpr double posun = 30;   // px that the rays run on behind the last focus
constexpr Colour ground = 0x14202F;
constexpr Colour letterColour = focusColour;
constexpr Colour measureColour = 0xFFB454;  // focal lengths
constexpr double eyeRadius = 17;            // px
constexpr double sizeOnScene = 17;          // px of the scene: the letters' size

// A length on the axis, shown beside it; its letters stand at this part of the way, on the ground's
// colour: rays run behind them.
void drawMeasure(Drawing& art, double from, double to, double y, const char* letters,
                 double letterSize, double where = 0.5) {
    art.line(kit::thin, measureColour, 0.7)
        .moveTo(from, 0)
        .lineTo(from, y)
        .moveTo(to, 0)
        .lineTo(to, y)
        .noLine();
    const double middle = from + where * (to - from),
                 width = stage::formulaWidth(letters, letterSize);
    doubleArrow(art, {from, y}, {to, y}, measureColour, 1.25);
    const Point corner{middle - width / 2, y - letterSize - 5};
    art.fill(ground, 0.7)
        .roundRect(corner.x - 2, corner.y + 1, width + 4, letterSize + 2, 4)
        .endFill();
    art.add(stage::formula(letters, letterSize, measureColour), stage::at(corner));
}

}  // namespace

void TelescopeDiagram::Ray::setLook(double width, Colour colour) { layer.pen.line(width, colour); }

// --- What stands there

TelescopeDiagram::TelescopeDiagram(const RayColours& colours, const DiagramDetails& details)
    : details(details), lenses(details.lenses), rays(makeRays(colours)) {
    moveTo(details.origin);
    setScale(details.scale);
    const Point corner =
        (Point{diagramCard.x, diagramCard.y} - details.origin) * (1 / details.scale);
    clip = stage::Rect{corner.x, corner.y, diagramCard.width / details.scale,
                       diagramCard.height / details.scale};
    finger = stage::Finger::through;
    addImages();
    addLenses();
    addFoci();
    addFormulas();
    addEye();
}

std::vector<TelescopeDiagram::Ray> TelescopeDiagram::makeRays(const RayColours& colours) {
    std::vector<Ray> all;
    for (const Colour colour : colours) {
        Item& layer = add("MCpaprsek" + std::to_string(all.size() + 1));
        all.push_back({colour, layer, GrowingRay(layer.pen, step), {}, {}});
    }
    return all;
}

// Images whose feet stand on the axis, at (0, 0).
void TelescopeDiagram::addImages() {
    Drawing thing;
    details.drawThing(thing);
    const stage::Rect outline = thing.bounds();
    imageHeight = outline.height;
    for (Item* image : {&MCobraz1, &MCobraz2})
        image->art.add(thing, stage::at(0, -outline.bottom()));
    MCobraz2.alpha = 0.45;  // a virtual image is pale
}

void TelescopeDiagram::addLenses() {
    art.line(thin, letterColour, 0.55).moveTo(clip->x, 0).lineTo(clip->right(), 0).noLine();
    drawLens(MCcocka1.art, details.objectiveHeight, true);
    MCcocka2.x = lenses.c2;
    drawLens(MCcocka2.art, details.eyepieceHeight, lenses.f22 > lenses.c2);
}

void TelescopeDiagram::addFoci() {
    // F1' never lies left of F2: the letters of both stand outside them, above the axis, where no
    // light passes. Where both lie in one place, a measure's line may go up from there.
    const double letterSize = sizeOnScene / details.scale;
    const double above = -letterSize - 7;  // px: from the axis up to the letters' top
    constexpr double beside = 2;           // px: from a focus aside to its letters
    const auto widthOf = [letterSize](const char* letters) {
        return stage::formulaWidth(letters, letterSize);
    };
    const double sharedX = details.f1ArrowY < 0 ? 2 * beside : -widthOf("F_1' = F_2") / 2;
    const bool isBelow = details.belowF22 > letterSize;  // the letters of F2', between two rays
    const struct {
        Item& focus;
        const char* letters;
        Point place;
    } foci[] = {
        {MCohnisko12, "F_1'", {beside, above}},
        {MCohnisko2, "F_2", {-beside - widthOf("F_2"), above}},
        {MCohniskoRovno, "F_1' = F_2", {sharedX, above}},
        {MCohnisko22, "F_2'", {isBelow ? -beside - widthOf("F_2'") : -8, details.belowF22}}};
    for (const auto& mark : foci) drawFocus(mark.focus.art, mark.letters, mark.place, letterSize);
    if (isBelow)
        MCohnisko22.art.line(thin, letterColour, 0.6)
            .moveTo(0, 0)
            .lineTo(0, details.belowF22 + beside)
            .noLine();
    MCohnisko22.x = lenses.f22;
    MCohnisko2.x = MCohniskoRovno.x = details.eyepieceFocus;
}

// With both foci in one place the lenses stand f1 + f2 apart, f2 being less than 0 for one that
// spreads the light; and the picture is f1 / f2 times as large as the thing.
void TelescopeDiagram::addFormulas() {
    const double letterSize = sizeOnScene / details.scale;
    const double f1 = lenses.f12 - lenses.c1, f2 = std::abs(lenses.f22 - lenses.c2);
    const bool gathers = lenses.f22 > lenses.c2;
    const char* distanceFormula = gathers ? "d = f_1 + f_2" : "d = f_1 - f_2";
    drawMeasure(MCvzorec.art, lenses.c1, lenses.c2, details.distanceArrowY, distanceFormula,
                letterSize);
    const std::string Z = "Z = {f_1}/{f_2} = " + stage::text(stage::rounded(f1 / f2, 1));
    MCvzorec2.art.add(stage::formula(Z, 16, letterColour), stage::at(details.magnificationAt));
    // Below the axis the dashes to the final image cross the middle of f1.
    const double whereF1 = details.f1ArrowY > 0 ? 0.78 : 0.5;
    drawMeasure(MCvzorec3.art, lenses.c1, lenses.f12, details.f1ArrowY, "f_1", letterSize, whereF1);
    drawMeasure(MCvzorec4.art, lenses.c2, details.eyepieceFocus, details.f2ArrowY, "f_2",
                letterSize);
}

// The eye that looks in, turned to where the parallel light comes from.
void TelescopeDiagram::addEye() {
    MCoko.moveTo(details.eye);
    MCoko.rotation =
        stage::degrees(std::atan(lenses.objectiveImage().y / (lenses.f12 - lenses.c2)));
    wholeEye(MCoko.art, eyeRadius, 0);
}

// The card's left edge at this height: its corners are round.
double TelescopeDiagram::cardEdge(double y) const {
    const double r = Sizes(telescopeScene).corner / details.scale;
    const double inCorner = r - std::min(y - clip->y, clip->bottom() - y);
    return clip->x + (inCorner > 0 ? r - std::sqrt(std::max(r * r - inCorner * inCorner, 0.0)) : 0);
}

// --- The construction

void TelescopeDiagram::construct(double shift) {
    kreslitVysvetleni = false;
    nastaveni(shift);
    construction = {};
    prepareConstruction();
    akceKresleni.start();
}

void TelescopeDiagram::show(double shift) {
    nastaveni(shift);
    for (Ray& ray : rays) ray.layer.pen.lineTo(ray.atObjective).lineTo(ray.atEyepiece);
    nakreslit();
    MCobraz1.visible = MCobraz2.visible = true;
}

void TelescopeDiagram::showCoincidence(bool coincide) {
    for (Item* item : {&MCvzorec, &MCvzorec2, &MCvzorec3, &MCvzorec4, &MCohniskoRovno})
        item->visible = coincide;
    MCohnisko12.visible = MCohnisko2.visible = !coincide;
}

void TelescopeDiagram::nastaveni(double shift) {
    lenses.c1 = MCcocka1.x = details.lenses.c1 + shift;
    lenses.f12 = MCohnisko12.x = details.lenses.f12 + shift;
    showCoincidence(poprve);
    MCvzorec2.visible = false;  // the magnification, told once the rays have shown why
    dashPen = {pokolika};

    // Rays 1 and 2 meet the objective at its rim, 3 in its middle; 4 leaves it along the axis, and
    // 5 is its mirror image.
    const Point objectiveImage = lenses.objectiveImage(), finalImage = lenses.finalImage();
    const double rim = details.objectiveHeight / 2 - odcocky;
    const double heights[] = {-rim, rim, 0, objectiveImage.y, -objectiveImage.y};
    arrival.pen.clear();
    arrival.visible = false;
    for (std::size_t i = 0; i < rays.size(); ++i) {
        Ray& ray = rays[i];
        ray.atObjective = {lenses.c1, heights[i]};
        const auto onRay = [&](double x) {
            return Point{x, heights[i] + lenses.slope * (x - lenses.c1)};
        };
        arrival.pen.line(1, ray.colour).moveTo(onRay(cardEdge(onRay(clip->x).y)));
        arrival.pen.lineTo(onRay(0));
        ray.atEyepiece = {lenses.c2, stage::onLine(lenses.c2, ray.atObjective, objectiveImage)};
        ray.layer.pen.clear();
        ray.setLook(1, ray.colour);
        ray.line.start(onRay(0));
        ray.line.aimAt(ray.atObjective);
    }
    const auto put = [this](Item& image, Point tip) {
        image.x = tip.x;
        image.setScale(-tip.y / imageHeight);  // upside down below the axis
        image.visible = false;
    };
    put(MCobraz1, objectiveImage);
    put(MCobraz2, finalImage);
}

bool TelescopeDiagram::drawBeam() {
    arrival.visible = true;
    for (Ray& ray : rays) {
        ray.line.draw();
        ray.line.grow();
    }
    if (!rays[2].line.isPast(lenses.c1)) return false;
    // The objective bends all rays but the one through its middle towards the image. The last one
    // turns at the height that it has reached.
    for (Ray& ray : rays) {
        if (&ray == &rays[2]) continue;
        ray.line.end.x = lenses.c1;
        if (&ray != &rays[4]) ray.line.end.y = ray.atObjective.y;
        ray.line.aimAt(lenses.objectiveImage());
    }
    return true;
}

void TelescopeDiagram::drawExit() {
    arrival.visible = true;
    const Point finalImage = lenses.finalImage();
    const double end = std::max(lenses.f22, details.eyepieceFocus) + posun;
    for (Ray& ray : rays) {
        ray.line.start(ray.atEyepiece);
        ray.line.end = {end, stage::onLine(end, ray.atEyepiece, finalImage)};
        ray.line.draw();
        ray.line.aimAt(finalImage);
    }
}

void TelescopeDiagram::returnToEyepiece() {
    for (Ray& ray : rays) ray.line.start(ray.atEyepiece);
}

void TelescopeDiagram::addWayBack(double formulaX, double endX) {
    construction.once([this] {
        drawExit();
        returnToEyepiece();
        dashPen = {pokolika, false};
    });
    construction.until([this, formulaX, endX] {
        growBack();
        const double x = rays[0].line.end.x;
        if (poprve && x < formulaX) {
            MCvzorec2.visible = true;
            poprve = false;
        }
        return x < endX;
    });
}

void TelescopeDiagram::growBack() {
    for (Ray& ray : rays) {
        ray.line.draw(dashPen);
        ray.line.grow();
    }
    dashPen.next();
    if (rays[0].line.isPast(lenses.finalImage().x)) MCobraz2.visible = true;
}

void TelescopeDiagram::dashBack(double toX) {
    while (rays[0].line.end.x > toX) dashOn();
}

void TelescopeDiagram::dashOn() {
    for (Ray& ray : rays) {
        ray.line.grow();
        ray.line.draw(dashPen);
    }
    dashPen.next();
}

void TelescopeDiagram::kresleni() {
    construction.frame();
    if (!construction.over()) return;
    akceKresleni.stop();
    whenDone();
}

}  // namespace kit
