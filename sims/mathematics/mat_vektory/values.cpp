#include "sims/mathematics/mat_vektory/values.h"

#include "stage/formula.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace mat_vektory {

using stage::Point;
using stage::Stepper;
using stage::Text;
using stage::TextFormat;
namespace palette = stage::palette;

constexpr Velicina vsechny[] = {X, Y, delka, FI};
constexpr double rozestup = 34, sirka = 104, vyska = 28;  // px: the rows and their fields
constexpr double velikostPisma = 18, velikostPopisku = 17;
constexpr double odHrany = 3.5;  // px from a field's upper edge to its letters

Hodnoty::Hodnoty(stage::Item& scena, double x, double y)
    : radky(scena.add("radky")),
      sourX(scena.add<Text>("sourX")),
      sourY(scena.add<Text>("sourY")),
      velText(scena.add<Text>("velText")),
      MCstupen(scena.add("MCstupen")) {
    const char* jmena[] = {"X", "Y", "R", "FI"};
    for (const Velicina v : vsechny) {
        const Point misto{x, y + rozestup * int(v)};
        MClabel[v] =
            &scena.add<Text>(std::string("MClabel") + jmena[v], "", TextFormat{}, sirka, vyska);
        MCciselnik[v] = &scena.add<Stepper>(std::string("MCciselnik") + jmena[v], sirka, vyska,
                                            Stepper::behind);
        MClabel[v]->moveTo(misto + Point{0, odHrany});
        MCciselnik[v]->moveTo(misto);
        MCciselnik[v]->setRange(-99, 99, 0.1, 0);
        MCciselnik[v]->onChange = [this, v](double) { stepperChanged(v); };
        radky.art.line(1, palette::rule, 0.6).fill(palette::card, 0.6);
        radky.art.roundRect(x + 0.5, misto.y + 0.5, sirka - 1, vyska - 1, 6).endFill().noLine();
    }
    MCciselnik[FI]->setRange(-360, 360, 0.5, 0);
    scena.raise(MCstupen);
    MCstupen.art.add(stage::outlines("°", {.size = velikostPisma}), stage::at(1.5, 0));
    MCstupen.y = MCciselnik[FI]->y + odHrany;

    // Captions: a_x, a_y, |a| and the angle.
    const auto znacka = [this](const char* vzorec, double velikost, Point misto) {
        radky.art.add(stage::formula(vzorec, velikost, palette::ink), stage::at(misto));
    };
    const double konecPismena = x - 14;
    y += 2;  // the letters' lines, within the rows
    znacka("x", 12, {konecPismena + 1, y + 9});
    znacka("y", 12, {konecPismena + 1, y + rozestup + 9});
    znacka("phi", velikostPopisku, {konecPismena - 6, y + 3 * rozestup + 1});
    sourX.moveTo(konecPismena, y);
    sourY.moveTo(konecPismena, y + rozestup);
    velText.moveTo(konecPismena + 9, y + 2 * rozestup + 1);
    for (Text* popisek : {&sourX, &sourY, &velText}) {
        popisek->setFormat({.size = velikostPopisku,
                            .colour = palette::ink,
                            .italic = true,
                            .align = TextFormat::right});
    }
    ukaz(zadna);
}

void Hodnoty::ukaz(Podoba podoba) {
    for (const Velicina v : vsechny) {
        MCciselnik[v]->visible = podoba == ciselniky;
        MClabel[v]->visible = podoba == texty;
    }
    MCstupen.visible = podoba == ciselniky;
}

void Hodnoty::pojmenuj(const std::string& vektor, stage::Colour barva) {
    const TextFormat tf{.size = velikostPisma, .colour = barva, .leftMargin = 2};
    for (const Velicina v : vsechny) {
        MCciselnik[v]->setFormat(tf);
        MClabel[v]->setFormat(tf);
    }
    MCstupen.colour = stage::ColourChange::tint(barva);
    sourX.setText(vektor);
    sourY.setText(vektor);
    velText.setText("|" + vektor + "|");
}

void Hodnoty::napis(Point s) {
    const double uhel = stage::degrees(std::atan2(-s.y, s.x));  // anticlockwise
    const double hodnoty[] = {s.x / jednotka, -s.y / jednotka, std::hypot(s.x, s.y) / jednotka,
                              std::fmod(uhel + 360, 360)};
    for (const Velicina v : vsechny) {
        if (MCciselnik[v]->visible) MCciselnik[v]->setValue(hodnoty[v]);
        MClabel[v]->setText(stage::text(stage::rounded(hodnoty[v], 1)) + (v == FI ? "°" : ""));
    }
    // The degree sign follows the number; a point is narrower than a digit.
    const std::string cislo = MCciselnik[FI]->valueText();
    MCstupen.x =
        MCciselnik[FI]->x + 9 * double(cislo.size()) + (cislo.find('.') == cislo.npos ? 6 : 0);
}

void Hodnoty::vynuluj() {
    for (Stepper* ciselnik : MCciselnik) ciselnik->setValue(0);
}

Point Hodnoty::hrot(Velicina zmenena, Point slozky) const {
    if (zmenena == X) return {jednotka * MCciselnik[X]->value(), slozky.y};
    if (zmenena == Y) return {slozky.x, -jednotka * MCciselnik[Y]->value()};
    const double r = jednotka * MCciselnik[delka]->value(),
                 fi = stage::radians(MCciselnik[FI]->value());
    return stage::polar(r, -fi);
}

}  // namespace mat_vektory
