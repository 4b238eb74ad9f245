// Two coins that are flicked with a finger, slide along the line through their centres and collide.
// The table has no friction.
#pragma once

#include <array>

#include "stage/geometry.h"

namespace collision {

constexpr double tableWidth = 960, tableHeight = 600;  // px
constexpr double hranice = 20;       // px that a coin keeps from the table's edges
constexpr double vrh = 80;           // px that it keeps from the middle besides
constexpr double pomerRychlost = 4;  // mm/s that move a coin by 1 px in a step

enum class Kind { elastic, inelastic };  // they bounce off each other, or go on as one

struct Coin {
    double hmotnost = 0;  // g: its mass
    double polomer = 0;   // px: its radius
    double rychlost = 0;  // mm/s: its speed along the line of centres, from coin 1 to coin 2
    stage::Point middle;  // px

    double momentum() const { return hmotnost * rychlost; }               // g mm/s
    double energy() const { return hmotnost * rychlost * rychlost / 2; }  // nJ
};
using Coins = std::array<Coin, 2>;

struct Finger {          // the finger that flicks a coin
    stage::Point place;  // px
    double tilt = 0;     // degrees from upright
    bool hasFlicked = false;
};

struct Events {                     // what has happened in a step
    std::array<bool, 2> flicked{};  // a coin was flicked
    bool collided = false;
    bool ended = false;  // a coin has reached the table's edge
};

class Model {
public:
    explicit Model(Kind kind) : kind(kind) {}

    const Kind kind;
    Coins coins;
    std::array<Finger, 2> fingers;
    // The table as far as the screen shows it: there a run ends.
    stage::Rect seen{0, 0, tableWidth, tableHeight};

    stage::Rect area(int i) const;          // where a coin's centre may be placed
    void najdiSmer();                       // finds the line of centres
    double uhelR() const { return angle; }  // rad: the line of centres
    stage::Point direction() const { return stage::polar(1, angle); }

    // --- Speeds are set by moving the fingers along the lower edge.
    static stage::Point fingerPlace(int i, double speed = 0);  // where a finger lies for a speed
    static double fingerSpeed(int i, double x);

    bool willMeet() const;    // they will meet, and on the table
    Events step(bool inRun);  // `inRun`: in a run, where the coins rest a moment when they touch
    void reset();             // the coins wait for their fingers again
    bool haveCollided() const { return hasCollided; }
    bool areJoined() const { return hasCollided && kind == Kind::inelastic; }

private:
    double gap() const;  // px that they have to come closer to collide
    bool flick(int i);
    bool slide();
    void collide();
    void withdrawFinger(int i);
    bool moveOn();

    double angle = 0;
    bool hasCollided = false;
    int rest = 0;  // steps that the coins still rest
};

}  // namespace collision
