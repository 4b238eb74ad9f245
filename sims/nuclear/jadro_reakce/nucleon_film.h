// A film of nucleons that part and join: each goes from place to place, frame by frame.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "stage/film.h"

namespace jadro_reakce {

struct Castice {
    bool proton;
    stage::Point misto;
};

enum class Jizda {
    plynule,    // it sets off and stops gently
    rovnomerne  // it keeps its speed
};

// Where something is at a frame, and how it gets there from the stop before.
struct Zastavka {
    int snimek;
    stage::Point misto;
    Jizda jizda = Jizda::plynule;
};
using Cesta = std::vector<Zastavka>;
stage::Point misto(const Cesta&, double snimek);

class FilmNukleonu : public stage::Film {
public:
    FilmNukleonu(int snimku, double polomer);

    // Seen from its first stop on, and until its last one if it is said to vanish there.
    void nukleon(bool proton, Cesta, bool zmizi = false);
    // A label or a flash, shown from one frame to another, fading at both ends for `prechod`
    // frames; it goes along.
    stage::Item& pridej(stage::Drawing, Cesta, int od, int po, int prechod = 6);

private:
    struct Ucastnik {
        stage::Item* item;
        Cesta cesta;
        int od, po;
        int prechod;  // frames that it takes to appear and to vanish
    };
    void ukaz(int snimek);

    const double polomer;
    std::vector<Ucastnik> ucastnici;
};

// The light of a reaction, around (0, 0).
stage::Drawing zablesk(double polomer);

}  // namespace jadro_reakce
