#include "sims/light/opt_galileo/puppet.h"

#include <cmath>

#include "common/art.h"

namespace opt_galileo {

using stage::Drawing;
using stage::Film;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr stage::Colour drevo = 0xE2B27A, kabat = 0xC8443C, cepice = 0x2F8F6B, boty = 0x7A4A2C;
constexpr int snimku = 48;  // a movement to and fro: 2 s

// A limb that hangs from its joint at (0, 0).
void kresliRuku(Drawing& art) {
    const kit::Tone t = kit::tone(drevo), rukav = kit::tone(kabat);
    art.line(7, rukav.edge).moveTo(0, 0).lineTo(0, 14);
    art.line(5, kabat).moveTo(0, 0).lineTo(0, 14).noLine();
    art.line(5, t.edge).moveTo(0, 19).lineTo(0, 28);
    art.line(3.4, t.lit).moveTo(0, 19).lineTo(0, 28).noLine();
    kit::ball(art, 0, 18, 3, drevo);
    kit::ball(art, 0, 31, 4, drevo);
}

void kresliNohu(Drawing& art) {
    const kit::Tone t = kit::tone(drevo);
    for (const double od : {0.0, 17.0}) {
        art.line(7, t.edge).moveTo(0, od).lineTo(0, od + 11);
        art.line(5.4, t.lit).moveTo(0, od).lineTo(0, od + 11).noLine();
    }
    kit::ball(art, 0, 14.5, 3.4, drevo);
    art.line(kit::thin, kit::tone(boty).edge).fill(boty);
    art.path("M-4.5 36V30C-4.5 27 4 27 4.5 30L10 32.5C12 33.5 12 36 10.5 36Z").endFill().noLine();
}

void kresliTrup(Drawing& art) {
    const kit::Tone t = kit::tone(kabat);
    art.line(kit::edge, t.edge);
    art.fill(stage::Gradient{.stops = {{0, t.shine}, {0.35, t.lit}, {1, t.shaded}},
                             .box = {-12, 48, 24, 30}});
    art.path("M-9 49C-4 46 4 46 9 49L12 76C6 80 -6 80 -12 76Z").endFill().noLine();
    art.fill(0xF4D35E).circle(0, 56, 1.6).circle(0, 63, 1.6).circle(0, 70, 1.6).endFill();
}

// The head with its cap, hanging from the tip of the cap at (0, 0).
void kresliHlavu(Drawing& art) {
    const kit::Tone latka = kit::tone(cepice);
    kit::ball(art, 0, 34, 12.5, drevo);
    art.line(kit::edge, latka.edge).fill(latka.lit);
    art.path("M0 2C3 12 8 20 13.5 28C5 31.5 -5 31.5 -13.5 28C-8 20 -3 12 0 2Z").endFill().noLine();
    art.fill(latka.shaded, 0.5).path("M0 2C3 12 8 20 13.5 28C10 29.5 7 30 4 30.5C4 20 2 10 0 2Z");
    art.endFill();
    art.fill(palette::ink).circle(-4, 35.5, 1.6).circle(5, 35.5, 1.6).endFill();
    art.fill(0xE58A6B, 0.7).circle(-7.5, 39.5, 2).circle(8, 39.5, 2).endFill();
    art.line(1.2, 0x8A4B32).moveTo(-3, 41).curveTo(0.5, 44, 4, 41).noLine();
    kit::ball(art, 0, 0, 3.4, 0xFFD54A);  // its bell
}

struct Cast {
    const char* jmeno;
    void (*kresli)(Drawing&);
    Point kloub;   // px from the tip of the cap
    double uhel;   // degrees, at rest
    double vykyv;  // degrees to either side
    double faze;   // of the movement
};
constexpr Cast nohaL{"MCnohaL", kresliNohu, {-6, 76}, 4, 13, 0};
constexpr Cast nohaR{"MCnohaR", kresliNohu, {6, 76}, -4, 13, 0.5};
constexpr Cast rukaL{"MCrukaL", kresliRuku, {-10, 52}, 60, 35, 0.25};
constexpr Cast rukaR{"MCrukaR", kresliRuku, {10, 52}, -140, 28, 0};
constexpr Cast hlava{"MChlava", kresliHlavu, {0, 0}, 0, 4, 0.25};

void kresliOtocene(Drawing& art, const Cast& cast, double uhel) {
    Drawing rovne;
    cast.kresli(rovne);
    art.add(rovne, stage::turnedAt({}, stage::radians(uhel)));
}

Film& pridej(stage::Item& pino, const Cast& cast) {
    auto& film = pino.add<Film>(cast.jmeno, snimku, [&cast](Drawing& art, int snimek) {
        const double t = double(snimek - 1) / snimku + cast.faze;
        kresliOtocene(art, cast, cast.uhel + cast.vykyv * std::sin(2 * stage::pi * t));
    });
    film.moveTo(cast.kloub);
    return film;
}

}  // namespace

void kresliPanacka(Drawing& art) {
    const auto pridejCast = [&art](const Cast& cast) {
        Drawing otocena;
        kresliOtocene(otocena, cast, cast.uhel);
        art.add(otocena, stage::at(cast.kloub));
    };
    for (const Cast* cast : {&nohaL, &nohaR, &rukaL}) pridejCast(*cast);
    kresliTrup(art);
    for (const Cast* cast : {&rukaR, &hlava}) pridejCast(*cast);
}

Panacek::Panacek(stage::Item& MCpino)
    : MCnohaL(pridej(MCpino, nohaL)),
      MCnohaR(pridej(MCpino, nohaR)),
      MCrukaL(pridej(MCpino, rukaL)),
      trup(MCpino.add("trup")),
      MCrukaR(pridej(MCpino, rukaR)),
      MChlava(pridej(MCpino, hlava)) {
    kresliTrup(trup.art);
    // The light that goes out from the bell.
    MCpino.art.fill(
        stage::Gradient{.kind = stage::Gradient::radial,
                        .stops = {{0, 0xFFF6CF, 0.9}, {0.35, 0xFFE08A, 0.45}, {1, 0xFFE08A, 0}},
                        .box = {-12, -12, 24, 24}});
    MCpino.art.circle(0, 0, 12).endFill();
}

void Panacek::hraj(bool hraje) {
    for (Film* cast : {&MCnohaL, &MCnohaR, &MCrukaL, &MCrukaR, &MChlava})
        hraje ? cast->play() : cast->stop();
}

}  // namespace opt_galileo
