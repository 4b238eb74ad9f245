#include "sims/waves/kv_doppler/picture.h"

#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/dashes.h"
#include "common/person.h"
#include "stage/numbers.h"

namespace kv_doppler {

using stage::Colour;
using stage::Drawing;
using stage::Gradient;
using stage::Item;
using stage::mix;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double odKraje = -kit::beyond;  // px: across the screen
constexpr double sirkaVseho = 640 + 2 * kit::beyond;
constexpr Colour asfalt = 0x8C949D;
constexpr Colour lakNakladaku = 0xD2583E, lakAuta = 0x3C7FB8;
constexpr Colour sluchatka = 0xF0B429, ticha = 0x6B7885;
constexpr double zem = vozovka - vyska;  // px from a truck's origin down to the road

void kolo(Drawing& art, double x, double polomer) {
    const kit::Tone guma = kit::tone(palette::rubber);
    const double y = zem - polomer;
    art.line(kit::edge, guma.edge).fill(guma.lit).circle(x, y, polomer).endFill().noLine();
    kit::ball(art, x, y, polomer * 0.55, palette::steel);
    art.fill(guma.edge);
    for (int i = 0; i < 5; ++i) {
        const double a = stage::radians(72 * i);
        art.circle(x + polomer * 0.33 * std::cos(a), y + polomer * 0.33 * std::sin(a), 0.9);
    }
    art.endFill();
}

// Of glass that one looks through, with a streak of light.
void okno(Drawing& art, std::string_view obrys) {
    const kit::Tone sklo = kit::tone(palette::glass);
    art.line(kit::thin, sklo.edge).fill(sklo.lit).path(obrys).endFill().noLine();
}

void prkna(Drawing& art, const stage::Rect& r) {
    const kit::Tone drevo = kit::tone(palette::wood);
    art.line(kit::edge, drevo.edge).fill(drevo.lit).rect(r.x, r.y, r.width, r.height).endFill();
    art.line(kit::thin, drevo.edge, 0.5);
    const double pruh = r.height / 3;
    for (const int i : {1, 2}) art.moveTo(r.x, r.y + i * pruh).lineTo(r.right(), r.y + i * pruh);
    art.noLine();
}

void pruhSilnice(stage::Module& scena, double y, double sirka) {
    Drawing& art = scena.backdrop;
    art.fill(asfalt).rect(odKraje, y, sirkaVseho, sirka).endFill();
    art.fill(mix(asfalt, palette::ink, 0.25)).rect(odKraje, y + sirka, sirkaVseho, 1.5).endFill();
    art.fill(0xFFFFFF, 0.85);
    art.rect(odKraje, y + 3, sirkaVseho, 1.5).rect(odKraje, y + sirka - 4.5, sirkaVseho, 1.5);
    art.endFill();
}

void kerShora(Drawing& art, Point kde, double polomer) {
    const kit::Tone listi = kit::tone(0x5E9A4B);
    art.noLine().fill(palette::ink, 0.14).circle(kde.x + 4, kde.y + 5, polomer).endFill();
    art.line(kit::thin, listi.edge).fill(listi.lit).star(kde.x, kde.y, 11, polomer, polomer * 0.82);
    art.endFill().noLine();
    art.fill(listi.shine, 0.5).circle(kde.x - polomer * 0.25, kde.y - polomer * 0.3, polomer * 0.4);
    art.endFill();
}

// The meadow before the road: tufts and daisies, larger the nearer they are.
void louka(Drawing& art) {
    const auto nahoda = [](int i, int k) { return std::fmod(i * 0.618034 + k * 0.381966, 1.0); };
    for (int i = 0; i < 150; ++i) {
        const double hloubka = nahoda(i, 3 * i / 7), velikost = 3 + 6 * hloubka;
        const double x = -900 + 2440 * nahoda(i * 7, i), y = 268 + 150 * hloubka;
        const bool podTlacitky = (x > 0 && x < 250 && y > 335) || (x > 390 && x < 640 && y > 285);
        if (podTlacitky) continue;
        art.line(velikost / 7, 0x5C8F3F, 0.8);
        for (const double naklon : {-0.6, 0.0, 0.6})
            art.moveTo(x, y).lineTo(x + naklon * velikost,
                                    y - velikost * (1 - naklon * naklon / 2));
        art.noLine();
        if (i % 3 != 0) continue;
        const Point kvet{x + velikost * 1.6, y - velikost * 0.5};
        art.fill(0xFFFFFF).star(kvet.x, kvet.y, 7, velikost * 0.42, velikost * 0.26).endFill();
        art.fill(palette::step).circle(kvet, velikost * 0.14).endFill();
    }
}

}  // namespace

