#include "sims/gravitation/gp_mesic_geol/place_globe.h"

#include <cmath>

#include "common/art.h"

namespace gp_mesic_geol {

using stage::Drawing;
using stage::Point;

namespace {

constexpr double polomer = 55;                             // px, of the globe
constexpr double lineWidth = 1;                            // px
constexpr double StartOtocenoX = 90, StartOtocenoZ = 100;  // degrees
// The place's own lines, the equator and the prime meridian, the coasts, the grid.
constexpr stage::Colour barva_oranzova = 0xFFFF00, barva_cervena = 0xFF6699, barva_seda = 0xBBBBBB,
                        gridColour = 0x0099FF;
constexpr double stepperWidth = 140, stepperHeight = 42;  // px

// The place's own lines are yellow; on the pale globe they have dark edges.
constexpr struct Stroke {
    stage::Colour colour;
    double width;  // px
} yellow[] = {{0x3D4A5C, 2.75}, {barva_oranzova, lineWidth}};

// What a stepper sets: a parallel or a meridian of a tiny globe.
void drawSign(Drawing& art, Point middle, bool isParallel) {
    constexpr double r = 9;
    art.line(1, gridColour).fill(0xBFE0F2).circle(middle, r).endFill();
    for (const Stroke& stroke : yellow) {
        art.line(stroke.width, stroke.colour);
        if (isParallel) {
            art.moveTo(middle.x - 0.87 * r, middle.y - 0.4 * r);
            art.curveTo(middle.x, middle.y, middle.x + 0.87 * r, middle.y - 0.4 * r);
        } else {
            art.moveTo(middle.x, middle.y - r);
            art.curveTo(middle.x + r, middle.y, middle.x, middle.y + r);
        }
    }
    art.noLine();
}

}  // namespace

PlaceGlobe::PlaceGlobe()
    : earth{.radius = polomer},
      MCkresleni(kit::addGlobe(*this, "globe", polomer).get<stage::Item>("MCkresleni")),
      MCspendlik(add("MCspendlik")),
      MCklikani(add("MCklikani")),
      MCciselnikSirka(addStepper("MCciselnikSirka", -46, 90)),
      MCciselnikDelka(addStepper("MCciselnikDelka", 4, 180)) {
    drawSign(art, {polomer + 16, -25}, true);
    drawSign(art, {polomer + 16, 25}, false);

    MCspendlik.art.line(1.5, 0xE7EDF3).moveTo(0, 0);
    MCspendlik.art.lineTo(0, -14).noLine();
    kit::ball(MCspendlik.art, 0, -16, 5, 0xD64541);
    MCspendlik.finger = stage::Finger::through;
    MCklikani.art.fill(0, 0).circle(0, 0, polomer).endFill();
    MCklikani.handCursor = true;
    MCklikani.onTap = [this](const stage::Touch& touch) { globeKlik(touch.at); };
}

stage::Stepper& PlaceGlobe::addStepper(const char* name, double y, double limit) {
    auto& stepper = add<stage::Stepper>(name, stepperWidth, stepperHeight);
    stepper.moveTo(polomer + 30, y);
    stepper.setRange(-limit, limit, 1, 0);
    stepper.setFormat(
        {.size = 16, .colour = 0x0000FF, .align = stage::TextFormat::right, .rightMargin = 6});
    stepper.onChange = [this](double) {
        onChange();
        nakresliZemi();
    };
    return stepper;
}

void PlaceGlobe::setPlace(kit::Place place) {
    MCciselnikDelka.setValue(place.longitude);
    MCciselnikSirka.setValue(place.latitude);
}

// Outside the disc there is no place.
void PlaceGlobe::globeKlik(Point at) {
    if (std::hypot(at.x, at.y) <= polomer) setPlace(earth.dejTransformaceGeo(at));
    nakresliZemi();
    onChange();
}

void PlaceGlobe::nakresliZemi() {
    const kit::Place place = where();
    earth.otocenoX = StartOtocenoX - place.latitude;
    earth.otocenoZ = StartOtocenoZ + place.longitude;

    Drawing& pen = MCkresleni.pen;
    pen.clear();
    earth.drawLand(pen);
    earth.drawParallels({30, -30, 60, -60}, pen, gridColour, lineWidth);
    earth.vytvorRovnobezku(0, pen, barva_cervena, lineWidth);
    earth.drawMeridians(30, pen, gridColour, lineWidth);
    earth.vytvorPolednik(0, pen, barva_cervena, lineWidth);
    for (const Stroke& stroke : yellow) {
        earth.vytvorRovnobezku(place.latitude, pen, stroke.colour, stroke.width);
        earth.vytvorPolednik(place.longitude, pen, stroke.colour, stroke.width);
    }
    earth.drawCoast(pen, barva_seda);

    const kit::Point3 pin = earth.dejSouradnice(place);
    MCspendlik.moveTo(pin.x, pin.y);
    MCspendlik.visible = pin.z > 0;
}

}  // namespace gp_mesic_geol
