// A photoresistor: the more light falls on it, the better it conducts.
#include <array>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/circuit.h"
#include "common/lamps.h"
#include "common/meter.h"
#include "stage/module.h"
#include "stage/text.h"

namespace pol_fotorezistor {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr int snimku = 192;  // the lamp comes close and goes away again
constexpr int pocetElektronu = 30;
constexpr stage::Rect obvod{84, 84, 290, 236};  // px: the wire
constexpr stage::Point naDrate{374, 202};       // the photoresistor's middle

double osvetleni(double snimek) { return 0.5 - 0.5 * std::cos(2 * stage::pi * snimek / snimku); }

class Fotorezistor : public stage::Module {
public:
    Fotorezistor();

private:
    void kresliObvod();
    void snimek(int);

    const kit::Lead drat = kit::Lead::ring(obvod);
    Item& proud = add("proud");  // the electrons flow under what the wire is joined to
    std::array<Item*, pocetElektronu> elektrony;
    Item& baterie = add("baterie");
    Item& paprsky = add("paprsky");
    Item& fotorezistor = add("fotorezistor");
    Item& zare = fotorezistor.add("zare");
    Item& lampa = add("lampa");
    Item& meridlo = add("meridlo");
    Item& rucicka = meridlo.add("rucicka");  // the ammeter's needle
};

Fotorezistor::Fotorezistor() : Module(scena, snimku) {
    kresliObvod();
    for (Item*& elektron : elektrony) {
        elektron = &proud.add("");
        kit::ball(elektron->art, 0, 0, 6, palette::accent);
        elektron->art.fill(0xFFFFFF).rect(-3, -0.8, 6, 1.6).endFill();
    }
    pose([this](int f) { snimek(f); });
    play();
}

void Fotorezistor::kresliObvod() {
    kit::darkRoom(*this, 342);
    kit::shadow(*this, {225, 342}, 120);
    drat.draw(art, 0x6B4326, 10);
    drat.draw(art, palette::copper, 7);
    constexpr double delka = 130, vyska = 44;  // px
    kit::battery(baterie.art, {229 - delka / 2, obvod.bottom() - vyska / 2, delka, vyska});

    constexpr double polomer = 48;  // px: of the ammeter's scale
    meridlo.moveTo(obvod.x, naDrate.y + 20);
    kit::meterScale(meridlo.art, polomer);
    meridlo.art.add(stage::outlines("mA", {.size = 15, .colour = palette::ink, .bold = true}),
                    stage::at(30, -16));  // where the needle does not come
    kit::needle(rucicka.art, polomer);

    // The photoresistor: a comb of cadmium sulphide on a white disc.
    fotorezistor.moveTo(naDrate);
    fotorezistor.setScale(1.25);
    kit::ball(fotorezistor.art, 0, 0, 50, 0xE8E2D4);
    fotorezistor.art.fill(0xF6F2E8)
        .circle(0, 0, 44)
        .endFill()
        .line({.width = 7, .colour = palette::copper, .join = stage::Join::round})
        .moveTo(0, -47);                      // its round end meets the wire at the rim
    constexpr double pul = 26, radek = 12.4;  // px: half its width, from row to row
    constexpr int radku = 6;
    double strana = pul;
    fotorezistor.art.lineTo(0, -2.5 * radek);
    for (int i = 0; i < radku; ++i, strana = -strana) {
        const double y = (i - 2.5) * radek;
        if (i > 0) fotorezistor.art.lineTo(-strana, y);
        if (i < radku - 1) fotorezistor.art.lineTo(strana, y);
    }
    fotorezistor.art.lineTo(0, 2.5 * radek).lineTo(0, 47).noLine();
    // Light lies on its face alone, the most where the lamp is.
    zare.art
        .fill(
            stage::Gradient{.kind = stage::Gradient::radial,
                            .stops = {{0, 0xFFF6CC, 0.8}, {0.5, 0xFFDE70, 0.5}, {1, 0xFFC840, 0.2}},
                            .box = {-54, -80, 160, 160}})
        .circle(0, 0, 44)
        .endFill();
    kit::lamp(lampa.art, kit::Lamp::zarovka, true);
    constexpr double zdaleka = -1000;  // px: its cord comes from far above
    lampa.art.line(4, 0x8796A4).moveTo(0, zdaleka).lineTo(0, -110).noLine();
    lampa.setScale(0.9);
}

void Fotorezistor::snimek(int f) {
    const double svetlo = osvetleni(f - 1);
    lampa.moveTo(594 - 100 * svetlo, naDrate.y);
    rucicka.rotation = -45 + 84 * svetlo;
    zare.alpha = svetlo;
    paprsky.art.clear();
    // A cone from the filament to the photoresistor's rim, softer at its edges.
    constexpr int vrstev = 8;
    constexpr double okraj = 62;  // px: the rim's radius
    const double sila = (0.15 + 0.75 * svetlo) / vrstev;
    // A layer is so weak that a screen shows it in steps, this many px wide. They all begin
    // elsewhere, or stripes would be seen.
    const double sirka = lampa.x - naDrate.x, stupen = sirka / (1.1 * sila * 255);
    for (int i = 1; i <= vrstev; ++i) {
        const stage::Gradient kuzel{
            .stops = {{0, 0xFFCB70, 0.7 * sila}, {1, 0xFFE2A0, 1.8 * sila}},
            .box = {naDrate.x - stupen * i / vrstev, naDrate.y - okraj, sirka, 2 * okraj}};
        const double pul = okraj * (0.65 + 0.35 * i / vrstev);
        paprsky.art.fill(kuzel).polygon({{lampa.x, lampa.y - 4},
                                         {naDrate.x, naDrate.y - pul},
                                         {naDrate.x, naDrate.y + pul},
                                         {lampa.x, lampa.y + 4}});
        paprsky.art.endFill();
    }

    // Electrons drift as fast as the current is strong; a whole cycle brings each to another one's
    // place.
    constexpr double klid = 0.15;
    const double odstup = drat.length() / pocetElektronu, t = (f - 1.0) / snimku;
    const double dal = klid * t + (1 - klid) * (t - std::sin(2 * stage::pi * t) / (2 * stage::pi));
    for (int i = 0; i < pocetElektronu; ++i) {
        elektrony[i]->moveTo(drat.at((i + 9 * dal) * odstup));
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Fotorezistor>("pol_fotorezistor");

}  // namespace pol_fotorezistor
