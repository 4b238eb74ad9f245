#include "sims/mechanics/mech_kladky/setup.h"

#include "common/arrow.h"
#include "common/art.h"
#include "common/dashes.h"
#include "stage/formula.h"

namespace mech_kladky {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double strapLength = 38;   // px from a free wheel's axle to the hook below it
constexpr double loadSize = 38;      // px
constexpr double weightLength = 62;  // px: the arrow of its weight
constexpr stage::Colour weightColour = palette::accent, pullColour = palette::force;
constexpr stage::Colour ropeColour = 0xFF9900;

}  // namespace

const std::vector<Setup>& setups() {
    static const std::vector<Setup> all{
        {.name = "MCkladka1",
         .hand = "ruka1",
         .handStart = {130, 128},
         .direction = 1,
         .range = 190,
         .pullDirection = 1,
         .wheels = {{"MCcivka", {100, 66}, 0, 1}},
         .ropes = {{"provaz1", 70, {66, 0}, {290, -1}}, {"provaz2", 130, {66, 0}, {128, 1}}},
         .load = {70, 290},
         .loadShare = -1,
         .loadMark = "ukazatel1",
         .handMark = "ukazatel2"},
        {.name = "MCkladka2",
         .hand = "ruka2",
         .handStart = {130, 210},
         .direction = -1,
         .range = 160,
         .pullDirection = -1,
         .wheels = {{"MCcivka", {100, 262}, -0.5, -1}},
         .ropes = {{"provaz1", 70, {railBottom, 0}, {262, -0.5}},
                   {"provaz2", 130, {210, -1}, {262, -0.5}}},
         .load = {100, 262 + strapLength},
         .loadShare = -0.5,
         .ceilingHook = 70,
         .forces = {{"FK1", 70}, {"F11", 130}},
         .loadMark = "ukazatel1",
         .handMark = "ukazatel2"},
        {.name = "MCkladka3",
         .hand = "ruka3",
         .handStart = {176, 306},
         .direction = -1,
         .range = 306 - 140,
         .pullDirection = 1,
         .wheels = {{"kladka1", {86, 140}, 0.5, 1}, {"kladka2", {146, 66}, 0, -1}},
         .ropes = {{"provaz1", 56, {railBottom, 0}, {140, 0.5}},
                   {"provaz2", 116, {66, 0}, {140, 0.5}},
                   {"provaz3", 176, {66, 0}, {306, -1}}},
         .load = {86, 140 + strapLength},
         .loadShare = 0.5,
         .ceilingHook = 56,
         .forces = {{"FK1", 56}, {"F11", 116}},
         .loadMark = "ukazatel2",
         .handMark = "ukazatel1"}};
    return all;
}

PulleySet::PulleySet(const Setup& s) : setup(s), ceiling(add("ceiling")), hand(add(s.hand)) {
    const kit::Tone steel = kit::tone(palette::steel);
    for (const Rope& r : s.ropes) ropes.push_back(&add(r.name));

    Item& load = add("zavazi1");
    kit::weight(load.art, 0, -4, loadSize, palette::brass);
    load.moveTo(s.load);
    followHand(load, s.loadShare);
    for (const Wheel& w : s.wheels) {
        const bool isFree = w.share != 0;
        if (isFree) {  // the strap from its axle to the load, with the rope's bend behind it
            Item& strap = add("drzak1");
            strap.moveTo(w.middle);
            strap.art.line(2, ropeColour).arc(0, 0, polomer, 0, 180).noLine();
            strap.art.line(1, steel.edge)
                .fill(steel.lit)
                .roundRect(-3.5, -5, 7, strapLength + 3, 3)
                .endFill()
                .noLine();
            followHand(strap, w.share);
        } else {
            ceiling.art.line(1, steel.edge)
                .fill(steel.lit)
                .roundRect(w.middle.x - 3.5, railBottom - 4, 7, w.middle.y - railBottom + 8, 3)
                .endFill()
                .noLine();
        }
        Item& wheel = add(w.name);
        kit::pulley(wheel.art, 0, 0, polomer - 0.5);
        wheel.moveTo(w.middle);
        followHand(wheel, w.share);
        wheels.push_back(&wheel);
        if (!isFree) {
            Item& bend = add("bend");
            bend.art.line(2, ropeColour).arc(w.middle.x, w.middle.y, polomer, 180, 360).noLine();
        }
    }
    if (s.ceilingHook) kit::ball(ceiling.art, *s.ceilingHook, railBottom + 1, 3.5, palette::brass);

    addForces();
    // The heights of load and hand, to be read at a ruler: dashed lines, for arrows are forces
    // here. The last setup has no ruler.
    constexpr double rulerX = 26;  // px: under its edge
    const bool hasRuler = &s != &setups().back();
    const auto addMark = [&](const char* name, Point place, stage::Colour colour, double share) {
        Item& item = add(name);
        kit::dashed(item.art, {hasRuler ? rulerX - place.x : -7, 0}, {35, 0},
                    {.width = kit::strong, .colour = stage::mix(colour, palette::ink, 0.4)});
        item.moveTo(place);
        followHand(item, share);
    };
    addMark(s.loadMark, s.load + Point{-54, 52}, weightColour, s.loadShare);
    addMark(s.handMark, s.handStart + Point{-42, 0}, pullColour, s.direction);

    raise(hand);
    kit::hand(hand.art, 46);
    hand.handCursor = true;
    hand.moveTo(s.handStart);
    hand.onPress = [this](auto&) {
        hand.startDrag(
            stage::Rect{setup.handStart.x, setup.handStart.y, 0, setup.direction * setup.range});
        automat = false;
    };
    hand.onRelease = [this](auto&) { hand.stopDrag(); };
    hand.onTap = [this](auto&) { automat = false; };
    posunRuka();
    akceKresleni.start();
}

