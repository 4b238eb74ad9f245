#include "sims/mechanics/mech_kladkostroj/system.h"

#include <algorithm>
#include <sstream>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/soft_ground.h"
#include "stage/formula.h"
#include "stage/text.h"

namespace mech_kladkostroj {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double min1 = 90, max1 = 252;  // px: the balance's home and its lowest place
constexpr double hakH = 16;              // px from a hook's top to the rope in it
constexpr double obalY = 34.3;           // px from the rope's end to the pointer at rest
// px: half the load's width, where a ruler stands; from the balance to the other ruler.
constexpr double zavaziX = 23, ukazovatkoH = 20;
constexpr double bodyHeight = 34;                       // px: the load's body
constexpr double tipLength = 10;                        // px: an arrowhead
constexpr double weightLength = 100;                    // px: the arrow of the load's weight
constexpr double sceneBottom = 400;                     // px
constexpr double railBottom = railTop + railThickness;  // px
constexpr double ropeInGroove = 1.2;                    // px of the rope seen around a pulley
constexpr stage::Colour ropeColour = 0xFF9900, pullColour = 0xE00000, strandColour = 0x9B30D9,
                        weightColour = 0x1F5FD0;

bool isOnLoad(const std::string& point) { return point[0] == 'L' || point == "U"; }
bool isFree(const std::string& point) { return point[0] == 'F'; }

std::string itemName(const std::string& point) {
    if (point == "C") return "MCcep";
    if (point == "U") return "MCuchyt";
    if (point == "LH" || point == "H1") return "MChak1";
    return (point[0] == 'H' ? "MChak" : "MCkladka") + point.substr(1);
}

void drawHook(Drawing& art) {
    const stage::Colour steel = kit::tone(palette::steel).edge;
    art.line(1.6, steel).moveTo(0, 0).lineTo(0, 7).arc(0, 11.5, 4.5, -90, 130).noLine();
}

}  // namespace

System::System(const Plan& plan)
    : plan(plan),
      frame(add("frame")),
      MCpaprsek1(add("MCpaprsek1")),
      MCzavazi(add("MCzavazi")),
      MCsilomer(add("MCsilomer")),
      MCstupnice(MCsilomer.add("MCstupnice")),
      MCukazovatko(MCsilomer.add("MCukazovatko")),
      MCvektorRed(addArrow("MCvektorRed", pullColour, false)),
      MCvektorBlue(add("MCvektorBlue")) {
    MCzavazi.moveTo(plan.k1 + plan.loadX, loadFootY);
    for (const Pulley& pulley : plan.pulleys) {
        Item& carrier = isOnLoad(pulley.point) ? MCzavazi : *this;
        Item& item = carrier.add(itemName(pulley.point));
        item.moveTo(isOnLoad(pulley.point) ? pulley.x : plan.k1 + pulley.x, pulley.y);
        points[pulley.point] = &item;
        widths[pulley.point] = pulley.sirka;
        if (isFree(pulley.point)) {  // it carries a hook for the next rope
            Item& hook = item.add("MChak");
            hook.y = pulley.sirka / 2 - 11;
            drawHook(hook.art);
            kit::pulley(item.add("MCkladka").art, 0, 0, pulley.sirka / 2 - ropeInGroove);
        } else {
            kit::pulley(item.art, 0, 0, pulley.sirka / 2 - ropeInGroove);
        }
    }
    for (const Hook& hook : plan.hooks) {
        const bool onLoad = isOnLoad(hook.point);
        Item& item = (onLoad ? MCzavazi : *this).add(itemName(hook.point));
        item.moveTo(onLoad ? hook.x : plan.k1 + hook.x, hook.y);
        points[hook.point] = &item;
        if (std::string(hook.point) == "LH") {
            item.add("hook").rotation = 180;
            drawHook(item.find("hook")->art);
        } else if (hook.point[0] == 'H')
            drawHook(item.art);
        else
            kit::ball(item.art, 0, 0, 3.5, palette::brass);
    }
    buildFrame();
    buildLoad();
    buildBalance();
    raise(MCsilomer);  // its pointer reaches over the pulleys next to it
    raise(*MCvektorRed.item);
    for (std::size_t i = 0; i < plan.strandForces.size(); ++i) {
        strandArrows.push_back(
            addArrow("MCvektorPurple" + std::to_string(i + 1), strandColour, true));
    }
    constexpr double towardsLoad = 3;  // px: nearer to the load
    kit::arrow(MCvektorBlue.art, {towardsLoad, -45}, {towardsLoad, weightLength - 45}, weightColour,
               2.5);
    const bool isFar = plan.weightArrowX < -40;  // then the ruler stands between it and the load
    Item& weightName = MCvektorBlue.add("name");
    weightName.art.add(stage::formula("F_G", 15, weightColour), stage::at(isFar ? -26 : 10, 5));
    kit::softGround(weightName, 0xE7EDF3, kit::thinRim);  // the shelf's end lies below it
    MCvektorRed.item->art.add(stage::formula("F", 15, pullColour), stage::at(-14, 2));
    art.fill(0, 0).rect(0, 0, plan.span, sceneBottom).endFill();
    nakresliKladkostroj();
}

