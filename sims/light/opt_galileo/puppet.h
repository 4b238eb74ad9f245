// A jointed wooden doll. Px.
#pragma once

#include "stage/film.h"

namespace opt_galileo {

// The tip of its cap, from which the light comes, is at (0, 0), its feet are 112 px below.
void kresliPanacka(stage::Drawing&);

// The same doll, whose five parts move by themselves.
class Panacek {
public:
    explicit Panacek(stage::Item& MCpino);
    void hraj(bool);

private:
    stage::Film &MCnohaL, &MCnohaR, &MCrukaL;
    stage::Item& trup;
    stage::Film &MCrukaR, &MChlava;
};

}  // namespace opt_galileo
