// The running world: the tree of items on the screen, its ticks, the finger and the keys.
// There is one at a time; items, handlers and timers find it by themselves.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "stage/device.h"
#include "stage/item.h"

namespace stage {

class EveryFrame;
class Film;
class Timer;

// What a simulation may change on its stage. Afterwards the stage is as it was.
struct StageSettings {
    double framesPerSecond = 24;
    Colour background = 0xFFFFFF;
    bool pointerHidden = false;
};

class Stage : public StageSettings {
public:
    explicit Stage(std::unique_ptr<Device>);
    ~Stage();
    static Stage& now();

    Item& root() { return *top; }  // in px of the screen
    Device& device() { return *world; }

    // Given to a simulation that starts without a host.
    std::map<std::string, std::string> parameters;

    // --- The screen, in device-independent px.
    double width = 1280, height = 800;
    Picture picture(double sharpness = 1);  // `sharpness`: pixels per px
    bool wantsHand() const;                 // a mouse pointer becomes a hand
    std::string title;                      // of what is open; a window's bar shows it

    // --- One tick: what is due, films, per-frame work; then removed items are freed.
    void tick();

    // --- One finger, in px of the screen.
    void press(Point);
    void move(Point);
    void release(Point);
    void cancel();  // the system took the finger away: a lift without a tap
    void leave();   // the mouse left the window, or a finger lifted
    void wheel(double px);
    // Who double-clicks means one click: for a moment the finger meets nothing there, so that its
    // second press neither undoes what the first one did nor touches what has appeared. Only a list
    // that it has opened is met at once.
    void skipSecondClick(const Item* list = nullptr);
    static constexpr double doubleClick = 400;  // ms between its clicks, at most
    Point finger() const { return fingerAt; }
    Item* under(Point) const;  // what a finger meets there
    bool isDown() const { return down; }
    Item* dragged() const { return drag.waits ? nullptr : drag.item; }
    Point grip() const { return drag.grip; }  // from the finger to the dragged item's origin
    void dropTap() { pressedSince = 0; }  // the present touch taps nothing: every handler is newer

    void key(const Key&);
    Item* focus = nullptr;            // takes what is typed; a touch elsewhere ends it
    Item* opened = nullptr;           // lies open over others, until a touch elsewhere
    Item* strip = nullptr;            // lies over a right corner; nothing is dragged under it
    Rect stripBox() const;            // what it covers of the screen; none: empty
    Handler<void> onResize, onPause;  // the screen's size changed; the app lost the focus

    // While it is set, pictures are made as often as the screen can show them, and each asks first:
    // 0..1 is the part of the time to the next tick that has passed.
    Handler<double> onPicture;

    // Runs work that came from outside (a control's change, a sensor's reading) as a handler runs:
    // the first rules of items made by it follow it at once.
    void run(const std::function<void()>& work);

    // How much there is of everything: as much after a simulation has closed as before it opened.
    struct Count {
        int items, frames, timers;
        friend bool operator==(const Count&, const Count&) = default;
    };
    Count count() const;

private:
    friend class Item;
    friend class Film;
    friend struct Discard;
    friend class EveryFrame;
    friend class Timer;
    friend class OnceATick;

    using Path = std::vector<Item*>;  // from an item outward to the root
    struct Drag {
        Item* item = nullptr;
        Point grip;  // from the finger to the item's origin, in the parent's px
        std::optional<Rect> bounds;
        bool waits = false;  // the present touch went to something above the item
    };

    Point besideStrip(Point) const;
    void moveTo(Point);
    Point draggedTo(Point finger) const;
    void placeDragged();
    void setHover(Path);
    bool isHeldUnder(Point) const;
    void tell(Path, Handler<const Touch&> Item::*, const Path& under);

    void call(const std::function<void()>& work);  // of a handler or a rule
    void beginMade();
    void runDueTimers();
    void runFilms();
    void runEveryFrame(std::size_t registered);
    void runFirstRules(std::size_t from);
    void freeRemoved();
    void forget(const Item&);

    std::unique_ptr<Device> world;
    std::unique_ptr<Item> top;
    std::vector<EveryFrame*> everyFrame;  // nullptr: stopped since the last tick
    std::vector<Timer*> timers;
    std::vector<Film*> newFilms;  // whose first rule is still to run
    std::vector<std::unique_ptr<Item>> removed;
    std::uint64_t ticks = 0;
    int running = 0;  // handlers and rules on the way
    int itemCount = 0;

    Point fingerAt{-1, -1};
    bool down = false;
    Drag drag;
    Path hover, pressed;
    Point pressedAt;
    Point skippedAt;                 // where a second click is skipped...
    double skippedUntil = 0;         // ...until when, ms...
    const Item* spared = nullptr;    // ...but not on this list; it may be gone
    std::uint64_t pressedSince = 0;  // the newest handler at the press: later ones hear no tap
};

}  // namespace stage
