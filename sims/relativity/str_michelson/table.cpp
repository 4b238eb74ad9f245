#include "sims/relativity/str_michelson/table.h"

#include <cmath>

#include "common/art.h"

namespace str_michelson {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double theta = 0.20071286397934787;  // rad: how the beam rises to the right
constexpr double uhelMezi = 2.285;             // rad: from there to the second arm
constexpr double prirustek = 5;                // px: a step
constexpr double prirustekPodvod = 6;          // px: along arm 1, which is seen less shortened
constexpr stage::Colour cervena = 0xFF3B30;

}  // namespace

Point krokPaprsku() { return stage::polar(prirustek, -theta); }
Point krokRamene1() { return stage::polar(prirustekPodvod, -theta); }
Point krokRamene2() {
    return Point{std::cos(theta - uhelMezi), -std::sin(theta + uhelMezi)} * prirustek;
}

void deska(Drawing& art, Point smer, double polovina, stage::Colour barva, double kryti) {
    constexpr double nad = 20, pod = 8;  // px
    const Point a = smer * -polovina, b = smer * polovina;
    const kit::Tone t = kit::tone(barva);
    art.line(kit::edge, t.edge);
    art.fill(stage::Gradient{.stops = {{0, t.shine, kryti}, {1, t.shaded, kryti}},
                             .box = {a.x, a.y - nad, b.x - a.x, nad + pod}});
    art.polygon({{a.x, a.y + pod}, {b.x, b.y + pod}, {b.x, b.y - nad}, {a.x, a.y - nad}});
    art.endFill().noLine();
}

void kresliStul(Drawing& art) {
    const Point e1 = krokRamene1(), e2 = krokRamene2();
    const auto roh = [&](double a, double b) { return delic + e1 * a + e2 * b; };
    const std::vector<Point> deskaStolu{roh(-38, -32), roh(33, -32), roh(33, 32), roh(-38, 32)};
    constexpr double tloustka = 14;
    const Point dolu{0, tloustka};
    art.fill(0x1A222C);
    art.polygon({deskaStolu[0], deskaStolu[0] + dolu, deskaStolu[1] + dolu, deskaStolu[1]});
    art.endFill();
    art.fill(0x242E3A);
    art.polygon({deskaStolu[1], deskaStolu[1] + dolu, deskaStolu[2] + dolu, deskaStolu[2]});
    art.polygon({deskaStolu[0], deskaStolu[0] + dolu, deskaStolu[3] + dolu, deskaStolu[3]});
    art.endFill();
    art.line(1.5, 0x7A8CA0);
    art.fill(stage::Gradient{
        .stops = {{0, 0x5B6B7D}, {1, 0x36424F}}, .box = {20, 60, 560, 290}, .turn = 60});
    art.polygon(deskaStolu).endFill();

    art.line(1, 0x8798AB, 0.25);  // its grid
    for (int i = -24; i <= 24; i += 8) {
        const Point a = roh(-38, i), b = roh(33, i);
        art.moveTo(a).lineTo(b);
    }
    for (int i = -32; i <= 32; i += 8) {
        const Point a = roh(i, -32), b = roh(i, 32);
        art.moveTo(a).lineTo(b);
    }
    // The beam, with its glow.
    for (const stage::LineStyle& tah :
         {stage::LineStyle{7, cervena, 0.16}, stage::LineStyle{2.5, cervena, 0.75}}) {
        art.line(tah);
        for (const Point konec : {roh(-25, 0), roh(kroku, 0), roh(0, kroku), roh(0, -kroku)})
            art.moveTo(delic).lineTo(konec);
    }
    art.noLine();
}

void kresliLaser(Drawing& art) {
    Drawing telo;
    kit::plate(telo, {-84, -13, 78, 26}, 5, 0x6F7D8B);
    kit::plate(telo, {-8, -6, 9, 12}, 2, 0x2A333D);
    telo.fill(cervena).circle(-70, 0, 4).endFill();
    art.add(telo, stage::turnedAt({}, -theta));
}

void kresliPruhy(Drawing& art, const stage::Rect& r, int stav) {
    constexpr double pruhu = 5;
    constexpr int dilu = 80;
    std::vector<stage::Stop> jas;
    for (int i = 0; i <= dilu; ++i) {
        const double x = double(i) / dilu;
        const double posun = 0.5 * (stav - prvniPruhy) / (posledniPruhy - prvniPruhy);
        const double I = std::pow(std::cos(stage::pi * (pruhu * x - posun)), 2);
        jas.push_back({x, stage::mix(0x160404, cervena, stav < prvniPruhy ? 0.45 : I)});
    }
    if (stav == tma)
        art.fill(0x160404);
    else
        art.fill(stage::Gradient{.stops = jas, .box = r});
    art.rect(r.x, r.y, r.width, r.height).endFill();
}

}  // namespace str_michelson
