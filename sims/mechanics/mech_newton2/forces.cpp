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

constexpr double newtonPixel = 0.5;  // px for a tenth of a newton
constexpr double tloustkaCary = 3;   // px: thickness of the shaft that is as long as the force
constexpr double seenThickness = 4;  // px: that of the longer one that is seen
constexpr double headLength = 20;    // px: the head of an arrow as thick as this
constexpr double weightX = 590, stringX = 600, frictionX = 10;  // px

// px of the arrow that one sees, for a force of this length to scale. Even the smallest has a shaft
// behind its head. Small ones are stretched most: a load that falls is clearly pulled less by its
// string than by its weight.
double seenLength(double length) { return headLength + 4 + length + 30 * length / (length + 4); }

stage::Rect shaftPiece(Point a, Point b, Point direction, double thickness) {
    const Point across{std::abs(direction.y) * thickness, std::abs(direction.x) * thickness};
    return {std::min(a.x, b.x) - across.x / 2, std::min(a.y, b.y) - across.y / 2,
            std::abs(a.x - b.x) + across.x, std::abs(a.y - b.y) + across.y};
}

}  // namespace

Forces::Force::Force(stage::Item& scene, const char* shaft, const char* head, const char* label,
                     const char* symbol, stage::Colour colour, Point direction, bool fromTip,
                     Point labelOffset, bool isAhead)
    : shaft(scene.add(shaft)),
      head(scene.add(head)),
      label(scene.add(label)),
      colour(colour),
      direction(direction),
      fromTip(fromTip),
      isAhead(isAhead) {
    const Drawing letters = stage::formula(symbol, 27, colour);
    const stage::Rect box = letters.bounds();
    kit::softGround(this->label, 0xF2F6FA, kit::thinRim);
    this->label.art.add(letters, stage::at(labelOffset.x + 3 - box.x, labelOffset.y + 2 - box.y));
}

void Forces::Force::nakresli(Point place, double length) {
    const Point tail = fromTip ? direction * -length : Point{},
                tip = fromTip ? Point{} : direction * length;
    // The force to scale, unseen: a small one would vanish behind its head.
    const stage::Rect force = shaftPiece(tail, tip, direction, tloustkaCary);
    shaft.moveTo(place);
    shaft.pen.clear();
    shaft.pen.fill(colour, 0).rect(force.x, force.y, force.width, force.height).endFill();

    // What one sees instead: a longer arrow.
    const double seen = seenLength(length), ahead = isAhead ? seen - length : 0;
    head.moveTo(place + tip);
    head.pen.clear();
    kit::arrow(head.pen, direction * (ahead - seen), direction * ahead, colour, seenThickness);
}

void Forces::Force::show(bool on) const { shaft.visible = head.visible = label.visible = on; }

Forces::Forces(stage::Item& scene)
    : weight(scene, "MCcaraG", "MCkotaG", "MCtiha", "F_G", art::loadColour, {0, 1}, true, {-7, 0}),
      pullOnLoad(scene, "MCcaraF", "MCkotaF", "MCsilaVlakna", "F", art::stringColour, {0, -1}, true,
                 {-17, 26}),
      pullOnCart(scene, "MCcaraF2", "MCkotaF2", "MCsilaVlakna2", "F", art::stringColour, {1, 0},
                 false, {8, -11}, true),
      friction(scene, "MCcaraFt", "MCkotaFt", "MCsilaFt", "F_t", art::cartColour, {-1, 0}, true,
               {0, 13}),
      // The letter of the normal force lies on the table, not on the wheels.
      normalForce(scene, "MCcaraFn", "MCkotaFn", "MCsilaFn", "F_n", art::cartColour, {0, 1}, false,
                  {8, 8}) {}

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
        std::min(frictionX + Ft / 2, normalX - headLength / 2 - friction.label.width()),
        places.tableY - 2);
    normalForce.nakresli({normalX, places.tableY - 8}, Fn);
    normalForce.label.moveTo(normalX, places.tableY - 8 + Fn / 2 - normalForce.label.height() / 4);
}

void Forces::show(bool ofLoad, bool ofTable) {
    for (const Force* force : {&weight, &pullOnLoad, &pullOnCart}) force->show(ofLoad);
    for (const Force* force : {&friction, &normalForce}) force->show(ofTable);
}

}  // namespace mech_newton2