// --- What it is built of

void System::buildFrame() {
    const kit::Tone steel = kit::tone(0x8E9BA8);
    for (const Hook& hook : plan.hooks) {
        if (isOnLoad(hook.point)) continue;
        frame.art.line(2, steel.edge)
            .moveTo(plan.k1 + hook.x, railBottom)
            .lineTo(plan.k1 + hook.x, hook.y)
            .noLine();
    }
    // The load stands on a shelf until it is lifted. The name of its weight has room beside the
    // leg.
    const double loadX = plan.k1 + plan.loadX + plan.bodyX;
    kit::plate(frame.art, {loadX + 8, loadFootY, 8, kit::beyond}, 0, palette::wood);
    kit::plate(frame.art, {loadX - zavaziX - 4, loadFootY, 2 * zavaziX + 8, 4}, 1, palette::wood);
    // Straps from the rail to the axles, before the wheels.
    Drawing& art = add("straps").art;
    for (const Pulley& pulley : plan.pulleys) {
        if (pulley.point[0] != 'K') continue;
        const double x = plan.k1 + pulley.x;
        art.line(0.75, steel.edge)
            .fill(steel.lit)
            .roundRect(x - 3.5, railBottom - 1, 7, pulley.y - railBottom + 5, 3)
            .endFill()
            .noLine();
    }
    for (const Pulley& pulley : plan.pulleys) {
        if (pulley.point[0] == 'K')
            kit::ball(art, plan.k1 + pulley.x, pulley.y, 2.2, palette::brass);
    }
}

void System::buildLoad() {
    Drawing art;
    const double bodyX = plan.bodyX, top = -bodyHeight, barY = top - 9;
    const stage::Colour steel = kit::tone(palette::steel).edge;
    if (plan.pulleys.size() == 1) {  // the load hangs on the rope itself
        art.line(2, steel).moveTo(0, top).lineTo(0, -56).circle(0, -60, 4).noLine();
    } else {
        for (const auto& [name, item] : points) {
            if (!isOnLoad(name)) continue;
            art.line(3, steel)
                .moveTo(item->x, item->y)
                .lineTo(item->x, barY)
                .lineTo(bodyX, barY)
                .lineTo(bodyX, top)
                .noLine();
        }
    }
    const kit::Tone brass = kit::tone(palette::brass);
    art.line(kit::edge, brass.edge)
        .fill(stage::Gradient{
            .stops = {{0, brass.shaded}, {0.3, brass.shine}, {0.55, brass.lit}, {1, brass.shaded}},
            .box = {bodyX - zavaziX, 0, 2 * zavaziX, 1}});
    art.roundRect(bodyX - zavaziX, top, 2 * zavaziX, bodyHeight, 4).endFill().noLine();
    const stage::TextFormat format{.size = 13, .colour = palette::ink, .bold = true};
    art.add(stage::outlines("10 N", format),
            stage::at(bodyX - stage::measure("10 N", format).width / 2, top + 9));
    MCzavazi.art = art;
}

