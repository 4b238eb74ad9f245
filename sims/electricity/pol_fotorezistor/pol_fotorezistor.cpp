// A photoresistor: the more light falls on it, the better it conducts.
#include <array>
#include <cmath>

#include "common/art.h"
#include "common/lamps.h"
#include "stage/module.h"

namespace pol_fotorezistor {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr int snimku = 192;  // the lamp comes close and goes away again
constexpr int pocetElektronu = 30;
constexpr stage::Rect obvod{90, 96, 460, 230};  // the wire

double osvetleni(double snimek) { return 0.5 - 0.5 * std::cos(2 * stage::pi * snimek / snimku); }

// A point of the wire, by its way round it from the left top corner.
Point naObvodu(double cesta) {
    const double o = 2 * (obvod.width + obvod.height);
    double s = std::fmod(cesta, o);
    if (s < obvod.width) return {obvod.x + s, obvod.y};
    if ((s -= obvod.width) < obvod.height) return {obvod.right(), obvod.y + s};
    if ((s -= obvod.height) < obvod.width) return {obvod.right() - s, obvod.bottom()};
    return {obvod.x, obvod.bottom() - (s - obvod.width)};
}

class Fotorezistor : public stage::Module {
public:
    Fotorezistor();

private:
    void kresliObvod();
    void snimek(int);

    std::array<Item*, pocetElektronu> elektrony;
    Item& paprsky = add("paprsky");
    Item& fotorezistor = add("fotorezistor");
    Item& zare = fotorezistor.add("zare");
    Item& lampa = add("lampa");
    Item& meridlo = add("meridlo");
    Item& rucicka = meridlo.add("rucicka");  // the ammeter's needle
};

Fotorezistor::Fotorezistor() : Module(scena, snimku) {
    kresliObvod();
    Item& proud = add("proud");
    for (Item*& elektron : elektrony) {
        elektron = &proud.add("");
        kit::ball(elektron->art, 0, 0, 6, palette::accent);
        elektron->art.fill(0xFFFFFF).rect(-3, -0.8, 6, 1.6).endFill();
    }
    setIndex(proud, 0);
    pose([this](int f) { snimek(f); });
    play();
}

void Fotorezistor::kresliObvod() {
    art.fill(stage::Gradient{
                 .stops = {{0, 0x2B3542}, {1, 0x10161D}}, .box = {0, 0, 640, 400}, .turn = 90})
        .rect(0, 0, 640, 400)
        .endFill();
    art.line(9, 0x6B4326)
        .rect(obvod.x, obvod.y, obvod.width, obvod.height)
        .line(6, palette::copper)
        .rect(obvod.x, obvod.y, obvod.width, obvod.height)
        .noLine();

    // The battery.
    kit::plate(art, {262, 304, 100, 44}, 6, 0x3F4B58);
    kit::plate(art, {328, 304, 34, 44}, 6, palette::copper);
    kit::plate(art, {362, 317, 8, 18}, 2, palette::steel);
    art.add(stage::outlines("−", {.size = 24, .colour = 0xFFFFFF, .bold = true}),
            stage::at(272, 310))
        .add(stage::outlines("+", {.size = 24, .colour = 0xFFFFFF, .bold = true}),
             stage::at(338, 310));

    // The ammeter.
    meridlo.moveTo(obvod.x, 212);
    kit::plate(meridlo.art, {-62, -52, 124, 104}, 12, palette::card);
    meridlo.art.line(1.5, palette::ink).arc(0, 26, 56, 225, 315);
    for (int i = 0; i <= 10; ++i) {
        const double a = stage::radians(225 + 9 * i);
        meridlo.art.moveTo(56 * std::cos(a), 26 + 56 * std::sin(a))
            .lineTo(49 * std::cos(a), 26 + 49 * std::sin(a));
    }
    meridlo.art.noLine().add(
        stage::outlines("mA", {.size = 20, .colour = palette::ink, .bold = true}),
        stage::at(-15, 28));
    rucicka.y = 26;
    rucicka.art.line(2, palette::halt)
        .moveTo(0, 0)
        .lineTo(0, -52)
        .noLine()
        .fill(palette::ink)
        .circle(0, 0, 4)
        .endFill();

    // The photoresistor: a comb of cadmium sulphide on a white disc.
    fotorezistor.moveTo(obvod.right(), 212);
    kit::ball(fotorezistor.art, 0, 0, 50, 0xE8E2D4);
    fotorezistor.art.fill(0xF6F2E8)
        .circle(0, 0, 44)
        .endFill()
        .line({.width = 7, .colour = 0xB5542B, .join = stage::Join::round})
        .moveTo(-26, -26);
    for (int i = 0; i < 6; ++i)
        fotorezistor.art.lineTo(i % 2 ? -26 : 26, -26 + 10.4 * i)
            .lineTo(i % 2 ? -26 : 26, -26 + 10.4 * (i + 1));
    fotorezistor.art.noLine();
    zare.art
        .fill(
            stage::Gradient{.kind = stage::Gradient::radial,
                            .stops = {{0, 0xFFF0B0, 0.85}, {0.6, 0xFFD860, 0.35}, {1, 0xFFC840, 0}},
                            .box = {-80, -80, 160, 160}})
        .circle(0, 0, 80)
        .endFill();
    kit::kresliLampu(lampa.art, kit::Lampa::zarovka, true);
    lampa.setScale(0.8);
}

void Fotorezistor::snimek(int f) {
    const double svetlo = osvetleni(f - 1);
    lampa.moveTo(300 + 130 * svetlo, 196);
    rucicka.rotation = -45 + 84 * svetlo;
    zare.alpha = svetlo;
    paprsky.art.clear();
    for (int i = -3; i <= 3; ++i) {
        paprsky.art.line(1.5 + 2 * svetlo, 0xFFDB6A, 0.25 + 0.6 * svetlo)
            .moveTo(lampa.x + 42, lampa.y + 5 * i)
            .lineTo(obvod.right() - 46, 212 + 11 * i);
    }
    paprsky.art.noLine();

    // Electrons drift as fast as the current is strong; a whole cycle brings each to another one's
    // place.
    const double o = 2 * (obvod.width + obvod.height), odstup = o / pocetElektronu;
    constexpr double klid = 0.15;
    const double t = (f - 1.0) / snimku,
                 cesta =
                     9 * odstup *
                     (klid * t + (1 - klid) * (t - std::sin(2 * stage::pi * t) / (2 * stage::pi)));
    for (int i = 0; i < pocetElektronu; ++i)
        elektrony[std::size_t(i)]->moveTo(naObvodu(o + i * odstup - cesta));
}

}  // namespace

const stage::Registration here = stage::simulation<Fotorezistor>("pol_fotorezistor");

}  // namespace pol_fotorezistor
