#include "sims/mechanics/mech_hranol/poster.h"

#include "common/art.h"
#include "common/dashes.h"
#include "common/leaning_tower.h"
#include "sims/mechanics/common/signs.h"
#include "stage/palette.h"

namespace mech_hranol {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double towerLean = 5.5;                      // degrees
constexpr double towerRadius = 25, towerHeight = 172;  // px
constexpr Point foot{82, 200};                         // the middle of the tower's foot

}  // namespace

void drawPoster(Drawing& art) {
    constexpr double w = posterWidth, h = posterHeight, grassY = foot.y - 6;
    art.noLine().fill(palette::ink, 0.12).roundRect(4, 4, w, h, 3).endFill();
    art.fill(stage::Gradient{
        .stops = {{0, 0xA9D5F2}, {1, 0xF2F9FD}}, .box = {0, 0, w, grassY}, .turn = 90});
    art.rect(0, 0, w, h).endFill();
    kit::cloud(art, 34, 62, 40);
    kit::cloud(art, 148, 98, 46);
    art.noLine().fill(palette::grass).rect(0, grassY, w, h - grassY).endFill();
    kit::tree(art, 24, grassY + 4, 42, 0);
    kit::tree(art, 156, grassY + 4, 34, 0);

    Drawing tower;
    kit::leaningTower(tower, towerRadius, towerHeight);
    const double angle = stage::radians(towerLean);
    art.add(tower, stage::turnedAt(foot, angle));
    art.noLine().fill(palette::grass).rect(foot.x - 40, foot.y, 80, 6).endFill();

    // The plumb line from the tower's middle still meets its foot.
    const Point centre = foot + stage::turned({0, -towerHeight / 2}, angle);
    kit::dashed(art, centre, {centre.x, foot.y}, {.width = 2, .colour = 0xFF0000},
                {.dash = 5, .gap = 4});
    kit::centreSign(art, centre, 6);
    const double edge = foot.x + towerRadius;
    art.line(3, palette::halt).polyline({{edge, foot.y - 3}, {edge, foot.y + 7}});
    art.line(3, palette::wood).roundRect(0, 0, w, h, 3).noLine();
}

}  // namespace mech_hranol