// The scale hangs on the rope; the casing with the pointer slides down along it.
void System::buildBalance() {
    const double perNewton = plan.stretch * plan.advantage / 10;  // px
    const stage::Colour steel = kit::tone(palette::steel).edge;
    Drawing& scale = MCstupnice.art;
    scale.line(1.6, steel).circle(0, 3, 3).moveTo(0, 6).lineTo(0, 24).noLine();
    scale.line(0.6, palette::softInk).fill(0xFFFDF3).rect(-8, 24, 16, 92).endFill().noLine();
    for (int n = 0; n <= 10; ++n) {
        const double y = obalY + n * perNewton;
        scale.line(0.7, palette::ink).moveTo(-8, y).lineTo(n % 5 ? -5.5 : -4, y).noLine();
        if (n % 5) continue;
        const stage::TextFormat format{.size = 8, .colour = palette::ink, .bold = true};
        scale.add(stage::outlines(std::to_string(n), format),
                  stage::at(n == 10 ? -2.6 : 0.6, y - 4.6));
    }
    // The casing: a frame around a window, behind which the scale lies.
    Item& casing = MCsilomer.add("casing");
    const kit::Tone t = kit::tone(palette::brass);
    casing.art.line(1, t.edge).fill(
        stage::Gradient{.stops = {{0, t.shaded}, {0.35, t.shine}, {0.6, t.lit}, {1, t.shaded}},
                        .box = {-14, 0, 28, 1}});
    casing.art.roundRect(-14, 12, 28, 122, 7).roundRect(-9, 20, 18, 98, 3).endFill();
    casing.art.line(2.4, t.edge).circle(0, 141, 6).noLine();

    MCukazovatko.moveTo(0, obalY);
    MCsilomer.raise(MCukazovatko);
    Drawing& pointer = MCukazovatko.art;
    pointer.fill(0, 0).rect(-16, -24, 32, 132).endFill();  // the whole casing can be taken
    pointer.line(1.4, pullColour).moveTo(-9, 0).lineTo(-3, 0).noLine();  // clear of the number
    // Where the next rope runs close by, the grip's left wing is short.
    const bool isTight = (widths["K1"] - widths["L2"]) / 2 - plan.loadX < 21;
    for (const double s : {-1.0, 1.0}) {
        pointer.line(0.8, 0x8C0000)
            .fill(pullColour)
            .path(s > 0     ? "M10 0 L15 -5 L21 -5 L21 5 L15 5 Z"
                  : isTight ? "M-10 0 L-15 -5 L-15 5 Z"
                            : "M-10 0 L-15 -5 L-21 -5 L-21 5 L-15 5 Z")
            .endFill()
            .noLine();
    }
    MCukazovatko.handCursor = true;
    MCsilomer.moveTo(plan.k1 + widths["K1"] / 2, min1);
    MCukazovatko.onPress = [this](auto&) {
        kliknuto1 = true;
        // A finger that strays a little beside it keeps hold.
        MCukazovatko.pen.fill(0, 0).rect(-45, -24, 90, 132).endFill();
        MCsilomer.startDrag(stage::Rect{MCsilomer.x, min1, 0, max1 - min1});
        if (onGrab) onGrab();
    };
    MCukazovatko.onMove = [this](auto&) { mouseMOVEsilomer(); };
    MCukazovatko.onRelease = [this](auto&) { mouseUPsilomer(); };
    MCukazovatko.onLeave = [this](auto&) { mouseUPsilomer(); };
}

System::Arrow System::addArrow(const std::string& name, stage::Colour colour, bool isUp) {
    Item& item = add(name);
    Item& shaft = item.add(isUp ? "MCcaraPurple" : "MCcaraRed");
    Item& head = item.add("tip");
    kit::arrowHead(head.art, colour, isUp ? -90 : 90, tipLength);
    return {&item, &shaft, &head, colour, isUp};
}

// An arrow that points up has its tip at (0, 0), one that points down has its back there. A short
// one grows from its back, head and all, and is whole when the load is lifted.
void System::extend(const Arrow& arrow, double length) const {
    const double tension = stretched() / plan.stretch;
    const double shaft = std::max(length, 0.0),
                 scale = std::min(std::max(shaft / tipLength, tension), 1.0);
    const double foot = arrow.isUp ? shaft + tipLength : 0, direction = arrow.isUp ? -1 : 1;
    const double tipY = foot + direction * (shaft + tipLength) * scale;
    arrow.shaft->pen.clear();
    arrow.shaft->pen.line({.width = 2.4, .colour = arrow.colour, .cap = stage::Cap::flat})
        .moveTo(0, foot)
        .lineTo(0, tipY - direction * (tipLength - 2) * scale);
    arrow.head->y = tipY;
    arrow.head->setScale(scale);
}

// --- The rope

