#include "common/lamps.h"

#include <utility>

#include "common/art.h"

namespace kit {

using stage::Colour;
using stage::Drawing;
using stage::Gradient;

namespace {

constexpr double candleFoot = 1.3;  // from the middle of its flame, in the candle's `height`

// A pear of glass.
const char* const flask = "M-15-62C-15-42-43-30-43 2A43 43 0 0 0 43 2C43-30 15-42 15-62Z";

void glass(Drawing& art, const char* outline, bool glows, Colour colour) {
    const Gradient glow{.kind = Gradient::radial,
                        .stops = {{0, 0xFFFFFF, 1}, {0.45, colour, 0.96}, {1, colour, 0.72}},
                        .box = {-48, -48, 96, 96}};
    const Gradient unlit{.stops = {{0, 0xFFFFFF, 0.6}, {0.5, 0xD3EAF5, 0.22}, {1, 0x8FB3C7, 0.45}},
                         .box = {-45, -60, 90, 110},
                         .turn = 30};
    art.line(1.25, glows ? 0xFFFFFF : 0x8FB3C7, 0.9)
        .fill(glows ? glow : unlit)
        .path(outline)
        .endFill()
        .noLine();
}

void shine(Drawing& art) {
    art.line(4, 0xFFFFFF, 0.55).moveTo(-30, 4).curveTo(-31, -16, -19, -27).noLine();
}

void screw(Drawing& art) {
    art.fill(Gradient{.stops = {{0, 0xE9EEF2}, {0.35, 0xB4C0CB}, {1, 0x6D7985}},
                      .box = {-16, -82, 32, 24}})
        .roundRect(-15, -82, 30, 22, 2)
        .endFill();
    for (double y = -78; y < -60; y += 5)
        art.line(1.25, 0x6D7985).moveTo(-15, y).lineTo(15, y + 2).noLine();
}

void socket(Drawing& art) {  // the cord, the socket and in it the lamp
    art.line(4, 0x4C5865).moveTo(0, -165).lineTo(0, -104).noLine();
    art.fill(Gradient{.stops = {{0, 0x6A7683}, {0.3, 0x4D5965}, {1, 0x262E37}},
                      .box = {-20, -110, 40, 30}})
        .path("M-9-110H9C16-110 20-104 20-98V-82H-20V-98C-20-104-16-110-9-110Z")
        .endFill();
    screw(art);
}

void filament(Drawing& art, bool glows) {  // a coiled filament on its supports
    art.line(1.5, 0x7A8793)
        .moveTo(-5, -60)
        .lineTo(-17, 0)
        .moveTo(5, -60)
        .lineTo(17, 0)
        .moveTo(0, -60)
        .lineTo(0, -24);
    art.line(glows ? 3 : 1.75, glows ? 0xFFFFFF : 0x59636E).moveTo(-17, 0);
    for (int i = 1; i <= 12; ++i) art.lineTo(-17 + 34 * i / 12.0, i % 2 ? -4 : i == 12 ? 0 : 4);
    art.noLine();
}

}  // namespace

void lamp(Drawing& art, Lamp kind, bool glows) {
    socket(art);
    switch (kind) {
        case Lamp::incandescent:
            glass(art, flask, glows, 0xFFD27A);
            filament(art, glows);
            shine(art);
            break;
        case Lamp::fluorescent:  // three bent tubes on a white ballast
            art.fill(Gradient{.stops = {{0, 0xFFFFFF}, {0.5, 0xE1E7ED}, {1, 0xA7B2BD}},
                              .box = {-27, -62, 54, 22}})
                .path("M-15-62H15L27-46V-38H-27V-46Z")
                .endFill();
            for (double x : {-17.0, 17.0, 0.0}) {
                for (auto [width, colour] : {std::pair{9.0, glows ? 0xBFD8E4u : 0x5D6975u},
                                             {7.0, glows ? 0xFFFFFFu : 0x8F9CA8u}}) {
                    Drawing tube;
                    tube.line({.width = width, .colour = colour, .cap = stage::Cap::flat})
                        .path("M-8-38V30A8 8 0 0 0 8 30V-38")
                        .noLine();
                    art.add(tube, stage::at(x, 0));
                }
            }
            break;
        case Lamp::led:  // a white body with cooling fins under a milky dome
            art.fill(Gradient{.stops = {{0, 0xFFFFFF}, {0.45, 0xE3E8ED}, {1, 0x98A4B0}},
                              .box = {-40, -62, 80, 50}})
                .path("M-15-62C-17-44-38-34-40-10H40C38-34 17-44 15-62Z")
                .endFill();
            for (double x : {-24.0, -12.0, 0.0, 12.0, 24.0})
                art.line(1.5, 0xA9B4BF).moveTo(x * 0.5, -54).lineTo(x * 1.25, -14).noLine();
            glass(art, "M-40-10H40C43 16 24 40 0 40C-24 40-43 16-40-10Z", glows, 0xFFF3D6);
            shine(art);
            break;
        case Lamp::halogen:  // a small quartz burner inside the glass
            glass(art, flask, glows, 0xFFE2A6);
            art.line(2, 0x7A8793)
                .moveTo(-6, -60)
                .lineTo(-6, -22)
                .moveTo(6, -60)
                .lineTo(6, -22)
                .noLine();
            art.line(1.25, glows ? 0xFFFFFF : 0xC6D2DC)
                .fill(glows ? 0xFFFFFF : 0x9FB0BE, glows ? 1 : 0.45)
                .path("M-9-22H9V12C9 18 3 18 0 24C-3 18-9 18-9 12Z")
                .endFill()
                .noLine();
            art.line(2, glows ? 0xFFC04D : 0x4C5661).moveTo(0, -18);
            for (int i = 1; i <= 10; ++i) art.lineTo(i % 2 ? 4 : -4, -18 + 2.8 * i);
            art.noLine();
            shine(art);
    }
}

void standingBulb(Drawing& art, bool glows) {
    Drawing hanging;
    screw(hanging);
    glass(hanging, flask, glows, 0xFFD27A);
    filament(hanging, glows);
    art.add(hanging, {1, 0, 0, -1, 0, 0});
    shine(art);  // the light still comes from above
}

void candle(Drawing& art, double height, bool burns) {
    const double half = height * 0.13;
    const Gradient wax{.stops = {{0, 0xD9C9A8}, {0.3, 0xFFF9EA}, {0.65, 0xF6EAD0}, {1, 0xC7B288}},
                       .box = {-half, 0, 2 * half, height}};
    art.line(1, 0xA18C62)
        .fill(wax)
        .path("M-10 16C-10 12-4 14 0 14C4 14 10 11 10 16V100H-10Z", 0, 0, candleFoot * height / 100)
        .endFill()
        .noLine();
    art.line(height * 0.02, 0x3A3027).moveTo(0, height * 0.18).lineTo(0, height * 0.05).noLine();
    if (burns) candleFlame(art, height);
}

void candleFlame(Drawing& art, double height, bool glow) {
    if (glow) {
        const double r = height * 0.4;
        art.fill(Gradient{.kind = Gradient::radial,
                          .stops = {{0, 0xFFD58A, 0.65}, {1, 0xFFB340, 0}},
                          .box = {-r, -r, 2 * r, 2 * r}})
            .circle(0, 0, r)
            .endFill();
    }
    const Gradient flame{.stops = {{0, 0xFFF3B8}, {0.55, 0xFFC23A}, {1, 0xF07A1A}},
                         .box = {-8, -17, 16, 28},
                         .turn = 90};
    art.fill(flame)
        .path("M0-18C4-9 9-3 9 4C9 10 5 13 0 13C-5 13-9 10-9 4C-9-3-3-9 0-18Z", 0, 0, height / 100)
        .endFill();
    art.fill(0xFFFDEB, 0.9)
        .path("M0-7C2-2 5 1 5 5C5 9 3 11 0 11C-3 11-5 9-5 5C-5 1-2-2 0-7Z", 0, 0, height / 100)
        .endFill();
}

}  // namespace kit
