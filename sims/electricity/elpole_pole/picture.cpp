#include "sims/electricity/elpole_pole/picture.h"

#include <string>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "sims/electricity/elpole_pole/field.h"
#include "stage/text.h"

namespace elpole_pole {

using stage::Colour;
using stage::Drawing;
using stage::Gradient;
using stage::mix;
using stage::Rect;
namespace palette = stage::palette;

namespace {

void naboj(Drawing& art, double x, double y, double r, int znamenko) {
    kit::ball(art, x, y, r, znamenko > 0 ? barvaProtonu : barvaElektronu);
    const double rameno = r * 0.5, tloustka = r * 0.24;
    art.fill(0xFFFFFF).rect(x - rameno, y - tloustka / 2, 2 * rameno, tloustka).endFill();
    if (znamenko > 0)
        art.fill(0xFFFFFF).rect(x - tloustka / 2, y - rameno, tloustka, 2 * rameno).endFill();
}

}  // namespace

void kresliNaboj(Drawing& art, int znamenko, bool nadKosem) {
    const Colour barva = znamenko > 0 ? barvaProtonu : barvaElektronu;
    art.fill(0xFFFFFF).circle(0, 0, polomer).endFill();
    kit::ball(art, 0, 0, polomer - 1, nadKosem ? mix(barva, 0xFFFFFF, 0.6) : barva);
}

void kresliZnamenko(Drawing& art, int znamenko, int kolik) {
    const double rameno = kolik == 1 ? 6 : 3, x = kolik == 1 ? 0 : kolik < 10 ? 4.8 : 6.8;
    const double tloustka = kolik == 1 ? 2.8 : 1.8;
    art.fill(0xFFFFFF).rect(x - rameno, -tloustka / 2, 2 * rameno, tloustka).endFill();
    if (znamenko > 0) {
        art.fill(0xFFFFFF).rect(x - tloustka / 2, -rameno, tloustka, 2 * rameno).endFill();
    }
    if (kolik == 1) return;
    const stage::TextFormat pismo{
        .size = kolik < 10 ? 14.0 : 11.5, .colour = 0xFFFFFF, .bold = true};
    const std::string cislo = std::to_string(kolik);
    const stage::TextSize s = stage::measure(cislo, pismo);
    art.add(stage::outlines(cislo, pismo), stage::at(x - rameno - s.width - 0.4, -s.height / 2));
}

void kresliPanel(Drawing& art) {
    constexpr double daleko = kit::beyond;
    art.fill(palette::paper).rect(0, -daleko, daleko, 2 * daleko).endFill();
    art.fill(palette::rule).rect(0, -daleko, 1.5, 2 * daleko).endFill();
}

// A charge may be let go anywhere in `kde`, the bin stands in its middle.
void kresliKos(Drawing& art, const Rect& kde) {
    constexpr double w = 40, h = 52, viko = 9, uzeji = 5;  // px
    art.fill(0, 0).rect(kde.x, kde.y, kde.width, kde.height).endFill();
    Drawing kos;
    kos.line(kit::strong, palette::softInk).fill(palette::card);
    kos.polygon({{2, viko}, {w - 2, viko}, {w - uzeji, h}, {uzeji, h}}).endFill();
    kos.moveTo(-2, viko).lineTo(w + 2, viko);
    kos.polyline({{0.34 * w, viko}, {0.34 * w, 1}, {0.66 * w, 1}, {0.66 * w, viko}});
    for (const double x : {0.32 * w, 0.5 * w, 0.68 * w})
        kos.moveTo(x, 2 * viko).lineTo(x, h - viko);
    art.addCentred(kos, {kde.x + kde.width / 2, kde.y + kde.height / 2});
}

void kresliTlacitko(Drawing& art, double w, double h, bool zapnuto,
                    const std::function<void(Drawing&)>& znak) {
    art.line(zapnuto ? kit::strong : 1, zapnuto ? palette::accent : palette::rule);
    art.fill(zapnuto ? palette::accentSoft : palette::card)
        .roundRect(0, 0, w, h, 9)
        .endFill()
        .noLine();
    Drawing obrazek;
    znak(obrazek);
    art.add(obrazek, stage::at(w / 2, h / 2));
}

void znakVektory(Drawing& art) {
    kit::arrow(art, {-20, -9}, {18, -9}, palette::ink, 1.2);
    kit::arrow(art, {-20, 0}, {20, 0}, palette::ink, 3);
    kit::arrow(art, {-20, 10}, {18, 10}, palette::ink, 1.8);
}

void znakMapa(Drawing& art) {
    constexpr Colour barvy[3][5] = {{0xFFB0B0, 0xFFD8D8, 0xF4F0FA, 0xD8D8FF, 0xB0B0FF},
                                    {0xFF4040, 0xFFA8A8, 0xF4F0FA, 0xA8A8FF, 0x4040FF},
                                    {0xFFB0B0, 0xFFD8D8, 0xF4F0FA, 0xD8D8FF, 0xB0B0FF}};
    constexpr double pole = 9;  // px
    for (int y = 0; y < 3; ++y) {
        for (int x = 0; x < 5; ++x) {
            art.fill(barvy[y][x]).rect((x - 2.5) * pole, (y - 1.5) * pole, pole + 0.3, pole + 0.3);
            art.endFill();
        }
    }
}

void znakTazeni(Drawing& art) {
    for (const double y : {-9.0, 0.0, 9.0}) {
        const double strana = 1 - std::abs(y) / 30;
        kit::arrow(art, {2, y * 0.5}, {34 * strana, y * 1.35}, palette::ink, 1.8);
        art.line(1.5, palette::softInk, 0.8).moveTo(-22, y * 0.7).lineTo(-34 * strana, y * 0.7);
        art.noLine();
    }
    naboj(art, -8, 0, 10, 1);
}

void znakSilocara(Drawing& art) {
    art.line(2, barvaSilocary).moveTo(-14, 5).cubicTo(-8, -15, 8, -15, 14, 5).noLine();
    art.fill(palette::ink).polygon({{-4, -15}, {7, -10}, {-4, -5}}).endFill();
    naboj(art, -16, 8, 7, 1);
    naboj(art, 16, 8, 7, -1);
}

void znakEkvipotenciala(Drawing& art) {
    art.line(2, barvaEkvipotencialy).ellipse(0, 0, 21, 15).noLine();
    naboj(art, 0, 0, 7, 1);
    art.line(1.5, palette::ink).fill(palette::card).circle(17, -9, 4.5).endFill().noLine();
}

void kresliSenzor(Drawing& art, Colour barva) {
    art.line(4.5, 0xFFFFFF).fill(0xFFFFFF, 0.1).circle(0, 0, 11).endFill();
    art.line(2.25, barva).circle(0, 0, 11);
    art.line(1, barva).moveTo(-5, 0).lineTo(5, 0).moveTo(0, -5).lineTo(0, 5).noLine();
}

void kresliStitek(Drawing& art, bool kladny, bool vlevo) {
    constexpr double hrot = 6, pul = vyskaStitku / 2;  // px: the tip
    const double od = vlevo ? delkaStitku : 0, smer = vlevo ? -1 : 1;
    const kit::Tone t = kit::tone(kladny ? barvaProtonu : barvaElektronu);
    art.line(kit::thin, t.edge).fill(t.lit);
    art.polygon({{od, 0},
                 {od + smer * hrot, -pul},
                 {od + smer * delkaStitku, -pul},
                 {od + smer * delkaStitku, pul},
                 {od + smer * hrot, pul}});
    art.endFill().noLine();
}

}  // namespace elpole_pole
