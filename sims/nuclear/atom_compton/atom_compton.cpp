// The Compton effect: a photon hits an electron at rest and flies on with a longer wave; the
// electron takes the rest of its energy.
#include <array>
#include <cmath>
#include <cstdio>
#include <string>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/dashes.h"
#include "common/photon.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "sims/nuclear/common/nucleus.h"
#include "stage/film.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/palette.h"
#include "stage/time.h"

namespace atom_compton {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr Point mistoSrazky{320, 200};
constexpr double prirustek = 1.0 / 24;   // s: a step
constexpr double rychlost = 80;          // px/s: the photon
constexpr double rychlostElektron = 30;  // px/s: the electron after the collision
constexpr double fiS = 60;               // degrees: the electron's way, below the beam
constexpr double thetaS = 332;           // degrees: the photon's, 28 above it
constexpr double vlnaX = 48;             // px: where the photon sets out
constexpr stage::Colour pred = 0xFF00FF, po = 0xFF0000, modra = 0x0000FF;
enum Popisek { bledy = 1, jasny };

Point smer(double stupne) {
    return {std::cos(stage::radians(stupne)), std::sin(stage::radians(stupne))};
}

// These two angles belong to one energy: cot fi = (1 + E / m c^2) tan(theta / 2).
struct Energie {
    double klidova = 510.999;  // keV: m c^2 of the electron
    double lambdaC = 2.42631;  // pm: h / m c
    double theta = stage::radians(360 - thetaS);
    double E = klidova * (1 / std::tan(stage::radians(fiS)) / std::tan(theta / 2) - 1);
    double lambda = lambdaC * klidova / E;              // pm
    double posun = lambdaC * (1 - std::cos(theta));     // pm
    double Epo = lambdaC * klidova / (lambda + posun);  // keV
};

std::string cislo(double x, int mist) {
    std::array<char, 32> text{};
    std::snprintf(text.data(), text.size(), "%.*f", mist, x);
    return text.data();
}

class Compton : public stage::Module {
public:
    Compton();

private:
    void nakresliPristroj();
    void postavCary();
    void postavPopisky();
    void postavTlacitka();

    void nastaveni();
    void predSrazkou();
    void poSrazce();
    void nakresli();
    void nakresliOblouk(bool ukaz);
    void oblouk(double polomer, int uhel, double strana, stage::Colour);

    bool kreslitVlna = false;
    bool srazka = false;
    double cas = 0;  // s

    // From back to front.
    Item &MCcara = add("MCcara"), &MCpomocnaCara = add("MCpomocnaCara");
    Item &MCcaraFi = add("MCcaraFi"), &MCcaraTheta = add("MCcaraTheta");
    Item& MCpaprsek = add("MCpaprsek");
    Film* MCfotonPred;
    Film* MCelektronPred;
    Item &MCfotonPo = add("MCfotonPo"), &MCelektronPo = add("MCelektronPo");
    Item &MCuhly = add("MCuhly"), &MCposun = add("MCposun");
    Item& MCelektron = add("MCelektron");
    kit::Photon& MCvlna = add<kit::Photon>("MCvlna", kit::Photon::Wave{.dots = 20});
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslitVlna) nakresli();
                                   }};
};

Compton::Compton() : Module({640, 400}) {
    kit::paper(*this);
    nakresliPristroj();
    postavCary();
    postavPopisky();
    postavTlacitka();
    nastaveni();
    akceKresleni.start();
}

// The source of the photons, and a protractor around the place where they hit.
void Compton::nakresliPristroj() {
    constexpr double r = 178, sirka = 16;  // px
    art.line({.width = sirka, .colour = palette::shade, .cap = stage::Cap::flat});
    art.arc(mistoSrazky.x, mistoSrazky.y, r, -90, 90);
    for (int uhel = -90; uhel <= 90; uhel += 10) {
        const double od = r - sirka / 2, po = uhel % 30 == 0 ? r + 2 : r - 3;
        const Point a = mistoSrazky + smer(uhel) * od, b = mistoSrazky + smer(uhel) * po;
        art.line(1.25, palette::softInk).moveTo(a.x, a.y).lineTo(b.x, b.y);
    }
    art.noLine();
    kit::plate(art, {3, 173, 30, 54}, 7, 0x6F7D8B);
    kit::plate(art, {31, 191, 7, 18}, 2, palette::rubber);
    art.fill(palette::step).circle(17, 200, 11).endFill();
    art.add(stage::formula("gamma", 18, palette::ink), stage::at(12, 188));
}

void Compton::postavCary() {
    kit::dashed(MCcara.art, {0, 0}, {284, 0}, {.width = 1.5, .colour = pred, .alpha = 0.5},
                {.dash = 8, .gap = 5});
    kit::dashed(MCpomocnaCara.art, {0, 0}, {210, 0},
                {.width = 1.25, .colour = palette::softInk, .alpha = 0.7}, {.dash = 4, .gap = 5});
    kit::arrow(MCcaraFi.art, {0, 0}, smer(fiS) * 200, modra, 1.5);
    kit::arrow(MCcaraTheta.art, {0, 0}, smer(thetaS) * 300, po, 1.5);
    kit::electron(MCelektron.art, 15);
}

