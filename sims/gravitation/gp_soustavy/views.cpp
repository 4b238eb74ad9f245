#include "sims/gravitation/gp_soustavy/views.h"

#include <cmath>

#include "sims/gravitation/common/bodies.h"

namespace gp_soustavy {

using stage::Item;
using stage::Point;

namespace {

constexpr double zvetsit_9 = 0.00003;   // px for a kilometre between the Earth and the Moon
constexpr std::size_t maxPocet9 = 400;  // dots of the Moon's trail
constexpr double posunCasu9 = 20000;    // s from one dot to the next, at least
constexpr double perioda9 = 34000000;   // s that a dot is seen
constexpr double orbitWidth = 1.5;      // px

double directionFromSun(const Item& body) { return stage::degrees(std::atan2(body.y, body.x)); }

// A body's picture lies in its item, which keeps its turn while the date is set.
void drawBody(Item& body, double radius, stage::Colour colour, bool hasRings = false) {
    stage::Drawing& art = body.add("picture").art;
    kit::litGlobe(art, radius, colour);
    if (hasRings) kit::saturnRings(art, radius, colour);
}
void lightBody(Item& body, double fromSun) {
    body.get<Item>("picture").rotation = fromSun - body.rotation;
}

}  // namespace

Views::Views(stage::Film& scene, const Screen& screen, kit::celestialSphere& cs,
             const Choices& choices)
    : screen(screen),
      cs(cs),
      choices(choices),
      MCkopernik(scene.add(screen.copernicus)),
      MCptolemaios(scene.add(screen.ptolemy)),
      MCelipsy(MCkopernik.add("MCelipsy")),
      ptolemySun(MCptolemaios.add("MCslunce")) {
    for (Item* view : {&MCkopernik, &MCptolemaios}) {
        scene.hold(*view, screen.frame, screen.frame);
        view->setScale(screen.magnification);
    }
    MCkopernik.moveTo(copernicusMiddle);
    MCptolemaios.moveTo(ptolemyMiddle);
    MCelipsy.setScale(screen.ellipseScale);
    // From bottom to top.
    addOrbits();
    addTrails();
    addBodies();
    if (screen.hasMoon) addMoon();
}

// --- What the views are made of

void Views::addOrbits() {
    const double pxPerAu = screen.scale / screen.ellipseScale;
    const auto drawEllipse = [&](Item& ellipse, const Body& body, const stage::Matrix& matrix) {
        stage::Drawing outline;
        outline.line(orbitWidth / screen.ellipseScale, kit::orbitColour(body.colour), 0.55);
        outline.polygon(gp_soustavy::ellipse(body.orbit, pxPerAu));
        ellipse.art.add(outline, matrix);
    };
    for (const Body& body : screen.bodies) {
        const std::string name = "MCelipsa" + std::to_string(body.number);
        Twin twin{.body = &body,
                  .copernicus = nullptr,
                  .ptolemy = nullptr,
                  .ellipse = &MCelipsy.add(name),
                  .braheEllipse = &MCptolemaios.add(name)};
        drawEllipse(*twin.ellipse, body, {});
        twin.braheEllipse->setScale(screen.ellipseScale);
        if (body.isEarth) {
            // Seen from the Earth the Sun goes round on the same ellipse, on the other side.
            const Point offset = screen.sunOrbit * (-1 / screen.ellipseScale);
            drawEllipse(*twin.braheEllipse, {.colour = kit::planet::sun, .orbit = body.orbit},
                        {-1, 0, 0, -1, offset.x, offset.y});
        } else {
            drawEllipse(*twin.braheEllipse, body, {});
        }
        planets.push_back(twin);
    }
}

// The planets' loops round the Earth, and the Moon's way round the Sun.
void Views::addTrails() {
    for (Twin& twin : planets) {
        if (twin.body->isEarth) continue;
        twin.loop = &MCptolemaios.add<kit::LastingTrail>("loop" + std::to_string(twin.body->number),
                                                         kit::orbitColour(twin.body->colour));
        twin.loop->alpha = 0.75;
    }
    Item& MCbod = MCkopernik.add("MCbod");
    for (std::size_t i = 0; screen.hasMoon && i < maxPocet9; ++i) {
        pole9.push_back(&MCbod.add<CbodPlanety>("dot" + std::to_string(i)));
        pole9.back()->art.fill(kit::planet::moon, 0.8).circle(0, 0, 0.9).endFill();
    }
}

void Views::addBodies() {
    kit::sunDisc(MCkopernik.add("MCslunce").art, screen.sunRadius);
    kit::sunDisc(ptolemySun.art, screen.sunRadius);
    MCptolemaios.raise(ptolemySun);
    for (Twin& twin : planets) {
        const std::string name = "MC" + std::to_string(twin.body->number);
        twin.copernicus = &MCkopernik.add(name);
        twin.ptolemy = &MCptolemaios.add(name);
        for (Item* body : {twin.copernicus, twin.ptolemy})
            drawBody(*body, twin.body->radius, twin.body->colour, twin.body->hasRings);
    }
    for (const Twin& twin : planets) {
        if (twin.body->isEarth) earth = &twin;
    }
}

void Views::addMoon() {
    const auto addCircle = [](Item& body) {
        Item& circle = body.add("MCkruznice");
        circle.art.line(1, kit::planet::moon, 0.6).circle(0, 0, 10);
        return &circle;
    };
    copernicusCircle = addCircle(*earth->copernicus);
    ptolemyCircle = addCircle(*earth->ptolemy);
    copernicusMoon = &MCkopernik.add("MC9");
    ptolemyMoon = &MCptolemaios.add("MC9");
    for (Item* moon : {copernicusMoon, ptolemyMoon}) drawBody(*moon, 2.5, kit::planet::moon);
}

// --- Where the bodies stand

void Views::placeBodies() {
    const auto placeOf = [this](const Body& body) {
        const kit::Position& position = cs.get(body.which);
        return placeAt(screen.scale * position.heliocentric_radius,
                       kit::sceneAngle(position.heliocentric_longitude));
    };
    for (const Twin& twin : planets) twin.copernicus->moveTo(placeOf(*twin.body));
    const Point earthPlace = earth->copernicus->place();
    for (const Twin& twin : planets) twin.ptolemy->moveTo(twin.copernicus->place() - earthPlace);
    ptolemySun.moveTo(Point{} - earthPlace);
    if (!screen.hasMoon) return;
    const kit::Position& moon = cs.get(kit::Body::Moon);
    moonDistance = zvetsit_9 * moon.distance;
    const Point fromEarth = placeAt(moonDistance, kit::sceneAngle(moon.longitude));
    copernicusMoon->moveTo(earthPlace + fromEarth);
    ptolemyMoon->moveTo(fromEarth);
}

// By their direction from the Sun; the Earth a quarter further than the others.
void Views::turnBodies() {
    for (const Twin& twin : planets)
        twin.copernicus->rotation =
            directionFromSun(*twin.copernicus) + (twin.body->isEarth ? 90 : 0);
    if (screen.hasMoon) copernicusMoon->rotation = directionFromSun(*copernicusMoon);
}

// It is day where the Sun stands, whatever turn the items have: round the Earth, Venus has phases.
void Views::lightBodies() {
    for (const Twin& twin : planets) {
        for (Item* body : {twin.copernicus, twin.ptolemy})
            lightBody(*body, directionFromSun(*twin.copernicus));
    }
    if (!screen.hasMoon) return;
    for (Item* moon : {copernicusMoon, ptolemyMoon})
        lightBody(*moon, directionFromSun(*copernicusMoon));
}

void Views::nastaveni() {
    placeBodies();
    for (const Twin& twin : planets) {
        twin.ptolemy->rotation = twin.copernicus->rotation;
        twin.braheEllipse->moveTo(twin.body->isEarth ? screen.sunOrbit : ptolemySun.place());
        if (twin.loop) twin.loop->start(twin.ptolemy->place());
    }
    if (screen.hasMoon) ptolemyMoon->rotation = copernicusMoon->rotation;
    lightBodies();
    if (!screen.hasMoon) return;
    clearMoonTrail();
    for (Item* circle : {copernicusCircle, ptolemyCircle})
        circle->setSize(2 * moonDistance, 2 * moonDistance);
}

void Views::movePlanets() {
    placeBodies();
    turnBodies();
    for (const Twin& twin : planets) {
        twin.ptolemy->rotation = twin.copernicus->rotation;
        if (!twin.body->isEarth) twin.braheEllipse->moveTo(ptolemySun.place());
        if (!twin.loop) continue;
        if (choices.CBP->isOn() && isChosen(*twin.body)) {
            twin.loop->lineTo(twin.ptolemy->place());
        } else {
            twin.loop->start(twin.ptolemy->place());
        }
    }
    if (screen.hasMoon) ptolemyMoon->rotation = copernicusMoon->rotation;
    lightBodies();
    if (!screen.hasMoon) return;
    if (choices.CBK->isOn() && choices.CB[9]->isOn()) extendMoonTrail();
}

// --- Traces

void Views::restartLoop(int number) {
    for (const Twin& twin : planets) {
        if (twin.loop && twin.body->number == number) twin.loop->start(twin.ptolemy->place());
    }
}

void Views::extendMoonTrail() {
    const double cas = double(cs.time);
    if (cas - casPred9 > posunCasu9) {
        casPred9 = cas;
        CbodPlanety& dot = *pole9[pocet9];
        dot.moveTo(copernicusMoon->place());
        dot.cas = cas;
        dot.visible = true;
        pocet9 = (pocet9 + 1) % maxPocet9;
    }
    for (std::size_t i = 0; i < maxPocet9; ++i) {
        CbodPlanety& dot = *pole9[(pocet9 + i) % maxPocet9];
        if (dot.cas >= cas - perioda9) break;  // those after it are younger still
        dot.visible = false;
    }
}

void Views::clearMoonTrail() {
    const double cas = double(cs.time);
    for (CbodPlanety* dot : pole9) {
        dot->visible = false;
        dot->cas = cas;
    }
    casPred9 = cas;
}

// --- What the check boxes show

void Views::showAroundEarth() {
    const bool brahe = choices.CBB->isOn(), ptolemy = choices.CBP->isOn();
    for (const Twin& twin : planets) {
        if (twin.body->isEarth) {  // the Sun's way round it
            twin.braheEllipse->visible = (brahe || ptolemy) && choices.CB[0]->isOn();
            continue;
        }
        twin.braheEllipse->visible = brahe && isChosen(*twin.body);
        if (!ptolemy) twin.loop->start(twin.ptolemy->place());
    }
    if (screen.hasMoon) ptolemyCircle->visible = (brahe || ptolemy) && choices.CB[9]->isOn();
}

void Views::showAroundSun() {
    const bool copernicus = choices.CBK->isOn();
    MCelipsy.visible = copernicus;
    for (const Twin& twin : planets) twin.ellipse->visible = copernicus && isChosen(*twin.body);
    if (!screen.hasMoon) return;
    copernicusCircle->visible = copernicus && choices.CB[9]->isOn();
    if (!copernicusCircle->visible) clearMoonTrail();
}

}  // namespace gp_soustavy