Point System::point(const std::string& name) const {
    if (name == "T") return MCzavazi.place() + Point{0, -64};
    const std::string base = name.substr(0, 2);
    const char side = name.size() > 2 ? name[2] : ' ';
    const Item& item = *points.at(name.size() > 2 ? base : name);
    Point p = isOnLoad(name) ? MCzavazi.place() + item.place() : item.place();
    if (name == "LH")
        p.y -= hakH;
    else if (name[0] == 'H')
        p.y += hakH;
    else if (side == '.')
        p.y += item.find("MChak")->y + hakH;
    else if (side != ' ')
        p.x += (side == '<' ? -0.5 : 0.5) * widths.at(base);
    return p;
}

double System::stretched() const { return std::min(MCsilomer.y - min1, plan.stretch); }

double System::pastLift() const { return std::max(0.0, MCsilomer.y - (min1 + plan.stretch)); }

Point System::atLoad() const { return {x + MCzavazi.x + plan.bodyX - zavaziX, sceneBottom}; }
Point System::atBalance() const {
    return {x + MCsilomer.x + ukazovatkoH, y + min1 + obalY + plan.stretch};
}

void System::mouseMOVEsilomer() {
    if (!kliknuto1) return;
    const double d = pastLift();
    MCstupnice.y = -stretched();
    MCzavazi.y = loadFootY - d / plan.advantage;
    double share = 2;  // each free pulley rises half as far as the one before it
    for (const Pulley& pulley : plan.pulleys) {
        Item& item = *points[pulley.point];
        if (isFree(pulley.point)) {
            item.y = pulley.y - d / share;
            share *= 2;
        }
        Item& wheel = isFree(pulley.point) ? *item.find("MCkladka") : item;
        wheel.rotation = stage::degrees(pulley.turns * d / pulley.sirka);
    }
    nakresliKladkostroj();
}

void System::mouseUPsilomer() {
    if (!kliknuto1) return;
    mouseMOVEsilomer();  // the finger may have left by the very move that pulled
    kliknuto1 = false;
    if (MCsilomer.y < min1 + plan.stretch) {
        MCsilomer.y = min1;
        MCstupnice.y = 0;  // it springs back
    }
    MCsilomer.stopDrag();
    MCukazovatko.pen.clear();
    nakresliKladkostroj();
}

void System::nakresliKladkostroj() {
    Drawing& pen = MCpaprsek1.pen;
    pen.clear();
    pen.line(2, ropeColour);
    std::istringstream rope(plan.rope);
    for (std::string from, to; rope >> from >> to;) {
        const Point a = point(from), b = point(to);
        pen.moveTo(a).lineTo(b);
    }
    for (const Pulley& pulley : plan.pulleys) {  // over the fixed pulleys, under the free ones
        const std::string name = pulley.point;
        const Point left = point(name + "<"), right = point(name + ">");
        const double middle = (left.x + right.x) / 2, r = pulley.sirka / 2;
        if (name[0] == 'K')
            pen.moveTo(left).arc(middle, left.y, r, 180, 360);
        else
            pen.moveTo(right).arc(middle, right.y, r, 0, 180);
    }
    const Point k1 = point("K1>");
    pen.moveTo(k1).lineTo(MCsilomer.x, MCsilomer.y - stretched());

    const auto forceLength = [&](double multiple) {
        return (weightLength * multiple / plan.advantage - tipLength) * stretched() / plan.stretch;
    };
    const bool isPulling = MCsilomer.y > min1;
    extend(MCvektorRed, forceLength(1));
    // The longest one ends in the picture even when the balance is all the way down.
    const double lowest = sceneBottom - 2 - weightLength / plan.advantage;
    MCvektorRed.item->moveTo(MCsilomer.x + plan.pullArrowX,
                             std::min(MCsilomer.y + MCukazovatko.y + 20, lowest));
    MCvektorRed.item->visible = isPulling;
    MCvektorBlue.moveTo(MCzavazi.x + plan.weightArrowX, MCzavazi.y);
    for (std::size_t i = 0; i < strandArrows.size(); ++i) {
        const StrandForce& s = plan.strandForces[i];
        const double length = forceLength(s.multiple);
        const double pulleyY = point(isFree(s.point) ? s.point : "L2").y;
        extend(strandArrows[i], length);
        strandArrows[i].item->moveTo(point(s.point).x + s.aside,
                                     pulleyY - (length + tipLength) - s.above);
        strandArrows[i].item->visible = isPulling;
    }
}

}  // namespace mech_kladkostroj
