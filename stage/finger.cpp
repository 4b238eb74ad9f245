// What a finger's press, move and lift set off: drags, then the handlers of the items, in their
// order.
#include <algorithm>
#include <utility>

#include "stage/module.h"
#include "stage/stage.h"

namespace stage {

namespace {

constexpr double roll = 8;   // px that a finger slips while it taps, at most
constexpr double slip = 22;  // px between the two places of a double click, at most

using Path = std::vector<Item*>;  // from an item outward

Path pathOf(Item* item) {
    Path path;
    for (; item; item = item->parent()) path.push_back(item);
    return path;
}

bool holds(const Path& path, const Item* item) {
    return std::find(path.begin(), path.end(), item) != path.end();
}

Path without(Path path, const Path& others) {
    std::erase_if(path, [&](const Item* item) { return holds(others, item); });
    return path;
}

Path inBoth(Path path, const Path& other) {
    std::erase_if(path, [&](const Item* item) { return !holds(other, item); });
    return path;
}

// Whether `a` is drawn over `b` without being a part of it.
bool liesOver(const Item& a, const Item& b) {
    if (a.isInside(b) || b.isInside(a)) return false;
    const Item *over = &a, *under = &b;  // moved up the tree until they are siblings
    while (over->parent() && !b.isInside(*over->parent())) over = over->parent();
    while (under->parent() && !a.isInside(*under->parent())) under = under->parent();
    return over->parent() && over->parent()->indexOf(*over) > over->parent()->indexOf(*under);
}

}  // namespace

// --- Events

void Stage::press(Point p) {
    const bool second = distance(p, skippedAt) < slip && world->milliseconds() < skippedUntil;
    if (second && !holds(pathOf(under(p)), spared)) return;
    skippedUntil = 0;    // who has clicked elsewhere in between means his next click here
    if (down) cancel();  // the last lift got lost
    run([&] {
        // A drag that was left on takes up the new touch, unless something lies over the item
        // there.
        const Item* touched = drag.item ? under(p) : nullptr;
        drag.waits = touched && liesOver(*touched, *drag.item);
        if (p != fingerAt)
            moveTo(p);
        else
            setHover(pathOf(under(p)));  // what lies there may have changed
        down = true;
        pressed = hover;
        pressedAt = p;
        for (Item** left : {&focus, &opened}) {
            if (*left && !(*left)->isPressed()) std::exchange(*left, nullptr)->touchedElsewhere();
        }
        pressedSince = Handler<const Touch&>::attached;
        tell(pressed, &Item::onPress, pressed);
    });
}

void Stage::move(Point p) {
    run([&] { moveTo(besideStrip(p)); });
}

void Stage::leave() {
    run([&] { setHover({}); });
}

Rect Stage::stripBox() const {
    return strip && strip->visible ? strip->toScreen().mapBounds(strip->seenBounds()) : Rect{};
}

void Stage::moveTo(Point p) {
    fingerAt = p;
    placeDragged();
    setHover(pathOf(under(p)));
    Path hearing = hover;
    if (Item* item = dragged()) {
        std::erase(hearing, item);
        hearing.insert(hearing.begin(), item);
    }
    tell(hearing, &Item::onMove, hover);
}

void Stage::release(Point p) {
    run([&] {
        p = besideStrip(p);
        if (p != fingerAt) moveTo(p);
        const Path lifted = pathOf(under(p));
        // Who slips off as he taps means what lies where he came down.
        const bool slips = distance(p, pressedAt) <= roll && !without(pressed, lifted).empty();
        Path tapped = inBoth(pressed, slips ? pathOf(under(pressedAt)) : lifted);
        // Who drags a thing by a button on it doesn't press the button.
        if (holds(tapped, dragged()) && distance(p, pressedAt) > roll)
            tapped = inBoth(tapped, pathOf(dragged()));
        down = false;
        // The dragged item hears the lift wherever the finger is; without a drag, or when it is a
        // part of the dragged one, the pressed one does. Then come the items around it that the
        // finger has left, and last those that it lifts from.
        Path hearing = dragged() && !holds(pressed, dragged()) ? pathOf(dragged()) : pressed;
        const Item* const held = hearing.empty() ? nullptr : hearing.front();
        std::erase_if(hearing,
                      [&](const Item* item) { return item != held && holds(lifted, item); });
        const Path others = without(lifted, hearing);
        hearing.insert(hearing.end(), others.begin(), others.end());
        tell(hearing, &Item::onRelease, lifted);
        if (slips) fingerAt = pressedAt;
        tell(tapped, &Item::onTap, tapped);
        fingerAt = p;
        pressed.clear();
        drag.waits = false;
    });
}

void Stage::cancel() {
    dropTap();
    release(fingerAt);
}

void Stage::skipSecondClick(const Item* list) {
    skippedAt = fingerAt;
    skippedUntil = world->milliseconds() + doubleClick;
    spared = list;
}

void Stage::wheel(double px) {
    run([&] {
        setHover(pathOf(under(fingerAt)));  // what lies there may have changed
        const auto scrolls = std::find_if(hover.begin(), hover.end(),
                                          [](const Item* item) { return bool(item->onWheel); });
        if (scrolls != hover.end()) (*scrolls)->onWheel(px);
    });
}

// --- Which items hear an event

void Stage::setHover(Path now) {
    const Path before = std::exchange(hover, now);
    const Path left = without(before, now), entered = without(now, before);
    tell(left, &Item::onLeave, left);
    tell(entered, &Item::onEnter, entered);
}

// `under` is what the finger met, from the innermost item outward. An item that has become absent
// meanwhile hears only that the finger left it or was lifted.
void Stage::tell(Path path, Handler<const Touch&> Item::*handler, const Path& under) {
    const Point screen = fingerAt;
    const bool ends = handler == &Item::onLeave || handler == &Item::onRelease,
               tap = handler == &Item::onTap;
    Item* const innermost = under.empty() ? nullptr : under.front();
    for (Item* item : path) {
        const auto& work = item->*handler;
        if (!work || item->isRemoved() || (!ends && !item->isOnStage())) continue;
        if (tap && (!item->enabled || work.attachedAt() > pressedSince)) continue;
        const Module* scene = item->scene();
        call([&] {
            work({*item, innermost ? *innermost : *item, item->fromScreen(screen),
                  scene ? scene->fromScreen(screen) : screen, down});
        });
    }
}

bool Stage::wantsHand() const {
    return std::any_of(hover.begin(), hover.end(),
                       [](const Item* item) { return item->handCursor && item->enabled; });
}

// --- Drags

void Item::startDrag(std::optional<Rect> bounds, bool originOnFinger) {
    Stage& stage = Stage::now();
    const Point grip = place() - (above ? above->fromScreen(stage.finger()) : stage.finger());
    stage.drag = {this, originOnFinger || !isFinite(grip) ? Point{} : grip, bounds};
}

void Item::stopDrag() {
    if (isDragged()) Stage::now().drag = {};
}

bool Item::isDragged() const { return Stage::now().drag.item == this; }
bool Item::isPressed() const { return holds(Stage::now().pressed, this); }

// Where the dragged item comes to, in its parent's px.
Point Stage::draggedTo(Point finger) const {
    const Item* const parent = dragged()->parent();
    Point at = (parent ? parent->fromScreen(finger) : finger) + drag.grip;
    if (drag.bounds && isFinite(at)) {
        const Rect& r = *drag.bounds;
        at.x = std::clamp(at.x, std::min(r.x, r.right()), std::max(r.x, r.right()));
        at.y = std::clamp(at.y, std::min(r.y, r.bottom()), std::max(r.y, r.bottom()));
    }
    return at;
}

void Stage::placeDragged() {
    if (!dragged()) return;
    const Point at = draggedTo(fingerAt);
    if (isFinite(at)) dragged()->moveTo(at);
}

}  // namespace stage
