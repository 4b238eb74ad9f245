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

constexpr double descent = 20 * prirustek;  // px: of the narrow piston in a step
constexpr double narrow = 20, wide = 36;    // px: the pistons' widths
constexpr stage::Point narrowStart{26, 36}, wideStart{72, 84};  // px: where they stand at first
constexpr double maxPist11Y = 62;                               // px: there the narrow one stops
constexpr double ratio = (wide * wide) / (narrow * narrow);     // of the areas
// px: the inner walls, the floor, and the ceiling between the cylinders.
constexpr double left = narrowStart.x - narrow / 2, right = wideStart.x + wide / 2, bottom = 130,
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
                   {{right - wide, top},
                    {right - wide, ceiling},
                    {left + narrow, ceiling},
                    {left + narrow, top}},
                   4);
}

void Demo::drawPistons() {
    for (const auto& [piston, width] : {std::pair{&MCpist11, narrow}, {&MCpist22, wide}})
        kit::plate(piston->art, {-width / 2, -7, width, 7}, 1, palette::steel);
    // The forces stand to each other as the pistons' areas do.
    constexpr double F1 = 16, tip = 8, letterSize = 10;  // px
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
    drawArrow(MCpist11.art, "F_1", -6, onPiston - F1, onPiston);
    drawArrow(MCpist22.art, "F_2", -4, onPiston, onPiston - F1 * ratio);
}

void Demo::showWater() {
    Drawing& d = water.art;
    d.clear();
    d.fill(palette::water);
    d.polygon({{left, MCpist11.y},
               {left, bottom},
               {right, bottom},
               {right, MCpist22.y},
               {right - wide - 1, MCpist22.y},  // into the walls
               {right - wide - 1, ceiling},
               {left + narrow + 1, ceiling},
               {left + narrow + 1, MCpist11.y}});
    d.endFill();
}

bool Demo::isOver() const { return MCpist11.y + descent > maxPist11Y; }

void Demo::pohybPistu12() {
    if (isOver()) {
        kreslit2 = false;
        return;
    }
    MCpist11.y += descent;
    MCpist22.y -= descent / ratio;
    showWater();
}

void Demo::reset() {
    kreslit2 = false;
    MCpist11.moveTo(narrowStart);
    MCpist22.moveTo(wideStart);
    showWater();
}

}  // namespace mech_lis
