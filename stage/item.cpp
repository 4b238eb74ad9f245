#include "stage/item.h"

#include <algorithm>
#include <stdexcept>

#include "stage/module.h"
#include "stage/space.h"
#include "stage/stage.h"

namespace stage {

Angle& Angle::operator=(double degrees) {
    value = degrees;
    if (degrees < -180 || degrees > 180) {
        value = std::fmod(degrees, 360);
        if (value > 180) value -= 360;
        if (value < -180) value += 360;
    }
    return *this;
}

Item::Item() { ++Stage::now().itemCount; }

Item::~Item() {
    life.reset();
    unlinkMask();
    named.clear();
    while (!inside.empty()) {  // children go with their parent at once, also while a handler runs
        const std::unique_ptr<Item> last(inside.back().release());
        inside.pop_back();
    }
    --Stage::now().itemCount;
    Stage::now().forget(*this);
}

std::weak_ptr<const Item> Item::watched() const {
    if (!life) life = {this, [](const Item*) {}};
    return life;
}

// --- Place

// The x axis points along `rotation`, the y axis a quarter turn and `skew` further.
Matrix Item::matrix() const {
    const double upright = rotation + skew;
    return {cosine(rotation) * scaleX,
            sine(rotation) * scaleX,
            -sine(upright) * scaleY,
            cosine(upright) * scaleY,
            x,
            y};
}

void Item::setMatrix(const Matrix& m) {
    if (m.a != 0 || m.b != 0) rotation = degrees(std::atan2(m.b, m.a));
    if (m.c != 0 || m.d != 0) skew = degrees(std::atan2(-m.c, m.d)) - rotation;
    scaleX = std::hypot(m.a, m.b);
    scaleY = std::hypot(m.c, m.d);
    moveTo(m.tx, m.ty);
}

Space Item::space() const {
    if (z == 0 && turnX == 0 && turnY == 0) return Space::flat(matrix());
    const Matrix stretched{scaleX, 0, -sine(skew) * scaleY, cosine(skew) * scaleY, 0, 0};
    Space turned = Space::turnedZ(rotation) * Space::turnedY(turnY) * Space::turnedX(turnX) *
                   Space::flat(stretched);
    turned.m[0][3] = x;
    turned.m[1][3] = y;
    turned.m[2][3] = z;
    return turned;
}

void Item::addBounds(Bounds& all, const Space& toOuter, bool seenOnly) const {
    const Matrix plane = toOuter.parallel();
    if (const auto own = box()) {
        const Transform t = Transform::of(plane);
        for (const Point corner : own->corners()) all.add(t.map(corner));
        return;
    }
    for (const Drawing* drawn : {&pen, &art}) {
        if (drawn->hasBounds()) all.add(drawn->boundsThrough(plane));
    }
    for (const auto& child : inside) {
        if (!child->isPresent() || (seenOnly && (!child->visible || child->isMask()))) continue;
        child->addBounds(all, toOuter * child->space(), seenOnly);
    }
}

Rect Item::bounds() const {
    Bounds all;
    addBounds(all, space());
    return all.rect();
}

Rect Item::ownBounds() const {
    Bounds all;
    addBounds(all, {});
    return all.rect();
}

Rect Item::seenBounds() const {
    Bounds all;
    addBounds(all, {}, true);
    return all.rect();
}

// Half turns leave a box as it is.
bool Item::isUpright() const {
    return turnX == 0 && turnY == 0 && sine(rotation) == 0 && sine(rotation + skew) == 0;
}

double Item::width() const { return isUpright() ? ownWidth() : bounds().width; }
double Item::height() const { return isUpright() ? ownHeight() : bounds().height; }

double Item::ownWidth() const {
    const double natural = ownBounds().width;
    return widthSet.holds(scaleX, natural) ? widthSet.size : natural * std::abs(scaleX);
}

double Item::ownHeight() const {
    const double natural = ownBounds().height;
    return heightSet.holds(scaleY, natural) ? heightSet.size : natural * std::abs(scaleY);
}

void Item::setWidth(double size) { stretch(scaleX, widthSet, size, ownBounds().width); }
void Item::setHeight(double size) { stretch(scaleY, heightSet, size, ownBounds().height); }

void Item::stretch(Scale& scale, SetSize& set, double size, double natural) {
    if (natural == 0 || std::isnan(size)) return;
    size = std::max(size, 0.0);
    scale = std::copysign(size / natural, scale);
    set = {size, scale, natural};
}

// --- Look

void Item::setMask(Item* shape) {
    if (maskedBy) maskedBy->masks = nullptr;
    maskedBy = shape;
    if (!shape) return;
    if (shape->masks) shape->masks->maskedBy = nullptr;
    shape->masks = this;
}

void Item::unlinkMask() {
    if (maskedBy) maskedBy->masks = nullptr;
    if (masks) masks->maskedBy = nullptr;
    maskedBy = masks = nullptr;
}

// --- Children

Item& Item::put(Owned child, std::string name) {
    return putAt(count(), std::move(child), std::move(name));
}

Item& Item::putAt(int index, Owned child, std::string name) {
    Item& added = *child;
    if (!name.empty()) added.ownName = std::move(name);
    added.above = this;
    for (Item* outer = this; outer; outer = outer->above) outer->films += added.films;
    inside.insert(inside.begin() + std::clamp(index, 0, count()), std::move(child));
    if (!added.ownName.empty()) named.emplace(added.ownName, &added);
    return added;
}

Owned Item::take(Item& child) {
    const int index = indexOf(child);
    if (index < 0) throw std::invalid_argument("take: not a child of " + ownName);
    const auto [first, end] = named.equal_range(child.ownName);
    const auto entry =
        std::find_if(first, end, [&](const auto& one) { return one.second == &child; });
    if (entry != end) named.erase(entry);
    Owned taken = std::move(inside[index]);
    inside.erase(inside.begin() + index);
    taken->above = nullptr;
    for (Item* outer = this; outer; outer = outer->above) outer->films -= child.films;
    return taken;
}

void Item::remove(Item& child) {
    if (indexOf(child) >= 0) take(child).reset();
}

void Item::removeAll() {
    while (!inside.empty()) remove(*inside.back());
}

void Item::leave() {
    if (above) above->remove(*this);
}

void Discard::operator()(Item* item) const {
    Stage& stage = Stage::now();
    std::unique_ptr<Item> gone(item);
    if (stage.running == 0) return;
    item->removed = true;
    stage.removed.push_back(std::move(gone));
}

Item* Item::child(std::string_view name) const {
    const auto [first, end] = named.equal_range(name);
    for (auto one = end; one != first;) {
        if ((--one)->second->isPresent()) return one->second;
    }
    return nullptr;
}

Item* Item::find(std::string_view path) const {
    const std::size_t dot = path.find('.');
    Item* found = child(path.substr(0, dot));
    return found && dot != path.npos ? found->find(path.substr(dot + 1)) : found;
}

bool Item::isHeldAt(int frame) const {
    return std::any_of(spans.begin(), spans.end(), [frame](const Span& span) {
        return frame >= span.first && frame <= span.last;
    });
}

bool Item::isPresent() const { return !above || heldBy != above || isHeldAt(heldBy->frame()); }

bool Item::isOnStage() const {
    return isPresent() && (above ? above->isOnStage() : this == &Stage::now().root());
}

int Item::indexOf(const Item& child) const {
    for (int i = 0; i < count(); ++i) {
        if (inside[i].get() == &child) return i;
    }
    return -1;
}

void Item::setIndex(Item& child, int index) {
    const int from = indexOf(child);
    if (from < 0) return;
    const int to = std::clamp(index, 0, count() - 1);
    const auto first = inside.begin();
    if (from < to) std::rotate(first + from, first + from + 1, first + to + 1);
    if (from > to) std::rotate(first + to, first + from, first + from + 1);
}

void Item::swap(Item& a, Item& b) {
    const int ia = indexOf(a), ib = indexOf(b);
    if (ia >= 0 && ib >= 0) std::swap(inside[ia], inside[ib]);
}

void Item::setOrder(const std::vector<Item*>& fromBottom) {
    int rank = 0;
    for (Item* child : fromBottom) child->rank = ++rank;
    std::vector<Owned*> places;  // that these children hold
    std::vector<Owned> children(fromBottom.size());
    for (Owned& child : inside) {
        if (child->rank == 0) continue;
        places.push_back(&child);
        children[child->rank - 1] = std::move(child);
    }
    auto place = places.begin();
    for (Owned& child : children) {
        if (child) **place++ = std::move(child);
    }
    for (Item* child : fromBottom) child->rank = 0;
}

bool Item::isInside(const Item& outer) const {
    return this == &outer || (above && above->isInside(outer));
}

// --- Places between items

Transform Item::toScreen() const { return Place::of(*this).toScreen(); }

const Module* Item::scene() const {
    if (const auto* module = dynamic_cast<const Module*>(this)) return module;
    return above ? above->scene() : nullptr;
}

// --- Finger

bool Item::listens() const { return onPress || onMove || onRelease || onTap || onEnter || onLeave; }

bool Item::drawnAt(Point own) const {
    if (const auto area = box()) return area->contains(own);
    return art.contains(own) || pen.contains(own);
}

}  // namespace stage
