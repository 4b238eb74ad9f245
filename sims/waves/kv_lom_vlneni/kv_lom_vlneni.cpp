// Refraction of a plane wave by Huygens: wherever its front meets the boundary a wavelet starts,
// and grows at the speed of the second medium. The refracted front touches them all.
#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/number_text.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "sims/waves/common/plane_wave.h"
#include "stage/formula.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace kv_lom_vlneni {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr double rychlost = 5;          // px a tick: in the first medium
constexpr double rychlostZvuku = 340;   // m/s: the same
constexpr Point P{270, kit::rozhrani};  // where the front's foot meets the boundary
constexpr double kotaW = 54;            // px: the longest arrow
constexpr double L = kit::delkaCela;

class Lom : public stage::Module {
public:
    Lom();

private:
    void nastaveni();
    void kresleni();
    void kresliLom(double r1);

    double alfa = 30, theta = 60, beta = 0, rychlost2 = 3;  // degrees; px a tick
    Point krok;                                             // px a tick: of the incident band
    int pocet1 = -1;                                        // ticks since the first wavelet started
    bool odesel = false;  // the refracted front has left the picture

    Item &osa1 = kit::pridejOsu(*this, "MCosa1", P), &osa2 = kit::pridejOsu(*this, "MCosa2", P);
    kit::Vlnky vlnky{*this, 0xD64541};
    Item& nahore = add("nahore");  // the first medium: the incident wave ends with it
    kit::VlnovyPas MCvlna1{nahore, "MCvlna1", false};
    Item& MCcelo0 = add("MCcelo0");  // the refracted front with its rays
    Item &zakryt = add("MCskryt"), &MCAM = add("MCAM");
    stage::Text &textAM, &textALFA1, &textALFA2, &textV2;
    kit::Pair uhel{
        *this, "1", {0, 90, 30, 1, 0.1}, kit::vSloupci(32, "alpha", "°"), [this] { nastaveni(); }};
    kit::Pair druha{
        *this, "2", {10, 100, 30, 10}, kit::vSloupci(150, "v_2", ""), [this] { nastaveni(); }};
    kit::ModelRun beh{*this, {502, 350}, [this] { nastaveni(); }, [this] { kresleni(); }, 36, true};
};

Lom::Lom()
    : Module({640, 400}),
      textAM(kit::addValue(MCAM, "textAM", "alpha_m", "°", 0, 0, {.size = 17, .colour = 0xD64541})),
      textALFA1(kit::addValue(*this, "textALFA1", "alpha", "°", 510, 104, {.size = 18})),
      textALFA2(kit::addValue(*this, "textALFA2", "beta", "°", 510, 272,
                              {.size = 18, .colour = 0xD64541})),
      textV2(kit::addValue(*this, "textV2", "v_2", "[m.s^-1]", 510, 246,
                           {.size = 16, .colour = 0xD64541})) {
    kit::kresliRozhrani(art, P.x, 0xEFF6FC, 0xD5E6F2);
    nahore.clip = stage::Rect{0, 0, 500, P.y};
    zakryt.art.fill(palette::paper).rect(500, 0, 140, 400).endFill();
    zakryt.art.add(stage::formula("v_1 = 340 [m.s^-1]", 16, palette::ink), stage::at(510, 222));
    MCAM.moveTo(510, 302);
    nastaveni();
}

void Lom::nastaveni() {
    alfa = uhel.value();
    rychlost2 = druha.value();
    const double mez =
        stage::degrees(std::asin(std::min(rychlost / rychlost2, 1.0)));  // the critical angle
    MCAM.visible = rychlost2 > rychlost;
    if (MCAM.visible) {
        alfa = std::min(alfa, mez);
        textAM.setText(kit::desetiny1(stage::rounded(mez * 10) / 10));
    }
    uhel.slider.setRange(0, MCAM.visible ? stage::rounded(mez * 10) / 10 + 1 : 90,
                         uhel.slider.value());
    theta = 90 - alfa;
    beta = stage::degrees(std::asin(std::min(std::sin(stage::radians(alfa)) * rychlost2 / rychlost,
                                             1.0)));  // sin alpha / sin beta = v1 / v2
    textV2.setText(stage::text(rychlost2 * rychlostZvuku / rychlost));
    textALFA1.setText(kit::desetiny1(stage::rounded(alfa * 10) / 10));
    textALFA2.setText(kit::desetiny1(stage::rounded(beta * 10) / 10));
    osa1.rotation = -alfa;
    osa2.rotation = 180 - beta;

    const double t = stage::radians(theta);
    krok = Point{std::cos(t), std::sin(t)} * rychlost;
    // From beyond the picture, so that the front's foot meets the boundary after whole ticks.
    MCvlna1.item.moveTo(P - krok * kit::cestaKRozhrani(P, krok, theta));
    MCvlna1.item.rotation = theta;
    vlnky.skryj();
    MCcelo0.pen.clear();
    pocet1 = -1;
    odesel = false;
}

void Lom::kresleni() {
    if (odesel) nastaveni();
    MCvlna1.rust(std::sqrt(krok.x * krok.x + krok.y * krok.y / 4));
    MCvlna1.item.moveTo(MCvlna1.item.place() + krok);
    if (theta > 0 && MCvlna1.item.y >= P.y - 1e-9) kresliLom(rychlost2 * ++pocet1);
}

// Wavelet k starts when the front's k-th quarter point meets the boundary.
void Lom::kresliLom(double r1) {
    const double b = stage::radians(beta), posunY = L * std::cos(stage::radians(theta));
    const Point smer{std::sin(b), std::cos(b)};  // of the refracted rays
    stage::Drawing& d = MCcelo0.pen;
    d.clear();
    std::vector<Point> dotyky;  // where the refracted front touches the wavelets
    for (int k = 0; k < 5; ++k) {
        if (k > 0 && MCvlna1.item.y - k * posunY / 4 <= P.y) break;
        const Point stred{P.x + k * L / 4 / std::sin(stage::radians(theta)), P.y};
        const double r = std::max(r1 - (stred.x - P.x) * std::sin(b), 0.0);
        vlnky.ukaz(std::size_t(k), stred, r);
        dotyky.push_back(stred + smer * r);
        if (k > 0 && k < 4 && r > 0)
            kit::arrow(d, dotyky.back() - smer * std::min(r, kotaW), dotyky.back(), 0xD64541, 1.5);
    }
    if (dotyky.size() > 2) d.line(2.5, 0xD64541).polyline({dotyky.front(), dotyky.back()}).noLine();
    const auto pryc = [&](std::size_t k) {
        return dotyky.size() > k &&
               (dotyky[k].y - kotaW * smer.y > 400 || dotyky[k].x - kotaW * smer.x > 500);
    };
    odesel = pryc(1) && pryc(3);
}

}  // namespace

const stage::Registration here = stage::simulation<Lom>("kv_lom_vlneni");

}  // namespace kv_lom_vlneni
