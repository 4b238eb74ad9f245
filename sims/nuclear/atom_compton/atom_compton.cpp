// The Compton effect: a photon hits an electron at rest and flies on with a longer wave; the
// electron takes the rest of its energy.
#include <array>
#include <cmath>
#include <cstdio>
#include <string>
#include <utility>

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
// The photon before and after, and the electron: what is theirs is drawn in these, what is written
// in their lighter tones, to be read in the dark.
constexpr stage::Colour pred = 0xFF00FF, po = 0xFF0000, modra = 0x0000FF;
constexpr stage::Colour svetlaPred = 0xFF8CFF, svetlaPo = 0xFF8078, svetlaModra = 0x8FC0FF;
constexpr double vlnaPred = 7.54, vlnaPo = 30.16;  // px: the wave's length on the screen
enum Popisek { bledy = 1, jasny };

Point smer(double stupne) { return stage::polar(1, stage::radians(stupne)); }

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
    void nakresliUhlomer();
    void nakresliZdroj();
    void postavCary();
    void postavPopisky();
    void postavTlacitka();

    void nastaveni();
    void predSrazkou();
    void poSrazce();
    void rozzar(stage::Colour, double delka);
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
    kit::darkRoom(*this);
    nakresliUhlomer();
    nakresliZdroj();
    postavCary();
    postavPopisky();
    postavTlacitka();
    nastaveni();
    akceKresleni.start();
}

// Around the place where they meet: a photon can turn by up to 180 degrees, an electron by 90.
void Compton::nakresliUhlomer() {
    constexpr double r = 174, sirka = 27;  // px
    constexpr double vedle = 7;            // degrees from a number to its mark
    const auto pas = [this](double polomer, double tloustka, stage::Colour barva) {
        art.line({.width = tloustka, .colour = barva, .cap = stage::Cap::flat});
        art.arc(mistoSrazky.x, mistoSrazky.y, polomer, -180, 90);
    };
    pas(r, sirka, stage::mix(palette::steel, palette::ink, 0.72));
    pas(r + sirka / 2, kit::edge, palette::steel);
    pas(r - sirka / 2, kit::thin, stage::mix(palette::steel, palette::ink, 0.4));
    for (int uhel = -180; uhel <= 90; uhel += 10) {
        const bool hlavni = uhel % 30 == 0;
        const Point a = mistoSrazky + smer(uhel) * (r - sirka / 2);
        const Point b = mistoSrazky + smer(uhel) * (hlavni ? r + sirka / 2 : r - 8);
        art.line(kit::edge, palette::steel).moveTo(a).lineTo(b).noLine();
        if (!hlavni) continue;
        const double strana = (uhel > 0 && uhel < 90) || uhel == -180 ? 1 : -1;
        const Point kde = mistoSrazky + smer(uhel + strana * vedle) * r;
        const Drawing cislo = stage::outlines(std::to_string(std::abs(uhel)) + "°",
                                              {.size = 11, .colour = palette::card});
        art.addCentred(cislo, kde);
    }
}

void Compton::nakresliZdroj() {
    constexpr double usti = 38;  // px: x of its end
    art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                             .stops = {{0, pred, 0.55}, {1, pred, 0}},
                             .box = {usti - 30, mistoSrazky.y - 30, 60, 60}});
    art.circle(usti, mistoSrazky.y, 30).endFill();
    kit::plate(art, {3, 173, 30, 54}, 7, 0x6F7D8B);
    kit::plate(art, {31, 191, 7, 18}, 2, palette::rubber);
    art.fill(palette::step).circle(17, 200, 11).endFill();
    art.add(stage::formula("gamma", 18, palette::ink), stage::at(12, 188));
}

void Compton::postavCary() {
    kit::dashed(MCcara.art, {0, 0}, {284, 0}, {.width = 2, .colour = pred, .alpha = 0.75},
                {.dash = 8, .gap = 5});
    kit::dashed(MCpomocnaCara.art, {0, 0}, {160, 0},
                {.width = 1.25, .colour = palette::steel, .alpha = 0.7}, {.dash = 4, .gap = 5});
    // Darker than what flies along them.
    const auto draha = [](Drawing& art, Point kam, stage::Colour barva) {
        kit::arrow(art, {0, 0}, kam, stage::mix(barva, palette::ink, 0.5), 1.5);
    };
    draha(MCcaraFi.art, smer(fiS) * 200, svetlaModra);
    draha(MCcaraTheta.art, smer(thetaS) * 300, svetlaPo);
    constexpr double r = 18, zare = 2 * r;  // px: the electron, and its glow
    MCelektron.art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                                        .stops = {{0.4, svetlaModra, 0.5}, {1, svetlaModra, 0}},
                                        .box = {-zare, -zare, 2 * zare, 2 * zare}});
    MCelektron.art.circle(0, 0, zare).endFill();
    kit::electron(MCelektron.art, r);
}

