// A truck with a light clock that lies along it. Its art reaches from x 0 to 316 and no farther:
// its width is the measure for the shortening. The light runs at y 0.
#pragma once

#include "sims/relativity/common/undercarriage.h"

namespace str_kontrakce {

constexpr double truckLength = 316;         // px
constexpr double VLEVO = 33, VPRAVO = 274;  // px: the rear mirror and the front one
constexpr double clockLength = VPRAVO - VLEVO;

class Truck : public stage::Item {
public:
    explicit Truck(stage::Colour);

    void bounce() { undercarriage.bounce(); }  // one frame of its bounce
    void shine(bool on);                       // the torch
    void resetTorch();                         // shown and off
    void showTorch(bool on) { MCbaterka.visible = on; }

private:
    void buildClock();
    void buildBody(stage::Colour);

    stage::Item &MCpruziny2,  // the springs
        &MCbezkol,            // the body
        &MCaparatura2,        // the light clock
        &MCbaterka,           // its torch
        &MCon, &MCblik;       // the torch's switch and its glass
    kit::Undercarriage undercarriage;
};

}  // namespace str_kontrakce
