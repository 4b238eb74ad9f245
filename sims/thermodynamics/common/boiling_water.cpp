#include "sims/thermodynamics/common/boiling_water.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "common/art.h"
#include "common/vessel.h"
#include "stage/device.h"
#include "stage/numbers.h"

namespace kit {

using stage::Item;
using stage::random;
using stage::Rect;
namespace palette = stage::palette;

namespace {

constexpr double rozptyl = 60;  // px that a bubble's places lie apart

}  // namespace

Bubble::Bubble(Kind kind, stage::Point home)
    : Film(kind == whole ? 20 : 16), kind(kind), xx(home.x), yy(home.y) {
    Item& telo = add("telo");
    const bool cela = kind == whole;
    telo.art.line(1, cela ? 0xFFFFFF : 0x4F9CCB, 0.9).fill(cela ? 0xFFFFFF : 0xBFE2F5, 0.5);
    if (cela)
        telo.art.circle(0, 0, 9).endFill().arc(0, 0, 6, 190, 260);
    else
        telo.art.path("M-10 0C-10-13 10-13 10 0Z").endFill().arc(0, 0, 6.5, 200, 260);
    telo.art.noLine();
    y = yy;
    // A whole one grows as it rises, a half one swells and bursts.
    pose([&telo, kind](int snimek) {
        const double cast = double(snimek) / (kind == whole ? 20 : 16);
        if (kind == whole) telo.y = 12 - 24 * cast;
        telo.setScale(0.35 + 0.65 * cast);
        telo.alpha = std::min(1.0, 4 * (1.05 - cast));
    });
    rule(kind == whole ? 20 : 16, [this] { renew(); });
    renew();
}

void Bubble::renew() {
    x = xx + rozptyl * random() - rozptyl / 2;
    if (kind == whole) y = yy + rozptyl * random() - rozptyl / 2;
    setScale(0.75 * random() + 0.25);
    goPlay(int(std::floor((kind == whole ? 5 : 2) * random() + 0.5)) + 1);
}

void addBubbles(Item& water, const Rect& inside) {
    const double kraj = rozptyl / 2 + 8;
    const double sirka = inside.width - 2 * kraj, hloubka = inside.height - 2 * kraj - 8;
    for (int i = 0; i < 12; ++i)
        water.add<Bubble>("cela" + std::to_string(i + 1), Bubble::whole,
                          stage::Point{inside.x + kraj + sirka * (i % 6) / 5,
                                       inside.y + kraj + 8 + std::max(hloubka, 0.0) * (i / 6)});
    for (int i = 0; i < 5; ++i)
        water.add<Bubble>("pulka" + std::to_string(i + 1), Bubble::half,
                          stage::Point{inside.x + kraj + sirka * i / 4, inside.y});
}

namespace {

// A dome of glass. The thermometer stands in front of its stopper, so that it is read all along.
void drawLid(stage::Drawing& art) {
    art.line(2, 0x7FA0B8).fill(palette::glass, 0.45);
    art.path("M-106 122C-104 98-60 90-20 90H20C60 90 104 98 106 122Z").endFill();
    art.line(3, 0xFFFFFF, 0.8).path("M-92 112C-84 102-64 97-44 96").noLine();
    plate(art, {-22, 82, 44, 14}, 3, palette::rubber);
    plate(art, {-110, 117, 220, 7}, 3, palette::steel);
}

}  // namespace

BoilingPot::BoilingPot(const Letters& letters) {
    const Rect vnitrek{-100, 122, 200, 140};
    constexpr double hladina = 162;
    const Face stena = beaker(vnitrek);

    plate(art, {-112, 268, 224, 22}, 4, palette::rubber);
    art.fill(0xFF5A2A).roundRect(-92, 265, 184, 5, 2.5).endFill();  // glows under the pot
    liquid(art, stena, hladina);
    art.line(thin, palette::rule).fill(palette::card, 0.85);  // its numbers are read against this
    art.roundRect(-15, -60, 36 + 1.7 * letters.size, 264, 8).endFill().noLine();
    drawLid(viko.art);
    cover(0);
    teplomer = std::make_unique<Thermometer>(*this, "teplomer", 0, 0,
                                             ThermometerScale{.from = 0,
                                                              .to = 120,
                                                              .first = 187,
                                                              .degree = 1.8975,
                                                              .mark = 10,
                                                              .number = letters.apart,
                                                              .letters = letters.size,
                                                              .bulb = 207});
    addBubbles(*this, {vnitrek.x, hladina, vnitrek.width, vnitrek.bottom() - hladina});
    Item& predni = add("stena");
    veil(predni.art, stena, hladina);
    glassWall(predni.art, stena, 4);
}

}  // namespace kit
