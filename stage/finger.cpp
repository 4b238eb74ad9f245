// Which item a finger meets: the topmost drawn shape, with room for a thumb around small things.
#include <algorithm>

#include "stage/module.h"
#include "stage/space.h"
#include "stage/stage.h"

namespace stage {

namespace {

constexpr double thumb = 44;  // px of the screen that every control and handle answers in, at least

Rect onScreen(const Item& item, const Transform& toScreen) { return toScreen.mapBounds(item.ownBounds()); }

Rect withRoom(Rect box) {
    const double more = std::max(thumb - box.width, 0.0), taller = std::max(thumb - box.height, 0.0);
    return {box.x - more / 2, box.y - taller / 2, box.width + more, box.height + taller};
}

bool surrounds(const Rect& outer, const Rect& inner) {
    return outer.x <= inner.x && outer.y <= inner.y && outer.right() >= inner.right() &&
           outer.bottom() >= inner.bottom();
}

double distance(const Rect& box, Point p) {
    return std::hypot(std::max({box.x - p.x, 0.0, p.x - box.right()}),
                      std::max({box.y - p.y, 0.0, p.y - box.bottom()}));
}

bool isHandle(const Item& item) {
    return item.onPress || item.onRelease || (item.onTap && item.enabled);
}

Item* heardBy(Item* item) {
    while (item && !item->listens()) item = item->parent();
    return item;
}

class Search {
public:
    explicit Search(Point finger) : finger(finger) {}

    Item* in(Item& root, const Place& outside) {
        meet(root, outside, false, false);
        Item* hearer = heardBy(met);
        // A background gives way to a small thing on it, another control does not.
        if (!near || (hearer && !near->isInside(*hearer) &&
                      !surrounds(onScreen(*hearer, hearer->toScreen()), nearBox))) {
            return met;
        }
        return near;
    }

private:
    bool meet(Item& item, const Place& outside, bool heard, bool blocked) {
        if (!item.visible || item.isMask() || !item.isPresent() || item.finger == Finger::through) return false;
        const Place place = outside.inside(item);
        const Transform toScreen = place.toScreen();
        const Point own = toScreen.inverse().map(finger);
        if (!isFinite(own) || isCutOff(item, own)) return false;
        heard |= item.listens();
        blocked |= item.finger == Finger::blocked;
        for (int i = item.count() - 1; i >= 0; --i) {
            if (meet(item.child(i), place, heard, blocked)) return true;
        }
        if ((heard || blocked) && item.drawnAt(own)) {
            met = &item;
            return true;
        }
        if (isHandle(item)) consider(item, onScreen(item, toScreen));
        return false;
    }

    bool isCutOff(const Item& item, Point own) const {
        return (item.clip && !item.clip->contains(own)) || (item.mask() && !covers(*item.mask()));
    }

    bool covers(const Item& shape) const {
        if (shape.drawnAt(shape.fromScreen(finger))) return true;
        for (int i = 0; i < shape.count(); ++i) {
            if (shape.child(i).isPresent() && covers(shape.child(i))) return true;
        }
        return false;
    }

    void consider(Item& item, const Rect& box) {
        const bool drawn = box.width > 0 || box.height > 0;
        if (!drawn || !withRoom(box).contains(finger)) return;
        if (near && distance(nearBox, finger) <= distance(box, finger)) return;
        near = &item;
        nearBox = box;
    }

    Point finger;
    Item* met = nullptr;
    Item* near = nullptr;  // a small thing above what was met, with the finger in the room around it
    Rect nearBox;
};

}  // namespace

Item* Stage::under(Point p) const {
    if (!isFinite(p)) return nullptr;
    if (isHeldUnder(p)) return pressed.front();
    Place outside;
    outside.sceneWidth = width;
    return Search(p).in(*top, outside);
}

// A held thing is left only when the finger leaves the room around it.
bool Stage::isHeldUnder(Point p) const {
    if (!down || pressed.empty()) return false;
    const Item* held = heardBy(pressed.front());
    if (!held || !isHandle(*held) || held->isRemoved() || !held->visible) return false;
    const Rect box = onScreen(*held, held->toScreen());
    return (box.width < thumb || box.height < thumb) && withRoom(box).contains(p);
}

bool Stage::wantsHand() const {
    return std::any_of(hover.begin(), hover.end(),
                       [](const Item* item) { return item->handCursor && item->enabled; });
}

}  // namespace stage
