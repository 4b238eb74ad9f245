// A unit weight: a disc that lies in the store or hangs in a stack.
#pragma once

#include "stage/film.h"

namespace mech_rovnobeznik {

// Frames: "m1" "m2" blue, "f1" "f2" violet, "c1" "c2" red, "s1" "s2" one that may not be moved; 1
// in the store, 2 hanging.
class CzavaziSkladani : public stage::Film {
public:
    CzavaziSkladani();
    void showAs(char colour, bool hangs, bool isMovable);  // 'm', 'f' or 'c'

    double xx = 0, yy = 0;  // px: its home in the store
};

}  // namespace mech_rovnobeznik