// --- The grounds

void nakresliKrajinu(stage::Module& scena) {
    kit::outdoors(scena, obzor);
    Drawing& art = scena.backdrop;
    // Hills and trees step back into the haze; they go on beyond the scene's edges.
    for (int i = -3; i < 5; ++i) {
        art.noLine().fill(0xBFDCC0);
        art.path("M-40 0C60-46 150-50 240-24C330-2 400-44 500-40C570-36 620-10 680 0Z", i * 320,
                 obzor, i % 2 ? 0.8 : 1);
        art.endFill();
    }
    Drawing les;
    for (const double x : {-520, -300, -120, 214, 262, 452, 484, 760, 980})
        kit::tree(les, x, obzor + 1, 34 + std::fmod(std::abs(x), 13), int(x) % 2 ? 1 : 0);
    art.add(les);
    art.fill(0xDCEBDD, 0.35).rect(odKraje, obzor - 60, sirkaVseho, 60).endFill();
    pruhSilnice(scena, vozovka - 12, 26);
    louka(art);
}

void nakresliMapu(stage::Module& scena) {
    Drawing& art = scena.backdrop;
    art.clear();
    art.fill(0x9CCB7B).rect(odKraje, odKraje, sirkaVseho, 400 + 2 * kit::beyond).endFill();
    constexpr double pesina = 30;  // px: the width of the path that crosses the road
    art.fill(0xE3D2AC).rect(320 - pesina / 2, odKraje, pesina, 400 + 2 * kit::beyond).endFill();
    constexpr double pruh = 62;  // px: one of the two lanes
    pruhSilnice(scena, vyska - 1.5 * pruh, 2 * pruh);
    kit::dashed(art, {odKraje, vyska - pruh / 2}, {odKraje + sirkaVseho, vyska - pruh / 2},
                {.width = 2, .colour = 0xFFFFFF}, {.dash = 22, .gap = 18});
    const Point kere[] = {{-160, 50}, {-60, 290}, {60, 262},  {236, 300}, {560, 246},
                          {596, 232}, {700, 60},  {790, 330}, {-230, 330}};
    for (const Point p : kere) kerShora(art, p, 15 + std::fmod(std::abs(p.x), 7));
}

// --- The cars

void kresliNakladak(Drawing& art) {
    const kit::Tone lak = kit::tone(lakNakladaku);
    const Gradient svetlo{.stops = {{0, lak.shine}, {0.3, lak.lit}, {1, lak.shaded}},
                          .box = {154, -22, 46, 62},
                          .turn = 90};
    art.noLine().fill(palette::ink, 0.16).ellipse(98, zem + 1, 108, 4).endFill();
    art.fill(kit::tone(palette::rubber).edge).rect(2, 32, 190, 8).endFill();
    art.line(kit::edge, lak.edge).fill(svetlo);
    art.path("M154 40V-16Q154-22 160-22H182Q187-22 189-17L197 8Q200 10 200 16V40Z").endFill();
    okno(art, "M164-14H181L188 8H164Z");
    art.line(kit::thin, lak.edge).moveTo(161, 12).lineTo(190, 12).moveTo(161, 12).lineTo(161, 38);
    art.noLine().fill(0xFFF0B0).roundRect(194, 20, 6, 8, 2).endFill();
    art.fill(palette::steel).roundRect(186, 36, 17, 5, 2).endFill();
    kolo(art, 32, 13);
    kolo(art, 172, 13);
}

void kresliBocnici(Drawing& art) {
    prkna(art, {0, 15, 152, 19});
    kolo(art, 32, 13);
}

void kresliOtevreneAuto(Drawing& art) {
    const kit::Tone lak = kit::tone(lakAuta);
    const Gradient svetlo{.stops = {{0, lak.shine}, {0.3, lak.lit}, {1, lak.shaded}},
                          .box = {0, 6, 190, 34},
                          .turn = 90};
    art.noLine().fill(palette::ink, 0.16).ellipse(92, zem + 1, 104, 4).endFill();
    art.line(3, lak.edge).moveTo(163, 10).lineTo(152, -14);  // the windscreen from its side
    art.line(kit::edge, lak.edge).fill(svetlo);
    art.path(
        "M2 40V14Q2 10 6 10H112Q116 10 117 14L119 20H154L158 11Q160 9 164 9H184Q194 11 196 22"
        "V40Z");
    art.endFill();
    art.line(kit::thin, lak.edge).moveTo(120, 21).lineTo(120, 39).moveTo(155, 21).lineTo(155, 39);
    art.moveTo(125, 25).lineTo(132, 25).noLine();
    art.fill(0xFFF0B0).roundRect(190, 18, 6, 8, 2).endFill();
    art.fill(palette::steel).roundRect(184, 35, 17, 5, 2).roundRect(-4, 35, 12, 5, 2).endFill();
    kolo(art, 34, 13);
    kolo(art, 168, 13);
}

