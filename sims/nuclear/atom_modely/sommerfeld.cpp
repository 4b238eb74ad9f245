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
struct Ellipse {
    int n, k;      // its two quantum numbers
    double tilt;   // degrees about x
    double phase;  // rad: where its electrons begin
    stage::Colour colour;

    double semiMinor() const { return n * k * a0; }  // px
    double semiMajor() const { return n * n * a0; }  // px
    double focus() const {                           // px from the middle
        return stage::rounded(std::sqrt(semiMajor() * semiMajor() - semiMinor() * semiMinor()));
    }
};
constexpr double third = 2 * stage::pi / 3;
constexpr std::array<Ellipse, 6> ellipses{{{1, 1, 0, 0, 0xFF9999},
                                           {2, 2, 0, stage::pi / 2, 0x00FF00},
                                           {2, 1, 0, 0, 0x00FF00},
                                           {2, 1, 120, third, 0x00FF00},
                                           {2, 1, -120, 2 * third, 0x00FF00},
                                           {3, 3, 0, stage::pi / 4, 0x00CCFF}}};

}  // namespace

Sommerfeld::Sommerfeld(stage::Item& scene)
    : layers(scene, "S", int(ellipses.size()), numbers(10), 11) {
    const auto addCaption = [&scene](const char* name) {
        stage::Item& item = scene.add(name);
        item.finger = stage::Finger::through;
        item.x = 238;
        item.art.fill(0x14202E, 0.8).roundRect(-6, -11, 45, 22, 6).endFill();
        item.art.add(stage::formula("n = 2", 15, 0x9CFF9C), stage::at(0, -10));
        return &item;
    };
    MCpopisS1 = addCaption("MCpopisS1");
    MCpopisS2 = addCaption("MCpopisS2");
}

void Sommerfeld::enter() {
    rotaceY2 = -10;
    casyS.fill(0);
    nakresliTrajektorieS();
}

Point3 Sommerfeld::point(int orbit, double u) const {
    const Ellipse& e = ellipses[orbit];
    const Point3 inPlane{e.semiMinor() * std::cos(u), e.semiMajor() * std::sin(u) + e.focus(), 0};
    return kit::turnedY(kit::turnedX(inPlane, e.tilt), rotaceY2);
}

void Sommerfeld::nakresliTrajektorieS() {
    MCpopisS1->y = stage::onLine(rotaceY2, {0, 15}, {-90, 125});
    MCpopisS2->y = 400 - MCpopisS1->y;
    for (int k = 0; k < int(ellipses.size()); ++k) {
        std::vector<Point3> points;
        for (int i = 0; i < 64; ++i) points.push_back(point(k, 0.1 * i));
        layers.MCpaprsek[k].clear();
        layers.MCpaprsek[k].drawOrbit(points, ellipses[k].colour);
    }
}

// The nearer an electron is to the nucleus, the faster it runs.
void Sommerfeld::nakresliS() {
    for (int i = 0; i < int(casyS.size()); ++i) {
        const int k = i / 2;
        double& cas = casyS[i];
        const double u = cas + (i % 2 ? stage::pi : 0) + ellipses[k].phase;
        const Point3 p = point(k, u);
        const double fromNucleus = std::hypot(p.x, p.y, p.z);  // px
        cas = std::fmod(cas + rychlost / fromNucleus * prirustek, 2 * stage::pi);
        layers.MCelektron[i].show(p, liesNear(p));
    }
}

void Sommerfeld::sliderChangedS(double value) {
    rotaceY2 = stage::cut(value);
    nakresliTrajektorieS();
}

}  // namespace atom_modely
