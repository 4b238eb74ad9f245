// The fly: how she looks, walking and flying, and what she does with her legs, wings and head.
#pragma once

#include <array>

#include "sims/mechanics/mech_rovnovazna/walk.h"
#include "stage/film.h"

namespace mech_rovnovazna {

// Seen from above. Her feet touch what is at (0, 0); unturned, she looks to the left.
class FlyPicture : public stage::Item {
public:
    explicit FlyPicture(bool flies);

    stage::Item& MCvnitrek = add("MCvnitrek");  // holds her parts
    // Front, middle and rear ones, of each pair the left one first.
    std::array<stage::Film*, 6> legs;
    std::array<stage::Film*, 2> wings;
    stage::Film* MChlava;  // her head
};

class Fly {
public:
    explicit Fly(stage::Item& scene);

    void vymenMuchu(bool flies);  // the other picture, in the same place, and the other mode
    void place(const Walk&);
    void delejMuchu(Walk&);  // what each part does next; she may stand still for it

    FlyPicture &MCmuchaPohyb, &MCmuchaNaraz;  // she walks, she flies

private:
    // A part goes on with what it does for `wait` frames.
    struct Part {
        int elapsed = 0, wait = 0;
        bool isDue() {
            if (elapsed <= wait) return false;
            elapsed = 0;
            return true;
        }
    };
    void stroll(Walk&);
    void fly();
    // Her legs, her wings and her head go on, or rest.
    void muchaNohy();
    void muchaNohyStop();
    void muchaKridla(const char* movement);
    void muchaKridlaStop();
    void muchaHlava(bool moves);
    void strokeLegs(int pair);  // one leg strokes the other
    void standStill(Walk&, Part& busy, Part& resting, int wait);

    FlyPicture* MCmucha;  // the one that is seen
    // She walks; else she is on her way to a body or back.
    bool stavMUCHY() const { return MCmucha == &MCmuchaPohyb; }
    bool stavMUCHYPred = true;  // a step before
    Part legs, wings, head;
};

std::vector<float> buzz();  // her sound

}  // namespace mech_rovnovazna
