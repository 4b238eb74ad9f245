#include "sims/mechanics/mech_mikrometr/art.h"

#include "common/art.h"

namespace mech_mikrometr::art {

using stage::Drawing;
namespace palette = stage::palette;

namespace {

// Light on a cylinder that lies along x.
stage::Gradient roundness(double radius, stage::Colour colour, bool isMatt = false) {
    const kit::Tone t = kit::tone(colour);
    const stage::Colour side = isMatt ? t.edge : t.shaded;
    return {.stops = {{0, side}, {0.3, isMatt ? t.lit : t.shine}, {0.55, t.lit}, {1, side}},
            .box = {0, -radius, 1, 2 * radius},
            .turn = 90};
}

constexpr stage::Point shadowOffset{2.5, 5};  // px: where each part's shadow falls
constexpr double shadowAlpha = 0.1;

void drawCylinder(Drawing& art, double x, double length, double radius, stage::Colour colour,
                  double corner = 1, bool isMatt = false) {
    art.fill(palette::ink, shadowAlpha)
        .roundRect(x + shadowOffset.x, shadowOffset.y - radius, length, 2 * radius, corner)
        .endFill();
    art.line(1, kit::tone(colour).edge)
        .fill(roundness(radius, colour, isMatt))
        .roundRect(x, -radius, length, 2 * radius, corner)
        .endFill()
        .noLine();
}

constexpr stage::Colour enamel = 0x35618F, steel = 0xC3CED8;

}  // namespace

void drawFrame(Drawing& art) {
    const kit::Tone t = kit::tone(enamel);
    const stage::Gradient shine{.stops = {{0, t.shine}, {0.35, t.lit}, {1, t.shaded}},
                                .box = {44, -16, 192, 134},
                                .turn = 80};
    constexpr const char* outline =
        "M48 -15 L62 -15 Q66 -15 66 -11 L66 18 Q72 80 138 81 Q204 80 210 18 L210 -11 Q210 -15 "
        "214 -15 L232 -15 Q236 -15 236 -11 "
        "L236 24 Q230 116 140 118 Q50 116 44 24 L44 -11 Q44 -15 48 -15 Z";
    art.fill(palette::ink, shadowAlpha).path(outline, shadowOffset.x, shadowOffset.y).endFill();
    art.line(1.25, t.edge).fill(shine).path(outline).endFill().noLine();
    art.fill(palette::card, 0.16)
        .path("M58 24 Q64 96 140 102 Q216 96 222 24 L226 24 Q220 106 140 110 Q60 106 54 24 Z")
        .endFill();
    drawCylinder(art, anvilX - 8, 8, 7.5, steel);
}

void drawSpindle(Drawing& art) { drawCylinder(art, anvilX, 190, 7, steel, 1.5); }

void drawSleeve(Drawing& art) {
    drawCylinder(art, 234, 178, 26, 0xDDE4EA);
    art.line(0.75, palette::ink).moveTo(248, 0).lineTo(412, 0).noLine();
}

void drawThimble(Drawing& art) {
    art.fill(palette::ink, shadowAlpha)
        .rect(26 + shadowOffset.x, shadowOffset.y - thimbleRadius, thimbleLength - 26,
              2 * thimbleRadius)
        .endFill();
    art.line(1, kit::tone(steel).edge).fill(roundness(thimbleRadius, steel));
    art.polygon({{0, -rimRadius},
                 {26, -thimbleRadius},
                 {thimbleLength, -thimbleRadius},
                 {thimbleLength, thimbleRadius},
                 {26, thimbleRadius},
                 {0, rimRadius}});
    art.endFill().noLine();
}

void drawGrip(Drawing& art, double length, double radius) {
    // Dark and matt: between its grooves, which run as it turns, a bright one would flash.
    drawCylinder(art, 0, length, radius, 0x667280, 3, true);
}

void drawNut(Drawing& art, double width) {
    const kit::Tone t = kit::tone(palette::brass);
    const double r = width / 2 / std::cos(stage::radians(30));  // to a corner
    const auto corner = [&](int i) {
        return stage::Point{r * std::sin(stage::radians(60 * i)),
                            -r * std::cos(stage::radians(60 * i))};
    };
    const double lineWidth = std::min(1.0, width / 14);
    // Each sixth has its own light.
    for (int i = 0; i < 6; ++i) {
        const stage::Colour lit[] = {
            t.lit, t.shaded, t.shaded, t.lit, stage::mix(t.lit, t.shine, 0.5), t.shine};
        art.fill(lit[i]).polygon({{0, 0}, corner(i), corner(i + 1)}).endFill();
    }
    art.line(lineWidth, t.edge)
        .polygon({corner(0), corner(1), corner(2), corner(3), corner(4), corner(5)});
    art.fill(t.lit).circle(0, 0, r * 0.66).endFill();
    art.line(lineWidth, t.edge).fill(palette::paper).circle(0, 0, r * 0.47).endFill().noLine();
}

}  // namespace mech_mikrometr::art