// The arrow of the pull is as long as that of the weight on a fixed pulley, half as long on a free
// one.
void PulleySet::addForces() {
    const bool isFree = !setup.forces.empty();
    const double pull = isFree ? weightLength / 2 : weightLength;
    const auto drawArrow = [](Drawing& art, Point from, Point to, stage::Colour colour,
                              const char* caption, Point offset) {
        kit::arrow(art, from, to, colour, 2.5);
        art.add(stage::formula(caption, 13, colour),
                stage::at(to.x + offset.x, (from.y + to.y) / 2 + offset.y));
    };
    Item& weight = add("FG1");
    drawArrow(weight.art, {0, 30}, {0, 30 + weightLength}, weightColour, "F_G", {6, -8});
    weight.moveTo(setup.load);
    followHand(weight, setup.loadShare);
    // Pulled up to the rail, the hand keeps its letter below it.
    drawArrow(hand.art, {0, setup.pullDirection * 16}, {0, setup.pullDirection * (16 + pull)},
              pullColour, "F", {6, setup.pullDirection < 0 ? -3.0 : -8.0});
    for (const Force& force : setup.forces) {
        Item& item = add(force.name);
        kit::arrow(item.art, {0, -4}, {0, -4 - pull}, pullColour, 2.5);
        item.moveTo(force.x, setup.load.y - strapLength);
        followHand(item, setup.loadShare);
    }
    if (setup.wheels.size() > 1) {  // both strands together carry the load
        Item& sum = add("F1");
        kit::arrow(sum.art, {0, -2}, {0, -2 - weightLength}, stage::mix(pullColour, 0xFFFFFF, 0.35),
                   2.5);
        sum.moveTo(setup.load.x, setup.load.y - strapLength);
        followHand(sum, setup.loadShare);
    }
}

void PulleySet::step() {
    if (automat) {
        if (travel() < 0) nahoru = true;
        if (travel() > setup.range) nahoru = false;
        hand.y += setup.direction * (nahoru ? 1 : -1);
    }
    if (hand.y != posunPred) posunRuka();
}

void PulleySet::posunRuka() {
    const double d = travel();
    posunPred = hand.y;
    for (const Part& part : parts) part.item->y = part.start + part.share * d;
    for (std::size_t i = 0; i < wheels.size(); ++i)
        wheels[i]->rotation = stage::degrees(setup.wheels[i].turns * d / polomer);
    for (std::size_t i = 0; i < ropes.size(); ++i) {
        const Rope& r = setup.ropes[i];
        ropes[i]->pen.clear();
        ropes[i]
            ->pen.line(2, ropeColour)
            .moveTo(r.x, r.top.y + r.top.share * d)
            .lineTo(r.x, r.bottom.y + r.bottom.share * d);
    }
}

}  // namespace mech_kladky
