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
    // Follows a control that a finger may move meanwhile.
    const auto follow = [this](const stage::Item& control, double divisor) {
        steps.until(
            [=, this, &control] { return pointer.glide(control.place(), divisor, nearEnough); });
    };

    // The ring goes through the charge to the other side, and once around it.
    follow(controls.kolecko, 4);
    DoRohu();
    steps.wait(maxCekat);
    DoKolecka();

    walk(controls.charge, 6);
    for (int i = 0; i < 2; ++i) {  // the other sign and back
        steps.once(controls.Naboje);
        steps.wait(maxCekat);
    }

    follow(controls.knob, 10);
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

void Tour::DoRohu() {
    steps.until([this, framesLeft = MaxdoRohu, farSide = Point{}]() mutable {
        const Point ringPlace = controls.kolecko.place();
        if (framesLeft == MaxdoRohu) farSide = beyondCharge(ringPlace);
        if (framesLeft == 0) return true;
        carryRing(ringPlace + (farSide - ringPlace) * (1.0 / framesLeft--), false);
        return false;
    });
}

Point Tour::beyondCharge(Point ringPlace) const {
    const double distance = stage::distance(ringPlace, controls.charge);
    if (distance > 0) return controls.charge - (ringPlace - controls.charge) * (maxR / distance);
    const double u = maxR * (2 * stage::random() - 1);
    return controls.charge + Point{u, std::sqrt(maxR * maxR - u * u)};
}

void Tour::DoKolecka() {
    steps.until([this, frame = 0]() mutable {
        if (frame++ == 2 * MaxdoKola) return true;
        const Point offset = controls.kolecko.place() - controls.charge;
        const double angle = std::atan2(offset.y, offset.x) + stage::pi / MaxdoKola;  // clockwise
        carryRing(controls.charge + stage::polar(maxR, angle), true);
        return false;
    });
}

void Tour::MysKposun(double x) {
    steps.until([=, this] {
        mys.moveTo(controls.knob.place());
        const bool isThere = pointer.glide({x, mys.y}, 10, nearEnough);
        controls.knob.x = mys.x;
        controls.posunKnobu();
        return isThere;
    });
}

}  // namespace elpole_el_pole
