// The demonstration: a drawn finger takes each planet in turn, drags it out and pulls its arrow,
// and the planet circles the Sun.
#include <cmath>

#include "common/person.h"
#include "common/run_buttons.h"
#include "sims/gravitation/gp_sl_soustava/gp_sl_soustava.h"
#include "stage/numbers.h"
#include "stage/stage.h"

namespace gp_sl_soustava {

using stage::pi;

namespace {

constexpr Point fingerStart{330, 210};  // px

// Where a planet is dragged to, and its arrow.
Point planetTarget(const Planet& p) { return {std::trunc(sun.x + p.kind.distance), sun.y}; }
Point arrowTarget(const Planet& p) { return planetTarget(p) - Point{0, p.kind.speed}; }

}  // namespace

void SolarSystem::addDemo() {
    for (Planet& p : planets) {
        for (int look = atHome; look <= thrown; ++look) {
            Item& item = add("demo" + std::string(p.kind.capitalised) + std::to_string(look));
            p.item->goTo(look);
            item.art = p.item->art;
            p.demoItems[look - atHome] = &item;
        }
    }
    MCcara.art.line(2, 0xFFFF00).polyline({{0, 0}, {0, -100}}).noLine();

    // A press: the hand goes down, the planet moves on, and the hand comes up again.
    Item& hand = MCprst.add("hand");
    kit::pointingHand(hand.art, 60);
    MCprst.pose([&hand](int frame) { hand.setScale(frame < 5 || frame > 24 ? 1 : 0.86); });
    MCprst.rule(1, [this] { MCprst.stop(); });
    MCprst.rule(20, [this] { kreslitDemo[demoPlaneta] = true; });

    stage::Button& MCzpet = kit::addArrowButton(*this, "MCzpet", false, 13, 343, 56);
    MCzpet.onTap = [this](auto&) {
        goTo("s0");
        stage::Stage::now().skipSecondClick();  // the button that led here is there again
    };
    hold(MCzpet, demo, demo);
}

void SolarSystem::startDemo() {
    for (Planet& p : planets) {
        p.item->visible = false;
        p.demoItem(atHome).moveTo(p.home);
        p.demoItem(atHome).visible = true;
    }
    MCprst.moveTo(fingerStart);
    MCprst.goTo(1);
    MCprst.visible = true;
    demoPlaneta = 0;
    demoStep = toPlanet;
    kreslitDemo = {true};
}

void SolarSystem::akceDemo() {
    for (int i = 0; i < 4; ++i) {
        Planet& p = planets[i];
        if (!kreslitDemo[i]) continue;
        if (demoPlaneta > i) {
            circle(p);
        } else if (demoStep == toPlanet) {
            MCprst.visible = true;
            if (!pohybKam(p.demoItem(atHome).place())) continue;
            demoStep = outWithIt;
            press();
        } else if (demoStep == outWithIt) {
            posunPlanety(p);
        } else {
            setDemoSpeed(p);
        }
    }
}

// The finger goes a tenth of the way that is left, in whole px.
bool SolarSystem::pohybKam(Point target) {
    constexpr double usebe = 10;  // px: so near it is there
    MCprst.x += stage::rounded((target.x - MCprst.x) / 10);
    MCprst.y += stage::rounded((target.y - MCprst.y) / 10);
    if (std::abs(target.x - MCprst.x) >= usebe || std::abs(target.y - MCprst.y) >= usebe)
        return false;
    MCprst.moveTo(target);
    return true;
}

// The planet waits until the finger has pressed.
void SolarSystem::press() {
    kreslitDemo[demoPlaneta] = false;
    MCprst.goPlay(2);
}

void SolarSystem::posunPlanety(Planet& p) {
    const bool isThere = pohybKam(planetTarget(p));
    const Point at = MCprst.place();
    p.demoItem(atHome).moveTo(at);
    p.showDistance(at);
    if (!isThere) return;
    demoStep = atItsArrow;
    p.demoItem(atHome).visible = false;
    p.demoItem(aimed).moveTo(at);
    p.demoItem(aimed).visible = true;
    p.arrowHead->moveTo(at);
    p.pointer->rotation = -90;
    p.arrowHead->visible = true;
    MCcara.moveTo(at);
    MCcara.setHeight(2);
    MCcara.visible = true;
    press();
}

void SolarSystem::setDemoSpeed(Planet& p) {
    const bool isThere = pohybKam(arrowTarget(p));
    const Point at = p.demoItem(aimed).place();
    const double length = std::abs(MCprst.y - at.y);
    p.arrowHead->moveTo(MCprst.place());
    MCcara.setHeight(length);
    p.V->setText(whole(pomerV * length / 1000));
    if (!isThere) return;
    demoStep = toPlanet;
    ++demoPlaneta;
    kreslitDemo[demoPlaneta] = true;
    p.demoItem(aimed).visible = p.arrowHead->visible = MCcara.visible = MCprst.visible = false;
    p.demoItem(thrown).moveTo(at);
    p.demoItem(thrown).visible = true;
    p.trail->start(at);
}

void SolarSystem::circle(Planet& p) {
    p.uhel += pomerT * prirustek * 2 * pi / p.kind.period;
    if (p.uhel > 2 * pi) p.uhel -= 2 * pi;
    const Point at = sun + stage::polar(p.kind.distance, -p.uhel);
    p.demoItem(thrown).moveTo(at);
    p.trail->lineTo(at);
    p.countTime();
}

}  // namespace gp_sl_soustava
