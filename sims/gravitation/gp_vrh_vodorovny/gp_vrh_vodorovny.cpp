// A horizontal throw at a target that lies lower.
#include <algorithm>
#include <cmath>

#include "sims/gravitation/common/slingshot.h"
#include "stage/numbers.h"

namespace gp_vrh_vodorovny {
namespace {

using stage::Point;
using stage::rounded;
namespace palette = stage::palette;

constexpr double dopadY = 360;  // px: a shot lands below it
constexpr double pata = 350;    // px: what the pillar stands on
constexpr int klid = 25;        // the frame on which thrower and shot wait

class VrhVodorovny : public kit::Slingshot {
public:
    VrhVodorovny();

private:
    void Nastav_x(double d);
    void Nastav_y(double h);
    void NastavitHodnoty();
    void vypocitej_vysku();  // from which the throw hits
    void udelatStopy(bool znovuMisto) override;
    void posunStrely() override;
    void let() override { strela.goTo(klid); }
    Point start() const override { return {double(startx), double(starty)}; }
    // x = v0 t, y = -g t^2 / 2
    double x(double t) const { return rychlost * t; }
    double y(double t) const { return -zrychleni * t * t / 2; }
    Point naScene(double t) const { return {startx + x(t) * nasx, starty - y(t) * nasy}; }
    void zmena() { udelatStopy(true); }

    unsigned startx = 0, starty = 0, maxx = 0, maxy = 0;  // px
    double nasx = 1, nasy = 1;                            // px a metre
    double vyska = 5;                                     // m
    double rychlost = 20;                                 // m/s
    double zrychleni = 10;                                // m/s2
    double vzdalenost = 20;                               // m

    stage::Text &lvpuv = given("lvpuv", "v_0", "[m/s]", 0, 0), &lvpuvKM = givenKmh("lvpuvKM", 0, 1),
                &lg = given("lg", "g", "[m/s^2]", 0, 2),
                &lvyska = given("lvyska", "h", "[m]", 1, 0), &ls = given("ls", "d", "[m]", 1, 1);
    stage::Text &lcas = measured("lcas", "t", "[s]", 1, 2, palette::ink),
                &lx = measured("lx", "x", "[m]", 2, 0, palette::position),
                &ly = measured("ly", "y", "[m]", 2, 1, palette::energy),
                &lh = measured("lh", "h + y", "[m]", 2, 2, palette::ink),
                &lvx = measured("lvx", "v_x", "[m/s]", 3, 0, palette::position),
                &lvy = measured("lvy", "[|]v_y[|]", "[m/s]", 3, 1, palette::energy),
                &lv = measured("lv", "v", "[m/s]", 3, 2, palette::velocity);

