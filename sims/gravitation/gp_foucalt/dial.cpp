#include "sims/gravitation/gp_foucalt/dial.h"

#include <cmath>
#include <vector>

#include "common/art.h"

namespace gp_foucalt {

using kit::Point3;
using stage::Drawing;
using stage::Point;

CdialFoucalt::CdialFoucalt()
    : dial(add("dial")), snuraKoule(add("snuraKoule")), koule(add("koule")), snura(add("snura")) {
    dial.alpha = 0.8;
    kit::ball(koule.art, 0, 0, polomerKoule, stage::palette::brass);
}

// From a frame at the Earth's centre whose z axis runs up through the place, x to the east and y to
// the south there, to the view.
Point3 CdialFoucalt::naScene(const globalniFoucalt& stav, Point3 p) const {
    const Point3 vOse = kit::turnedX(p, misto.sirka - 90);
    const Point3 naGlobu = kit::turnedZ(vOse, stav.otocenoZ - misto.delka - 90);
    return kit::turnedX(naGlobu, stav.otocenoX);
}

void CdialFoucalt::roste(const globalniFoucalt& stav, double dil) {
    const Point3 odkud = naScene(stav, {0, 0, polomerZeme});
    setScale(dil);
    moveTo(Point{odkud.x, odkud.y} * (1 - dil));
}

double CdialFoucalt::tocime(globalniFoucalt& stav) {
    const auto naScene = [&](Point3 p) { return this->naScene(stav, p); };
    const auto bod = [](Point3 p) { return Point{p.x, p.y}; };

    if (!stav.ZMENA || !stav.nakresleno) {
        stav.nakresleno = true;
        const auto okraj = [&](int stupen) {
            const double a = stage::radians(stupen);
            return bod(
                naScene({polomerDial * std::cos(a), polomerDial * std::sin(a), polomerZeme}));
        };
        std::vector<Point> kruh;
        for (int stupen = 0; stupen < 360; stupen += 4) kruh.push_back(okraj(stupen));
        dial.pen.clear();
        dial.pen.line(1).fill(0x888888).polygon(kruh).endFill();
        dial.pen.line(1, 0x999999).polyline({okraj(0), okraj(180)});
        dial.pen.polyline({okraj(90), okraj(270)}).noLine();
    }

    // It hangs from a point above the place; s and q say how far aside and how far down it is.
    const double s = polomerDial * stav.vychylka() / delkaKyvadla;
    const double q = std::sqrt(1 - s * s);
    const auto naKyvadle = [&](double dil) {
        const double l = dil * delkaKyvadla;
        return bod(naScene({-l * s * std::cos(stav.STOCENI), -l * s * std::sin(stav.STOCENI),
                            polomerZeme + delkaKyvadla - l * q}));
    };
    const Point zaves = naKyvadle(0), konec = naKyvadle(konecSnury);
    snura.pen.clear();
    snura.pen.line(1, 0xFFFFFF).fill(0xFFFFFF).circle(zaves, 2).endFill();
    snura.pen.polyline({zaves, konec}).noLine();
    koule.moveTo(naKyvadle(stredKoule));
    snuraKoule.pen.clear();
    snuraKoule.pen.line(1, 0xFF0000).polyline({naKyvadle(zacatekHrotu), naKyvadle(1)}).noLine();

    return naScene({0, 0, polomerZeme}).z;
}

void CdialFoucalt::nastavPoradi(bool vpredu) {
    if (vpredu) {
        setOrder({&dial, &snuraKoule, &koule, &snura});
    } else {
        setOrder({&snura, &koule, &snuraKoule, &dial});
    }
}

}  // namespace gp_foucalt
