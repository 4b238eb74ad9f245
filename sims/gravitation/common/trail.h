// A line that goes on without end, as an orbit does, and of which the newest part is kept.
#pragma once

#include <algorithm>

#include "stage/item.h"

namespace kit {

// The line lies in pieces. The oldest one fades while the newest grows, and then makes room for the
// next, so that nothing has to be drawn anew.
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

}  // namespace kit
