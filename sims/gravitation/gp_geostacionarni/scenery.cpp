#include "sims/gravitation/gp_geostacionarni/scenery.h"

#include <cmath>

#include "common/art.h"
#include "stage/formula.h"
#include "stage/text.h"

namespace gp_geostacionarni {

using stage::Drawing;
namespace palette = stage::palette;

namespace {

// The Earth as a small ball, seen along the equator.
void drawSmallEarth(Drawing& art, double x, double y, double r) {
    art.line(1.5, palette::softInk).moveTo(x, y - 1.3 * r).lineTo(x, y + 1.3 * r);
    kit::ball(art, x, y, r, palette::water);
    art.line(1, 0xFF0000).moveTo(x - r, y).lineTo(x + r, y).noLine();
}

// An eye that looks to the left.
void eye(Drawing& art, double x, double y) {
    Drawing shape;
    shape.line(1.5, palette::ink).fill(palette::card).path("M-14 0Q0 -15 14 0Q0 15 -14 0Z");
    shape.endFill().noLine().fill(palette::accent).circle(-3, 0, 5.5).endFill();
    shape.fill(palette::ink).circle(-4.5, 0, 2.5).endFill();
    art.add(shape, stage::at(x, y));
}

// How much lower than wide the orbit is seen.
double flatness(const Model& model) { return std::cos(stage::radians(180 - model.globe.otocenoX)); }

}  // namespace

void drawCard(Drawing& art) {
    kit::solidCard(art, cardBox, 17);

    // The slider runs from the ground to far out; a mark shows the orbit that takes a day.
    const auto [x, y] = distanceTrack;
    const double geo = x + geoStred - nearest;
    drawSmallEarth(art, x - 34, y, 9);
    art.line(2.5, geoColour).moveTo(geo, y + 25).lineTo(geo, y + 35).noLine();
    art.add(stage::outlines("24 h", {.size = 20, .colour = palette::ink}),
            stage::at(geo + 8, y + 25));

    // Where the viewer's eye can be.
    art.line(1.5, palette::rule).moveTo(smallEarth.x, smallEarth.y - eyeDistance);
    art.arc(smallEarth.x, smallEarth.y, eyeDistance, -90, 90).noLine();
    drawSmallEarth(art, smallEarth.x, smallEarth.y, 20);
    eye(art, readoutX + 15,
        cardBox.y + 30 + 2 * rowPitch);  // before the angle that it is lifted by
}

void drawEye(Drawing& art) { eye(art, eyeDistance, 0); }

void drawExample(Drawing& art) {
    kit::solidCard(art, {0, 0, exampleBox.width, exampleBox.height}, 17);
    struct {
        const char* formula;
        double y;
        stage::Colour colour = palette::ink;
    } const lines[] = {{"T = 24 [h]", 18},
                       {"G {M m}/{r^2} = m {4 pi^2}/{T^2} r", 66},
                       {"r ~= [42 000 km]", 122, palette::accent},
                       {"h = r - R ~= [36 000 km]", 160, palette::accent},
                       {"v = {2 pi r}/{T} ~= 3.1 [km/s]", 206, palette::accent}};
    for (const auto& [formula, y, colour] : lines)
        art.add(stage::formula(formula, 20, colour), stage::at(22, y));
}

void exampleSign(Drawing& art) {
    art.line(0.12, palette::card).moveTo(-0.5, 0.08).lineTo(-0.32, -0.02).lineTo(-0.12, 0.42);
    art.lineTo(0.12, -0.42).lineTo(0.52, -0.42).noLine();
}

void drawOrbit(Drawing& pen, const Model& model, double half) {
    pen.clear();
    if (half == 0) return;
    pen.line(2.5 / model.magnification(), model.isGeostationary() ? geoColour : 0x9CCBF2, 0.8);
    constexpr int steps = 180;
    for (int i = 0; i <= steps; ++i) {
        const double u = stage::radians(270 + half * (2.0 * i / steps - 1));
        const double x = model.vzdalenost * std::cos(u),
                     y = model.vzdalenost * flatness(model) * std::sin(u);
        i == 0 ? pen.moveTo(x, y) : pen.lineTo(x, y);
    }
}

double beforeEarth(const Model& model) {
    const double k = flatness(model), earth = polomerZeme / model.vzdalenost;
    if (std::abs(k) >= earth) return 0;
    return stage::degrees(std::asin(std::sqrt((earth * earth - k * k) / (1 - k * k))));
}

}  // namespace gp_geostacionarni
