// A truck with a light clock that lies along it. Its art reaches from x 0 to 316 and no farther:
// its width is the measure for the shortening. The light runs at y 0.
#pragma once

#include "sims/relativity/common/undercarriage.h"

namespace str_kontrakce {

constexpr double delkaTrucku = 316;         // px
constexpr double VLEVO = 33, VPRAVO = 274;  // px: the rear mirror and the front one
constexpr double delkaHodin = VPRAVO - VLEVO;

class Truck : public stage::Item {
public:
    explicit Truck(stage::Colour);

    void houpani() { podvozek.houpani(); }  // one frame of its bounce
    void sviti(bool ano);                   // the torch
    void baterkaNaZacatku();                // shown and off
    void ukazBaterku(bool ano) { MCbaterka.visible = ano; }

private:
    void postavHodiny();
    void postavVuz(stage::Colour);

    stage::Item &MCpruziny2, &MCbezkol, &MCaparatura2, &MCbaterka, &MCon, &MCblik;
    kit::Undercarriage podvozek;
};

}  // namespace str_kontrakce
