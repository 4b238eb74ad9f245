// Refraction of a plane wave by Huygens: wherever its front meets the boundary a wavelet starts,
// and grows at the speed of the second medium. The refracted front touches them all.
#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/number_text.h"
#include "common/pair.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "common/soft_ground.h"
#include "sims/waves/common/plane_wave.h"
#include "stage/formula.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace kv_lom_vlneni {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr double rychlost = 5;         // px a tick: in the first medium
constexpr double rychlostZvuku = 340;  // m/s: the same
constexpr Point P{270, 236};           // where the front's foot meets the boundary
constexpr double kotaW = 54;           // px: the longest arrow
constexpr double L = kit::delkaCela;
constexpr double sirkaObrazu = 640;  // px
constexpr int tiku = 6;              // between two fronts on their way

constexpr stage::Colour lomena = kit::nova;  // the refracted wave
constexpr stage::Colour prvniProstredi = 0xEFF6FC, druheProstredi = 0xCFE2F0;

// 1 inside the picture; what leaves it to the right fades before the run begins anew.
double vObraze(double x) { return 1 - stage::share(x, sirkaObrazu, sirkaObrazu + 54); }

// --- What is set stands in the first medium, what follows from it in the second one, where the
// refracted wave never comes

constexpr stage::Rect karta{507, 54, 127, 177};

// The first or the second pair, its stepper below its slider.
kit::PairPlace vSloupci(int poradi, const std::string& znacka, const std::string& jednotka) {
    return {.x = 514,
            .y = 78.0 + 83 * poradi,
            .width = 114,
            .symbol = znacka,
            .unit = jednotka,
            .twoLines = true,
            .height = 32,
            .symbolWidth = 18,
            .stepper = 100,
            .unitWidth = 7};
}

// One of four rows below the boundary. Wavelets pass below its letters.
stage::Text& pridejUdaj(Item& scene, const std::string& name, const std::string& znacka,
                        const std::string& jednotka, int radek, stage::Colour barva = lomena) {
    stage::Text& text = kit::addValue(scene, name, znacka, jednotka, 14, P.y + 8 + 24 * radek,
                                      {.size = 18, .colour = barva});
    kit::softGround(text, druheProstredi);
    return text;
}

class Lom : public stage::Module {
public:
    Lom();

private:
    struct Paprsek {
        Item &MCvlnoplocha, &MCkota, &MCsipka;
    };
    std::vector<Paprsek> postavPaprsky();
    void nastaveni();
    void kresleni();
    void kresliLom(double r1);
    void kresliCelo(Point od, Point az);
    void ukazLom(bool);

    double alfa = 30, theta = 60, beta = 0;  // degrees
    double rychlost2 = 3;                    // px a tick
    Point krok;                              // px a tick: of the incident band
    int pocet1 = -1;                         // ticks since the first wavelet started
    bool odesel = false;                     // the refracted front has left the picture

    // Each medium shows the wave's way in it; at the boundary the fronts meet.
    Item &pole1 = add("pole1"), &pole2 = add("pole2");
    Item &cesta1 = pole1.add("cesta1"), &cesta2 = pole2.add("cesta2");
    kit::Vlnky vlnky{*this, lomena};
    Item& nahore = add("nahore");  // the first medium: the incident wave ends with it
    kit::VlnovyPas MCvlna1{nahore, "MCvlna1", false, kit::dopadajici};

    // The refracted wave: its front with the strip behind it, arcs that carry it on, and three
    // rays.
    Item& dole = add("dole");  // the second medium: the refracted wave begins with it
    Item& MCcelo2 = dole.add("MCcelo2");
    Item& MCcelo0 = dole.add("MCcelo0");
    std::vector<Paprsek> paprsky = postavPaprsky();
    double oblouk = 0;  // px: how far the arcs have come

