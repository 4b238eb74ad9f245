#include "sims/mechanics/mech_hranol/poster.h"

#include <cmath>

#include "common/art.h"
#include "common/dashes.h"
#include "sims/mechanics/common/signs.h"
#include "stage/palette.h"

namespace mech_hranol {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double naklonVeze = 5.5;                            // degrees
constexpr double polomerVeze = 25, vyskaVeze = 172;           // px
constexpr Point pata{82, 200};                                // the middle of its foot
constexpr stage::Colour mramor = 0xF4EBDA, ochoz = 0x8C7C68;  // marble; the dark behind its arches

// A round storey with its arcade, its foot at y: the arches grow narrow towards its sides.
void kresliPatro(Drawing& art, double y, double vyska, double r) {
    const kit::Tone kamen = kit::tone(mramor);
    art.noLine().fill(stage::Gradient{.stops = {{0, mramor}, {0.3, 0xFFFBF2}, {1, 0xC2B49C}},
                                      .box = {-r, y - vyska, 2 * r, vyska}});
    art.rect(-r, y - vyska, 2 * r, vyska).endFill();
    for (int uhel = -72; uhel <= 72; uhel += 24) {
        const double x = (r - 1) * std::sin(stage::radians(uhel));
        const double pul = 0.16 * r * std::cos(stage::radians(uhel)), oblouk = y - 0.6 * vyska;
        art.fill(ochoz).rect(x - pul, oblouk, 2 * pul, 0.6 * vyska - 1).endFill();
        art.fill(ochoz).ellipse(x, oblouk, pul, 0.18 * vyska).endFill();
    }
    art.line(kit::thin, kamen.edge).fill(0xFFFBF2);  // the ledge above it
    art.roundRect(-r - 2, y - vyska - 1.5, 2 * r + 4, 3, 1).endFill().noLine();
}

void kresliVez(Drawing& art) {
    constexpr int galerii = 6;
    constexpr double prizemi = 32, zvonice = 20,
                     galerie = (vyskaVeze - prizemi - zvonice) / galerii;
    kresliPatro(art, 0, prizemi, polomerVeze);
    for (int i = 0; i < galerii; ++i)
        kresliPatro(art, -prizemi - i * galerie, galerie, polomerVeze);
    kresliPatro(art, zvonice - vyskaVeze, zvonice, 0.72 * polomerVeze);
}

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
    kresliVez(vez);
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
