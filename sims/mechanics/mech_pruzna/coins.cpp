#include "sims/mechanics/mech_pruzna/coins.h"

#include "common/art.h"
#include "stage/numbers.h"

namespace srazka {

using stage::Colour;
using stage::Drawing;
using stage::Gradient;
using stage::mix;
namespace palette = stage::palette;

namespace {

// Radii: from the diameter in percent of the largest coin, and from thirds.
constexpr double r1(double procent) { return 1.5 * procent / 2; }
constexpr double r2(double tretina) { return 3 * tretina; }

constexpr DruhMince druhy1[] = {
    {2.3, r1(63.1), DruhMince::med, "1"},          {3.06, r1(72.8), DruhMince::med, "2"},
    {3.92, r1(82.5), DruhMince::med, "5"},         {4.1, r1(76.7), DruhMince::zlato, "10"},
    {5.74, r1(86.4), DruhMince::zlato, "20"},      {7.8, r1(94.2), DruhMince::zlato, "50"},
    {7.5, r1(90.3), DruhMince::zlatoStribro, "1"}, {8.5, r1(100), DruhMince::stribroZlato, "2"},
};
constexpr DruhMince druhy2[] = {
    {1, r2(15), DruhMince::stribro, "1"},   {2, r2(15.5), DruhMince::stribro, "2"},
    {3, r2(16), DruhMince::stribro, "3"},   {5, r2(17.1), DruhMince::zlato, "5"},
    {10, r2(19.7), DruhMince::zlato, "10"}, {15, r2(22.2), DruhMince::zlato, "15"},
    {20, r2(24.8), DruhMince::med, "20"},   {30, r2(30), DruhMince::med, "30"},
};

constexpr Colour barvaMedi = 0xCB8257, barvaZlata = 0xDDB65A, barvaStribra = 0xC3CAD1;

struct Kovy {
    Colour okraj, stred;
};
constexpr Kovy kovy[] = {
    // in the order of DruhMince::Kov
    {barvaMedi, barvaMedi},     {barvaZlata, barvaZlata},   {barvaStribra, barvaStribra},
    {barvaZlata, barvaStribra}, {barvaStribra, barvaZlata},
};

// A disc in the light from the upper left; a sunken one is lit the other way round.
void kotouc(Drawing& art, double r, Colour kov, bool zapusteny) {
    const kit::Tone t = kit::tone(kov);
    const Colour svetla = mix(t.lit, t.shine, 0.6), tmava = mix(t.lit, t.shaded, 0.7);
    Gradient svetlo{.box = {-r, -r, 2 * r, 2 * r}, .turn = 50};
    svetlo.stops = {{0, zapusteny ? tmava : svetla}, {0.5, t.lit}, {1, zapusteny ? svetla : tmava}};
    art.fill(svetlo).circle(0, 0, r).endFill();
}

// A raised inscription: bright where it faces the light, dark where it turns away.
void razba(Drawing& art, const std::string& napis, double vyska, Colour kov) {
    const kit::Tone t = kit::tone(kov);
    const stage::TextSize velikost = stage::measure(napis, {.size = vyska, .bold = true});
    const struct {
        double posun;
        Colour barva;
    } vrstvy[] = {{vyska / 28, mix(t.shaded, t.edge, 0.75)},
                  {-vyska / 36, t.shine},
                  {0, mix(t.shaded, t.edge, 0.2)}};
    for (const auto& [posun, barva] : vrstvy) {
        art.add(stage::outlines(napis, {.size = vyska, .colour = barva, .bold = true}),
                stage::at(posun - velikost.width / 2, posun - velikost.height / 2));
    }
}

}  // namespace

const Sada sada1{druhy1}, sada2{druhy2};

void nakresliMinci(Drawing& art, const DruhMince& druh) {
    const double r = druh.polomer;
    const auto [okraj, stred] = kovy[druh.kov];
    const kit::Tone t = kit::tone(okraj);
    art.noLine();
    for (const double sirsi : {3.0, 1.5, 0.0})
        art.fill(palette::ink, 0.1).circle(2.5, 3.5, r + sirsi).endFill();
    art.line(kit::edge, t.edge);
    kotouc(art, r - 0.5, okraj, false);
    art.line(kit::thin, t.edge, 0.45);
    kotouc(art, r * 0.89, okraj, true);
    if (okraj != stred) {
        art.line(kit::thin, t.edge, 0.7);
        kotouc(art, r * 0.68, stred, true);
    }
    art.noLine().fill(mix(t.lit, t.shaded, 0.9));
    for (int i = 0; i < 24; ++i) {  // a ring of beads
        const double a = 2 * stage::pi * i / 24;
        art.circle(stage::polar(r * 0.8, a), r * 0.02);
    }
    art.endFill();
}

void nakresliNapis(Drawing& art, const DruhMince& druh) {
    razba(art, druh.napis, druh.polomer * 0.86, kovy[druh.kov].stred);
}

void nakresliTabulku(Drawing& art, Sada sada) {
    constexpr double sirkaPole = 92, vyskaPole = 106, zmenseni = 0.42;  // px
    for (int i = 0; i < pocetDruhu; ++i) {
        const double x = (i % 4 + 0.5) * sirkaPole, y = (i / 4 + 0.5) * vyskaPole;
        Drawing mince;
        nakresliMinci(mince, sada[i]);
        nakresliNapis(mince, sada[i]);
        art.add(mince, {zmenseni, 0, 0, zmenseni, x, y - 10});
        const std::string hmotnost = stage::text(sada[i].hmotnost) + " g";
        const stage::TextFormat format{.size = 18, .colour = palette::ink, .bold = true};
        art.add(stage::outlines(hmotnost, format),
                stage::at(x - stage::measure(hmotnost, format).width / 2, y + 30));
    }
}

namespace {

const stage::TextFormat pismoUdaju{
    .size = 17, .colour = palette::ink, .bold = true, .align = stage::TextFormat::centre};

// A text on a small white label, its middle at a place.
void polozStitek(stage::Text& text, const std::string& udaj, stage::Point kam) {
    text.setText(udaj);
    const stage::TextSize velikost = text.textSize();
    const double s = velikost.width + 12, v = velikost.height;
    text.pen.clear();
    text.pen.line(kit::thin, palette::ink, 0.35)
        .fill(palette::card, 0.92)
        .roundRect(-s / 2, 0, s, v, v / 2)
        .endFill();
    text.moveTo(kam.x, kam.y - v / 2);
}

}  // namespace

Cmince::Cmince(std::span<const Sada> sady, bool sHmotnosti)
    : Film(
          int(sady.size()) * pocetDruhu,
          [sady](Drawing& art, int snimek) {
              nakresliMinci(art, sady[(snimek - 1) / pocetDruhu][(snimek - 1) % pocetDruhu]);
          },
          false),
      sady(sady),
      MCmince(add<stage::Film>("MCmince", 2, Draw{}, false)),
      MCpopis(sHmotnosti ? MCmince.add("MCpopis") : MCmince),
      rychlost(MCpopis.add<stage::Text>("rychlost", "", pismoUdaju)),
      hmotnost(sHmotnosti ? &MCpopis.add<stage::Text>("hmotnost", "", pismoUdaju) : nullptr) {
    MCmince.hold(MCmince.child(0), 2, 2);
}

void Cmince::ukazDruh(int sada, int druh) {
    goTo(sada * pocetDruhu + druh + 1);
    MCmince.draw([&mince = sady[sada][druh]](Drawing& art, int snimek) {
        if (snimek == 1) nakresliNapis(art, mince);
    });
}

void Cmince::zakryj() {
    MCmince.goTo(2);
    MCpopis.visible = false;
}

// The labels lie on both sides of the arrow, which leaves the coin's middle at an angle in rad.
void Cmince::ukazUdaje(const std::string& v, const std::string& m, double uhel) {
    constexpr double odSipky = 26;  // px
    const stage::Point stranou{-odSipky * std::sin(uhel), odSipky * std::cos(uhel)};
    MCmince.goTo(2);
    MCpopis.visible = true;
    polozStitek(rychlost, v, stranou);
    if (hmotnost) polozStitek(*hmotnost, m, stranou * -1);
}

}  // namespace srazka
