// A thing on the scene: a place, a look, children, and ears for the finger.
// Plain fields may be written at any time; the next picture shows them.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "stage/drawing.h"
#include "stage/handler.h"
#include "stage/paint/picture.h"

namespace stage {

class Film;
class Item;
class Module;
struct Space;

// Degrees, folded into -180..180.
class Angle {
public:
    Angle(double degrees = 0) { *this = degrees; }
    Angle& operator=(double degrees);
    Angle& operator+=(double degrees) { return *this = value + degrees; }
    Angle& operator-=(double degrees) { return *this = value - degrees; }
    operator double() const { return value; }

private:
    double value = 0;
};

// A factor that keeps its sign as it becomes 0 or NaN, so that a mirrored item stays mirrored.
class Scale {
public:
    Scale(double factor = 1) : value(factor) {}
    Scale(const Scale&) = default;
    Scale& operator=(const Scale& other) { return *this = other.value; }
    Scale& operator=(double factor) {
        value = factor == 0 || std::isnan(factor) ? std::copysign(factor, value) : factor;
        return *this;
    }
    Scale& operator*=(double factor) { return *this = value * factor; }
    operator double() const { return value; }

private:
    double value;
};

struct Touch {
    Item& here;       // the item that listens
    Item& innermost;  // the item under the finger
    Point at;         // in the listening item's own px
    Point scene;      // in px of the scene that the listening item stands in
    bool down;        // the finger is on the screen, or the mouse button is held
};

// Perspective for what is inside an item. The eye is half the scene's width / tan(half the field of
// view) before the scene.
struct Projection {
    double fieldOfView = 55;  // degrees
    Point centre;             // the vanishing point, in scene px
};

struct Key {
    enum Code {
        character,
        back,
        enter,
        backspace,
        remove,
        left,
        right,
        up,
        down,
        pageUp,
        pageDown,
        home,
        end,
        tab,
        escape
    };
    Code code = character;
    std::string text;  // what it types, UTF-8
    bool pressed = true;
    mutable bool taken = false;  // set by a handler: no other item, nor the device, acts on it
};

enum class Finger {
    whenHeard,  // meets the item where it or a parent has a handler
    through,    // passes the item and what is in it
    blocked     // ends at the item even where nobody listens
};

// Owns an item outside the tree. An item that goes while a handler runs stays in memory, hearing
// nothing more, until the event or the tick is over.
struct Discard {
    Discard() = default;
    template <class T>
    Discard(std::default_delete<T>) {}  // so that an Owned takes what std::make_unique made
    void operator()(Item*) const;
};
using Owned = std::unique_ptr<Item, Discard>;

class Item {
public:
    Item();
    virtual ~Item();
    Item(const Item&) = delete;
    Item& operator=(const Item&) = delete;

    // --- Place: in the parent's px.
    double x = 0, y = 0;
    double z = 0;  // depth, growing away from the viewer
    Scale scaleX, scaleY;
    Angle rotation;      // about z
    Angle skew;          // widens the right angle from the own x axis to the own y axis
    Angle turnX, turnY;  // about the own x and y axes; applied x, then y, then rotation
    std::optional<Projection> projection;

    void moveTo(double newX, double newY) { x = newX, y = newY; }
    void moveTo(Point p) { x = p.x, y = p.y; }
    Point place() const { return {x, y}; }
    void setScale(double factor) { scaleX = factor, scaleY = factor; }
    Matrix matrix() const;
    void setMatrix(const Matrix&);

    // The box around the item in its parent's px, lines taken without their width.
    virtual double width() const;
    virtual double height() const;
    // Stretches along the own axes; below 0 counts as 0.
    virtual void setWidth(double);
    virtual void setHeight(double);
    void setSize(double width, double height) {
        setWidth(width);
        setHeight(height);
    }
    double ownWidth() const;  // lengths along the own axes, however the item is turned
    double ownHeight() const;
    Rect bounds() const;      // the same box with its place
    Rect ownBounds() const;   // around the contents, in own px
    Rect seenBounds() const;  // the same without what is hidden

    // --- Look.
    bool visible = true;
    double alpha = 1;  // of the item with all that is in it
    ColourChange colour;
    Blend blend = Blend::normal;
    std::vector<Filter> filters;
    Drawing pen;               // drawn by the simulation as it runs; lies under the art
    Drawing art;               // what the item looks like
    std::optional<Rect> clip;  // own px: what lies outside is not seen and takes no finger
    // Shows the item only inside another's shape, which isn't painted itself; nullptr: whole again.
    void setMask(Item*);
    Item* mask() const { return maskedBy; }
    bool isMask() const { return masks; }
    // A picture of what is in the item, whatever the item's place and alpha: its own (left, top)
    // lies at pixel (0, 0), and the picture is clear where nothing is.
    Pixels snapshot(int width, int height, double left = 0, double top = 0, double scale = 1);

