// The machine as it is drawn: a coil turns between two poles, and brushes take its voltage from
// rings at the front end of its axis. Its pictures are the 36 positions in a revolution.
#pragma once

#include "sims/magnetism/common/generator_run.h"
#include "stage/film.h"

namespace mag_alternator {

using kit::POCET;
constexpr int zero = 121, needlePictures = 241;  // the galvanometer's pictures: at zero, all

struct Machine : stage::Film {
    explicit Machine(bool dynamo);

    // From back to front.
    Film &MCmodre1, &coil;  // the north pole, the coil
    Item& MCindukce;        // the field lines
    Film& MCmodre2;         // the south pole
};

void drawHorseshoe(stage::Drawing&, int colour);
void drawGalvanometer(stage::Drawing&, int picture);

// Where the two brushes touch, from the machine's middle; a brush is drawn around that point.
stage::Point brushTip(bool dynamo, bool isFirst);
void drawBrush(stage::Drawing&, bool fromLeft);

}  // namespace mag_alternator
