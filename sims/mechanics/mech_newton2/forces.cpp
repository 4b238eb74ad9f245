#include "sims/mechanics/mech_newton2/forces.h"

#include <algorithm>

#include "common/arrow.h"
#include "common/soft_ground.h"
#include "sims/mechanics/mech_newton2/art.h"
#include "stage/formula.h"

namespace mech_newton2 {

using stage::Drawing;
using stage::Point;

namespace {

constexpr double newtonPixel = 0.5;  // px of a shaft for a tenth of a newton
constexpr double tloustkaCary = 3;   // px: a shaft's thickness
constexpr double headReach = 9;      // px that a head goes on beyond its shaft
constexpr double weightX = 590, stringX = 600, frictionX = 10;  // px

stage::Rect shaftPiece(Point a, Point b, Point direction, double thickness) {
    const Point across{std::abs(direction.y) * thickness, std::abs(direction.x) * thickness};
    return {std::min(a.x, b.x) - across.x / 2, std::min(a.y, b.y) - across.y / 2,
            std::abs(a.x - b.x) + across.x, std::abs(a.y - b.y) + across.y};
}

}  // namespace

Forces::Force::Force(stage::Item& scene, const char* shaft, const char* head, const char* label,
                     const char* symbol, stage::Colour colour, Point direction, bool fromTip,
                     Point labelOffset)
    : shaft(scene.add(shaft)),
      head(scene.add(head)),
      label(scene.add(label)),
      colour(colour),
      direction(direction),
      fromTip(fromTip) {
    // The head lies beyond its shaft, which may be shorter than it.
    Drawing tip;
    kit::arrowHead(tip, colour, stage::degrees(std::atan2(direction.y, direction.x)));
    this->head.art.add(tip, stage::at(direction * headReach));
    const Drawing letters = stage::formula(symbol, 27, colour);
    const stage::Rect box = letters.bounds();
    kit::softGround(this->label, 0xF2F6FA, kit::thinRim);
    this->label.art.add(letters, stage::at(labelOffset.x + 3 - box.x, labelOffset.y + 2 - box.y));
}

void Forces::Force::nakresli(Point place, double length) {
    const Point tail = fromTip ? direction * -length : Point{},
                tip = fromTip ? Point{} : direction * length;
    const stage::Rect force = shaftPiece(tail, tip, direction, tloustkaCary);
    shaft.moveTo(place);
    shaft.pen.clear();
    shaft.pen.fill(colour).rect(force.x, force.y, force.width, force.height).endFill();
    head.moveTo(place + tip);
}

void Forces::Force::show(bool on) const { shaft.visible = head.visible = label.visible = on; }

Forces::Forces(stage::Item& scene)
    : weight(scene, "MCcaraG", "MCkotaG", "MCtiha", "F_G", art::loadColour, {0, 1}, true, {-7, 0}),
      pullOnLoad(scene, "MCcaraF", "MCkotaF", "MCsilaVlakna", "F", art::stringColour, {0, -1}, true,
                 {-5, -5}),
      pullOnCart(scene, "MCcaraF2", "MCkotaF2", "MCsilaVlakna2", "F", art::stringColour, {1, 0},
                 false, {8, -11}),
      friction(scene, "MCcaraFt", "MCkotaFt", "MCsilaFt", "F_t", art::cartColour, {-1, 0}, true,
               {0, 13}),
      // The letter of the normal force lies on the table, not on the wheels.
      normalForce(scene, "MCcaraFn", "MCkotaFn", "MCsilaFn", "F_N", art::cartColour, {0, 1}, false,
                  {4, 8}) {}

void Forces::zmenSily(const Model& model, const Places& places) {
    const double G = newtonPixel * model.weight(), F = newtonPixel * model.tension();
    weight.nakresli({weightX, places.bottomY}, G);
    weight.label.moveTo(weightX - 1.2 * weight.label.width(),
                        places.bottomY - G / 2 - weight.label.height() / 2);
    const Point hook{stringX, places.hookY + 10}, front{places.cartX + 20, places.pulleyY - 30};
    pullOnLoad.nakresli(hook, F);
    pullOnLoad.label.moveTo(hook.x - 1.2 * pullOnLoad.label.width(),
                            hook.y + F / 2 - pullOnLoad.label.height() / 2);
    pullOnCart.nakresli(front, F);
    pullOnCart.label.moveTo(front.x + F / 2, front.y - pullOnCart.label.height());
    if (model.resistance == Resistance::none) return;

    const double Ft = newtonPixel * model.friction(), Fn = newtonPixel * model.normalForce();
    const double normalX = places.cartX - 58;
    friction.nakresli({frictionX, places.tableY + 2}, Ft);
    // The friction's letter stays clear of the normal force's arrow.
    friction.label.moveTo(
        std::min(frictionX + Ft / 2, normalX - kit::headLength / 2 - friction.label.width()),
        places.tableY - 2);
    normalForce.nakresli({normalX, places.tableY - 8}, Fn);
    normalForce.label.moveTo(normalX, places.tableY - 8 + Fn / 2 - normalForce.label.height() / 4);
}

void Forces::show(bool ofLoad, bool ofTable) {
    for (const Force* force : {&weight, &pullOnLoad, &pullOnCart}) force->show(ofLoad);
    for (const Force* force : {&friction, &normalForce}) force->show(ofTable);
}

}  // namespace mech_newton2
