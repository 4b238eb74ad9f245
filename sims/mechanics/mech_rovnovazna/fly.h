// The fly: how she looks, walking and flying, and what she does with her legs, wings and head.
#pragma once

#include <array>

#include "sims/mechanics/mech_rovnovazna/walk.h"
#include "stage/film.h"

namespace mech_rovnovazna {

// Seen from above. Her feet touch what is at (0, 0); unturned, she looks to the left.
class Obrazek : public stage::Item {
public:
    explicit Obrazek(bool leti);

    stage::Item& MCvnitrek = add("MCvnitrek");
    // Front, middle and rear ones, of each pair the left one first.
    std::array<stage::Film*, 6> nohy;
    std::array<stage::Film*, 2> kridla;
    stage::Film* MChlava;
};

class Mucha {
public:
    explicit Mucha(stage::Item& scene);

    void vymenMuchu(bool leti);  // the other picture, in the same place, and the other mode
    void poloz(const Chuze&);
    void delejMuchu(Chuze&);  // what each part does next; she may stand still for it

    Obrazek &MCmuchaPohyb, &MCmuchaNaraz;

private:
    // A part goes on with what it does for so many frames.
    struct Cast {
        int i = 0, cekat = 0;
        bool jeCas() {
            if (i <= cekat) return false;
            i = 0;
            return true;
        }
    };
    void chodi(Chuze&);
    void leti();
    void muchaNohy();
    void muchaNohyStop();
    void muchaKridla(const char* pohyb);
    void muchaKridlaStop();
    void muchaHlava(bool hybe);
    void muchaHladit(int par);  // one leg strokes the other
    void stoj(Chuze&, Cast& kdo, Cast& druhy, int cekat);

    Obrazek* MCmucha;
    bool stavMUCHY = true;  // she walks; else she is on her way to a body or back
    bool stavMUCHYPred = true;
    Cast NOHY, KRIDLA, HLAVA;
};

std::vector<float> bzuceni();  // her buzz

}  // namespace mech_rovnovazna
