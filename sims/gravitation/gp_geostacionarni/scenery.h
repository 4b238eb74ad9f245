// What stands around the Earth and the satellite: the controls' card, the worked example.
#pragma once

#include "sims/gravitation/gp_geostacionarni/model.h"
#include "stage/module.h"

namespace gp_geostacionarni {

// As large as the widest orbit needs, seen from a pole.
constexpr stage::SceneSize scena{.width = 1120, .height = 700};
constexpr stage::Point stredZeme{404, 350}, stredZblizka{560, 400};

constexpr stage::Rect karta{738, 18, 330, 238}, kartaPrikladu{738, 274, 330, 250};
constexpr double sloupecUdaju = 756;                // px: the readouts' left end
constexpr double radek = 34;                        // px from row to row
constexpr stage::Point drahaVzdalenosti{786, 196};  // the slider's left end
constexpr stage::Point pohledNa{942, 98};           // the small Earth that the eye looks at
constexpr double pohledZ = 56;                      // px: from there to the eye

constexpr stage::Colour barvaGeo = 0xF0A500;  // the geostationary orbit

void nakresliKartu(stage::Drawing&);
void nakresliPriklad(stage::Drawing&);
// The eye that looks to (0, 0) from the right.
void nakresliOko(stage::Drawing&);
// A sign in a circle of radius 1: worked out on paper.
void znakPrikladu(stage::Drawing&);

// What the satellite sees of the Earth: the light from it that touches the globe's rim.
void nakresliKuzel(stage::Drawing&, stage::Point sputnik);
// So much of the orbit, as flat as it is seen: degrees to both sides of its nearest point.
void nakresliDrahu(stage::Drawing&, const Model&, double pul);
// And so much of it passes before the Earth.
double predZemi(const Model&);

}  // namespace gp_geostacionarni