    Item& MCosa1 = kit::pridejOsu(*this, "MCosa1", P, true);
    Item& MCosa2 = kit::pridejOsu(*this, "MCosa2", P, false);
    Item& MCuhel1 = kit::pridejMiru(*this, "MCuhel1", P, prvniProstredi);
    Item& MCuhel2 = kit::pridejMiru(*this, "MCuhel2", P, druheProstredi);
    Item& MCskryt = add("MCskryt");
    Item& prvni = add("prvni");  // the first medium's speed
    Item& MCAM = add("MCAM");
    stage::Text &textAM, &textALFA1, &textALFA2, &textV2;
    kit::Pair uhel{
        *this, "1", {0, 90, 30, 1, 0.1}, vSloupci(0, "alpha", "°"), [this] { nastaveni(); }};
    kit::Pair druha{*this, "2", {10, 100, 30, 10}, vSloupci(1, "v_2", ""), [this] { nastaveni(); }};
    kit::ModelRun beh{
        *this, kit::lowerLeft(*this), [this] { nastaveni(); }, [this] { kresleni(); }, 0, true};
};

Lom::Lom()
    : Module({640, 400}),
      textAM(pridejUdaj(MCAM, "textAM", "alpha_m", "°", 3)),
      textALFA1(pridejUdaj(*this, "textALFA1", "alpha", "°", 1, palette::ink)),
      textALFA2(pridejUdaj(*this, "textALFA2", "beta", "°", 2)),
      textV2(pridejUdaj(*this, "textV2", "v_2", "[m.s^-1]", 0)) {
    kit::kresliRozhrani(*this, P, prvniProstredi, druheProstredi);
    kit::softGround(prvni, prvniProstredi);
    cesta1.moveTo(P);
    cesta2.moveTo(P);
    nahore.clip = pole1.clip =
        stage::Rect{-kit::beyond, -kit::beyond, 2 * kit::beyond, kit::beyond + P.y};
    dole.clip = pole2.clip = stage::Rect{-kit::beyond, P.y, 2 * kit::beyond, kit::beyond};
    // Wavelets of the second medium: there is nothing of them in the first one.
    for (Item* vlnka : vlnky.MCvlnaTvorba) vlnka->clip = stage::Rect{-60, 0, 120, 60};
    kit::card(MCskryt.art, karta);
    const std::string jednotka = "* " + stage::text(rychlostZvuku / rychlost) + " [m.s^-1]";
    MCskryt.art.add(stage::formula(jednotka, 13, palette::ink), stage::at(540, 213));
    prvni.art.add(stage::formula("v_1 = 340 [m.s^-1]", 18, palette::ink), stage::at(14, P.y - 32));
    nastaveni();
}

std::vector<Lom::Paprsek> Lom::postavPaprsky() {
    std::vector<Paprsek> vse;
    for (const std::string i : {"1", "2", "3"}) {
        vse.push_back(
            {dole.add("MCvlnoplocha" + i), dole.add("MCkota" + i), dole.add("MCsipka" + i)});
        kit::arrowHead(vse.back().MCsipka.art, lomena);
    }
    return vse;
}

void Lom::nastaveni() {
    alfa = uhel.value();
    rychlost2 = druha.value();
    // The critical angle.
    const double mez = stage::degrees(std::asin(std::min(rychlost / rychlost2, 1.0)));
    MCAM.visible = rychlost2 > rychlost;
    if (MCAM.visible) {
        alfa = std::min(alfa, mez);
        textAM.setText(kit::fixed(1, mez));
    }
    uhel.slider.setRange(0, MCAM.visible ? stage::rounded(mez, 1) + 1 : 90, uhel.value());
    theta = 90 - alfa;
    beta = stage::degrees(std::asin(std::min(std::sin(stage::radians(alfa)) * rychlost2 / rychlost,
                                             1.0)));  // sin alpha / sin beta = v1 / v2
    textV2.setText(stage::text(rychlost2 * rychlostZvuku / rychlost));
    textALFA1.setText(kit::fixed(1, alfa));
    textALFA2.setText(kit::fixed(1, beta));
    prvni.moveTo(0, alfa > 76 ? 44 - P.y : 0);  // a flat ray would run through it
    MCosa1.rotation = -alfa;
    MCosa2.rotation = 180 - beta;
    kit::kresliUhel(MCuhel1, -90, -90 - alfa, "alpha", palette::ink);
    kit::kresliUhel(MCuhel2, 90, 90 - beta, "beta", lomena);

    const double t = stage::radians(theta);
    cesta1.rotation = theta;
    cesta2.rotation = 90 - beta;
    kit::kresliCestu(cesta1, tiku * rychlost, -L, kit::dopadajici);
    cesta2.visible = theta > 0;  // else it only grazes the boundary
    if (cesta2.visible) {
        kit::kresliCestu(cesta2, tiku * rychlost2,
                         -L * std::cos(stage::radians(beta)) / std::sin(t), lomena);
    }
    krok = stage::polar(rychlost, t);
    // From beyond the picture, so that the front's foot meets the boundary after whole ticks.
    MCvlna1.zacni(P - krok * kit::cestaKRozhrani(P, krok, theta));
    MCvlna1.item.rotation = theta;
    vlnky.skryj();
    ukazLom(false);
    oblouk = 0;
    pocet1 = -1;
    odesel = false;
}

