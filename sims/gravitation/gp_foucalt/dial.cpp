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
Point3 CdialFoucalt::toView(const globalniFoucalt& state, Point3 p) const {
    const Point3 onAxis = kit::turnedX(p, where.latitude - 90);
    const Point3 onGlobe = kit::turnedZ(onAxis, state.otocenoZ - where.longitude - 90);
    return kit::turnedX(onGlobe, state.otocenoX);
}

double CdialFoucalt::tocime(globalniFoucalt& state) {
    const auto toView = [&](Point3 p) { return this->toView(state, p); };
    const auto flat = [](Point3 p) { return Point{p.x, p.y}; };

    if (!state.ZMENA || !state.nakresleno) {
        state.nakresleno = true;
        const auto rim = [&](int degree) {
            const double a = stage::radians(degree);
            return flat(
                toView({polomerDial * std::cos(a), polomerDial * std::sin(a), polomerZeme}));
        };
        std::vector<Point> circle;
        for (int degree = 0; degree < 360; degree += 4) circle.push_back(rim(degree));
        dial.pen.clear();
        dial.pen.line(1).fill(0x888888).polygon(circle).endFill();
        dial.pen.line(1, 0x999999).polyline({rim(0), rim(180)});
        dial.pen.polyline({rim(90), rim(270)}).noLine();
    }

    // The pendulum hangs from a point above the place; s and q say how far aside and how far down
    // its tip is, as parts of its length.
    const double s = polomerDial * state.displacement() / delkaKyvadla;
    const double q = std::sqrt(1 - s * s);
    const auto onPendulum = [&](double share) {
        const double l = share * delkaKyvadla;
        return flat(toView({-l * s * std::cos(state.STOCENI), -l * s * std::sin(state.STOCENI),
                            polomerZeme + delkaKyvadla - l * q}));
    };
    const Point hook = onPendulum(0), end = onPendulum(threadEnd);
    snura.pen.clear();
    snura.pen.line(1, 0xFFFFFF).fill(0xFFFFFF).circle(hook, 2).endFill();
    snura.pen.polyline({hook, end}).noLine();
    koule.moveTo(onPendulum(bobMiddle));
    snuraKoule.pen.clear();
    snuraKoule.pen.line(1, 0xFF0000).polyline({onPendulum(tipStart), onPendulum(1)}).noLine();

    return toView({0, 0, polomerZeme}).z;
}

void CdialFoucalt::arrange(bool isNear) {
    if (isNear) {
        setOrder({&dial, &snuraKoule, &koule, &snura});
    } else {
        setOrder({&snura, &koule, &snuraKoule, &dial});
    }
}

}  // namespace gp_foucalt
