#include "sims/mechanics/mech_nadoby/vessels.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/vessel.h"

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

// Along one side of the bulb, from its upper neck down or the other way.
static std::vector<Point> oblouk(bool pravy, bool dolu, int stupnu = 1) {
    const Point s = stredOblouku(pravy);
    const double stupen = stupnu * stage::pi / 180;
    const int kroku = int((2 * stage::pi - 2 * uhelKruznice) / stupen);
    std::vector<Point> body;
    for (int i = 0; i <= kroku; ++i) {
        const double uhel =
            dolu ? 2 * stage::pi - uhelKruznice - i * stupen : uhelKruznice + i * stupen;
        const double x = polomer * std::cos(uhel);
        body.push_back({pravy ? s.x - x : s.x + x, s.y + polomer * std::sin(uhel)});
    }
    return body;
}

// The whole way round; the mouths are moves where they stay open.
static void obrys(Drawing& art, bool usta) {
    const auto pres = [&](double x) { usta ? art.lineTo(x, -vyska) : art.moveTo(x, -vyska); };
    const auto podel = [&](const std::vector<Point>& body) {
        for (const Point p : body) art.lineTo(p);
    };
    art.moveTo(0, 0).lineTo(0, -280);
    pres(160);
    art.lineTo(160, -40).lineTo(240, -40).lineTo(200, -280);
    pres(360);
    art.lineTo(320, -40).lineTo(440, -40).lineTo(440, -80);
    podel(oblouk(false, false));
    art.lineTo(440, -280);
    pres(500);
    art.lineTo(500, -240);
    podel(oblouk(true, true));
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

void nakresliSklo(Drawing& art) {
    std::vector<Point> predKouli = oblouk(false, true, 5), zaKouli = oblouk(true, false, 5);
    predKouli.insert(predKouli.begin(), {440, -vyska});
    predKouli.insert(predKouli.end(), {{440, dole}, {440, -40}, {320, -40}, {360, -vyska}});
    zaKouli.insert(zaKouli.begin(), {{660, -vyska}, {540, -40}, {500, -40}});
    zaKouli.insert(zaKouli.end(), {{500, nahore}, {500, -vyska}});
    const std::vector<Point> dno{{0, -vyska}, {0, 0}, {580, 0}, {720, -vyska}},
        mezi{{200, -vyska}, {240, -40}, {160, -40}, {160, -vyska}};
    for (const auto& stena : {dno, mezi, predKouli, zaKouli})
        kit::glassPart(art, stena, tloustkaSkla);
}

void nakresliRysky(Drawing& art) {
    art.line(kit::strong, palette::ink, 0.55);
    for (double h = 80; h <= 240; h += 40) {
        const double koule =
            h == 80 || h == 240 ? 440 : 460 - std::sqrt(6400 - (h - 160) * (h - 160));
        for (const double x : {0.0, 240 - (h - 40) / 6, koule, 540 + (h - 40) / 2})
            art.moveTo(x + 2, -h).lineTo(x + 16, -h);
    }
    art.noLine();
}

Point dejOtoceni2D(double uhel, Point p, Point stred) {
    return stred + stage::turned(p - stred, uhel);
}

void najdiPrusecikUsecka(double y, Point a, Point b, std::vector<double>& pruseciky) {
    const double k = (a.y - b.y) / (a.x - b.x), q = b.y - k * b.x, x = (y - q) / k;
    if (x >= std::min(a.x, b.x) && x <= std::max(a.x, b.x)) pruseciky.push_back(x);
}

}  // namespace mech_nadoby
