#include "sims/thermodynamics/mf_joule/apparatus.h"

#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/sizes.h"
#include "stage/text.h"

namespace mf_joule {

using stage::Colour;
using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double zShora = 0.2;  // how much of a thing's depth is seen as height
constexpr Colour provaz = 0x8F7448, provazSvetly = 0xE6D3A8;

}  // namespace

void kresliPilir(Drawing& art) {
    constexpr double pul = 112, vyska = 22, cihla = 56, nahore = 312;  // px
    constexpr int rad = 40;  // courses, down to the edge of any screen
    const double x = hridel.x;
    art.fill(stage::Gradient{.stops = {{0, 0xD9C4AF}, {0.6, 0xC6AD95}, {1, 0xAD937B}},
                             .box = {x - pul, nahore, 2 * pul, vyska}});
    art.rect(x - pul, nahore, 2 * pul, rad * vyska).endFill();
    art.line(kit::edge, 0x8F7762, 0.55);
    for (int i = 0; i < rad; ++i) {
        const double y = nahore + i * vyska;
        art.moveTo(x - pul, y).lineTo(x + pul, y);
        for (double spara = x - pul + (i % 2 ? cihla / 2 : cihla); spara < x + pul; spara += cihla)
            art.moveTo(spara, y).lineTo(spara, y + vyska);
    }
    art.line(kit::edge, 0x8F7762);
    for (const double kraj : {x - pul, x + pul})
        art.moveTo(kraj, nahore).lineTo(kraj, nahore + rad * vyska);
    art.noLine();
    for (const double s : {-1.0, 1.0})
        kit::plate(art, {x + 82 * s - 2.5, -rad * vyska, 5, rad * vyska + 62}, 0, palette::steel);
}

void kresliRam(Drawing& art) {
    const double x = hridel.x;
    kit::plate(art, {x - 124, 304, 248, 10}, 2, palette::wood);
    kit::plate(art, {kladky[0].x - 16, 60, kladky[1].x - kladky[0].x + 32, 16}, 3, palette::wood);
    art.line(kit::thin, kit::tone(palette::wood).edge, 0.35);
    for (const double y : {65.0, 70.5})
        art.moveTo(kladky[0].x - 8, y).lineTo(kladky[1].x + 8, y + 1).noLine();
    for (const double od : {-100.0, 100.0}) kit::ball(art, x + od, 68, 4, palette::steel);
}

void kresliZavesy(Drawing& art) {
    for (const Point p : kladky) {
        kit::plate(art, {p.x - 5, 58, 10, p.y - 58 + 7}, 5, palette::steel);
        kit::ball(art, p.x, p.y, 4.5, palette::brass);
        kit::ball(art, p.x, 68, 2.5, palette::brass);
    }
}

void kresliHridel(Drawing& art) {
    const auto tyc = [&](double r, double od, double po, Colour barva) {
        const kit::Tone t = kit::tone(barva);
        art.line(kit::thin, t.edge)
            .fill(stage::Gradient{
                .stops = {{0, t.shaded}, {0.3, t.shine}, {0.55, t.lit}, {1, t.shaded}},
                .box = {-r, od, 2 * r, po - od}})
            .rect(-r, od, 2 * r, po - od)
            .endFill()
            .noLine();
    };
    tyc(3, 42, 290, palette::steel);
    tyc(9, 56, 80, palette::brass);  // the bearing in the beam
    tyc(buben, 97, 133, palette::wood);
    for (const double y : {92.0, 132.0}) tyc(buben + 5, y, y + 5, palette::wood);
}

void kresliZavazi(Drawing& art) {
    kit::weight(art, 0, 0, 44, 0x7C8A99);
    const stage::TextFormat pismo{.size = 15, .colour = palette::card, .bold = true};
    const double sirka = stage::measure("3 kg", pismo).width;
    art.add(stage::outlines("3 kg", pismo), stage::at(-sirka / 2, 34));
}

