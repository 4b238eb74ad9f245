// What stands around the Earth and the satellite: the controls' cards, the worked example.
#pragma once

#include "stage/module.h"

namespace gp_geostacionarni {

// As large as the widest orbit needs, seen from a pole.
constexpr stage::SceneSize scena{.width = 1120, .height = 700};
constexpr stage::Point stredZeme{392, 350};

constexpr stage::Rect kartaVzdalenosti{736, 20, 348, 170}, kartaSklonu{736, 206, 348, 208},
    kartaPrikladu{736, 430, 348, 250};
constexpr stage::Point drahaVzdalenosti{788, 130};  // the slider's left end
constexpr stage::Point pohledNa{800, 310};          // the small Earth that the eye looks at
constexpr double pohledZ = 78;                      // px: from there to the eye

constexpr stage::Colour barvaGeo = 0xF0A500;  // the geostationary orbit

void nakresliKarty(stage::Drawing&);
void nakresliPriklad(stage::Drawing&);
// The eye that looks to (0, 0) from the right.
void nakresliOko(stage::Drawing&);
// A sign in a circle of radius 1: worked out on paper.
void znakPrikladu(stage::Drawing&);

// The half of an orbit between two angles (degrees), as flat as it is seen.
void nakresliDrahu(stage::Drawing&, double polomer, double splosteni, int od,
                   bool jeGeostacionarni);

}  // namespace gp_geostacionarni
