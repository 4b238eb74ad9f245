// Where X-rays come from: a tube whose electrons strike the anode, and beside it what happens there
// at one atom.
#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/circuit.h"
#include "common/language_route.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "sims/light/opt_rentgen/atom.h"
#include "stage/device.h"
#include "stage/film.h"
#include "stage/module.h"

namespace opt_rentgen {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr int pocetElektronu = 17;
constexpr double uhelS = 202;                               // degrees: the electrons' way
constexpr double rychlostElektron = 10, rychlostVlna = 60;  // px/s
constexpr int kdy = 4, kdy2 = 30;                           // frames: between glows, releases
constexpr Point MCcil1{388, 150}, MCcil2{444, 94};          // the anode's face
constexpr Point katoda{500, 156};
constexpr double lavice = 240;  // the y of the bench
constexpr double film = 276;    // the y at which the rays end in the film
constexpr stage::Colour zelezo = 0x4B4845;

struct Primka {  // y = k x + q
    double k, q;
};
Primka parametryPrimky(Point a, Point b) {
    const double k = (b.y - a.y) / (b.x - a.x);
    return {k, a.y - k * a.x};
}
Point prusecikPrimek(Primka a, Primka b) {
    const double x = (b.q - a.q) / (a.k - b.k);
    return {x, a.k * x + a.q};
}

// The hammer of the coil that feeds the tube.
void kresliKladivko(stage::Drawing& d, int vzhled) {
    const double x = vzhled == 1 ? 0 : -4;
    d.line(2.5, palette::steel).moveTo(0, 26).lineTo(x, 0).noLine();
    kit::plate(d, {x - 8, -6, 10, 12}, 2, palette::steel);
}

// A film that the rays have gone to through a hand: its bones, and the ring on it. 130 x 90 px.
void kresliSnimek(stage::Drawing& d) {
    constexpr stage::Colour telo = 0x4F7387, kost = 0xE3F1F8;
    constexpr Point zapesti{112, 48};
    const struct {
        Point kloub, spicka;
    } prsty[] = {{{94, 22}, {62, 6}},
                 {{70, 30}, {24, 20}},
                 {{66, 43}, {12, 39}},
                 {{68, 56}, {18, 60}},
                 {{74, 67}, {36, 79}}};
    d.fill(0x8593A1).roundRect(-5, -5, 140, 100, 4).endFill();
    d.fill(0x0C141C).rect(0, 0, 130, 90).endFill();
    d.line(13, telo);
    for (const auto& p : prsty) d.moveTo(zapesti).lineTo(p.kloub).lineTo(p.spicka);
    d.line(8, telo).fill(telo);
    d.polygon({{126, 40}, {92, 22}, {72, 30}, {68, 56}, {76, 68}, {126, 56}}).endFill().noLine();
    const auto clanek = [&d](Point a, Point b, double od, double po) {
        const Point z = a + (b - a) * od, k = a + (b - a) * po;
        d.moveTo(z).lineTo(k);
    };
    d.line(4.5, kost);
    for (const auto& p : prsty) {
        clanek(zapesti, p.kloub, 0.3, 0.86);
        clanek(p.kloub, p.spicka, 0.02, 0.4);
        clanek(p.kloub, p.spicka, 0.56, 0.72);
        clanek(p.kloub, p.spicka, 0.88, 0.98);
    }
    d.line(6, kost).moveTo(113, 43).lineTo(113, 53);
    d.line(5, kost).moveTo(122, 43).lineTo(127, 43).moveTo(122, 53).lineTo(127, 53);
    d.line(4, 0xFFFFFF).moveTo(49, 51).lineTo(50, 64).noLine();
}

class Rentgen : public stage::Module {
public:
    Rentgen();
    void vyberJazyk(const std::string& code) override {
        kit::Texts texty = kit::readTexts(code).value_or(kit::Texts{});
        const std::string brzdne = texty["braking_radiation"],
                          charakteristicke = texty["characteristic_radiation"];
        if (!brzdne.empty() && !charakteristicke.empty()) atom.pojmenuj(brzdne, charakteristicke);
    }

private:
    struct Draha {
        Item* MCelektron;
        Point zacatek;  // at the cathode
        Point cil;      // on the anode's face
        std::unique_ptr<Vlna> MCvlna;
        double uhel;  // degrees: its packet's way
    };
    void kresliPozadi();
    void kresliTrubici();
    void nastaveni();
    void dalsiElektron();
    void kresleni();
    void dopad(Draha&);
    void tlacitkoKlikR();

    bool kreslit = true;
    int dalsi = 0;                      // electrons asked for
    int pocetViditelnych = 3;           // to be kept in flight
    bool dopadl = false;                // one has reached the anode
    int pocitadlo = 0, pocitadlo2 = 0;  // frames: of the glow, of the releases

