// What the engine looks like, cut open. Places in px from the crank's centre.
#pragma once

#include "stage/film.h"

namespace mf_ctyrtakt {

namespace rozmery {
constexpr double rameno = 46, ojnice = 138;  // crank pin from the centre, and the rod's length
constexpr double vrtani = 54;                // half the cylinder's bore
constexpr double dno = 32;                   // piston: from its pin up to its crown
constexpr double strop = -238;               // the cylinder's roof
constexpr double ventily = 29;               // the valves stand so far from the middle
constexpr double potrubi = -274;             // the middle of the pipes
constexpr double svetlost = 17;              // half their width inside
constexpr double kolo = 58;  // pitch radius of the cams' wheels; the crank's has half of it
constexpr double vacky = 1.5 * kolo;  // the cams stand so far from the middle
}  // namespace rozmery

// --- What stands still, from the back to the front.
void kresliDutiny(stage::Drawing&);  // the spaces inside, behind all that moves
void kresliBlok(stage::Drawing&);    // the cut metal around them
void kresliKlid(stage::Drawing&);    // mixture at rest in the intake pipe
void kresliSvicku(stage::Drawing&);  // the spark plug, its electrodes at (0, 0)

// --- What moves, each around its own pivot.
void kresliKolo(stage::Drawing&, int zubu, double polomer);
void kresliVacku(stage::Drawing&);
void kresliKliku(stage::Drawing&);
void kresliOjnici(stage::Drawing&);
void kresliPist(stage::Drawing&);
void kresliPodPistem(stage::Drawing&);  // the empty cylinder below the piston
void kresliStin(stage::Drawing&);       // and the piston's shadow in it
void kresliPlamen(stage::Drawing&, int frame);

// Push rod, rocker and valve with its spring; frame 1 closed .. 39 open. The intake's; the
// exhaust's is its mirror image.
class Rozvod : public stage::Film {
public:
    Rozvod();

private:
    stage::Item& MCventil = add("MCventil");
    stage::Item& MCpruzina = add("MCpruzina");
    stage::Item& MCtyc = add("MCtyc");
    stage::Item& MCvahadlo = add("MCvahadlo");
};

}  // namespace mf_ctyrtakt