void Compton::postavPopisky() {
    const Energie e;
    const auto pise = [](Drawing& art, const std::string& vzorec, stage::Colour barva, double x,
                         double y) { art.add(stage::formula(vzorec, 18, barva), stage::at(x, y)); };
    const auto pred2 = [this](const char* jmeno, Point kde, auto kresli) {
        auto& film = add<Film>(jmeno, 2, Film::Draw{}, false);
        kresli(film.art);
        film.pose([&film](int snimek) { film.alpha = snimek == jasny ? 1 : 0.35; });
        film.moveTo(kde);
        return &film;
    };
    MCfotonPred = pred2("MCfotonPred", {34, 122}, [&](Drawing& art) {
        pise(art, "lambda = " + cislo(e.lambda, 3) + " [pm]", 0xC000C0, 0, 0);
        pise(art, "E = " + cislo(e.E, 1) + " [keV]", 0xC000C0, 0, 26);
    });
    MCelektronPred =
        pred2("MCelektronPred", {258, 160}, [&](Drawing& art) { pise(art, "v = 0", modra, 0, 0); });

    MCfotonPo.moveTo(508, 126);
    pise(MCfotonPo.art, "lambda' = " + cislo(e.lambda + e.posun, 3) + " [pm]", 0xD80000, 0, 0);
    pise(MCfotonPo.art, "E' = " + cislo(e.Epo, 1) + " [keV]", 0xD80000, 0, 26);
    MCelektronPo.moveTo(448, 344);
    pise(MCelektronPo.art, "E_[k] = " + cislo(e.E - e.Epo, 1) + " [keV]", modra, 0, 0);

    MCuhly.moveTo(mistoSrazky);
    pise(MCuhly.art, "theta = 28°", 0xD80000, 88, -31);
    pise(MCuhly.art, "phi = 60°", modra, 68, 22);

    MCposun.moveTo(14, 272);
    kit::card(MCposun.art, {-2, -16, 272, 62});
    pise(MCposun.art,
         "Delta lambda = {h}/{m_[e] c} (1 - cos theta) = " + cislo(e.posun, 3) + " [pm]",
         palette::ink, 8, 4);
}

void Compton::postavTlacitka() {
    const kit::RunButtons tlacitka{*this, {12, 344}};
    tlacitka.tlacitkoG.onTap = [this](auto&) {
        if (MCvlna.y < 0) predSrazkou();  // it has left at the top
        kreslitVlna = true;
        MCvlna.visible = true;
    };
    tlacitka.tlacitkoY.onTap = [this](auto&) {
        kreslitVlna = false;
        nakresli();
        if (MCvlna.x > vlnaX) MCvlna.visible = true;
    };
    tlacitka.tlacitkoR.onTap = [this](auto&) {
        kreslitVlna = false;
        predSrazkou();
    };
    kit::addLogoButton(*this);
}

void Compton::nastaveni() {
    MCcara.moveTo(mistoSrazky.x - MCcara.width(), mistoSrazky.y);
    for (Item* cara : {&MCpomocnaCara, &MCcaraFi, &MCcaraTheta}) cara->moveTo(mistoSrazky);
    predSrazkou();
}

void Compton::predSrazkou() {
    cas = 0;
    srazka = false;
    MCvlna.moveTo(vlnaX, mistoSrazky.y);
    MCvlna.rotation = 0;
    MCvlna.zmenaVlny(pred, -0.5);
    MCvlna.visible = false;
    MCelektron.moveTo(mistoSrazky);
    for (Item* item :
         {&MCcaraFi, &MCcaraTheta, &MCposun, &MCfotonPo, &MCelektronPo, &MCuhly, &MCpomocnaCara})
        item->visible = false;
    MCfotonPred->goTo(jasny);
    MCelektronPred->goTo(jasny);
    nakresliOblouk(false);
}

void Compton::poSrazce() {
    srazka = true;
    MCvlna.moveTo(mistoSrazky);
    MCvlna.rotation = thetaS;
    MCvlna.zmenaVlny(po, -2);
    MCelektron.moveTo(mistoSrazky);
    for (Item* item :
         {&MCcaraFi, &MCcaraTheta, &MCposun, &MCfotonPo, &MCelektronPo, &MCuhly, &MCpomocnaCara})
        item->visible = true;
    MCfotonPred->goTo(bledy);
    MCelektronPred->goTo(bledy);
    nakresliOblouk(true);
}

void Compton::nakresli() {
    const double krok = rychlost * prirustek;
    if (MCvlna.x < mistoSrazky.x) {
        MCcaraFi.visible = MCcaraTheta.visible = false;
        MCvlna.x += krok;
    } else {
        if (srazka)
            MCvlna.moveTo(MCvlna.place() + smer(thetaS) * krok);
        else
            poSrazce();
        MCelektron.moveTo(MCelektron.place() + smer(fiS) * (rychlostElektron * prirustek));
    }
    cas += prirustek;
    MCvlna.unrolled = distance(MCvlna.place(), srazka ? mistoSrazky : Point{vlnaX, mistoSrazky.y});
    MCvlna.vlnit(cas);
}

void Compton::nakresliOblouk(bool ukaz) {
    MCpaprsek.pen.clear();
    if (!ukaz) return;
    oblouk(65, int(fiS), 1, modra);
    oblouk(80, int(360 - thetaS), -1, po);
}

// Five degrees drawn, five left out; the last five are always drawn.
void Compton::oblouk(double polomer, int uhel, double strana, stage::Colour barva) {
    MCpaprsek.pen.line(0.5, barva);
    for (int k = 0; k <= uhel; ++k) {
        const Point p = mistoSrazky + smer(strana * k) * polomer;
        if (k > 0 && (k % 10 < 5 || k > uhel - 5))
            MCpaprsek.pen.lineTo(p.x, p.y);
        else
            MCpaprsek.pen.moveTo(p.x, p.y);
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Compton>("atom_compton");

}  // namespace atom_compton
