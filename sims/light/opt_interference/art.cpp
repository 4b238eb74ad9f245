#include "sims/light/opt_interference/art.h"

#include <cmath>
#include <vector>

#include "stage/palette.h"

namespace opt_interference {

namespace palette = stage::palette;
using stage::Colour;
using stage::Drawing;

void drawPicture(Drawing& art, int number) {
    struct Part {
        Colour colour;
        const char* shape;
    };
    constexpr Colour dark = 0x565D65, grey = 0x8A929B, bright = 0xD9DEE3, white = 0xFFFFFF;
    // Bright things without a ground, so that the light's own colour shows on and around them.
    static const std::vector<Part> pictures[pictureCount] = {
        {},  // at first only the light is seen
        {{white, "M92 48A62 62 0 1 0 92 168A52 52 0 0 1 92 48Z"},
         {bright, "M112 84L116 95L128 96L119 103L122 115L112 108L102 115L105 103L96 96L108 95Z"}},
        {{bright,
          "M75 98C50 62 40 60 75 34C110 60 100 62 75 98ZM75 98C50 62 40 60 18 98C40 136 50 134 75 "
          "98ZM75 98C100 62 110 60 132 98C110 136 100 134 75 98Z"},
         {grey, "M72 100H78V196H72Z"},
         {white, "M75 82A16 16 0 1 0 75.1 82Z"}},
        {{bright,
          "M72 104C40 40 8 52 14 84C18 108 48 110 72 108C40 116 26 140 40 158C56 170 70 140 74 "
          "112ZM78 104C110 40 142 52 136 84C132 108 102 110 78 108C110 116 124 140 110 158C94 170 "
          "80 140 76 112Z"},
         {white, "M72 84H78V150H72Z"}},
        {{bright, "M16 107C40 62 86 66 106 100L136 78V136L106 114C86 148 40 152 16 107Z"},
         {dark, "M42 94A6 6 0 1 0 42.1 94Z"}},
        {{bright, "M75 28L112 84H94L122 128H98L130 170H20L52 128H28L56 84H38Z"},
         {grey, "M66 170H84V200H66Z"}},
        {{bright, "M30 60L56 80H94L120 60V118C120 172 30 172 30 118Z"},
         {dark, "M52 104A7 9 0 1 0 52.1 104ZM98 104A7 9 0 1 0 98.1 104ZM68 132H82L75 141Z"}},
        {{bright, "M75 44L132 96H118V172H32V96H18Z"},
         {dark, "M66 128H86V172H66ZM44 108H60V124H44ZM92 108H108V124H92Z"}},
        {{white, "M72 40V138H24ZM80 56L122 138H80Z"}, {grey, "M14 146H136L116 174H34Z"}}};
    for (const Part& part : pictures[number - 1]) art.fill(part.colour).path(part.shape).endFill();
}

void drawMode(Drawing& art, Mode mode, Colour colour) {
    constexpr double x0 = -24, y1 = -10, y2 = 10, end = 24, target = -13;
    const auto drawWave = [&](double y, double endY) {  // a wavy ray from a slit to the screen
        for (int i = 0; i <= 48; ++i) {
            const double x = x0 + i, axis = y + (endY - y) * i / 48, ripple = 3 * std::sin(i * 0.8);
            i ? art.lineTo(x, axis + ripple) : art.moveTo(x, axis + ripple);
        }
    };
    art.line(1.5, colour);
    if (mode == wavefronts || mode == both) {
        for (double y : {y1, y2}) {
            for (double r : {9.0, 19.0, 29.0}) art.arc(x0, y, r, -500 / r, 500 / r);
        }
    }
    if (mode == rays || mode == both) {
        drawWave(y1, target);
        drawWave(y2, target);
    }
    if (mode == measuring) {
        art.moveTo(x0, y1).lineTo(end, target).moveTo(x0, y2).lineTo(end, target);
        art.line(3, colour).moveTo(x0, y2).lineTo(x0 + 12, y2 - 5.75);
        art.line(1.5, colour, 0.7).moveTo(x0, y1).lineTo(x0 + 12, y2 - 5.75);
    }
    art.line(3, colour)
        .moveTo(x0 - 2, -18)
        .lineTo(x0 - 2, -13)
        .moveTo(x0 - 2, -7)
        .lineTo(x0 - 2, 7)
        .moveTo(x0 - 2, 13)
        .lineTo(x0 - 2, 18);
    art.moveTo(end + 2, -18).lineTo(end + 2, 18).noLine();
}

void drawRubber(Drawing& art) {
    art.line(1.25, palette::ink).fill(0xF2A7B0).path("M-4-13L13 4L4 13H-4L-14 3Z").endFill();
    art.fill(palette::card)
        .path("M-9-2L2 9L-2 13H-4L-14 3Z")
        .endFill()
        .moveTo(-6, 13)
        .lineTo(15, 13)
        .noLine();
}

void drawExchange(Drawing& art) {
    art.line(1.25, palette::ink)
        .fill(palette::sky)
        .roundRect(-15, -12, 30, 24, 3)
        .endFill()
        .noLine();
    art.fill(palette::step)
        .circle(7, -5, 3.5)
        .endFill()
        .fill(palette::grass)
        .path("M-14 11V5L-5-4L3 5L7 1L14 8V11Z")
        .endFill();
}

}  // namespace opt_interference