    Atom atom{*this};
    Item& ukazka = add("ukazka");  // the rays to come, until the first one is there
    Item &trubice = add("trubice"), &MCzelena = add("MCzelena"), &MCbila = add("MCbila");
    stage::Film& MCkladivko = add<stage::Film>("MCkladivko", 2, kresliKladivko, false);
    std::array<Draha, pocetElektronu> drahy;
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

Rentgen::Rentgen() : Module({.width = 640, .height = 400}) {
    kresliPozadi();
    kresliTrubici();
    nastaveni();
    akceKresleni.start();

    const auto spust = [this] {
        if (dalsi == 0) dalsiElektron();
    };
    stage::Button& tlacitkoG = kit::addRunButton(*this, "tlacitkoG", kit::Run::go, 482, 350);
    kit::ringWhile(tlacitkoG, [this] { return kreslit; });
    tlacitkoG.onTap = [this, spust](auto&) {
        spust();
        kreslit = true;
    };
    kit::addRunButton(*this, "tlacitkoY", kit::Run::step, 532, 350).onTap = [this, spust](auto&) {
        kreslit = false;
        spust();
        kresleni();
    };
    kit::addRunButton(*this, "tlacitkoR", kit::Run::reset, 582, 350).onTap = [this](auto&) {
        tlacitkoKlikR();
    };
    kit::addLogoButton(*this, 8, 348, 0, true);
}

// At the right the tube over its bench, at the left the iron of its anode's face, enlarged.
void Rentgen::kresliPozadi() {
    kit::darkRoom(*this, lavice);
    backdrop.fill(stage::Gradient{.stops = {{0, zelezo}, {1, 0x1F1D1B}},
                                  .box = {0, 0, okrajVyrezu, size.height},
                                  .turn = 90});
    backdrop.rect(-kit::beyond, -kit::beyond, kit::beyond + okrajVyrezu, 2 * kit::beyond).endFill();
    backdrop.line(kit::edge, 0xB9B0A6).moveTo(okrajVyrezu, -kit::beyond);
    backdrop.lineTo(okrajVyrezu, kit::beyond).noLine();

    kit::shadow(*this, {557, 336}, 138);

    stage::Drawing snimek;
    kresliSnimek(snimek);
    art.add(snimek, {0.92, 0, -0.3, 0.44, 382, 255});  // it lies on the bench
}

void Rentgen::kresliTrubici() {
    stage::Drawing& d = trubice.art;
    const auto banka = [](stage::Drawing& art) {
        art.path(
            "M338 104H362C374 104 374 90 382 78C398 55 424 44 452 44C498 44 526 72 536 112C539 124 "
            "546 131 556 135L596 150C614 157 618 170 615 186C611 206 601 213 586 207L540 189C530 "
            "185 522 188 514 194C498 208 478 214 452 214C420 214 396 198 382 174C374 160 374 148 "
            "362 148H338C324 148 324 104 338 104Z");
    };
    // Its stand, and the leads from the coil.
    kit::plate(d, {320, 268, 36, 7}, 3, palette::steel);
    kit::plate(d, {335, 146, 6, 124}, 2, palette::steel);
    constexpr stage::Colour minusVeTme = 0x8A97A5;
    kit::Lead({{592, 292}, {0, -1}}, {262, 618}, {{596, 196}, {1, 0}}).draw(d, minusVeTme);
    kit::Lead({{492, 304}, {-1, 0}}, {316}, {{334, 126}, {-1, 0}}).draw(d, kit::toPlus);
    d.line(1.5, 0xA9C7DC, 0.8).fill(0xBFE3FF, 0.08);
    banka(d);
    d.endFill().noLine();
    d.line(4, 0xFFFFFF, 0.45).path("M405 75C414 64 430 57 450 56").noLine();  // light on the glass
    // The anode with its slanted face, and the cathode's cup.
    const kit::Tone med = kit::tone(palette::copper);
    d.line(kit::edge, med.edge)
        .fill(stage::Gradient{
            .stops = {{0, med.shine}, {1, med.shaded}}, .box = {320, 94, 124, 56}, .turn = 90})
        .polygon({{334, 112}, {386, 112}, {400, 94}, MCcil2, MCcil1, {376, 140}, {334, 140}})
        .endFill()
        .line(3.5, palette::steel)
        .moveTo(MCcil1.x, MCcil1.y)
        .lineTo(MCcil2.x, MCcil2.y)
        .noLine();
    stage::Drawing miska;
    kit::plate(miska, {6, -22, 12, 44}, 3, palette::steel);
    kit::plate(miska, {18, -4, 84, 8}, 3, palette::steel);
    const Point osa = smer(uhelS - 180);
    d.add(miska, {osa.x, osa.y, -osa.y, osa.x, katoda.x, katoda.y});

    // What is shown enlarged.
    const Point atom = (MCcil1 + MCcil2) * 0.5;
    const std::vector<Point> kuzel{{okrajVyrezu, 20}, atom, {okrajVyrezu, 300}};
    d.line(kit::thin, 0xE6DCCF, 0.5).polyline(kuzel).noLine();
    d.fill(0xE6DCCF, 0.12).polygon(kuzel).endFill();
    d.line(kit::edge, 0xF4ECE2).fill(zelezo).circle(atom, 5).endFill().noLine();

    for (const double uhel : {78.0, 90.0, 102.0}) {
        const Point s = smer(uhel), napric{-s.y, s.x};
        std::vector<Point> vlnka;
        for (double r = 0; atom.y + r * s.y < film; r += 1.5)
            vlnka.push_back(atom + s * r + napric * (3 * std::sin(r / 2)));
        ukazka.art.line(1.25, 0xE8FF6A, 0.6).polyline(vlnka).noLine();
    }

    MCzelena.art.fill(0x64F08C, 0.13);
    MCbila.art.fill(0xFFFFFF, 0.06);
    for (Item* zare : {&MCzelena, &MCbila}) {
        banka(zare->art);
        zare->art.endFill();
    }
    MCzelena.visible = false;

    kit::plate(d, {488, 296, 138, 40}, 5, palette::wood);
    for (double x = 510; x < 606; x += 6) kit::plate(d, {x, 288, 6, 36}, 3, palette::copper);
    MCkladivko.moveTo(500, 296);
}

void Rentgen::nastaveni() {
    const Primka plocha = parametryPrimky(MCcil1, MCcil2);
    const Point s = smer(uhelS), napric{-s.y, s.x};
    for (int i = 0; i < pocetElektronu; ++i) {
        Draha& dr = drahy[i];
        dr.MCelektron = &add("MCelektron" + std::to_string(i));
        kit::ball(dr.MCelektron->art, 0, 0, 3, 0x4C9BE8);
        dr.zacatek = katoda + napric * (2.2 * (i - pocetElektronu / 2));
        dr.cil = prusecikPrimek(plocha, parametryPrimky(dr.zacatek, dr.zacatek + s));
        dr.MCvlna = std::make_unique<Vlna>(*this, "MCvlna" + std::to_string(i));
        setIndex(dr.MCvlna->item, 0);  // it flies away behind the buttons
        dr.uhel = 75 + 30.0 * i / pocetElektronu;
    }
    tlacitkoKlikR();
    kreslit = true;
    dalsiElektron();
}

void Rentgen::tlacitkoKlikR() {
    kreslit = dopadl = false;
    dalsi = pocitadlo = pocitadlo2 = 0;
    pocetViditelnych = 3;
    MCbila.visible = true;
    MCzelena.visible = false;
    MCkladivko.goTo(1);
    for (Draha& dr : drahy) {
        dr.MCelektron->moveTo(dr.zacatek);
        dr.MCelektron->visible = dr.MCvlna->item.visible = false;
    }
}

// One that is not in flight, from a random place on.
void Rentgen::dalsiElektron() {
    const int s = int(pocetElektronu * stage::random());
    ++dalsi;
    for (int i = 0; i < pocetElektronu; ++i) {
        Item& elektron = *drahy[(s + i) % pocetElektronu].MCelektron;
        if (elektron.visible) continue;
        elektron.visible = true;
        return;
    }
}

void Rentgen::kresleni() {
    for (Draha& dr : drahy) {
        Item& e = *dr.MCelektron;
        if (e.visible) {
            e.moveTo(e.place() + smer(uhelS) * (rychlostElektron * prirustek));
            if (e.x < dr.cil.x) dopad(dr);
        }
        if (!dr.MCvlna->item.visible) continue;
        dr.MCvlna->leti(rychlostVlna * prirustek);
        dr.MCvlna->vlnit();
        dr.MCvlna->item.alpha = std::clamp((film - dr.MCvlna->item.y) / 16, 0.0, 1.0);
        if (dr.MCvlna->item.y > 360) dr.MCvlna->item.visible = false;
    }
    MCkladivko.goTo(MCkladivko.frame() == 1 ? 2 : 1);
    if (dopadl && ++pocitadlo == kdy) {
        pocitadlo = 0;
        MCbila.visible = !MCbila.visible;
        MCzelena.visible = true;
    }
    if (++pocitadlo2 == kdy2) {
        if (dalsi < pocetViditelnych) dalsiElektron();
        pocitadlo2 = 0;
    } else if (pocitadlo2 == 1 && dopadl && pocetViditelnych < pocetElektronu) {
        dalsiElektron();
        ++pocetViditelnych;
    }
}

void Rentgen::dopad(Draha& dr) {
    dopadl = true;
    ukazka.visible = false;
    const int j = int(pocetElektronu * stage::random());
    dr.MCvlna->vypust(dr.cil, dr.uhel);
    dr.MCvlna->zmenaVlny(80 - 40.0 * j / pocetElektronu, 0.5 + 0.6 * j / pocetElektronu);
    dr.MCelektron->moveTo(dr.zacatek);
    dr.MCelektron->visible = false;
    dalsiElektron();
}

}  // namespace

const stage::Registration here = stage::simulation<Rentgen>("opt_rentgen");

}  // namespace opt_rentgen
