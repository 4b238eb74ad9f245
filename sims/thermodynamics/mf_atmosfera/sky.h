// What is on its way at each height: each flies, glows or falls once and then rests.
#pragma once

#include <array>

#include "stage/film.h"

namespace mf_atmosfera {

// Crosses the sky once; what flies is drawn on `body`.
class Crossing : public stage::Film {
public:
    Crossing(double from, double to, int frameCount);
    stage::Item& body = add("body");
};

// Rises to 40 km, bursts, and its probe comes down by parachute.
class Balloon : public stage::Film {
public:
    Balloon();
    void launch();  // unless it is on its way

private:
    stage::Item& MCsonda = add("MCsonda");  // the probe
    stage::Film &MCbalon2, &MCpadak;        // what it hangs from: balloon, parachute
};

class Meteor : public stage::Film {
public:
    Meteor();
};

class Aurora : public stage::Film {
public:
    explicit Aurora(bool isHigh);
    void playAll();  // its curtains, then itself

private:
    std::array<stage::Film*, 5> curtains;
};

class Satellite : public stage::Film {
public:
    Satellite(double from, double to);

private:
    stage::Film& MCdruzice2;  // its picture, one of three
};

}  // namespace mf_atmosfera
