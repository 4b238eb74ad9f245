#include "sims/gravitation/gp_sl_soustava/gp_sl_soustava.h"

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

namespace gp_sl_soustava {

using stage::Drawing;
using stage::Rect;
using stage::Touch;
namespace palette = stage::palette;

namespace {

constexpr kit::Sizes sizes{sceneSize};
constexpr double sunRadius = 20;         // px
constexpr Rect rect{170, 10, 460, 380};  // where planets and their arrows can be moved
constexpr Rect tableBox{12, 12, 189, 186};
constexpr double trailLength = 12 * stage::pi * VzdZeme;  // px: six years of the Earth
constexpr int burstFrames = 30;                      // frames until a burst planet is home again
constexpr double firstRowY = 70, pitch = 36;         // px: of the table
constexpr double endS = 88, endV = 119, endT = 166;  // px: where its numbers end
constexpr double numberSize = 15, aboveRow = 9;  // px: their size; how far above a row they begin
constexpr std::size_t earth = 2;                 // among the planets
constexpr Point wayFrom{29, firstRowY + 2 * pitch}, wayTo{281, 162};  // the Earth's way out

// A ring tells that the planet isn't thrown yet.
void drawPlanet(Drawing& art, const Kind& kind, int look) {
    const double r = kind.radius;
    if (look == atHome) art.fill(0, 0).circle(0, 0, 17).endFill();  // takes the finger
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

    addTable();
    for (int i = 0; i < 4; ++i) addPlanet(i);
    addButtons();
    addDemo();
    // From bottom to top.
    for (Planet& p : planets) raise(*p.arrowHead);
    for (Item* layer : std::initializer_list<Item*>{&MCcara, &MCprst, &hint, &carried})
        raise(*layer);
    addHint();

    label(s0, "s0");
    label(demo, "demo");
    rule(s0, [this] { setUp(); });
    rule(demo, [this] { startDemo(); });
    everyFrame.start();
}

void SolarSystem::addTable() {
    table.art.fill(palette::card)
        .roundRect(tableBox.x, tableBox.y, tableBox.width, tableBox.height, sizes.corner)
        .endFill();  // hides stars
    kit::card(table.art, tableBox, sizes.corner);
    const struct {
        const char* unit;
        double middle;
    } headings[] = {{"[10^6 km]", 66}, {"[km/s]", 109}, {"[d]", 154}};
    for (const auto& h : headings) {
        const double size = sizes.label;
        table.art.add(stage::formula(h.unit, size, palette::softInk),
                      stage::at(h.middle - stage::formulaWidth(h.unit, size) / 2, 25));
    }
    table.art.line(1, palette::rule).polyline({{19, 47}, {194, 47}}).noLine();
}

void SolarSystem::addPlanet(int i) {
    Planet& p = planets[i];
    const Kind& kind = p.kind;
    const std::string name = kind.name, capitalised = kind.capitalised;
    p.home = {29, firstRowY + i * pitch};
    table.art.fill(kind.colour, 0.35).circle(p.home, 6).endFill();  // whose row it is
    p.outArrow = &table.add("outArrow" + capitalised);
    p.outArrow->moveTo(p.home);
    kit::arrow(p.outArrow->art, {22, 0}, {58, 0}, palette::accent, 2);
    p.outArrow->art.line(1.5, palette::softInk);  // no speed yet, no days
    for (const double x : {76.5, 121.5}) p.outArrow->art.polyline({{x, 0}, {x + 7, 0}});
    p.outArrow->art.noLine();

    p.trail = &add<kit::Trail>("MC" + name + "G", 1.0, kind.trailColour, trailLength);
    p.shaft = &add("shaft" + capitalised);
    for (Item* layer : {static_cast<Item*>(p.trail), p.shaft})
        layer->finger = stage::Finger::through;

    p.zeroButton = &add("B" + name);
    p.zeroButton->moveTo(186, p.home.y);
    drawZero(p.zeroButton->art);
    p.zeroButton->onTap = [&p](auto&) {
        p.doba = 0;
        p.T->setText("");
    };
    p.stop = &add("stop" + capitalised);
    drawHouse(p.stop->art, kind.colour);
    p.stop->onTap = [this, &p](auto&) {
        if (p.spustitPohyb) nastaveni(p);
    };
    addNumbers(p);
    addBody(p);
    for (Item* tapped : {p.zeroButton, p.stop, p.arrowHead}) tapped->handCursor = true;
}

void SolarSystem::addNumbers(Planet& p) {
    const auto addNumber = [&](const char* quantity, double rightX) {
        Text& text = add<Text>(std::string(p.kind.name) + quantity, "",
                               stage::TextFormat{.size = numberSize,
                                                 .colour = palette::ink,
                                                 .bold = true,
                                                 .align = stage::TextFormat::right});
        text.moveTo(rightX, p.home.y - aboveRow);
        return &text;
    };
    p.S = addNumber("S", endS);
    p.V = addNumber("V", endV);
    p.T = addNumber("T", endT);
}

// The planet that the finger drags to its place, and the arrow that sets its speed.
void SolarSystem::addBody(Planet& p) {
    p.item = &add<Film>(std::string("MC") + p.kind.name, 3, Film::Draw{}, false);
    p.item->draw([kind = p.kind](Drawing& art, int look) { drawPlanet(art, kind, look); });
    setIndex(*p.trail, indexOf(table));  // behind it
    p.item->rule(atHome, [this, &p] {
        for (Item* layer : {static_cast<Item*>(p.item), p.shaft})  // the shaft below it
            setIndex(*layer, indexOf(table) + 1);
    });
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
    };
    Bnahoda.onTap = [this](auto&) { tlacitkoKlikNahoda(); };
    for (stage::Button* b : {&tlacitkoY, &Bstop, &Bhelp, &Bnahoda}) hold(*b, s0, s0);
}

// Until the first touch a hand shows what can be done: it takes the Earth from its row to its orbit
// and pulls its speed arrow. The others stand pale on their circular orbits, with their numbers.
void SolarSystem::addHint() {
    const stage::TextFormat numberFormat{.size = numberSize, .colour = palette::softInk};
    const auto write = [&](double value, double rightX, double y) {
        const std::string text = whole(value);
        hint.art.add(stage::outlines(text, numberFormat),
                     stage::at(rightX - stage::measure(text, numberFormat).width, y - aboveRow));
    };
    Item& pale = hint.add("pale");
    pale.alpha = 0.6;
    constexpr double at[] = {-0.5, 0.9, 0, 2.25};  // radians: on their orbits
    for (std::size_t i = 0; i < planets.size(); ++i) {
        const Kind& kind = planets[i].kind;
        const double y = planets[i].home.y;
        write(pomerS * kind.distance / 1e9, endS, y);
        write(pomerV * kind.speed / 1000, endV, y);
        write(0, endT, y);
        if (i == earth) continue;
        const Point place = sun + stage::polar(kind.distance, at[i]);
        Drawing picture;
        kit::arrow(picture, {}, stage::polar(kind.speed, at[i] - stage::pi / 2), 0xFFFF00, 1.5);
        drawPlanet(picture, kind, thrown);
        pale.art.add(picture, stage::at(place.x, place.y));
    }
    kit::dashed(hint.art, stage::Point{205, stage::onLine(205, wayFrom, wayTo)}, wayTo,
                {.width = 1.5, .colour = palette::card, .alpha = 0.6}, {.dash = 5, .gap = 5});
    drawPlanet(carried.art, planets[earth].kind, aimed);
    hintHand = &kit::addPointingHand(*this, wayTo);
    moveHint();
}

void SolarSystem::moveHint() {
    hint.visible = carried.visible = hintHand->visible;
    for (const Planet& p : planets) p.outArrow->alpha = hintHand->visible ? 0 : 1;
    if (!hintHand->visible) return;
    constexpr double round = 6;  // s: the way to the orbit, the pull at the arrow, and a rest
    hintTime += prirustek;
    const double t = std::fmod(hintTime, round);
    const Point planet = wayFrom + (wayTo - wayFrom) * stage::smooth(t, 0.5, 2);
    const Point fromSun = wayTo - sun;
    const Point pull = Point{fromSun.y, -fromSun.x} *
                       (planets[earth].kind.speed / distance({}, fromSun)) *
                       stage::smooth(t, 2.4, 3.4);
    carried.moveTo(planet);
    hintHand->moveTo(planet + pull);
    carried.pen.clear();
    if (distance({}, pull) > 1) kit::arrow(carried.pen, {}, pull, 0xFFFF00, 2);
}

void SolarSystem::setUp() {
    kreslit = true;
    MCcara.visible = MCprst.visible = false;
    for (const Planet& p : planets) {
        for (Item* look : p.demoItems) look->visible = false;
    }
    resetAll();
}

// --- The run

void Planet::put(Point to) {
    motion.place = to;
    item->moveTo(to);
    outArrow->visible = false;
    S->setText(whole(motion.vzdalenostKeSlunci() / 1e9));
}

void Planet::countTime() {
    constexpr double longest = 9999999;  // s
    doba += prirustek;
    T->setText(whole(doba * pomerT));
    if (doba >= longest) doba = 0;
}

void SolarSystem::nastaveni(Planet& p) {
    p.arrowHead->visible = p.zeroButton->visible = p.stop->visible = false;
    p.arrowHead->moveTo(sun);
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
    p.outArrow->visible = true;
    for (Text* text : {p.S, p.V, p.T}) text->setText("");
    p.trail->start(p.motion.place);
    p.shaft->pen.clear();
}

void SolarSystem::resetAll() {
    for (Planet& p : planets) nastaveni(p);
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
        p.motion.step();
        p.put(p.motion.place);
        passTable(p);
        p.V->setText(whole(distance({}, p.motion.velocity) / 1000));
        p.countTime();
        checkCollisions(p);
    }
}

// A planet flies behind the table, as its trail does. One that starts on the table stays in front
// until it has left.
void SolarSystem::passTable(Planet& p) {
    constexpr double r = 11;  // px: no planet is larger
    constexpr Rect around{tableBox.x - r, tableBox.y - r, tableBox.width + 2 * r,
                          tableBox.height + 2 * r};
    const bool liesBefore = indexOf(*p.item) > indexOf(table);
    if (liesBefore && !around.contains(p.motion.place)) setIndex(*p.item, indexOf(table));
}

// With the Sun, once half the planet's radius is inside, else with the first other planet that
// flies; `p` passes through the rest.
void SolarSystem::checkCollisions(Planet& p) {
    if (distance(p.motion.place, sun) < sunRadius + p.kind.radius / 2) {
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
