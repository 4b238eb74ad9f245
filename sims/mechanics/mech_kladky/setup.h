// One set-up of pulleys with the hand that pulls its rope. All that moves does so in step with the
// hand.
#pragma once

#include <optional>
#include <vector>

#include "stage/item.h"
#include "stage/time.h"

namespace mech_kladky {

constexpr double polomer = 30;     // px: of every wheel
constexpr double railBottom = 16;  // px: the lower edge of the rail that they hang from

struct Force {  // of a strand on the free pulley
    const char* name;
    double x;  // px
};

// From here on a `share` is how many px a thing goes down for each px that the hand has travelled.
struct Wheel {
    const char* name;
    stage::Point middle;  // px
    double share;
    double turns;  // 1 clockwise, -1 the other way
};

struct Rope {  // an upright piece of rope
    struct End {
        double y, share;
    };
    const char* name;
    double x;  // px
    End top, bottom;
};

struct Setup {
    const char* name;
    const char* hand;
    stage::Point handStart;
    double direction;      // 1: the hand travels down from its start, -1 up
    double range;          // px that it may travel
    double pullDirection;  // 1: it pulls the rope down, -1 up
    std::vector<Wheel> wheels;
    std::vector<Rope> ropes;
    stage::Point load;  // the load's hook
    double loadShare;
    std::optional<double> ceilingHook;  // px: the x at which the rope is tied to the ceiling
    std::vector<Force> forces;
    const char *loadMark, *handMark;  // the lines that show their heights
};

const std::vector<Setup>& setups();

class PulleySet : public stage::Item {
public:
    explicit PulleySet(const Setup&);

    bool automat = false;  // the hand moves by itself

private:
    void step();
    void posunRuka();  // the parts stand as the hand does
    double travel() const { return setup.direction * (hand.y - setup.handStart.y); }
    void addForces();

    const Setup& setup;
    double posunPred = 0;  // px: the hand's height at the last placement
    bool nahoru = true;    // the hand moves away from its start
    struct Part {          // what moves, and its height at the start
        stage::Item* item;
        double start, share;
    };
    void followHand(stage::Item& item, double share) { parts.push_back({&item, item.y, share}); }

    std::vector<Part> parts;
    std::vector<stage::Item*> wheels, ropes;
    stage::Item& ceiling;
    stage::Item& hand;
    stage::EveryFrame akceKresleni{*this, [this] { step(); }};
};

}  // namespace mech_kladky