// A piece of the wave as it flies by, to be compared: from (0, 0), three lengths of the long one.
void kresliVlnu(Drawing& art, double lambda, stage::Colour barva) {
    constexpr double delka = 3 * vlnaPo, vychylka = 6;  // px
    art.line(kit::strong, barva).moveTo(0, 0);
    for (double x = 0.5; x <= delka; x += 0.5)
        art.lineTo(x, -vychylka * std::sin(2 * stage::pi * x / lambda));
    art.noLine();
}

void Compton::postavPopisky() {
    const Energie e;
    const auto pise = [](Drawing& art, const std::string& vzorec, stage::Colour barva, double x,
                         double y) { art.add(stage::formula(vzorec, 18, barva), stage::at(x, y)); };
    const auto foton = [&](Drawing& art, const std::string& carka, double lambda, double energie,
                           double vlna, stage::Colour barva) {
        kresliVlnu(art, vlna, barva);
        pise(art, "lambda" + carka + " = " + cislo(lambda, 3) + " [pm]", barva, 0, 12);
        pise(art, "E" + carka + " = " + cislo(energie, 1) + " [keV]", barva, 0, 38);
    };
    const auto pred2 = [this](const char* jmeno, Point kde, auto kresli) {
        auto& film = add<Film>(jmeno, 2, Film::Draw{}, false);
        kresli(film.art);
        film.pose([&film](int snimek) { film.alpha = snimek == jasny ? 1 : 0.6; });
        film.moveTo(kde);
        return &film;
    };
    MCfotonPred = pred2("MCfotonPred", {14, 22},
                        [&](Drawing& art) { foton(art, "", e.lambda, e.E, vlnaPred, svetlaPred); });
    MCelektronPred = pred2("MCelektronPred", {298, 152},
                           [&](Drawing& art) { pise(art, "v = 0", svetlaModra, 0, 0); });

    MCfotonPo.moveTo(516, 128);
    foton(MCfotonPo.art, "'", e.lambda + e.posun, e.Epo, vlnaPo, svetlaPo);
    MCelektronPo.moveTo(448, 344);
    pise(MCelektronPo.art, "E_[k] = " + cislo(e.E - e.Epo, 1) + " [keV]", svetlaModra, 0, 0);

    MCuhly.moveTo(mistoSrazky);
    pise(MCuhly.art, "theta = 28°", svetlaPo, 88, -31);
    pise(MCuhly.art, "phi = 60°", svetlaModra, 68, 22);

    MCposun.moveTo(14, 272);
    kit::card(MCposun.art, {-2, -16, 272, 62});
    pise(MCposun.art,
         "Delta lambda = {h}/{m_[e] c} (1 - cos theta) = " + cislo(e.posun, 3) + " [pm]",
         palette::ink, 8, 4);
}

void Compton::postavTlacitka() {
    const kit::RunButtons tlacitka{*this, {12, 344}};
    kit::ringWhile(tlacitka.tlacitkoG,
                   [this] { return kreslitVlna && MCelektron.y < size.height; });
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
    kit::addLogoButton(*this, {.inTheDark = true});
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
    rozzar(pred, 24);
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
    rozzar(po, 60);
    MCelektron.moveTo(mistoSrazky);
    for (Item* item :
         {&MCcaraFi, &MCcaraTheta, &MCposun, &MCfotonPo, &MCelektronPo, &MCuhly, &MCpomocnaCara})
        item->visible = true;
    MCfotonPred->goTo(bledy);
    MCelektronPred->goTo(bledy);
    nakresliOblouk(true);
}

// A glow around the photon, which trails so many px behind its first dot.
void Compton::rozzar(stage::Colour barva, double delka) {
    constexpr double okraj = 22;  // px
    const stage::Rect zare{-delka - okraj, -okraj, delka + 2 * okraj, 2 * okraj};
    MCvlna.art.clear();
    MCvlna.art.fill(stage::Gradient{
        .kind = stage::Gradient::radial, .stops = {{0, barva, 0.45}, {1, barva, 0}}, .box = zare});
    MCvlna.art.ellipse(-delka / 2, 0, zare.width / 2, okraj).endFill();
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
// A light one below shows them in the dark.
void Compton::oblouk(double polomer, int uhel, double strana, stage::Colour barva) {
    for (const auto& [sirka, odstin] :
         {std::pair{2.0, stage::mix(barva, 0xFFFFFF, 0.55)}, std::pair{0.5, barva}}) {
        MCpaprsek.pen.line(sirka, odstin);
        for (int k = 0; k <= uhel; ++k) {
            const Point p = mistoSrazky + smer(strana * k) * polomer;
            if (k > 0 && (k % 10 < 5 || k > uhel - 5))
                MCpaprsek.pen.lineTo(p);
            else
                MCpaprsek.pen.moveTo(p);
        }
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Compton>("atom_compton");

}  // namespace atom_compton
