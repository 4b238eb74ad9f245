#include "sims/gravitation/gp_sourad_geol/steppers.h"

#include <cmath>

#include "sims/gravitation/gp_sourad_geol/earth.h"
#include "sims/gravitation/gp_sourad_geol/model.h"
#include "stage/palette.h"

namespace gp_sourad_geol {

constexpr double height = 43, pitchY = 47;  // px
constexpr double degreesWidth = 126;        // px: "-180" leaves its buttons as wide as the others
constexpr double minutesWidth = 118, pitchX = degreesWidth + 14;  // px

PlaceSteppers::PlaceSteppers(stage::Item& scene, int n, stage::Point leftTop)
    : Z(addCoordinate(scene, "Z", n, 90, barva_modra, leftTop)),
      X(addCoordinate(scene, "X", n, 180, barva_cervena, leftTop + stage::Point{0, pitchY})) {
    for (Coordinate* c : {&Z, &X}) {
        c->degrees.onChange = [this, c](double) {
            c->isBelowZero = false;
            c->read();
            onChange();
        };
        c->minutes.onChange = [this, c](double) {
            c->read();
            onChange();
        };
    }
}

PlaceSteppers::Coordinate PlaceSteppers::addCoordinate(stage::Item& scene, const std::string& axis,
                                                       int n, double highest, stage::Colour colour,
                                                       stage::Point leftTop) {
    const auto addStepper = [&](const std::string& name, double from, double to, double x,
                                double width, const char* unit) -> stage::Stepper& {
        auto& stepper = scene.add<stage::Stepper>(name + std::to_string(n), width, height);
        stepper.moveTo(leftTop + stage::Point{x, 0});
        stepper.setRange(from, to, 1, 0);
        stepper.setFormat(
            {.size = 16, .colour = colour, .align = stage::TextFormat::right, .rightMargin = 6});
        stepper.pen.add(stage::outlines(unit, {.size = 18, .colour = stage::palette::softInk}),
                        stage::at(width + 3, 9));
        return stepper;
    };
    stage::Stepper& degrees =
        addStepper("MCciselnik" + axis, -highest, highest, 0, degreesWidth, "°");
    // The minutes -1 and 60 lead on to 59 and 0.
    return {highest, degrees,
            addStepper("MCciselnik" + axis + "M", -1, 60, pitchX, minutesWidth, "'")};
}

void PlaceSteppers::show(kit::Place place) {
    Z.show(place.latitude);
    X.show(place.longitude);
}

void PlaceSteppers::Coordinate::show(double newValue) {
    value = newValue;
    const Angle angle = split(newValue);
    isBelowZero = angle.isNegative && angle.degrees == 0 && angle.minutes > 0;
    degrees.setValue(angle.isNegative ? -angle.degrees : angle.degrees);
    if (isBelowZero) degrees.setShownText("-0");
    minutes.setValue(angle.minutes);
}

void PlaceSteppers::Coordinate::read() {
    if (minutes.value() == 60) minutes.setValue(0);
    if (minutes.value() == -1) minutes.setValue(59);
    if (std::abs(degrees.value()) == highest) minutes.setValue(0);
    const double fraction = minutes.value() / 60;
    value = degrees.value() < 0 || isBelowZero ? degrees.value() - fraction
                                               : degrees.value() + fraction;
}

}  // namespace gp_sourad_geol
