#include "sims/mechanics/mech_pohyb/instruments.h"

#include <algorithm>
#include <cmath>
#include <cstring>

#include "common/art.h"
#include "common/digits.h"
#include "stage/formula.h"
#include "stage/numbers.h"

namespace mech_pohyb {

using stage::TextFormat;
namespace palette = stage::palette;

namespace {

constexpr stage::Colour barvaJednotky = 0xC9D3DC;

// Of a point on the line of the digits, or of a colon.
void tecky(stage::Drawing& art, char znak, double x, double vyska) {
    const double r = vyska * 0.09;
    art.fill(kit::litRed);
    if (znak == '.') art.circle(x, vyska - r, r);
    if (znak == ':') art.circle(x, vyska * 0.28, r).circle(x, vyska * 0.72, r);
    art.endFill();
}

}  // namespace

Cislice::Cislice(const char* tvar, double vyska, const char* jednotka) {
    const double krok = vyska * 0.68, okraj = vyska * 0.2;  // px: from digit to digit, around them
    cisla.resize(std::size_t(std::count(tvar, tvar + std::strlen(tvar), '0')));
    auto dalsi = cisla.rbegin();
    stage::Drawing znaky;
    double x = 1.5 * okraj;
    for (const char* znak = tvar; *znak; ++znak) {
        if (*znak != '0') {
            tecky(znaky, *znak, x + vyska * 0.05, vyska);
            x += krok * 0.42;
            continue;
        }
        const std::string jmeno = "cislo" + std::to_string(cisla.rend() - dalsi - 1);
        stage::Film& cislo =
            add<stage::Film>(jmeno, 10, kit::digitLooks("0123456789", vyska), false);
        cislo.moveTo(x, okraj);
        *dalsi++ = &cislo;
        x += krok;
    }
    const stage::Drawing popis = stage::formula(jednotka, vyska * 0.85, barvaJednotky);
    const double sirkaPopisu = *jednotka ? popis.bounds().width + 2 * okraj : 0;
    art.fill(kit::displayBlack)
        .roundRect(0, 0, x + okraj + sirkaPopisu, vyska + 2 * okraj, 3)
        .endFill();
    art.add(znaky, stage::at(0, okraj));
    art.add(popis, stage::at(x + okraj, okraj + vyska * 0.02));
}

void Cislice::predejCislice(int prvni) {
    for (std::size_t i = 0; i < cisla.size(); ++i) {
        cisla[i]->moveTo(cisla[i]->place() + place());
        parent()->put(take(*cisla[i]), "cislo" + std::to_string(prvni + int(i)));
    }
}

void Cislice::ukaz(int misto, int cislice) { cisla[misto]->goTo(cislice + 1); }

void Cislice::ukaz(long hodnota) {
    for (int i = 0; i < int(cisla.size()); ++i, hodnota /= 10) ukaz(i, int(hodnota % 10));
}

// --- The dial: 0 to 120 km/h over 240 degrees

Tachometr::Tachometr()
    : MCvzdalenost(add<Cislice>("MCvzdalenost", "0000.000", 13.5, "[km]")),
      MCrucicka(add("MCrucicka")) {
    const kit::Tone ocel = kit::tone(palette::steel);
    art.line(1.5, ocel.edge)
        .fill(stage::Gradient{
            .stops = {{0, ocel.shine}, {1, ocel.shaded}}, .box = {-97, -97, 194, 194}, .turn = 60})
        .circle(0, 0, 96)
        .endFill();
    art.line(1, ocel.edge).fill(palette::card).circle(0, 0, 91).endFill().noLine();
    for (int i = 0; i <= 12; ++i) {
        const double smer = 150 + 20 * i, c = std::cos(stage::radians(smer)),
                     s = std::sin(stage::radians(smer));
        stage::Item& dilek = add("MCdilek" + std::to_string(i));
        dilek.art
            .line({.width = i % 2 ? 1.2 : 2.2,
                   .colour = i > 9 ? palette::halt : palette::ink,
                   .cap = stage::Cap::flat})
            .moveTo(0, 0)
            .lineTo(i % 2 ? -7 : -11, 0);
        dilek.moveTo(90 * c, 90 * s);
        dilek.rotation = smer;
        stage::Item& cislo = add("MC" + std::to_string(i));
        const double pismo = i % 2 ? 17 : 14;  // px; the odd ones are drawn smaller
        cislo
            .add<stage::Text>("cislo", std::to_string(10 * i),
                              TextFormat{.size = pismo,
                                         .colour = palette::ink,
                                         .bold = true,
                                         .align = TextFormat::centre})
            .y = -0.57 * pismo;
        cislo.moveTo(64 * c, 64 * s);
        if (i % 2) cislo.setScale(0.6);
    }
    art.add(stage::formula("[km/h]", 11, palette::softInk), stage::at(-15, -34));
    MCvzdalenost.moveTo(-MCvzdalenost.width() / 2, 43);
    raise(MCvzdalenost);
    raise(MCrucicka);
    // At 0 degrees it points to the left. It ends before the numbers.
    MCrucicka.art.line(0.75, 0x8C0000)
        .fill(palette::halt)
        .polygon({{-51, 0}, {8, -4.2}, {16, 0}, {8, 4.2}})
        .endFill();
    kit::ball(MCrucicka.art, 0, 0, 7, 0x47535F);
    nastavRychlost(0);
}

void Tachometr::nastavRychlost(double v) {
    constexpr double uhel0 = -30, stupneRychlosti = 7.2;  // for 1 m/s
    MCrucicka.rotation = uhel0 + stupneRychlosti * std::max(v, 0.0);
}

void Tachometr::nastavVzdalenost(double km) { MCvzdalenost.ukaz(long(stage::rounded(1000 * km))); }

}  // namespace mech_pohyb