    // --- Children, from bottom to top.
    template <class T = Item, class... Args>
    T& add(std::string name, Args&&... args) {
        return static_cast<T&>(
            put(std::make_unique<T>(std::forward<Args>(args)...), std::move(name)));
    }
    // A name belongs to the newest child of that name that is present.
    Item& put(Owned, std::string name = {});
    Item& putAt(int index, Owned, std::string name = {});
    Owned take(Item& child);   // to put it elsewhere: it keeps everything
    void remove(Item& child);  // for good
    void removeAll();          // from last to first
    void leave();              // has the parent remove this item
    int count() const { return int(inside.size()); }
    Item& child(int index) const { return *inside.at(index); }
    Item* child(std::string_view name) const;  // none: nullptr
    Item* find(std::string_view path) const;   // "MCpanel.Bstop"
    template <class T>
    T& get(std::string_view path) const {
        Item* found = find(path);
        if (!found) throw std::invalid_argument("no item " + std::string(path));
        return dynamic_cast<T&>(*found);
    }
    int indexOf(const Item& child) const;  // none: -1
    void setIndex(Item& child, int index);
    void raise(Item& child) { setIndex(child, count() - 1); }
    void swap(Item& a, Item& b);
    void setOrder(const std::vector<Item*>& fromBottom);  // sorts these in the places they hold
    Item* parent() const { return above; }
    bool isPresent() const;  // false: its film does not hold it now
    bool isOnStage() const;  // in the tree, and present with all that it stands in
    const std::string& name() const { return ownName; }
    bool isInside(const Item& outer) const;     // an item is inside itself
    std::weak_ptr<const Item> watched() const;  // ends with the item
    bool isRemoved() const { return removed || (above && above->isRemoved()); }

    // --- Places between items.
    Transform toScreen() const;
    Point toScreen(Point own) const { return toScreen().map(own); }
    Point fromScreen(Point p) const { return toScreen().inverse().map(p); }
    Point placeIn(const Item& other, Point own) const { return other.fromScreen(toScreen(own)); }
    const Module* scene() const;  // the scene that the item stands in; none: nullptr
    Module* scene() { return const_cast<Module*>(std::as_const(*this).scene()); }

    // --- Finger.
    Handler<const Touch&> onPress, onMove, onRelease, onTap, onEnter, onLeave;
    Handler<double> onWheel;  // px that a mouse wheel scrolls; only the innermost item hears it
    Finger finger = Finger::whenHeard;
    bool handCursor = false;
    bool enabled = true;  // false: no taps and no hand cursor; the handlers stay
    // The item follows the finger, its grip kept, its origin held in a rectangle of its parent.
    void startDrag(std::optional<Rect> bounds = {}, bool originOnFinger = false);
    void stopDrag();
    bool isDragged() const;
    bool isPressed() const;  // the finger came down on it, or on a part of it, and is not lifted
    bool listens() const;
    // Whether a finger at this place meets what the item itself draws.
    virtual bool drawnAt(Point own) const;

    Handler<const Key&> onKey;  // whatever is in the tree hears every key, outer items first

protected:
    // Items with a box of their own (texts, controls) are as large as that, whatever they hold.
    virtual std::optional<Rect> box() const { return {}; }
    // The item was the stage's `focus` or `opened`; a touch elsewhere, whose onPress is still to
    // run, ended that.
    virtual void touchedElsewhere() {}

private:
    friend class Film;
    friend class Stage;
    friend struct Discard;
    friend struct Place;

    // A size that was set reads back as just that, as long as nothing changed.
    struct SetSize {
        double size = 0, scale = 0, natural = -1;
        bool holds(double nowScale, double nowNatural) const {
            return scale == nowScale && natural == nowNatural;
        }
    };
    // Frames on which a film holds a child. On others it has no look, no size, no name, no finger.
    struct Span {
        int first, last;
    };
    bool isHeldAt(int frame) const;

    bool isUpright() const;
    Space space() const;  // from own px to the parent's, depth included
    void addBounds(Bounds&, const Space& toOuter, bool seenOnly = false) const;
    void stretch(Scale&, SetSize&, double size, double natural);
    void unlinkMask();

    std::string ownName;
    Item* above = nullptr;
    std::vector<Owned> inside;
    std::multimap<std::string_view, Item*> named;  // children with a name, older ones first
    const Film* heldBy = nullptr;                  // the film of the spans, while it is the parent
    std::vector<Span> spans;                       // none: every frame
    bool wasShown = false;                         // on an earlier frame of the film
    int rank = 0;                                  // while its parent orders its children
    int films = 0;                                 // in it and itself; ticks skip items without any
    Item* maskedBy = nullptr;
    Item* masks = nullptr;
    bool removed = false;
    SetSize widthSet, heightSet;
    mutable std::shared_ptr<const Item> life;  // owns nothing; expires with the item, for watched()
};

}  // namespace stage
