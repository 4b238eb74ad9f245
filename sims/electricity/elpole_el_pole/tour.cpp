#include "sims/electricity/elpole_el_pole/tour.h"

#include <cmath>

#include "common/person.h"
#include "stage/device.h"

namespace elpole_el_pole {

using stage::Point;

namespace {

constexpr double maxR = 60;       // px: the circle around the charge
constexpr int MaxdoRohu = 40;     // frames: the way through the charge
constexpr int MaxdoKola = 15;     // frames: half a turn
constexpr int maxCekat = 6;       // frames: a rest
constexpr double nearEnough = 1;  // px: so near it is there

}  // namespace

Tour::Tour(stage::Item& scene, Controls controls)
    : controls(std::move(controls)),
      mys(scene.add<stage::Film>("mys", 1, stage::Film::Draw{}, false)),
      everyFrame(scene, [this] { steps.frame(); }) {
    mys.label(1, "1");
    kit::pointingHand(mys.art, 48);
    everyFrame.start();
}

void Tour::tlacitkoKlikHelp(Point from) {
    pointer.show(from);
    prepareSteps();
}

void Tour::prepareSteps() {
    steps = kit::Steps(kit::Steps::Next::atOnce);
    const auto walk = [this](Point target, double divisor) {
        steps.until([=, this] { return pointer.glide(target, divisor, nearEnough); });
    };

    // The ring goes through the charge to the other side, and once around it.
    const Point ringPlace = controls.kolecko.place();
    const double distance = stage::distance(ringPlace, controls.charge);
    Point farSide;
    if (distance > 0) {
        farSide = controls.charge - (ringPlace - controls.charge) * (maxR / distance);
    } else {
        const double u = maxR * (2 * stage::random() - 1);
        farSide = controls.charge + Point{u, std::sqrt(maxR * maxR - u * u)};
    }
    walk(ringPlace, 4);
    DoRohu(farSide);
    steps.wait(maxCekat);
    DoKolecka(farSide);

    walk(controls.charge, 6);
    for (int i = 0; i < 2; ++i) {  // the other sign and back
        steps.once(controls.Naboje);
        steps.wait(maxCekat);
    }

    walk(controls.knob.place(), 10);
    steps.wait(maxCekat);
    MysKposun(controls.knobRight);
    MysKposun(controls.knobLeft);

    walk(controls.clearButton, 5);
    steps.until([this] { return !controls.removeLast(); });
    steps.once([this] { pointer.hide(); });
}

void Tour::carryRing(Point to, bool leavesArrow) {
    mys.moveTo(to);
    controls.kolecko.moveTo(to);
    controls.pohybKolecka(leavesArrow);
}

void Tour::DoRohu(Point farSide) {
    const Point step = (farSide - controls.kolecko.place()) * (1.0 / MaxdoRohu);
    steps.until([=, this, frame = 0]() mutable {
        if (frame++ == MaxdoRohu) return true;
        carryRing(mys.place() + step, false);
        return false;
    });
}

void Tour::DoKolecka(Point farSide) {
    const double start =
        std::atan2(farSide.y - controls.charge.y, farSide.x - controls.charge.x);  // rad, clockwise
    steps.until([=, this, frame = 0]() mutable {
        if (frame++ == 2 * MaxdoKola) return true;
        const double angle = start + frame * stage::pi / MaxdoKola;
        carryRing(controls.charge + stage::polar(maxR, angle), true);
        return false;
    });
}

void Tour::MysKposun(double x) {
    steps.until([=, this] {
        const bool isThere = pointer.glide({x, mys.y}, 10, nearEnough);
        controls.knob.x = mys.x;
        controls.posunKnobu();
        return isThere;
    });
}

}  // namespace elpole_el_pole
