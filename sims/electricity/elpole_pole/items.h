// What the user puts on the field: charges, arrows that were felt out, labels of the potential.
#pragma once

#include "stage/film.h"
#include "stage/text.h"

namespace elpole_pole {

// An electron or a proton. Frame 2: it is held over the bin.
class Particle : public stage::Film {
public:
    explicit Particle(int sign);
    void showCount(int count);  // so many lie in this place

    stage::Film& MCznamenko;  // its sign
};

// An arrow from where the field was felt out. Until it is let go, a ring shows that place.
class CvektorEpole2 : public stage::Item {
public:
    CvektorEpole2();
    void ukaz(double length, double angle);  // px, degrees

    stage::Item &MCcara, &MCsipka, &MCsenzor;  // shaft, head, ring
};

// The label of a potential. Frames 1 and 2: it isn't positive, 3 and 4: it is; 2 and 4 lie to the
// left of their place.
class CstitekFIpole : public stage::Film {
public:
    CstitekFIpole(double potential, bool toLeft);

    stage::Text& hodnota;  // the potential as it is written
};

}  // namespace elpole_pole
