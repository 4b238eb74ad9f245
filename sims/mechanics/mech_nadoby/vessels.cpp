#include "sims/mechanics/mech_nadoby/vessels.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"

namespace mech_nadoby {

using stage::Drawing;
namespace palette = stage::palette;

const double uhelKruznice = std::asin(20.0 / 80) + stage::pi / 2;
const double presahKoule = polomer - polomer * std::cos(std::asin(0.25));

static const double dole = -(2 * kanal + presahKoule), nahore = -(vyska - kanal - presahKoule);

const std::array<Stena, 14> steny{{{{0, 0}, {580, 0}},
                                   {{160, -40}, {240, -40}},
                                   {{320, -40}, {440, -40}},
                                   {{500, -40}, {540, -40}},
                                   {{0, -280}, {0, 0}},
                                   {{160, -280}, {160, -40}},
                                   {{240, -40}, {200, -280}},
                                   {{360, -280}, {320, -40}},
                                   {{440, -40}, {440, dole}},
                                   {{440, nahore}, {440, -280}},
                                   {{500, -40}, {500, dole}},
                                   {{500, nahore}, {500, -280}},
                                   {{540, -40}, {660, -280}},
                                   {{720, -280}, {580, 0}}}};

Point stredOblouku(bool pravy) { return {pravy ? 480.0 : 460.0, -160}; }

// The whole way round; the mouths are moves where they stay open.
static void obrys(Drawing& art, bool usta) {
    const auto pres = [&](double x) { usta ? art.lineTo(x, -vyska) : art.moveTo(x, -vyska); };
    const auto oblouk = [&](bool pravy) {
        const Point s = stredOblouku(pravy);
        constexpr double stupen = stage::pi / 180;
        const int kroku = int((2 * stage::pi - 2 * uhelKruznice) / stupen);
        for (int i = 0; i <= kroku; ++i) {
            const double uhel =
                pravy ? 2 * stage::pi - uhelKruznice - i * stupen : uhelKruznice + i * stupen;
            const double x = polomer * std::cos(uhel);
            art.lineTo(pravy ? s.x - x : s.x + x, s.y + polomer * std::sin(uhel));
        }
    };
    art.moveTo(0, 0).lineTo(0, -280);
    pres(160);
    art.lineTo(160, -40).lineTo(240, -40).lineTo(200, -280);
    pres(360);
    art.lineTo(320, -40).lineTo(440, -40).lineTo(440, -80);
    oblouk(false);
    art.lineTo(440, -280);
    pres(500);
    art.lineTo(500, -240);
    oblouk(true);
    art.lineTo(500, -40).lineTo(540, -40).lineTo(660, -280);
    pres(720);
    art.lineTo(580, 0).lineTo(0, 0);
}

void nakresliNadoby(Drawing& art) {
    art.clear();
    art.fill(0xFFFFFF);
    obrys(art, true);
    art.endFill();
    art.line(1.5, 0xFFFFFF);
    for (const auto& [od, po] : {std::pair{0, 160}, {200, 360}, {440, 500}, {660, 720}})
        art.moveTo(od, -vyska).lineTo(po, -vyska);
    art.noLine();
}

void nakresliObrys(Drawing& art) {
    art.clear();
    art.line(1.5, 0x00CCFF);
    obrys(art, false);
    art.noLine();
}

void nakresliRysky(Drawing& art) {
    art.line(kit::edge, 0x46627D, 0.75);
    for (double h = 80; h <= 240; h += 40) {
        const double koule =
            h == 80 || h == 240 ? 440 : 460 - std::sqrt(6400 - (h - 160) * (h - 160));
        for (const double x : {0.0, 240 - (h - 40) / 6, koule, 540 + (h - 40) / 2})
            art.moveTo(x + 2, -h).lineTo(x + 16, -h);
    }
    art.noLine();
}

Point dejOtoceni2D(double uhel, Point p, Point stred) {
    const double c = std::cos(uhel), s = std::sin(uhel), dx = p.x - stred.x, dy = p.y - stred.y;
    return {stred.x + dx * c - dy * s, stred.y + dx * s + dy * c};
}

void najdiPrusecikUsecka(double y, Point a, Point b, std::vector<double>& pruseciky) {
    const double k = (a.y - b.y) / (a.x - b.x), q = b.y - k * b.x, x = (y - q) / k;
    if (x >= std::min(a.x, b.x) && x <= std::max(a.x, b.x)) pruseciky.push_back(x);
}

}  // namespace mech_nadoby
