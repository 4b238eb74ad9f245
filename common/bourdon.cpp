#include "common/bourdon.h"

#include <cmath>

#include "common/art.h"

namespace kit {

using stage::Drawing;
using stage::Point;
using stage::radians;
namespace palette = stage::palette;

namespace {

constexpr Point osaPaky{36, 8};          // the lever's axis
constexpr double rameno = 14;            // px from it to the pin
constexpr double kolecko = 10;           // px: the wheel's radius
constexpr double prevod = 269.7 / 84.6;  // of the lever on the wheel
constexpr int zubu = 14;                 // on the wheel

// A toothed rim from one angle to another, in degrees.
void ozubeni(Drawing& art, double polomer, double od, double po, double krok) {
    for (double uhel = od; uhel < po - krok / 4; uhel += krok) {
        const auto bod = [](double r, double u) { return stage::polar(r, radians(u)); };
        for (const Point p :
             {bod(polomer - 1.4, uhel), bod(polomer + 1.4, uhel + krok * 0.2),
              bod(polomer + 1.4, uhel + krok * 0.5), bod(polomer - 1.4, uhel + krok * 0.7)})
            art.lineTo(p);
    }
}

}  // namespace

Bourdon::Bourdon(double rucicka) {
    const Tone mosaz = tone(palette::brass), ocel = tone(palette::steel);
    // The sector lies on the side away from the pin, which points along the lever's own y.
    MCtocka.moveTo(osaPaky);
    Drawing& paka = MCtocka.art;
    paka.line(thin, mosaz.edge).fill(mosaz.lit).moveTo(-5, 3);
    const double r = kolecko * prevod;
    ozubeni(paka, r, 270 - 50, 270 + 50, 360.0 / zubu / prevod);
    paka.lineTo(5, 3).lineTo(4, rameno + 4).lineTo(-4, rameno + 4).lineTo(-5, 3).endFill().noLine();
    ball(paka, 0, 0, 4.5, palette::steel);
    MCpivot.y = rameno;
    ball(MCpivot.art, 0, 0, 2.8, palette::steel);

    MCkolecko.moveTo(osa);
    Drawing& kolo = MCkolecko.art;
    kolo.line(thin, ocel.edge).fill(ocel.lit).moveTo(kolecko - 1.4, 0);
    ozubeni(kolo, kolecko, 0, 360, 360.0 / zubu);
    kolo.lineTo(kolecko - 1.4, 0).endFill();
    kolo.line(thin, 0x7A1F1B).fill(palette::halt);
    kolo.polygon({{-4, 26}, {-2.6, -rucicka + 16}, {0, -rucicka}, {2.6, -rucicka + 16}, {4, 26}});
    kolo.endFill().noLine();
    ball(kolo, 0, 0, 5, palette::steel);
}

void Bourdon::nastav(double g) {
    MCkolecko.rotation = nejmene + g * (nejvice - nejmene) / 70;
    const double theta = -16.2 + g * (-100.8 + 16.2) / 70;
    MCtocka.rotation = theta;

    Drawing& pen = MCdeformace.pen;
    pen.clear();
    Point konec = stage::polar(polomer, radians(100));
    std::vector<Point> trubice{konec};
    double a = polomer;
    for (int k = 90; k < 355 + (70 - g) / 3.2; ++k) {
        konec = stage::polar(a, radians(k));
        trubice.push_back(konec);
        a -= 0.1 / std::sqrt(g + 10);
    }
    pen.line(8, 0xDA910B).polyline(trubice);
    pen.line(2, 0xF6D27A, 0.8).polyline(trubice);  // the light on it
    const double uhel = radians(theta);
    pen.line(3, 0x666666).moveTo(konec);
    pen.lineTo(osaPaky.x - MCpivot.y * std::sin(uhel), osaPaky.y + MCpivot.y * std::cos(uhel));
    pen.noLine();
}

}  // namespace kit
