// The machine as it is drawn: a coil turns between two poles, and brushes take its voltage from
// rings at the front end of its axis. Its pictures are the 36 positions in a revolution.
#pragma once

#include "stage/film.h"

namespace mag_alternator {

constexpr int POCET = 36;
constexpr int nula = 121, dilku = 241;  // the galvanometer's pictures: at zero, all

struct Stroj : stage::Film {
    explicit Stroj(bool dynamo);

    // From back to front: a pole, the coil, the field lines, the other pole.
    Film &MCmodre1, &civka;
    Item& MCindukce;
    Film& MCmodre2;
};

void kresliPodkovu(stage::Drawing&, int barva);
void kresliGalvanometr(stage::Drawing&, int obrazek);

// Where the two brushes touch, from the machine's middle; a brush is drawn around that point.
stage::Point kartacek(bool dynamo, bool prvni);
void kresliKartacek(stage::Drawing&, bool zleva);

}  // namespace mag_alternator
