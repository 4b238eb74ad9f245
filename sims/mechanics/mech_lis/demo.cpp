#include "sims/mechanics/mech_lis/demo.h"

#include "common/arrow.h"
#include "common/art.h"
#include "common/vessel.h"
#include "stage/formula.h"
#include "stage/palette.h"

namespace mech_lis {

using stage::Drawing;
using stage::Item;
namespace palette = stage::palette;

namespace {

constexpr double rychlost2 = 20;                          // px/s
constexpr double width11 = 20, width22 = 36;              // px
constexpr double x11 = 26, y11 = 36, x22 = 72, y22 = 84;  // px: where they stand at first
constexpr double maxPist11Y = 62;                         // px
constexpr double ratio = (width22 * width22) / (width11 * width11);  // of the areas
// px: the inner walls, the floor, and the ceiling between the cylinders.
constexpr double left = x11 - width11 / 2, right = x22 + width22 / 2, bottom = 130,
                 ceiling = bottom - 10;

}  // namespace

Demo::Demo(Item& scene)
    : water(scene.add("demoWater")),
      glass(scene.add("demoWalls")),
      MCpist11(scene.add("MCpist11")),
      MCpist22(scene.add("MCpist22")) {
    kit::card(scene.art, {4, 6, 100, 174});
    drawGlass();
    drawPistons();
    reset();
}

void Demo::drawGlass() {
    constexpr double top = 18;  // px
    kit::glassWall(glass.art, {{left, top}, {left, bottom}, {right, bottom}, {right, top}}, 4);
    kit::glassWall(glass.art,
                   {{right - width22, top},
                    {right - width22, ceiling},
                    {left + width11, ceiling},
                    {left + width11, top}},
                   4);
}

void Demo::drawPistons() {
    for (const auto& [piston, width] : {std::pair{&MCpist11, width11}, {&MCpist22, width22}})
        kit::plate(piston->art, {-width / 2, -7, width, 7}, 1, palette::steel);
    // The forces stand to each other as the pistons' areas do.
    constexpr double force = 16, tip = 8, letterSize = 10;  // px
    const auto drawArrow = [](Drawing& d, const char* name, double x, double from, double to) {
        const double down = to > from ? 1 : -1;
        d.line({.width = 3, .colour = palette::force, .cap = stage::Cap::flat});
        d.moveTo(x, from).lineTo(x, to - down * tip * 0.7).noLine();
        Drawing head;
        kit::arrowHead(head, palette::force, 90 * down, tip);
        d.add(head, stage::at(x, to));
        d.add(stage::formula(name, letterSize, palette::force),
              stage::at(x + 4, (from + to) / 2 - 0.6 * letterSize));
    };
    constexpr double onPiston = -8;  // px: just above a piston
    drawArrow(MCpist11.art, "F_1", -6, onPiston - force, onPiston);
    drawArrow(MCpist22.art, "F_2", -4, onPiston, onPiston - force * ratio);
}

void Demo::level() {
    Drawing& d = water.art;
    d.clear();
    d.fill(palette::water);
    d.polygon({{left, MCpist11.y},
               {left, bottom},
               {right, bottom},
               {right, MCpist22.y},
               {right - width22 - 1, MCpist22.y},  // into the walls
               {right - width22 - 1, ceiling},
               {left + width11 + 1, ceiling},
               {left + width11 + 1, MCpist11.y}});
    d.endFill();
}

void Demo::pohybPistu12() {
    const double d = rychlost2 * prirustek;
    if (MCpist11.y + d > maxPist11Y) {
        kreslit2 = false;
        return;
    }
    MCpist11.y += d;
    MCpist22.y -= d / ratio;
    level();
}

void Demo::reset() {
    kreslit2 = false;
    MCpist11.moveTo(x11, y11);
    MCpist22.moveTo(x22, y22);
    level();
}

}  // namespace mech_lis
