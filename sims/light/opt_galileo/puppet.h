// A jointed wooden puppet. Px.
#pragma once

#include "stage/film.h"

namespace opt_galileo {

// The tip of its cap, from which the light comes, is at (0, 0), its feet are 112 px below.
void drawPuppet(stage::Drawing&);

// The same puppet, whose legs, arms and head move by themselves.
class Puppet {
public:
    explicit Puppet(stage::Item& MCpino);
    void move(bool);

private:
    stage::Film &MCnohaL, &MCnohaR, &MCrukaL;
    stage::Item& trunk;
    stage::Film &MCrukaR, &MChlava;
};

}  // namespace opt_galileo
