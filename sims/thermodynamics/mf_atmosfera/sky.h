// What is on its way at each height: each flies, glows or falls once and then rests.
#pragma once

#include <array>

#include "stage/film.h"

namespace mf_atmosfera {

// Crosses the sky once; what flies is drawn on `telo`.
class Prulet : public stage::Film {
public:
    Prulet(double od, double po, int snimku);
    stage::Item& telo = add("telo");
};

// Rises to 40 km, bursts, and its probe comes down by parachute.
class Balon : public stage::Film {
public:
    Balon();
    void odZacatku();

private:
    stage::Item& MCsonda = add("MCsonda");
    stage::Film &MCbalon2, &MCpadak;
};

class Meteor : public stage::Film {
public:
    Meteor();
};

class Zare : public stage::Film {
public:
    explicit Zare(bool vysoka);
    void rozehraj();  // its curtains, then itself

private:
    std::array<stage::Film*, 5> zavesy;
};

class Druzice : public stage::Film {
public:
    Druzice(double od, double po);

private:
    stage::Film& MCdruzice2;
};

}  // namespace mf_atmosfera