void Lom::kresleni() {
    if (odesel) nastaveni();
    MCvlna1.rust(krok);
    MCvlna1.item.moveTo(MCvlna1.item.place() + krok);
    if (theta > 0 && MCvlna1.item.y >= P.y - 1e-9) kresliLom(rychlost2 * ++pocet1);
}

// Wavelet k starts when the front's k-th quarter point meets the boundary.
void Lom::kresliLom(double r1) {
    const double b = stage::radians(beta), posunY = L * std::cos(stage::radians(theta));
    const Point smer{std::sin(b), std::cos(b)};  // of the refracted rays
    oblouk = kit::VlnovyPas::dalsiOblouk(oblouk, krok);
    std::vector<Point> dotyky;  // where the refracted front touches the wavelets
    for (int k = 0; k < 5; ++k) {
        if (k > 0 && MCvlna1.item.y - k * posunY / 4 <= P.y) break;
        const Point stred{P.x + k * L / 4 / std::sin(stage::radians(theta)), P.y};
        const double r = std::max(r1 - (stred.x - P.x) * std::sin(b), 0.0);
        vlnky.ukaz(std::size_t(k), stred, r);
        dotyky.push_back(stred + smer * r);
        if (k == 0 || k == 4 || r == 0) continue;

        const Paprsek& p = paprsky[k - 1];
        for (Item* cast : {&p.MCvlnoplocha, &p.MCkota, &p.MCsipka}) {
            cast->visible = true;
            cast->moveTo(dotyky.back());
            cast->rotation = 90 - beta;
        }
        p.MCkota.pen.clear();
        p.MCkota.pen.line(1.75, lomena).moveTo(-std::min(r, kotaW), 0).lineTo(-6, 0).noLine();
        p.MCvlnoplocha.pen.clear();
        p.MCvlnoplocha.pen.line(1.25, lomena, 0.8).arc(0, 0, oblouk, -90, 90).noLine();
    }
    if (dotyky.size() > 2) kresliCelo(dotyky.front(), dotyky.back());
    const auto pryc = [&](std::size_t k) {
        return dotyky.size() > k && (dotyky[k].y - kotaW * smer.y > size.height ||
                                     dotyky[k].x - kotaW * smer.x > sirkaObrazu);
    };
    odesel = pryc(1) && pryc(3);
    dole.alpha = dotyky.size() > 3 ? vObraze(std::min(dotyky[1].x, dotyky[3].x)) : 1;
}

void Lom::kresliCelo(Point od, Point az) {
    const double delka = distance(od, az);
    for (Item* cast : {&MCcelo0, &MCcelo2}) {
        cast->visible = true;
        cast->moveTo(od);
        cast->rotation = 90 - beta;
        cast->pen.clear();
    }
    MCcelo0.pen.line(2.5, lomena).moveTo(0, 0).lineTo(0, -delka).noLine();
    const stage::Gradient pas{.stops = {{0, lomena, 0}, {1, lomena, 0.3}}, .box = {-50, 0, 50, 1}};
    MCcelo2.pen.fill(pas).rect(-50, -delka, 50, delka).endFill();
}

void Lom::ukazLom(bool ano) {
    MCcelo0.visible = MCcelo2.visible = ano;
    for (const Paprsek& p : paprsky)
        p.MCvlnoplocha.visible = p.MCkota.visible = p.MCsipka.visible = ano;
}

}  // namespace

const stage::Registration here = stage::simulation<Lom>("kv_lom_vlneni");

}  // namespace kv_lom_vlneni
