// Which item a finger meets: the topmost drawn shape, with room for a thumb around small things.
#include <algorithm>

#include "stage/space.h"
#include "stage/stage.h"

namespace stage {

namespace {

constexpr double thumb = 44;  // px of the screen: the least width and height that a finger can hit

bool isHandle(const Item& item) {
    return item.onPress || item.onRelease || (item.onTap && item.enabled);
}

const Item* heardBy(const Item* item) {
    while (item && !item->listens()) item = item->parent();
    return item;
}

bool isSeen(const Item& item) { return item.visible && (!item.parent() || isSeen(*item.parent())); }

// The box around what is seen of an item, and how long its own px are on the screen.
class Area {
public:
    Area(const Item& item, const Transform& toScreen) : box(item.seenBounds()), toScreen(toScreen) {
        const Point at{box.x + box.width / 2, box.y + box.height / 2};
        middle = toScreen.map(at);
        // The map's derivatives there: in perspective what is near the viewer is larger.
        const auto& m = toScreen.m;
        const double w = m[6] * at.x + m[7] * at.y + m[8];
        across = std::hypot(m[0] - middle.x * m[6], m[3] - middle.y * m[6]) / w;
        down = std::hypot(m[1] - middle.x * m[7], m[4] - middle.y * m[7]) / w;
    }

    bool isSmall() const { return box.width * across < thumb || box.height * down < thumb; }
    // A thumb's room lies around a small thing, or in a large one's middle, which may be hollow.
    bool holdsInRoom(Point own) const {
        const double width = isSmall() ? box.width * across : 0,
                     height = isSmall() ? box.height * down : 0;
        return (box.width > 0 || box.height > 0) &&
               std::abs(own.x - box.x - box.width / 2) * across <= std::max(width, thumb) / 2 &&
               std::abs(own.y - box.y - box.height / 2) * down <= std::max(height, thumb) / 2;
    }
    double distanceTo(Point own) const { return std::hypot(outside(own).x, outside(own).y); }

    // Whether another thing lies on this one, which is large enough to be touched beside it.
    bool isGroundOf(const Area& other) const {
        const Point at = toScreen.inverse().map(other.middle);
        return (box.width * across > thumb || box.height * down > thumb) && box.contains(at);
    }

private:
    Point outside(Point own) const {  // px of the screen, along the item's axes
        return {std::max({box.x - own.x, 0.0, own.x - box.right()}) * across,
                std::max({box.y - own.y, 0.0, own.y - box.bottom()}) * down};
    }

    Rect box;
    Transform toScreen;
    Point middle;
    double across, down;
};

class Search {
public:
    explicit Search(Point finger) : finger(finger) {}

    Item* in(Item& root, const Place& outside) {
        meet(root, outside, false, false);
        return near && !yields() ? near : met;
    }

private:
    // True: the finger has met something, and the search is over.
    bool meet(Item& item, const Place& outside, bool heard, bool blocked) {
        if (!item.visible || item.isMask() || !item.isPresent() || item.finger == Finger::through)
            return false;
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
        if (isHandle(item)) consider(item, Area(item, toScreen), own);
        return false;
    }

    bool isCutOff(const Item& item, Point own) const {
        if (item.clip && !item.clip->contains(own)) return true;
        const Item* mask = item.mask();
        return mask && mask->isOnStage() && !covers(*mask);
    }

    bool covers(const Item& shape) const {
        if (shape.drawnAt(shape.fromScreen(finger))) return true;
        for (int i = 0; i < shape.count(); ++i) {
            const Item& child = shape.child(i);
            if (child.visible && child.isPresent() && covers(child)) return true;
        }
        return false;
    }

    // If the finger is in the room of several things, the nearest counts, and a part before its
    // whole.
    void consider(Item& item, const Area& area, Point own) {
        if (!area.holdsInRoom(own) || (near && near->isInside(item))) return;
        const double away = area.distanceTo(own);
        if (near && nearest <= away) return;
        near = &item;
        nearest = away;
    }

    // Whether `near` yields to what the finger meets: to another handle, but not to the ground on
    // which `near` lies.
    bool yields() const {
        const Item* other = heardBy(met);
        return other && isHandle(*other) &&
               !Area(*other, other->toScreen()).isGroundOf(Area(*near, near->toScreen()));
    }

    const Point finger;
    Item* met = nullptr;   // drawn under the finger
    Item* near = nullptr;  // has the finger in the room around it
    double nearest = 0;    // px from there to the finger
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
    if (!held || !isHandle(*held) || !isSeen(*held) || !held->isOnStage()) return false;
    const Transform toScreen = held->toScreen();
    const Area area(*held, toScreen);
    return area.isSmall() && area.holdsInRoom(toScreen.inverse().map(p));
}

// What is put down under the strip can't be taken again: a finger that came down beside the strip
// stays there, and so does the middle of what it drags, or a good part of a large thing. It is
// pushed out aslant, past whichever edge is nearer, so that it never jumps.
Point Stage::besideStrip(Point p) const {
    const Rect box = stripBox();
    if (!down || box == Rect{} || strip->isPressed()) return p;
    // px: the strip's edge is a part of it, and so is the room for a thumb around a narrow one.
    const double gap = 1 + std::max(0.0, thumb - std::min(box.width, box.height)) / 2;
    const bool above = box.y <= 0;  // it lies in the upper corner
    const auto wayOut = [&](Point at) {
        const double depth =
            gap + std::min(at.x - box.x, above ? box.bottom() - at.y : at.y - box.y);
        return depth > 0 ? Point{-depth, above ? depth : -depth} : Point{};
    };
    const Item* const item = dragged();
    if (!item || !item->parent()) return p + wayOut(p);
    const Item* handle = pressed.empty() ? nullptr : heardBy(pressed.front());
    if (!handle || !handle->isInside(*item)) handle = item;
    const Rect seen = handle->toScreen().mapBounds(handle->seenBounds());
    // A slider's grip: the thumb that follows it keeps to its track.
    if (!drag.bounds && seen.width == 0) return p;
    constexpr double miss = thumb / 4;  // px, of who aims at the middle
    const double inX = std::min(seen.width / 2, 1.5 * thumb) + miss,
                 inY = std::min(seen.height / 2, 1.5 * thumb) + miss;
    const Point kept{seen.x + inX, above ? seen.bottom() - inY : seen.y + inY};
    // The finger counts where it would hold the item: a rectangle may keep that beside the strip.
    const Transform toScreen = item->parent()->toScreen();
    const Point held = toScreen.map(draggedTo(p) - drag.grip);
    const Point fromFinger = kept - toScreen.map(item->place() - drag.grip);
    Point way = wayOut(held);
    way = way + wayOut(held + way + fromFinger);
    return way == Point{} || !isFinite(way) ? p : held + way;
}

}  // namespace stage
