#include "sims/thermodynamics/common/mercury_barometer.h"

#include <string>
#include <vector>

#include "common/art.h"
#include "common/glyph_row.h"
#include "common/vessel.h"
#include "stage/text.h"

namespace kit {

using stage::Drawing;
using stage::Rect;
namespace palette = stage::palette;

namespace {

// y of each number.
struct Znacka {
    int cislo;
    double y;
};
const std::vector<Znacka> kPa{{0, -14},   {10, -38},  {20, -60},  {30, -81},
                              {40, -102}, {50, -124}, {60, -145}, {70, -167},
                              {80, -188}, {90, -210}, {100, -231}};
const std::vector<Znacka> mmHg{{0, -14},    {100, -45},  {200, -74},  {300, -103}, {400, -131},
                               {500, -160}, {600, -188}, {700, -217}, {760, -234}};

constexpr double uTrubice = 13;  // px from the middle of the tube to the scales
constexpr double prumer = 10;    // px: of the column

stage::Gradient rtut(const Rect& misto) {
    return {.stops = {{0, 0x8A97A4}, {0.3, 0xF2F6F9}, {0.6, 0xAFBBC6}, {1, 0x6E7B88}},
            .box = misto};
}

// Ticks between the numbers, `smer` being the way that they point.
void rysky(Drawing& art, const std::vector<Znacka>& stupnice, double x, int smer) {
    art.line(0.1, 0x000000);
    art.moveTo(x, stupnice[0].y).lineTo(x + smer * 10, stupnice[0].y);
    for (std::size_t i = 1; i < stupnice.size(); ++i) {
        const Znacka od = stupnice[i - 1], po = stupnice[i];
        const bool sestiny = po.cislo - od.cislo == 60;
        const int dilku = sestiny ? 6 : 10;
        for (int d = 1; d < dilku; ++d) {
            const double y = od.y + (po.y - od.y) * d / dilku;
            art.moveTo(x, y).lineTo(x + smer * (d == 5 ? 6 : 3), y);
        }
    }
    art.noLine();
}

}  // namespace

MercuryBarometer::MercuryBarometer(const Letters& letters) {
    // The board that carries the tube, and stands behind the dish.
    art.line(edge, tone(palette::wood).edge).fill(palette::wood);
    // Drawn letters need more room, those that end left of the tube most.
    const double sirsi = !letters.drawn ? 0 : letters.zarovnani == 1 ? 20 : 7;
    art.roundRect(-86 - sirsi, -284, 172 + sirsi, 350, 8).endFill().noLine();
    art.fill(0xFFFDF6).roundRect(-78 - sirsi, -276, 156 + sirsi, 272, 5).endFill();
    ball(art, 0, -280, 2.5, palette::steel);  // it hangs there
    nastaveniBarometr(letters);

    MCrtutDoleKadinka.art.fill(rtut({-44, -64, 88, 68})).rect(-44, -64, 88, 67).endFill();
    MCtrubiceDole.art.line(1, 0x5E7488).fill(0xE6EFF5).rect(-7, -2, 14, 44).endFill().noLine();
    MCrtutDole.art.fill(rtut({-5, -2, prumer, 46})).rect(-5, -2, prumer, 44).endFill();
    MCrtutNahore.art.fill(rtut({-5, -100, prumer, 100})).rect(-5, -100, prumer, 100).endFill();
    MCrtutVrsek.art.fill(rtut({-5, -4, prumer, 5})).path("M-5 1V0C-5-5.33 5-5.33 5 0V1Z").endFill();

    sklo.art.line(1.5, 0x7FA0B8).path("M-7 -10V-241C-7-250 7-250 7-241V-10").noLine();
    sklo.art.line(1.2, 0xFFFFFF, 0.8).moveTo(-3.5, -238).lineTo(-3.5, -22).noLine();
    glassWall(sklo.art, beaker({-44, -24, 88, 77}), 4);
    zmenaBarometr(101325);
}

void MercuryBarometer::nastaveniBarometr(const Letters& letters) {
    const struct {
        Item& stupnice;
        const std::vector<Znacka>& znacky;
        const char *jmeno, *jednotka;
        stage::Colour barva;
        int smer;
    } strany[] = {
        {MCstupniceR, kPa, "MCcisloModre", "kPa", letters.drawn ? 0x0101FEu : 0x0000FFu, 1},
        {MCstupniceL, mmHg, "MCcisloCervene", "mmHg", letters.drawn ? 0x9A0100u : 0xCC0000u, -1}};
    for (const auto& s : strany) {
        rysky(s.stupnice.add("MCplatno").art, s.znacky, s.smer * uTrubice, s.smer);
        const stage::TextFormat mensi{.size = 15, .colour = s.barva, .bold = true};
        const double sirka = stage::measure(s.jednotka, mensi).width;
        s.stupnice.art.add(stage::outlines(s.jednotka, mensi),
                           stage::at(s.smer > 0 ? 73 - sirka : -73, -272));
        for (const auto& [cislo, y] : s.znacky) {
            if (cislo == 0) continue;
            const std::string jmeno = s.jmeno + std::to_string(cislo);
            Item& znacka = add(letters.drawn ? jmeno + "cara" : jmeno);
            znacka.moveTo(s.smer * uTrubice, y);
            znacka.art.line(0.8, 0x000000).moveTo(0, 0).lineTo(s.smer * 10, 0).noLine();
            if (letters.drawn) {
                auto& rada = add<CvertikalniText>(jmeno);
                rada.barva = s.barva;
                rada.zarovnani = s.smer > 0 ? 1 : letters.zarovnani;
                rada.ukazCislo(cislo);
                rada.setScale(0.75);
                rada.moveTo(s.smer > 0 ? 64 : letters.x, y - (cislo == 760 ? 11 : 8));
                continue;
            }
            const stage::TextFormat pismo{
                .size = 17,
                .colour = s.barva,
                .align = s.smer > 0 ? stage::TextFormat::left : stage::TextFormat::right};
            auto& text = znacka.add<stage::Text>("cislo", std::to_string(cislo), pismo);
            // The topmost two of the mmHg are close together.
            text.moveTo(s.smer * 14, -text.textSize().height / 2 + (cislo == 760   ? -1
                                                                    : cislo == 700 ? 1
                                                                                   : 0));
        }
    }
}

void MercuryBarometer::zmenaBarometr(double p) {
    const double vyska = 0.002171052 * p + 0.018158069;
    const double d = 0.0000296862 * p - 3.007955906;
    MCrtutNahore.setHeight(vyska);
    MCrtutDoleKadinka.y = 53 + d;
    MCtrubiceDole.y = MCrtutDole.y = -9 + d;
    MCrtutNahore.y = -11 + d;
    MCrtutVrsek.y = MCrtutNahore.y - vyska + 1;
}

}  // namespace kit