void kresliNakladakShora(Drawing& art) {
    const kit::Tone lak = kit::tone(lakNakladaku), drevo = kit::tone(palette::wood);
    art.noLine().fill(palette::ink, 0.2).roundRect(4, -24, 200, 58, 6).endFill();
    art.fill(kit::tone(palette::rubber).edge);
    for (const double x : {20, 160}) art.roundRect(x, -32, 26, 64, 3);
    art.endFill();
    art.line(kit::edge, drevo.edge).fill(drevo.lit).rect(0, -29, 152, 58).endFill();
    art.line(kit::thin, drevo.edge, 0.5);
    for (int i = 1; i < 6; ++i) art.moveTo(0, -29 + i * 58 / 6.0).lineTo(152, -29 + i * 58 / 6.0);
    art.line(kit::edge, lak.edge);
    art.fill(Gradient{.stops = {{0, lak.shine}, {0.35, lak.lit}, {1, lak.shaded}},
                      .box = {154, -28, 46, 56},
                      .turn = 90});
    art.roundRect(154, -28, 46, 56, 8).endFill();
    okno(art, "M184-22Q192 0 184 22L177 18Q182 0 177-18Z");
    art.noLine().fill(0xFFF0B0).roundRect(196, -23, 5, 9, 2).roundRect(196, 14, 5, 9, 2).endFill();
}

// Seen from above, around x = 0.
void kresliLavku(Drawing& art) {
    constexpr double pul = 18;           // px: half the deck's width
    constexpr double od = 75, po = 222;  // y of its ends
    const kit::Tone drevo = kit::tone(palette::wood), ocel = kit::tone(palette::steel);
    art.noLine().fill(palette::ink, 0.2).rect(-pul + 9, od, 2 * pul, po - od + 6).endFill();
    art.line(kit::edge, drevo.edge).fill(mix(drevo.lit, 0xFFFFFF, 0.35));
    art.rect(-pul, od, 2 * pul, po - od).endFill();
    art.line(kit::thin, drevo.edge, 0.5);
    for (double y = od + 7; y < po; y += 7) art.moveTo(-pul, y).lineTo(pul, y);
    for (const double x : {-pul, pul}) {
        art.line(4, ocel.edge).moveTo(x, od - 4).lineTo(x, po + 4);
        art.line(2, ocel.lit).moveTo(x, od - 4).lineTo(x, po + 4);
    }
    art.noLine();
}

// --- The listeners

void kresliPosluchace(Drawing& art, double chodidla, bool slysi, Colour tricko) {
    constexpr double ucho = 0.918, hlava = 0.082;  // of a person's height: where, how large
    const double h = chodidla / ucho, r = hlava * h;
    Drawing postava;
    kit::person(postava, {.height = h, .faces = kit::Faces::right, .shirt = tricko});
    art.add(postava, stage::at(0, chodidla));
    const Colour barva = slysi ? sluchatka : ticha;
    // The band runs over the crown, the cup lies on the ear, behind the cheek.
    art.line(r * 0.34, kit::tone(barva).edge).arc(0, 0, r * 1.14, -165, -58);
    art.line(r * 0.16, barva).arc(0, 0, r * 1.14, -165, -58).noLine();
    art.line(kit::thin, kit::tone(barva).edge).fill(barva);
    art.ellipse(-r * 0.38, r * 0.12, r * 0.34, r * 0.5).endFill().noLine();
}

void kresliPosluchaceShora(Drawing& art) {
    const kit::Tone tricko = kit::tone(palette::accent);
    art.noLine().fill(palette::ink, 0.18).ellipse(3, 4, 17, 8).endFill();
    art.line(kit::edge, tricko.edge).fill(tricko.lit).ellipse(0, 1, 17, 7.5).endFill();
    art.line(kit::thin, 0xB98A62).fill(palette::skin).circle(0, -7, 2.2).endFill();  // the nose
    art.line(kit::thin, palette::ink).fill(0x4A3527).circle(0, 0, 7.5).endFill();
    art.line(2.5, kit::tone(sluchatka).edge).moveTo(-8, 0).lineTo(8, 0).noLine();
    kit::ball(art, -8.5, 0, 3.2, sluchatka);
    kit::ball(art, 8.5, 0, 3.2, sluchatka);
}

