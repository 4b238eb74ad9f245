// The things on the scene. The source of the sound lies at the height of the trucks' own origins,
// and so do the ears of the listeners.
#pragma once

#include "stage/module.h"

namespace kv_doppler {

constexpr double vyska = 178.2;      // y of source and ears
constexpr double vozovka = 232;      // y: where the trucks' wheels stand
constexpr double obzor = 206;        // y: sky and grass meet
constexpr double zdrojVeVoze = 102;  // px from a truck's origin to the loudspeaker on it

// Seen from the road's side, and from above.
void nakresliKrajinu(stage::Module&);
void nakresliMapu(stage::Module&);

// Its bed begins at (0, 0).x.
void kresliNakladak(stage::Drawing&);
void kresliBocnici(stage::Drawing&);       // its near side, before those who stand on the bed
void kresliOtevreneAuto(stage::Drawing&);  // with an open cab, for one who sits 136 px from there
void kresliNakladakShora(stage::Drawing&);

// A listener whose ear is at (0, 0). `chodidla`: px from there to the soles.
void kresliPosluchace(stage::Drawing&, double chodidla, bool slysi, stage::Colour tricko);
void kresliPosluchaceShora(stage::Drawing&);
void kresliLavku(stage::Drawing&);  // the footbridge over the road, on which he walks

// Loudspeaker and tape player in one, its membrane at (0, 0).
constexpr double civka1 = 25, civka2 = 12;  // px: the reels' tape as it begins
class Prehravac {
public:
    Prehravac(stage::Item& kde, const char* jmeno, double x);
    // `cast` of the way has passed; `cas`: s.
    void ukaz(double cast, double cas) const;

    stage::Item& item;

private:
    stage::Item &MCcivka1, &MCkolo1, &MCcivka2, &MCkolo2;
};
void kresliStojan(stage::Drawing&);  // that it stands on beside the road

// What the sound buttons show, around (0, 0).
void kresliTicho(stage::Drawing&, stage::Colour);
void kresliTon(stage::Drawing&, stage::Colour);
void kresliHudbu(stage::Drawing&, stage::Colour);

}  // namespace kv_doppler
