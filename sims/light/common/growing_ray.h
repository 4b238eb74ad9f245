// A ray that a diagram constructs before the viewer's eyes: a line whose end moves on by the same
// step every tick, whole where light runs, dashed where it only seems to come from.
//
//   kit::GrowingRay ray{layer.pen, 2.5};    // px a tick
//   ray.start(object);
//   ray.aimAt(focus);
//   ...
//   if (ray.growTo(lens.x)) ++stage;  // every tick, until it stands at the lens
//   ray.draw();
#pragma once

#include "stage/drawing.h"

namespace kit {

// The rhythm of dashes that are laid in equal steps: a few drawn, as many left out, and so on. Rays
// that grow side by side share one.
struct DashPen {
    unsigned pokolika = 0;  // a dash has one step more than this, and so has a gap
    bool sudylichy = true;  // the present steps are drawn
    unsigned pocet = 0;     // steps of the present dash or gap so far

    void next();  // a step has been laid
};

class GrowingRay {
public:
    GrowingRay(stage::Drawing& drawing, double step = 0) : drawing(&drawing), step(step) {}

    void start(stage::Point from);         // the pen goes there
    void aimAt(stage::Point);              // the steps lead from the end towards this point...
    void aimAwayFrom(stage::Point);        // ... or on from it, through the end
    void grow() { end = end + velocity; }  // one step; nothing is drawn yet

    // One step, but never beyond this x. Says whether the ray has come there: then it ends at x, on
    // its own line.
    bool growTo(double x);
    bool isPast(double x) const;  // it has gone beyond x, whichever way it goes

    void draw();                // on to the end
    void draw(const DashPen&);  // the same in a dash; in a gap only the pen moves

    stage::Point end;
    stage::Point velocity;  // px a tick: `step` long as soon as it is aimed

private:
    stage::Drawing* drawing;
    double step;  // px: the length of `velocity`
};

}  // namespace kit
