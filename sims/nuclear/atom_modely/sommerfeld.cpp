#include <cmath>

#include "sims/nuclear/atom_modely/models.h"
#include "stage/formula.h"
#include "stage/numbers.h"

namespace atom_modely {

using kit::Point3;

namespace {

constexpr double a0 = 30;         // px
constexpr double rychlost = 300;  // px/s: on a circle

// An ellipse with the nucleus at a focus.
struct Elipsa {
    int n, k;       // its two quantum numbers
    double naklon;  // degrees about x
    double faze;    // rad: where its electrons begin
    stage::Colour barva;

    double A() const { return n * k * a0; }  // px: half its short axis
    double B() const { return n * n * a0; }  // px: half its long axis
    double E() const { return stage::rounded(std::sqrt(B() * B() - A() * A())); }
};
constexpr double tretina = 2 * stage::pi / 3;
constexpr std::array<Elipsa, 6> elipsy{{{1, 1, 0, 0, 0xFF9999},
                                        {2, 2, 0, stage::pi / 2, 0x00FF00},
                                        {2, 1, 0, 0, 0x00FF00},
                                        {2, 1, 120, tretina, 0x00FF00},
                                        {2, 1, -120, 2 * tretina, 0x00FF00},
                                        {3, 3, 0, stage::pi / 4, 0x00CCFF}}};

}  // namespace

Sommerfeld::Sommerfeld(stage::Item& scena) : vrstvy(scena, "S", int(elipsy.size()), cisla(10), 11) {
    const auto popis = [&scena](const char* jmeno) {
        stage::Item& item = scena.add(jmeno);
        item.finger = stage::Finger::through;
        item.x = 238;
        item.art.fill(0x14202E, 0.8).roundRect(-6, -11, 45, 22, 6).endFill();
        item.art.add(stage::formula("n = 2", 15, 0x9CFF9C), stage::at(0, -10));
        return &item;
    };
    MCpopisS1 = popis("MCpopisS1");
    MCpopisS2 = popis("MCpopisS2");
}

void Sommerfeld::vstup() {
    rotaceY2 = -10;
    casyS.fill(0);
    nakresliTrajektorieS();
}

Point3 Sommerfeld::bod(int draha, double u) const {
    const Elipsa& e = elipsy[draha];
    const Point3 vRovine{e.A() * std::cos(u), e.B() * std::sin(u) + e.E(), 0};
    return kit::turnedY(kit::turnedX(vRovine, e.naklon), rotaceY2);
}

void Sommerfeld::nakresliTrajektorieS() {
    MCpopisS1->y = 15 - 1.2222 * rotaceY2;
    MCpopisS2->y = 400 - MCpopisS1->y;
    for (int k = 0; k < int(elipsy.size()); ++k) {
        std::vector<Point3> body;
        for (int i = 0; i < 64; ++i) body.push_back(bod(k, 0.1 * i));
        vrstvy.MCpaprsek[k].vymaz();
        vrstvy.MCpaprsek[k].draha(body, elipsy[k].barva);
    }
}

// The nearer an electron is to the nucleus, the faster it runs.
void Sommerfeld::nakresliS() {
    for (int i = 0; i < int(casyS.size()); ++i) {
        const int k = i / 2;
        const Elipsa& e = elipsy[k];
        double& cas = casyS[i];
        const double u = cas + (i % 2 ? stage::pi : 0) + e.faze;
        const double odJadra = std::hypot(e.A() * std::cos(u), e.B() * std::sin(u) + e.E());  // px
        cas = std::fmod(cas + rychlost / odJadra * prirustek, 2 * stage::pi);
        const Point3 p = bod(k, u);
        vrstvy.MCelektron[i].ukaz(p, blizko(p));
    }
}

void Sommerfeld::sliderChangedS(double hodnota) {
    rotaceY2 = stage::cut(hodnota);
    nakresliS();
    nakresliTrajektorieS();
}

}  // namespace atom_modely