// --- The tape player

Prehravac::Prehravac(Item& kde, const char* jmeno, double x)
    : item(kde.add(jmeno)),
      MCcivka1(item.add("MCcivka1")),
      MCkolo1(item.add("MCkolo1")),
      MCcivka2(item.add("MCcivka2")),
      MCkolo2(item.add("MCkolo2")) {
    constexpr double vedle = 31, vyskaCivek = -4;  // px from the membrane to the reels' axles
    item.x = x;
    Drawing& art = item.art;
    kit::plate(art, {-48, -26, 96, 52}, 7, 0x4C5C6E);
    art.line(kit::edge, 0x7A4A2C)
        .moveTo(-vedle - 11, vyskaCivek + 5)
        .lineTo(-24, 20)
        .lineTo(24, 20);
    art.lineTo(vedle + 11, vyskaCivek + 5).noLine();
    const kit::Tone guma = kit::tone(palette::rubber);
    art.line(2, palette::steel).fill(guma.edge).circle(0, 0, 14.5).endFill().noLine();
    art.fill(Gradient{.kind = Gradient::radial,
                      .stops = {{0, guma.edge}, {1, mix(guma.lit, 0xFFFFFF, 0.4)}},
                      .box = {-12, -12, 24, 24}});
    art.circle(0, 0, 12).endFill();
    kit::ball(art, 0, 0, 4.5, palette::steel);

    const struct {
        Item &civka, &kolo;
        double x, sirka;
    } civky[] = {{MCcivka1, MCkolo1, -vedle, civka1}, {MCcivka2, MCkolo2, vedle, civka2}};
    for (const auto& c : civky) {
        c.civka.moveTo(c.x, vyskaCivek);
        c.civka.art.fill(0x6E3F24).circle(0, 0, 10).endFill();
        c.kolo.moveTo(c.x, vyskaCivek);
        c.kolo.art.line(1.25, 0xF2F5F8).circle(0, 0, 13.5);
        c.kolo.art.rays({}, 0, 13.5, 3);
        c.kolo.art.noLine().fill(0xF2F5F8).circle(0, 0, 4).endFill();
    }
    ukaz(0, 0);
}

void Prehravac::ukaz(double cast, double cas) const {
    const double navinuto = (civka1 - civka2) * cast;
    MCcivka1.setSize(civka1 - navinuto, civka1 - navinuto);
    MCcivka2.setSize(civka2 + navinuto, civka2 + navinuto);
    constexpr double rychlostPasku = 100;  // degrees a second
    const double k1 = rychlostPasku * (1 + cast), k2 = 3 * rychlostPasku - k1;
    MCkolo1.rotation = -std::fmod(stage::rounded(k1 * cas), 360);
    MCkolo2.rotation = -std::fmod(stage::rounded(k2 * cas), 360);
}

void kresliStojan(Drawing& art) {
    const kit::Tone drevo = kit::tone(palette::wood);
    art.line(4, drevo.edge).moveTo(-30, 30).lineTo(-38, 44).moveTo(30, 30).lineTo(38, 44);
    art.line(2, drevo.lit).moveTo(-30, 30).lineTo(-38, 44).moveTo(30, 30).lineTo(38, 44).noLine();
    kit::plate(art, {-54, 26, 108, 6}, 2, palette::wood);
}

// --- The sound buttons

namespace {
void kresliRepro(Drawing& art, Colour barva) {
    art.fill(barva).path("M-15-5H-9L-1-12V12L-9 5H-15Z").endFill();
}
}  // namespace

void kresliTicho(Drawing& art, Colour barva) {
    kresliRepro(art, barva);
    art.line(2.5, barva).moveTo(5, -5).lineTo(15, 5).moveTo(15, -5).lineTo(5, 5).noLine();
}

void kresliTon(Drawing& art, Colour barva) {
    art.line(2.5, barva).moveTo(-16, 0);
    for (int i = 1; i <= 32; ++i) art.lineTo(i - 16, -9 * std::sin(i * stage::pi / 8));
    art.noLine();
}

void kresliHudbu(Drawing& art, Colour barva) {
    art.fill(barva).ellipse(-7, 9, 4.5, 3.5).endFill();
    art.fill(barva).ellipse(8, 6, 4.5, 3.5).endFill();
    art.fill(barva).path("M-4.5 9V-9L12.5-12V6H10.5V-6L-2.5-3.7V9Z").endFill();
}

}  // namespace kv_doppler