    kit::Pair MRychlost{*this,
                        {"MRychlostS", "MRychlost"},
                        {.minimum = 0, .maximum = 50, .value = 20, .step = 0.1},
                        place(0, 0, "v_0", "[m/s]"),
                        [this] { zmena(); }};
    kit::Pair MVyska{*this,
                     {"MVyskaS", "MVyska"},
                     {.minimum = 1, .maximum = 99, .value = 5},
                     place(1, 0, "h", "[m]"),
                     [this] { zmena(); }};
    kit::Pair MZrychleni{*this,
                         {"MZrychleniS", "MZrychleni"},
                         {.minimum = 1, .maximum = 100, .value = 10, .step = 0.1},
                         place(0, 1, "g", "[m/s^2]"),
                         [this] { zmena(); }};
    kit::Pair MVzdalenost{*this,
                          {"MVzdalenostS", "MVzdalenost"},
                          {.minimum = 1, .maximum = 100, .value = 20},
                          place(1, 1, "d", "[m]"),
                          [this] { zmena(); }};
};

VrhVodorovny::VrhVodorovny()
    : Slingshot({.horizon = 338, .ground = pata, .shot = "Strela", .impact = klid}) {
    pairs = {&MRychlost, &MVyska, &MZrychleni, &MVzdalenost};
    Hazi.goTo(klid);
    strela.goTo(klid);
    Nastav_x(MVzdalenost.value());
    Nastav_y(MVyska.value());
    vypocitej_vysku();
    begin({{"x = v_0 t", palette::position},
           {"y = - {1}/{2} g t^2", palette::energy},
           {"v_x = v_0", palette::position},
           {"[|]v_y[|] = g t", palette::energy}});
}

// The farther the target, the farther to the left he stands; from 11 m on by the logarithm.
void VrhVodorovny::Nastav_x(double d) {
    startx = d <= 10     ? unsigned(cil.x - cil.x * d / 20)
             : d <= 1000 ? unsigned(cil.x * (3 - std::log10(d)) / 8)
                         : 0;
    maxx = unsigned(cil.x) - startx;
    nasx = maxx / d;
    Hazi.standAt(start(), pata);
    strela.moveTo(start());
}

void VrhVodorovny::Nastav_y(double h) {
    starty = h <= 5     ? unsigned(cil.y - cil.y * h / 10)
             : h <= 500 ? unsigned(50 - 49.75 * std::log10(h / 500))
                        : 50;
    maxy = unsigned(cil.y) - starty;
    nasy = maxy / h;
    Hazi.standAt(start(), pata);
    strela.moveTo(start());
}

void VrhVodorovny::vypocitej_vysku() {
    const double t = MVzdalenost.value() / MRychlost.value();
    MVyska.stepper.setValue(MZrychleni.value() / 2 * (t * t));
}

void VrhVodorovny::NastavitHodnoty() {
    vyska = MVyska.value();
    rychlost = MRychlost.value();
    zrychleni = MZrychleni.value();
    vzdalenost = MVzdalenost.value();
    lvyska.setText(stage::text(vyska));
    lvpuv.setText(stage::text(rychlost));
    lvpuvKM.setText(stage::text(rounded(3.6 * rychlost, 1)));
    lg.setText(stage::text(zrychleni));
    ls.setText(stage::text(vzdalenost));
}

void VrhVodorovny::udelatStopy(bool znovuMisto) {
    odstranitStopy();
    NastavitHodnoty();
    if (znovuMisto) {
        Nastav_x(vzdalenost);
        Nastav_y(vyska);
        odstranitStopy();  // the line begins at the new place
    }
    const double dolu = std::sqrt((oknoy - starty) / (zrychleni / 2 * nasy));
    const double vpravo = rychlost > 0 ? (oknox - startx) / (rychlost * nasx) : dolu;
    const double T = std::min(vpravo, dolu);
    const double n = 50 * std::hypot(oknox - startx, oknoy - starty) / 700;
    double t = 0;
    for (int k = 1; k - 1 < n; ++k) {
        t += T / n;
        addDot(naScene(t));
    }
}

void VrhVodorovny::posunStrely() {
    const double vx = rounded(rychlost, 1), vy = rounded(zrychleni * cas, 1),
                 dolu = rounded(y(cas), 1);
    lcas.setText(stage::text(rounded(cas, 1)));
    lx.setText(stage::text(rounded(x(cas), 1)));
    ly.setText(stage::text(dolu));
    lvx.setText(stage::text(vx));
    lvy.setText(stage::text(vy));
    lv.setText(stage::text(rounded(std::sqrt(vx * vx + vy * vy), 1)));
    lh.setText(stage::text(rounded(vyska + dolu, 1)));
    strela.moveTo(naScene(cas));
    // Along the path as it is drawn; without speed straight down.
    strela.rotation =
        rychlost > 0 ? rounded(stage::degrees(std::atan(vy * nasy / (vx * nasx))), 1) : 90;
    if (zasahnout && zasah()) {
        strela.moveTo(cil);
        lh.setText("0");
        lx.setText(stage::text(vzdalenost));
        ly.setText(stage::text(-vyska));
        dopad();
    }
    pred = strela.place();
    // A metre down is longer or shorter than one across: the velocity lies along the drawn path.
    udelatvektory(vx, -vy * nasy / nasx, rychlost);
    if (zasahnout && strela.y > dopadY) dopad();
}

const stage::Registration here = stage::simulation<VrhVodorovny>("gp_vrh_vodorovny");

}  // namespace
}  // namespace gp_vrh_vodorovny