void kresliPodObrazem(Drawing& art) {
    kit::card(art, {-20, 0, 40, 66}, 8);
    kit::weight(art, 0, 5, 22, 0x7C8A99);
    kit::arrow(art, {0, 42}, {0, 62}, palette::force, 4);
}

void kresliProvazNaKladce(Drawing& art, int kladka) {
    constexpr double r = kladkaR + 0.5;
    const double od = kladka == 0 ? 180 : 250, po = kladka == 0 ? 281 : 360;  // degrees
    const double a = stage::radians(od);
    art.line(1).moveTo(stage::polar(r, a)).arc(0, 0, r, od, po).noLine();
}

void kresliKliku(Drawing& art, int snimek) {
    constexpr double rameno = 34;
    const double faze = naFazi(snimek);
    const Point konec{rameno * std::sin(faze), rameno * std::cos(faze) * zShora};
    const kit::Tone t = kit::tone(palette::steel);
    const auto madlo = [&] {  // the handle stands on the arm's end
        art.line(kit::thin, kit::tone(palette::wood).edge).fill(palette::wood);
        art.roundRect(konec.x - 4, konec.y - 22, 8, 21, 3.5).endFill().noLine();
    };
    const bool vzadu = konec.y < 0;
    if (vzadu) madlo();
    art.line(7, t.edge).moveTo(0, 0).lineTo(konec);
    art.line(4.5, t.lit).moveTo(0, 0).lineTo(konec).noLine();
    kit::ball(art, 0, 0, 5, palette::brass);
    if (!vzadu) madlo();
}

void kresliLopatku(Drawing& art, int snimek) {
    constexpr double delka = 53, vyska = 22;
    const double faze = naFazi(snimek);
    const Point konec{delka * std::sin(faze), delka * std::cos(faze) * zShora};
    // The more it faces the viewer, the lighter it is.
    const Colour kov = stage::mix(0xA34A14, 0xFFA763, 0.25 + 0.75 * std::abs(std::sin(faze)));
    art.line(kit::edge, kit::tone(palette::copper).edge).fill(kov);
    art.polygon({{0, 0}, konec, konec + Point{0, vyska}, {0, vyska}}).endFill().noLine();
}

void kresliZavit(Drawing& art, int snimek, int poradi) {
    art.fill(provaz).rect(-buben, -0.5, 2 * buben, 1.05).endFill().fill(provazSvetly);
    for (int i = 0; i < 6; ++i) {  // the twist of the cord, which shows that it turns
        const double faze = naFazi(snimek) + stage::radians(60 * i + 9 * poradi);
        const double sirka = 8 * std::cos(faze);
        if (sirka > 0.5) art.rect(buben * std::sin(faze) - sirka / 2, -0.5, sirka, 1.05);
    }
    art.endFill();
}

void kresliTeplomer(Drawing& art) {
    constexpr double nula = 46, kelvin = 41, pul = 7.5;  // px
    art.line(kit::edge, 0x5E8AA6).fill(palette::card);
    art.roundRect(-pul, -nula - kelvin - 12, 2 * pul, nula + kelvin + 14, pul).endFill();
    for (int i = 0; i <= 10; ++i) {
        const double y = -nula - kelvin * i / 10;
        art.line(i % 5 ? kit::thin : kit::edge, palette::ink);
        art.moveTo(pul, y).lineTo(i % 5 ? 4 : 2.8, y);
    }
    art.noLine();
    const stage::TextFormat cisla{.size = 11, .colour = palette::ink, .bold = true};
    for (const auto& [cislo, y] :
         {std::pair{"14.5", nula}, {"15", nula + kelvin / 2}, {"15.5", nula + kelvin}})
        art.add(stage::outlines(cislo, cisla),
                stage::at(pul + 2.5, -y - stage::measure(cislo, cisla).height / 2));
    kit::ball(art, 0, 0, 9, 0xD8322B);
}

void kresliSloupec(Drawing& art) { art.fill(0xD8322B).rect(-2.3, -10, 4.6, 10).endFill(); }

}  // namespace mf_joule
