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

// How far a place on the screen lies from an item's box, which may be turned; infinite beyond the
// room of a thumb. A box that is larger than a thumb gives it room in its middle alone: elsewhere the
// item answers where it is drawn.
double distanceInRoom(const Rect& own, const Transform& toScreen, Point finger) {
    const Point middle{own.x + own.width / 2, own.y + own.height / 2}, at = toScreen.map(middle);
    const double scaleX = distance(at, toScreen.map(middle + Point{1, 0}));
    const double scaleY = distance(at, toScreen.map(middle + Point{0, 1}));
    const Point off = toScreen.inverse().map(finger) - middle;
    const double x = std::abs(off.x) * scaleX, y = std::abs(off.y) * scaleY;
    const double halfWidth = own.width * scaleX / 2, halfHeight = own.height * scaleY / 2;
    const bool large = std::min(halfWidth, halfHeight) >= thumb / 2;
    const double roomX = large ? thumb / 2 : std::max(halfWidth, thumb / 2);
    const double roomY = large ? thumb / 2 : std::max(halfHeight, thumb / 2);
    if (!(x <= roomX && y <= roomY)) return INFINITY;
    return std::hypot(std::max(x - halfWidth, 0.0), std::max(y - halfHeight, 0.0));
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
        if (isHandle(item)) consider(item, toScreen);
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

    void consider(Item& item, const Transform& toScreen) {
        const Rect own = item.ownBounds();
        if (own.width <= 0 && own.height <= 0) return;
        if (near && near->isInside(item)) return;  // its part is nearer
        const double away = distanceInRoom(own, toScreen, finger);
        if (away >= nearest) return;
        near = &item;
        nearest = away;
        nearBox = toScreen.mapBounds(own);
    }

    Point finger;
    Item* met = nullptr;
    Item* near = nullptr;  // a small thing above what was met, with the finger in the room around it
    double nearest = INFINITY;  // px
    Rect nearBox;               // on the screen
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
