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

constexpr double naklonVeze = 5.5;                   // degrees
constexpr double polomerVeze = 25, vyskaVeze = 172;  // px
constexpr Point pata{82, 200};                       // the middle of its foot

}  // namespace

void kresliPlakat(Drawing& art) {
    constexpr double s = sirkaPlakatu, v = vyskaPlakatu, trava = pata.y - 6;
    art.noLine().fill(palette::ink, 0.12).roundRect(4, 4, s, v, 3).endFill();
    art.fill(stage::Gradient{
        .stops = {{0, 0xA9D5F2}, {1, 0xF2F9FD}}, .box = {0, 0, s, trava}, .turn = 90});
    art.rect(0, 0, s, v).endFill();
    kit::cloud(art, 34, 62, 40);
    kit::cloud(art, 148, 98, 46);
    art.noLine().fill(palette::grass).rect(0, trava, s, v - trava).endFill();
    kit::tree(art, 24, trava + 4, 42, 0);
    kit::tree(art, 156, trava + 4, 34, 0);

    Drawing vez;
    kit::leaningTower(vez, polomerVeze, vyskaVeze);
    const double uhel = stage::radians(naklonVeze);
    art.add(vez, stage::turnedAt(pata, uhel));
    art.noLine().fill(palette::grass).rect(pata.x - 40, pata.y, 80, 6).endFill();

    // Below its middle it still has its foot.
    const Point teziste = pata + stage::turned({0, -vyskaVeze / 2}, uhel);
    kit::dashed(art, teziste, {teziste.x, pata.y}, {.width = 2, .colour = 0xFF0000},
                {.dash = 5, .gap = 4});
    kit::centreSign(art, teziste, 6);
    const double okraj = pata.x + polomerVeze;
    art.line(3, palette::halt).polyline({{okraj, pata.y - 3}, {okraj, pata.y + 7}});
    art.line(3, palette::wood).roundRect(0, 0, s, v, 3).noLine();
}

}  // namespace mech_hranol
