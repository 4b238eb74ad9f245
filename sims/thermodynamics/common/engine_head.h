// What four-stroke engines share, cut open: block, head and crankcase, the valves with their gear,
// and the ways of the gas past them. Places in px from the crank's centre.
#pragma once

#include "sims/thermodynamics/common/engine_gas.h"

namespace kit::engine {

constexpr double ventily = 29;    // the valves stand so far from the middle
constexpr double potrubi = -274;  // the axis of the pipes
constexpr double svetlost = 17;   // half their width inside
constexpr double kolo = 58;       // pitch radius of the cams' wheels; the crank's has half of it
constexpr double vacky = 1.5 * kolo;  // the cams stand so far from the middle

// --- What stands still, from the back to the front.
struct Telo {
    double vlevo = 380, vpravo = 380;  // how far the pipes reach
    double skrin = vacky;              // and the crankcase, up to its last wheel
};
void kresliDutiny(stage::Drawing&, const Telo&);  // the spaces inside, behind all that moves
void kresliBlok(stage::Drawing&, const Telo&);    // the cut metal around them

// --- Below the piston, with its pin at (0, 0).
void kresliPodPistem(stage::Drawing&);  // the empty cylinder
void kresliStin(stage::Drawing&);       // and the piston's shadow in it

// --- The valve gear.
double zdvih(double cast);  // px that a cam lifts, 0..1 of the way up its flank
// A cam whose flanks take so many degrees each; turned by `otoceni` its nose points up.
void kresliVacku(stage::Drawing&, double vacka, double otoceni);
// Push rod, rocker and valve with its spring; frame 1 closed, the last one open. The intake's; the
// exhaust's is its mirror image.
class Rozvod : public stage::Film {
public:
    explicit Rozvod(int frames);

private:
    stage::Item& MCventil = add("MCventil");
    stage::Item& MCpruzina = add("MCpruzina");
    stage::Item& MCtyc = add("MCtyc");
    stage::Item& MCvahadlo = add("MCvahadlo");
};

// --- The gas. `klika`: degrees that the crank has turned when the flow shows the frame.
struct Rada {
    double prvni, rozestup;  // px before the valve where the particles wait
    double rychlost;         // px a frame
};
constexpr int delkaSani = 90;
stage::Point nasat(int znacka, int frame, const Rada&, double klika);
stage::Point vyfouknout(int znacka, int frame, double klika);

}  // namespace kit::engine
