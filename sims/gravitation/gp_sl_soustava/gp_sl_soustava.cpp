#include "sims/gravitation/gp_sl_soustava/gp_sl_soustava.h"

#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/dashes.h"
#include "common/pointing_hand.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/toggles.h"
#include "sims/gravitation/common/bodies.h"
#include "sims/gravitation/common/starry_sky.h"
#include "stage/device.h"
#include "stage/formula.h"
#include "stage/numbers.h"
#include "stage/stage.h"

namespace gp_sl_soustava {

using stage::Drawing;
using stage::Rect;
using stage::Touch;
namespace palette = stage::palette;

namespace {

constexpr kit::Sizes sizes{sceneSize};
constexpr double sunRadius = 20;         // px
constexpr Rect rect{170, 10, 460, 380};  // where planets and their arrows can be moved
constexpr double trailLength = 12 * stage::pi * VzdZeme;  // px: six years of the Earth
constexpr int burstFrames = 30;                      // frames until a burst planet is home again
constexpr Point firstHome{187, 42};                  // px
constexpr double pitch = 64;                         // px from home to home
constexpr Rect cardBox{-174, -30, 143, 60};          // beside a home: the planet's numbers
constexpr double numbersEnd = -114, linePitch = 18;  // px from the home; from number to number
constexpr double numberSize = 17, unitSize = 14;     // px
constexpr std::size_t earth = 2;                     // among the planets

// A ring tells that the planet isn't thrown yet; until it has its place it is seen larger.
void drawPlanet(Drawing& art, const Kind& kind, int look) {
    const double r = look == atHome ? 1.6 * kind.radius : kind.radius;
    if (look == atHome) art.fill(0, 0).circle(0, 0, 20).endFill();  // takes the finger
    if (look == atHome) art.line(2, palette::accent).circle(0, 0, r + 3).noLine();
    if (look == aimed) art.line(1.5, palette::card, 0.8).circle(0, 0, r + 3).noLine();
    kit::ball(art, 0, 0, r, kind.colour);
}

// The head of the speed arrow, under the finger.
void drawArrowHead(Drawing& art) {
    art.fill(palette::card, 0.15).circle(0, 0, 17).endFill();
    art.line(1, palette::ink).fill(0xFFFF00).polygon({{13, 0}, {-9, -9}, {-4, 0}, {-9, 9}});
    art.endFill().noLine();
}

void drawHouse(Drawing& art, stage::Colour colour) {  // on the button that calls a planet home
    art.fill(0, 0).circle(0, 0, 17).endFill();
    art.line(1, palette::ink).fill(colour).circle(0, 0, 11).endFill();
    art.noLine().fill(palette::ink);
    art.polygon({{0, -7}, {7, 0}, {4.5, 0}, {4.5, 6}, {-4.5, 6}, {-4.5, 0}, {-7, 0}}).endFill();
}

void drawZero(Drawing& art) {  // on the button that sets a planet's days to 0
    art.fill(0, 0).rect(-15, -17, 30, 34).endFill();
    art.fill(palette::accent).circle(0, 0, 11).endFill();
    art.addCentred(stage::formula("0", 16, palette::card), {});
}

void drawBurst(Drawing& art, int frame) {
    if (frame >= 15) return;
    const double r = 3 + 0.6 * frame, brightness = 1 - frame / 15.0;
    art.fill(0xFF9F2E, brightness).star(0, 0, 9, 1.5 * r, 0.8 * r, 13 * frame).endFill();
    art.fill(0xFFF2B0, brightness).circle(0, 0, 0.6 * r).endFill();
}

// A piece of an explosion: it burns down and is gone.
class Cexplose : public Film {
public:
    Cexplose() : Film(15, drawBurst) {
        rule(2, [this] { goPlay(4 + int(5 * stage::random())); });
        rule(15, [this] {
            stop();
            leave();
        });
        finger = stage::Finger::through;
    }
};

}  // namespace

// --- The scene

SolarSystem::SolarSystem() : Module(sceneSize, 2) {
    kit::starrySky(*this);
    for (const Kind& kind : kinds) {
        orbits.art.line(1, kit::orbitColour(kind.colour), 0.5).circle(sun, kind.distance);
    }
    orbits.art.noLine();
    kit::sunDisc(glow.art, sunRadius);
    glow.moveTo(sun);
    MCslunce.moveTo(sun);
    MCslunce.art.fill(0, 0).circle(0, 0, sunRadius).endFill();  // unseen: sets the item's size
    kit::sunSpots(MCslunce.art, sunRadius);

    for (int i = 0; i < 4; ++i) planets[i].home = firstHome + Point{0, i * pitch};
    drawFingersWay();
    for (Planet& p : planets) addTrail(p);
    for (Planet& p : planets) addBody(p);
    for (Planet& p : planets) addCard(p);
    addButtons();
    addDemo();
    // From bottom to top.
    for (Planet& p : planets) raise(*p.arrowHead);
    raise(MCcara);
    raise(MCprst);
    kit::addPointingHand(*this, planets[earth].home - Point{14, 0}, 90);

    label(s0, "s0");
    label(demo, "demo");
    rule(s0, [this] { setUp(); });
    rule(demo, [this] { startDemo(); });
    everyFrame.start();
}

// To throw the Earth: out to its orbit, and on along it.
void SolarSystem::drawFingersWay() {
    constexpr double ring = 14;  // px: around where it is let go
    const Point home = planets[earth].home;
    const double higher = sun.y - home.y;  // px, than the Sun
    const Point orbit = sun - Point{std::sqrt(VzdZeme * VzdZeme - higher * higher), higher};
    const Point along = Point{orbit.y - sun.y, sun.x - orbit.x} * (1 / VzdZeme);
    const stage::LineStyle style{.width = 1.5, .colour = palette::card, .alpha = 0.8};
    kit::dashed(fingersWay.art, home + Point{27, 0}, orbit - Point{ring, 0}, style,
                {.dash = 5, .gap = 5});
    fingersWay.art.line(style).circle(orbit, ring).noLine();
    kit::arrow(fingersWay.art, orbit + along * ring, orbit + along * kinds[earth].speed,
               palette::card);
}

void SolarSystem::addTrail(Planet& p) {
    p.trail = &add<kit::Trail>(std::string("MC") + p.kind.name + "G", 1.0, p.kind.trailColour,
                               trailLength);
    p.shaft = &add(std::string("shaft") + p.kind.capitalised);
    for (Item* layer : {static_cast<Item*>(p.trail), p.shaft})
        layer->finger = stage::Finger::through;
}

// The planet that the finger drags to its place, and the arrow that sets its speed.
void SolarSystem::addBody(Planet& p) {
    p.item = &add<Film>(std::string("MC") + p.kind.name, 3, Film::Draw{}, false);
    p.item->draw([kind = p.kind](Drawing& art, int look) { drawPlanet(art, kind, look); });
    p.item->onPress = [&p](auto&) {
        if (p.item->frame() != atHome) return;
        p.item->startDrag(rect);
        p.kliknuto = true;
        p.put(p.item->place());
    };
    p.item->onMove = [&p](auto&) {
        if (p.item->frame() == atHome && p.kliknuto) p.put(p.item->place());
    };
    p.item->onRelease = [this, &p](auto&) {
        if (p.item->frame() == atHome) letGo(p);
    };

    p.arrowHead = &add(std::string("MCsipka") + p.kind.capitalised);
    p.pointer = &p.arrowHead->add("MCsipka");
    drawArrowHead(p.pointer->art);
    p.arrowHead->handCursor = true;
    p.arrowHead->onPress = [&p](auto&) {
        p.arrowHead->startDrag(rect);
        p.nastavitRychlost = p.kliknuto = true;
    };
    p.arrowHead->onMove = [this, &p](const Touch& finger) { nastaveniRychlosti(p, finger.scene); };
    p.arrowHead->onRelease = [this, &p](const Touch& finger) {
        nastaveniRychlosti(p, finger.scene);
        p.nastavitRychlost = false;
        p.arrowHead->stopDrag();
        kreslit = true;
    };
    p.arrowHead->onTap = [this, &p](auto&) { start(p); };
}

// The planet's numbers, beside its home, and the buttons that it has while it flies.
void SolarSystem::addCard(Planet& p) {
    const std::string name = p.kind.name, capitalised = p.kind.capitalised;
    p.card = &add("card" + capitalised);
    p.card->moveTo(p.home);
    kit::solidCard(p.card->art, cardBox, sizes.corner);
    p.card->art.fill(p.kind.colour, 0.5).circle(0, 0, 8).endFill();  // whose home it is
    const auto addNumber = [&](const char* quantity, const char* unit, double y) {
        Item& unitItem = p.card->add("unit");
        unitItem.art.add(stage::formula(unit, unitSize, palette::softInk),
                         stage::at(numbersEnd + 5, y - 0.6 * unitSize));
        Text& text = add<Text>(name + quantity, "",
                               stage::TextFormat{.size = numberSize,
                                                 .colour = palette::ink,
                                                 .bold = true,
                                                 .align = stage::TextFormat::right});
        text.moveTo(p.home + Point{numbersEnd, y - 0.6 * numberSize});
        p.readouts.emplace_back(&text, &unitItem);
        return &text;
    };
    p.S = addNumber("S", "[10^6 km]", -linePitch);
    p.V = addNumber("V", "[km/s]", 0);
    p.T = addNumber("T", "[d]", linePitch);

    p.zeroButton = &add("B" + name);
    p.zeroButton->moveTo(p.home + Point{-50, 16});
    drawZero(p.zeroButton->art);
    p.zeroButton->onTap = [&p](auto&) {
        p.doba = 0;
        p.T->setText("");
    };
    p.stop = &add("stop" + capitalised);
    drawHouse(p.stop->art, p.kind.colour);
    p.stop->onTap = [this, &p](auto&) {
        if (!p.spustitPohyb) return;
        nastaveni(p);
        stage::Stage::now().skipSecondClick();  // the planet comes under the finger
    };
    for (Item* button : {p.zeroButton, p.stop}) button->handCursor = true;
}

void SolarSystem::addButtons() {
    constexpr double x[] = {13, 69}, y[] = {287, 343};
    const auto dice = [](Drawing& white) {
        white.fill(palette::card).roundRect(-0.46, -0.46, 0.92, 0.92, 0.16);
        for (const Point p :
             {Point{0, 0}, {-0.24, -0.24}, {0.24, 0.24}, {-0.24, 0.24}, {0.24, -0.24}}) {
            white.circle(p, 0.09);
        }
        white.endFill();
    };
    stage::Button& tlacitkoY = kit::addPauseButton(
        *this, "tlacitkoY", [this] { return kreslit; }, x[0], y[0]);
    stage::Button& Bstop = kit::addRunButton(*this, "Bstop", kit::Run::reset, x[1], y[0]);
    stage::Button& Bhelp = kit::addTourButton(*this, "Bhelp", x[0], y[1]);
    stage::Button& Bnahoda = kit::addRoundButton(*this, "Bnahoda", palette::go, dice, x[1], y[1]);
    tlacitkoY.onTap = [this](auto&) { kreslit = !kreslit; };
    Bstop.onTap = [this](auto&) {
        kreslit = true;
        resetAll();
    };
    Bhelp.onTap = [this](auto&) {
        resetAll();
        goTo("demo");
        stage::Stage::now().skipSecondClick();  // the way back lies where this button was
    };
    Bnahoda.onTap = [this](auto&) { tlacitkoKlikNahoda(); };
    for (stage::Button* b : {&tlacitkoY, &Bstop, &Bhelp, &Bnahoda}) hold(*b, s0, s0);
}

void SolarSystem::setUp() {
    kreslit = true;
    MCcara.visible = MCprst.visible = false;
    for (const Planet& p : planets) {
        for (Item* look : p.demoItems) look->visible = false;
    }
    resetAll();
}

// Until a planet has been let go.
void SolarSystem::showFingersWay() {
    fingersWay.visible = frame() == s0 && std::all_of(planets.begin(), planets.end(), [](auto& p) {
                             return p.item->frame() == atHome;
                         });
}

// A number that isn't there yet has no unit either, and without any there is no card.
void SolarSystem::showUnits() {
    for (const Planet& p : planets) {
        p.card->visible = false;
        for (const auto& [number, unit] : p.readouts) {
            unit->visible = !number->text().empty();
            p.card->visible |= unit->visible;
        }
    }
}

// --- The run

void Planet::put(Point to) {
    motion.place = to;
    item->moveTo(to);
    showDistance(to);
}

void Planet::showDistance(Point from) { S->setText(whole(pomerS * distance(from, sun) / 1e9)); }

void Planet::countTime() {
    constexpr double longest = 9999999;  // s
    doba += prirustek;
    T->setText(whole(doba * pomerT));
    if (doba >= longest) doba = 0;
}

void SolarSystem::nastaveni(Planet& p) {
    p.arrowHead->visible = p.zeroButton->visible = p.stop->visible = false;
    p.arrowHead->moveTo(sun);
    p.arrowHead->finger = stage::Finger::through;  // the demonstration shows it, too
    p.pointer->rotation = 0;
    p.stop->moveTo(p.home);

    p.vybuch = p.nastavitRychlost = p.spustitPohyb = p.kliknuto = false;
    p.dobaVybuchu = 0;
    p.burstWith = nullptr;
    p.doba = p.uhel = 0;
    p.motion = {.place = sun + Point{p.kind.distance, 0}};  // until it is taken
    p.item->visible = frame() == s0;
    p.item->handCursor = true;
    p.item->finger = stage::Finger::whenHeard;
    p.item->goTo(atHome);
    p.item->moveTo(p.home);
    for (Text* text : {p.S, p.V, p.T}) text->setText("");
    showUnits();
    p.trail->start(p.motion.place);
    p.shaft->pen.clear();
}

void SolarSystem::resetAll() {
    for (Planet& p : planets) nastaveni(p);
}

// Once half its radius is inside.
static bool isInSun(const Planet& p) {
    return distance(p.motion.place, sun) < sunRadius + p.kind.radius / 2;
}

void SolarSystem::akceKresleni() {
    if (!kreslit) return;
    for (Planet& p : planets) {
        if (!p.spustitPohyb) continue;
        if (p.vybuch) {
            stayBurst(p);
            continue;
        }
        p.trail->lineTo(p.motion.place);
        if (!isInSun(p)) p.motion.step();  // who is set down there doesn't come out again
        p.put(p.motion.place);
        p.V->setText(whole(distance({}, p.motion.velocity) / 1000));
        p.countTime();
        checkCollisions(p);
    }
}

// With the Sun, else with the first other planet that flies; `p` passes through the rest.
void SolarSystem::checkCollisions(Planet& p) {
    if (isInSun(p)) {
        klikExploze(p.motion.place);
        burst(p);
        return;
    }
    for (Planet& other : planets) {
        if (&other == &p || !other.spustitPohyb) continue;
        const Point d = p.motion.place - other.motion.place;
        const double reach = p.kind.radius + other.kind.radius;
        if (std::abs(d.x) < reach && std::abs(d.y) < reach) {
            klikExploze(p.motion.place);
            burst(p);
            burst(other);
            p.burstWith = &other;
            other.burstWith = &p;
        }
        return;
    }
}

void SolarSystem::burst(Planet& p) {
    p.vybuch = true;
    p.trail->start(p.motion.place);
    p.item->visible = false;
}

// Two that have met come home together.
void SolarSystem::stayBurst(Planet& p) {
    if (++p.dobaVybuchu <= burstFrames) return;
    Planet* other = p.burstWith;
    nastaveni(p);
    if (other && other->burstWith == &p) nastaveni(*other);
}

void SolarSystem::klikExploze(Point middle) {
    constexpr int pocetMalychVybuchu = 10;  // pieces
    // px that the pieces scatter; their largest scale, and the part of it that is most likely.
    constexpr double rozptylVybuchu = 20, velikostVybuchu = 2, minVybuch = 0.4;
    for (int i = 0; i < pocetMalychVybuchu; ++i) {
        const double u = stage::random(), w = stage::random(), r = stage::random();
        Item& piece = add<Cexplose>("");
        piece.setScale(velikostVybuchu * (r * ((u * u + w * w) / 2 - minVybuch) + minVybuch));
        piece.moveTo(middle + Point{u - 0.5, w - 0.5} * rozptylVybuchu);
    }
}

const stage::Registration here = stage::simulation<SolarSystem>("gp_sl_soustava");

}  // namespace gp_sl_soustava
