// The strip over a running simulation: previous, back to the catalogue, next, and from the fifth
// start on now and then the store, if there is one. Where along its length it is touched says which
// of them is meant.
#pragma once

#include "common/app_strip.h"
#include "stage/film.h"

namespace shell {

enum class Move { previous, back, next, store };

// `p`: units along the strip from its start.
Move moveAt(double p);

// Four looks: 1 plain and 2 with the store, along y; for portrait copies that lie on their side,
// along -x, 4 plain and 3 with the store.
class Overlay : public stage::Film {
public:
    Overlay();
    // The look for the n-th start of a simulation since the app began.
    void chooseLook(int start, bool lies);
    // Where a finger in own units lies along the strip.
    double along(stage::Point own) const { return frame() >= 3 ? -own.x : own.y; }

protected:
    std::optional<stage::Rect> box() const override;

private:
    explicit Overlay(bool store);
    void lightUp(stage::Point own);  // the part that a lifted finger would choose

    const bool store;  // there is a store to lead to
    stage::Item& lit;
    bool held = false;  // a finger came down on the strip and is not lifted yet
};

}  // namespace shell
