// How planets get under way: aimed with the finger, on their real orbits, or by chance.
#include <cmath>

#include "sims/gravitation/gp_sl_soustava/gp_sl_soustava.h"
#include "stage/device.h"
#include "stage/numbers.h"
#include "stage/stage.h"

namespace gp_sl_soustava {

using stage::pi;

// --- With the finger

// The planet has its place; now the arrow sets its speed. At first it points along a circle.
void SolarSystem::letGo(Planet& p) {
    if (p.kliknuto) p.put(p.item->place());
    p.item->goTo(aimed);
    p.item->stopDrag();
    p.item->handCursor = false;
    p.item->finger = stage::Finger::through;
    p.kliknuto = false;
    p.arrowHead->moveTo(p.item->place());
    p.pointer->rotation = 270 + stage::degrees(p.motion.uhelS());
    p.arrowHead->visible = true;
    p.arrowHead->finger = stage::Finger::whenHeard;
    // The second click of a double one on its home doesn't throw it.
    if (p.item->place() == p.home) stage::Stage::now().skipSecondClick();
}

// The arrow ends under the finger, and the longer it is, the faster the planet.
void SolarSystem::nastaveniRychlosti(Planet& p, Point finger) {
    if (!p.nastavitRychlost) return;
    const Point from = p.item->place(), arrow = finger - from;
    p.motion.place = from;
    p.motion.velocity = arrow * pomerV;
    p.motion.updateAcceleration();
    p.V->setText(whole(pomerV * distance({}, arrow) / 1000));
    p.arrowHead->moveTo(finger);
    p.pointer->rotation = stage::degrees(std::atan2(arrow.y, arrow.x));
    p.shaft->pen.clear();
    p.shaft->pen.line(2, 0xFFFF00).polyline({from, finger}).noLine();
}

void SolarSystem::start(Planet& p) {
    p.arrowHead->visible = false;
    p.shaft->pen.clear();
    p.trail->start(p.item->place());
    p.nastavitRychlost = false;
    p.item->goTo(thrown);
    p.stop->visible = p.zeroButton->visible = true;
    p.spustitPohyb = true;
}

// --- By themselves

void SolarSystem::tlacitkoKlikNahoda() {
    kreslit = true;
    resetAll();
    for (Planet& p : planets) stage::random() < 0.8 ? startByChance(p) : startOnOrbit(p);
}

void SolarSystem::startOnOrbit(Planet& p) {
    const double theta = 2 * pi * stage::random();
    launch(p, p.kind.distance, theta, p.kind.speed, theta - pi / 2);
}

// To either side, a little towards the Sun or away from it.
void SolarSystem::startByChance(Planet& p) {
    const Kind& kind = p.kind;
    const double distance = kind.nearest + stage::random() * (kind.farthest - kind.nearest);
    const double theta = 2 * pi * stage::random();
    const double speed = kind.speedFrom + stage::random() * (kind.speedTo - kind.speedFrom);
    const double toSun = stage::random() * pi / 6;
    const double deviation = toSun - stage::random() * pi / 12;
    const int side = 2 * stage::random() > 1 ? 1 : -1;
    launch(p, distance, theta, speed, theta + side * (pi / 2 + deviation));
}

void SolarSystem::launch(Planet& p, double distance, double theta, double speed, double angle) {
    p.put(sun + stage::polar(distance, theta));
    p.motion.velocity = stage::polar(speed * pomerV, angle);
    p.motion.updateAcceleration();
    p.trail->start(p.motion.place);
    p.item->goTo(thrown);
    p.item->handCursor = false;
    p.item->finger = stage::Finger::through;
    p.stop->visible = true;
    p.spustitPohyb = true;
}

}  // namespace gp_sl_soustava
