#include "sims/mechanics/mech_kartezian/poster.h"

#include "common/arrow.h"
#include "common/art.h"
#include "stage/palette.h"

namespace mech_kartezian {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double width = 184, height = 150;  // px
constexpr double seaY = 46;                  // px

// Around `middle`; the tanks below its deck are cut open and hold air or water.
void drawSubmarine(Drawing& art, Point middle, bool hasFullTanks) {
    const kit::Tone steel = kit::tone(palette::steel);
    const auto [x, y] = middle;
    art.line(kit::edge, steel.edge).fill(palette::steel);
    art.roundRect(x - 10, y - 22, 20, 16, 4).endFill();                  // the tower
    art.polyline({{x + 4, y - 22}, {x + 4, y - 29}, {x + 10, y - 29}});  // its periscope
    art.fill(stage::Gradient{.stops = {{0, steel.shine}, {0.4, palette::steel}, {1, steel.shaded}},
                             .box = {x - 42, y - 12, 84, 24},
                             .turn = 90});
    art.roundRect(x - 42, y - 12, 84, 24, 12).endFill();
    art.fill(palette::brass).ellipse(x - 45, y, 2.5, 8).endFill();  // the screw
    for (const double s : {-1.0, 1.0}) {
        const double left = x + 22 * s - 11;
        art.fill(palette::card).roundRect(left, y - 7, 22, 14, 5).endFill();
        if (hasFullTanks) art.fill(0x2F86D6).roundRect(left, y - 7, 22, 14, 5).endFill();
    }
    art.noLine();
}

}  // namespace

void drawPoster(Drawing& art) {
    art.noLine().fill(palette::ink, 0.12).roundRect(3, 3, width, height, 3).endFill();
    art.fill(0xE3F2FB).rect(0, 0, width, seaY).endFill();
    drawSubmarine(art, {60, seaY + 2}, false);
    art.fill(stage::Gradient{.stops = {{0, 0x8CCBEE, 0.55}, {1, 0x3F8FC4, 0.75}},
                             .box = {0, seaY, width, height - seaY},
                             .turn = 90});
    art.rect(0, seaY, width, height - seaY).endFill();
    art.line(kit::edge, 0x3F8FC4).polyline({{0, seaY}, {width, seaY}}).noLine();
    drawSubmarine(art, {122, 122}, true);
    kit::arrow(art, {76, 72}, {100, 100}, palette::card, 2.5);
    art.line(2.5, palette::wood).roundRect(0, 0, width, height, 3).noLine();
}

}  // namespace mech_kartezian
