// What the two-stroke looks like, cut open. Places in px from the crank's centre.
#pragma once

#include "stage/film.h"

namespace mf_dvoutakt {

constexpr double intakeY = -20, exhaustY = -146;  // the axes of the pipes

// How far the pipes reach to both sides.
struct Pipes {
    double left = 360, right = 236;
};

// --- What stands still, from the back to the front.
void drawBack(stage::Drawing&, const Pipes&);   // pipes, ribs and foot
void drawCavities(stage::Drawing&);             // cylinder and crankcase, with their ports
void drawBlock(stage::Drawing&, const Pipes&);  // the cut metal around them

// --- What moves.
void drawShadow(stage::Drawing&);  // the piston's, on the gas below it
// A steel tongue that lets gas in and not out: frame 1 closed, then "open" and "close". Both are so
// short that at the highest speed, too, it is shut before the gas behind it is pressed.
class Flap : public stage::Film {
public:
    Flap();
    void setOpen(bool);

private:
    static constexpr int opened = 3, closed = 5;  // frames
};

}  // namespace mf_dvoutakt
