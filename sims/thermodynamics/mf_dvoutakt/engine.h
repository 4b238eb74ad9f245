// What the two-stroke looks like, cut open. Places in px from the crank's centre.
#pragma once

#include "stage/film.h"

namespace mf_dvoutakt {

constexpr double saniY = -20, vyfukY = -146;  // the axes of the pipes
constexpr double ohyb = 236;                  // the exhaust bends down here

// --- What stands still, from the back to the front.
void kresliDutiny(stage::Drawing&);  // the spaces inside, behind all that moves
void kresliBlok(stage::Drawing&);    // the cut metal around them

// --- What moves.
void kresliStin(stage::Drawing&);  // the piston's shadow on the gas below it
// A steel tongue that lets gas in and not out: frame 1 closed, then "otevrit" (open) and "zavrit".
class Klapka : public stage::Film {
public:
    Klapka();
};

}  // namespace mf_dvoutakt
