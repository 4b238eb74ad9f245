// Lines that go on without end, as orbits do.
#pragma once

#include <algorithm>
#include <bitset>
#include <cmath>
#include <utility>

#include "stage/item.h"

namespace kit {

// Its newest part is kept. The line lies in pieces. The oldest one fades while the newest grows,
// and then makes room for the next, so that nothing has to be drawn anew.
class Trail : public stage::Item {
public:
    // `length`: px that are kept. The colour is opaque, or one would see where pieces meet; the
    // trail itself may fade.
    Trail(double width, stage::Colour colour, double length)
        : width(width), colour(colour), pieceLength(length / pieces) {
        for (int i = 0; i <= pieces; ++i) add("piece");
    }

    void start(stage::Point from) {  // a new line
        for (int i = 0; i < count(); ++i) child(i).pen.clear();
        begin(from);
    }

    void lineTo(stage::Point to) {
        constexpr double shortest = 0.25;  // px; a body at rest adds nothing
        const double step = distance(end, to);
        if (step < shortest) return;
        if (drawn >= pieceLength) begin(end);
        child(count() - 1).pen.lineTo(to);
        end = to;
        drawn += step;
        child(0).alpha = std::max(0.0, 1 - drawn / pieceLength);
    }

private:
    static constexpr int pieces = 24;

    void begin(stage::Point from) {
        stage::Item& piece = child(0);
        raise(piece);
        piece.alpha = 1;
        piece.pen.clear();
        piece.pen.line(width, colour).moveTo(from);
        end = from;
        drawn = 0;
    }

    const double width;  // px
    const stage::Colour colour;
    const double pieceLength;  // px
    double drawn = 0;          // px of the newest piece
    stage::Point end;
};

// All of it is kept, 1 px wide. Once there is much of it, what runs along the line itself isn't
// drawn again: so the picture stays clear, and a long run doesn't slow down.
class LastingTrail : public stage::Item {
public:
    explicit LastingTrail(stage::Colour colour) : colour(colour) {}

    void start(stage::Point from) {  // a new line
        if (drawn > 0) covered.reset();
        drawn = piece = beside = 0;
        latest = {};
        pen.clear();
        pen.line(1, colour).moveTo(from);
    }

    void lineTo(stage::Point to) {
        constexpr double much = 20000;    // px: a star of 57 swings, loops of 24 years
        constexpr double shortest = 200;  // px: of a piece of a loop
        constexpr double aWhile = 20;     // px: a line that only crosses is beside another for less
        const stage::Point way = to - pen.pen();
        const double length = std::hypot(way.x, way.y);
        if (length < 1) return;  // it waits until there is something to draw
        // A swing is drawn whole or not at all, and a loop begins and ends beside an earlier one:
        // nothing ends in the open.
        const bool turnsBack = way.x * latest.x + way.y * latest.y <= 0;
        const bool isFree = drawn < much || !covered[indexAt(to, directionOf(way))];
        if (drawn > 0 && isSeen) coverLatest();  // only now, or the line would meet its own end
        const double wasBeside = std::exchange(beside, isFree ? 0 : beside + length);
        const bool leavesOrMeets = isSeen ? beside > aWhile : isFree && wasBeside > aWhile;
        if (turnsBack || (piece > shortest && leavesOrMeets)) {
            isSeen = isFree;
            piece = 0;
        }
        piece += length;
        latest = way;
        if (isSeen) {
            pen.lineTo(to);
            drawn += length;
        } else {
            pen.moveTo(to);
        }
    }

private:
    // The latest step, up to the pen, and 1.5 px on both sides of it.
    void coverLatest() {
        const double length = std::hypot(latest.x, latest.y);
        const stage::Point aside = stage::Point{-latest.y, latest.x} * (0.75 / length);
        const int direction = directionOf(latest);
        for (double i = 0; i < length; i += 0.5)
            for (const int side : {-2, -1, 0, 1, 2})
                for (const int turn : {-1, 0, 1})
                    covered.set(indexAt(pen.pen() - latest * (i / length) + aside * side,
                                        direction + turn));
    }

    // The squares of the plane that are covered. Each counts once for each direction, as lines that
    // cross don't hide each other; those a whole row apart count as one: no trail is as wide.
    static constexpr int row = 512;        // px
    static constexpr int directions = 16;  // of half a turn: there and back are one
    static int directionOf(stage::Point way) {
        return int(std::floor(std::atan2(way.y, way.x) / stage::pi * directions));
    }
    static int indexAt(stage::Point p, int direction) {
        const auto wrapped = [](double x) { return int(std::floor(x)) & (row - 1); };
        return ((direction & (directions - 1)) * row + wrapped(p.y)) * row + wrapped(p.x);
    }

    const stage::Colour colour;
    double drawn = 0;     // px
    stage::Point latest;  // the latest step,
    double beside = 0;    // and how far it has run beside earlier ones, px
    bool isSeen = true;   // whether the present piece is drawn,
    double piece = 0;     // and how long it is, px
    std::bitset<directions * row * row> covered;
};

}  // namespace kit
