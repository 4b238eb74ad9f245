// An oblique throw at a target as high as the thrower's hand.
#include <algorithm>
#include <cmath>

#include "sims/gravitation/common/slingshot.h"
#include "stage/numbers.h"

namespace gp_vrh_sikmy2 {
namespace {

using stage::Point;
using stage::rounded;
namespace palette = stage::palette;

// x = v0 t cos alpha, y = v0 t sin alpha - g t^2 / 2
struct Throw {
    double rychlostx = 0, rychlosty = 0;  // m/s, at the start
    double g = 10;                        // m/s2
    double x(double t) const { return rychlostx * t; }
    double y(double t) const { return rychlosty * t - g * t * t / 2; }
    double vy(double t) const { return rychlosty - g * t; }
    // When it has fallen so far below the start.
    double falls(double depth) const {
        return (2 * rychlosty + std::sqrt(4 * rychlosty * rychlosty + 8 * g * depth)) / (2 * g);
    }
};

constexpr double startx = 27, starty = 299, maxx = 516;  // px
constexpr double zem = 390;                              // px: a shot lands below it

class VrhSikmy2 : public kit::Slingshot {
public:
    VrhSikmy2();

private:
    void NastavitHodnoty();
    void vypocitej_rychlost();  // that hits the target
    void udelatStopy(bool) override;
    void posunStrely() override;
    void let() override { strela.goPlay(1); }
    Point start() const override { return {startx, starty}; }
    Point naScene(double t) const { return {startx + vrh.x(t) * nasx, starty - vrh.y(t) * nasy}; }
    void ukazSmer(double vyy);
    void zmena() { udelatStopy(true); }

    Throw vrh;
    double vpuvv = 0;           // m/s
    double nasx = 1, nasy = 1;  // px a metre

    stage::Text &lvpuv = given("lvpuv", "v_0", "[m/s]", 0, 0), &lvpuvKM = givenKmh("lvpuvKM", 0, 1),
                &lg = given("lg", "g", "[m/s^2]", 0, 2),
                &lalfa = given("lalfa", "alpha", "°", 1, 0), &ls = given("ls", "d", "[m]", 1, 1);
    stage::Text &lcas = measured("lcas", "t", "[s]", 1, 2, palette::ink),
                &lx = measured("lx", "x", "[m]", 2, 0, palette::position),
                &ly = measured("ly", "y", "[m]", 2, 1, palette::energy),
                &la = measured("la", "phi", "°", 2, 2, palette::velocity),
                &lvx = measured("lvx", "v_x", "[m/s]", 3, 0, palette::position),
                &lvy = measured("lvy", "v_y", "[m/s]", 3, 1, palette::energy),
                &lv = measured("lv", "v", "[m/s]", 3, 2, palette::velocity);

    kit::Pair rychlost{*this,
                       {"MRychlostS", "MRychlost"},
                       {.minimum = 0, .maximum = 50, .value = 14.1, .step = 0.1},
                       place(0, 0, "v_0", "[m/s]"),
                       [this] { zmena(); }};
    kit::Pair uhel{*this,
                   {"MUhelS", "MUhel"},
                   {.minimum = 1, .maximum = 89, .value = 45, .step = 0.1},
                   place(1, 0, "alpha", "°"),
                   [this] { zmena(); }};
    kit::Pair zrychleni{*this,
                        {"MZrychleniS", "MZrychleni"},
                        {.minimum = 1, .maximum = 100, .value = 10, .step = 0.1},
                        place(0, 1, "g", "[m/s^2]"),
                        [this] { zmena(); }};
    kit::Pair vzdalenost{*this,
                         {"MVzdalenostS", "MVzdalenost"},
                         {.minimum = 1, .maximum = 100, .value = 20},
                         place(1, 1, "d", "[m]"),
                         [this] { zmena(); }};
};

VrhSikmy2::VrhSikmy2() : Slingshot({.horizon = 368, .ground = 386, .shot = "strela", .impact = 9}) {
    pairs = {&rychlost, &uhel, &zrychleni, &vzdalenost};
    Hazi.standAt(start(), 386);
    vypocitej_rychlost();
    begin({{"x = v_0 t cos alpha", palette::position},
           {"y = v_0 t sin alpha - {1}/{2} g t^2", palette::energy},
           {"v_x = v_0 cos alpha", palette::position},
           {"v_y = v_0 sin alpha - g t", palette::energy}},
          start());
}

void VrhSikmy2::vypocitej_rychlost() {
    const double alfa = stage::radians(uhel.value());
    rychlost.stepper.setValue(
        std::sqrt(vzdalenost.value() * zrychleni.value() / (2 * std::sin(alfa) * std::cos(alfa))));
}

void VrhSikmy2::NastavitHodnoty() {
    const double alfa = stage::radians(uhel.value()), d = vzdalenost.value();
    vpuvv = rychlost.value();
    vrh = {vpuvv * std::cos(alfa), vpuvv * std::sin(alfa), zrychleni.value()};
    lalfa.setText(stage::text(uhel.value()));
    lvpuv.setText(stage::text(vpuvv));
    lvpuvKM.setText(stage::text(rounded(3.6 * vpuvv, 1)));
    lg.setText(stage::text(vrh.g));
    ls.setText(stage::text(d));
    nasx = maxx / d;
    nasy = starty / (2 * d / 3);
}

void VrhSikmy2::udelatStopy(bool) {
    odstranitStopy();
    NastavitHodnoty();
    const double dolu = vrh.falls((oknoy - starty) / nasy);
    const double vpravo = vpuvv > 0 ? (oknox - startx) / (nasx * vrh.rychlostx) : dolu;
    const double T = std::min(vpravo, dolu);
    const double L = std::hypot(vrh.x(T), vrh.y(T)) * nasx;
    const int n = int(std::clamp(stage::rounded(L / 6), 10.0, 100.0));
    double t = 0;
    for (int k = 1; k <= n; ++k) {
        t += T / n;
        addDot(naScene(t));
    }
}

void VrhSikmy2::posunStrely() {
    const double vxx = rounded(vrh.rychlostx, 1), vyy = rounded(vrh.vy(cas), 1);
    const double vv = rounded(std::sqrt(vxx * vxx + vyy * vyy), 1);
    lcas.setText(stage::text(rounded(cas, 1)));
    lx.setText(stage::text(rounded(vrh.x(cas), 1)));
    ly.setText(stage::text(rounded(vrh.y(cas), 1)));
    lvx.setText(stage::text(vxx));
    lvy.setText(stage::text(vyy));
    lv.setText(stage::text(vv));
    ukazSmer(vyy);
    strela.moveTo(naScene(cas));
    if (zasahnout && zasah()) {
        strela.moveTo(cil);
        lx.setText(ls.text());
        ly.setText("0");
        lv.setText(lvpuv.text());
        la.setText(stage::text(rounded(360 - uhel.value(), 1)));
        dopad();
        guma.play();
    }
    pred = strela.place();
    udelatvektory(vxx, vyy, vpuvv);
    if (zasahnout && strela.y > zem) dopad();
}

// From the right against the clock; level while v_y reads 0.
void VrhSikmy2::ukazSmer(double vyy) {
    const double smer = vyy == 0 ? 0 : stage::degrees(std::atan2(vrh.vy(cas), vrh.rychlostx));
    la.setText(stage::text(rounded(smer < 0 ? smer + 360 : smer, 1)));
}

const stage::Registration here = stage::simulation<VrhSikmy2>("gp_vrh_sikmy2");

}  // namespace
}  // namespace gp_vrh_sikmy2
