// The gas: particles, and the ways on which they come and go.
#pragma once

#include <vector>

#include "stage/film.h"

namespace mf_ctyrtakt {

void kresliPlyn(stage::Drawing&, stage::Point, stage::Colour);

// A puff of gas, coloured as a whole.
class CparaMotor : public stage::Item {
public:
    CparaMotor(double scale, stage::Colour);
    void obarvi(stage::Colour barva) { colour = stage::ColourChange::tint(barva); }
};
using Castice = std::vector<CparaMotor*>;

constexpr int pocetPar = 20;  // particles of the charge and of either flow

// A flow through a channel: markers `MCznacka0` to `MCznacka19` that move with the frames.
class Proud : public stage::Film {
public:
    // The marker's place in a frame.
    using Draha = stage::Point (*)(int znacka, int frame);
    Proud(Draha, stage::Point motor);

    stage::Point znacka(int k) const { return child(k).place(); }
};

// The two ways, in px from the crank's centre: out of the waiting row in the pipe into the
// cylinder, and out of the cylinder into the silencer.
stage::Point drahaSani(int znacka, int frame);
stage::Point drahaVyfuku(int znacka, int frame);

}  // namespace mf_ctyrtakt
