// Circuits that close: each part says where a lead is joined to it, and leads run from there to
// there. Draw the leads first or on an item below, then what flows in them, then the parts.
#pragma once

#include <vector>

#include "stage/item.h"

namespace kit {

// A pole, a leg or a socket: where a lead ends, and the way that it leaves the part.
struct Terminal {
    stage::Point at;
    stage::Point out;  // {-1, 0}: to the left; {0, 1}: downwards
    bool isLevel() const { return out.y == 0; }
};
// A terminal of a part that is drawn on an item, for a lead that is drawn around it.
Terminal outside(const stage::Item& part, const Terminal&);

// The way of a lead, in right angles with round corners.
class Lead {
public:
    // A lead that leaves the one terminal, turns at these places (an x where it runs level, a y
    // where it runs upright) and comes to the other one. It finds further corners by itself.
    Lead(const Terminal& from, std::vector<double> turns, const Terminal& to);
    Lead(const Terminal& from, const Terminal& to) : Lead(from, {}, to) {}
    // A closed lead around a rectangle, clockwise from its left upper corner.
    static Lead ring(const stage::Rect&);

    void draw(stage::Drawing&, stage::Colour, double width = 3) const;
    // In px along the lead; on a ring, at() goes round and round.
    double length() const { return ends.back(); }
    stage::Point at(double way) const;

private:
    Lead(const std::vector<stage::Point>& corners, bool closed);
    std::vector<stage::Point> points;  // the corners' bends among them
    std::vector<double> ends;          // px from the beginning to each point
    bool closed;
};

// A level lead to an upright one at this x, with a dot where they are joined.
void branch(stage::Drawing&, const Terminal&, double x, stage::Colour);

constexpr stage::Colour toPlus = 0xD8322B, toMinus = 0x2A333D;  // leads
constexpr stage::Colour toEither = 0x8A97A5;                    // of an alternating source
constexpr stage::Colour toMinusInDark = toEither;               // where a dark one isn't seen

// --- Parts. Each lies in its rectangle, a terminal at either end; a source's plugs reach beyond.

struct Ends {
    Terminal left, right;
};
Ends endsOf(const stage::Rect&);

// A round cell, its plus on the right.
Ends battery(stage::Drawing&, const stage::Rect&);
// A source in a case, its sockets at the ends: the plus on the right, or an alternating one. Its
// middle is free.
Ends source(stage::Drawing&, const stage::Rect&, bool alternating = false);
// A bulb in its socket.
Ends bulb(stage::Drawing&, const stage::Rect&, bool glows);

// A hole that a plug goes into.
void socket(stage::Drawing&, stage::Point, stage::Colour);
// A plug that stands in a socket, its lead leaving in the direction `out`. `taps`: a tap does
// something there, and the plug wears the sign for it.
Terminal plug(stage::Drawing&, stage::Point socket, stage::Point out, stage::Colour,
              bool taps = false);
// The sign for taps, around whatever can be tapped without looking like a button: a switch, a lamp.
// Draw it before the thing.
void tapSign(stage::Drawing&, const stage::Rect& thing);

}  // namespace kit
