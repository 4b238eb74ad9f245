// The Sun and what circles it, as seen from above the planets' orbits.
#pragma once

#include "stage/drawing.h"
#include "stage/geometry.h"

namespace kit {

// The angle for `polar` at a longitude in degrees. Longitude 0 lies to the left of the Sun and
// grows against the clock.
inline double sceneAngle(double longitude) { return stage::pi - stage::radians(longitude); }

// The colours that planets and their paths have in all pictures of the sky.
namespace planet {
constexpr stage::Colour mercury = 0xFFFF00, venus = 0xFF9900, earth = 0x4D9BE6, mars = 0xFF0000;
constexpr stage::Colour jupiter = 0xA47B40, saturn = 0xFFCC00, uranus = 0x00FFFF,
                        neptune = 0x00CCFF;
constexpr stage::Colour moon = 0xCCCCCC, sun = 0xFFD34D;
}  // namespace planet
// A planet's orbit is paler: to some eyes a red line is as dark as the sky.
inline stage::Colour orbitColour(stage::Colour planet) { return stage::mix(planet, 0xFFFFFF, 0.4); }

// A globe around (0, 0) of which one half is lit. `light`: where the Sun stands, in degrees
// clockwise from the right; it is at 180 for an item that is itself turned by its direction from
// the Sun.
void litGlobe(stage::Drawing&, double radius, stage::Colour, double light = 180);
// Saturn's rings around (0, 0), with the planet's shadow on them.
constexpr double ringReach = 2.05;  // radii of the planet
void saturnRings(stage::Drawing&, double radius, stage::Colour, double light = 180);
// The Sun around (0, 0), shining or at rest; and spots that show how it turns.
void sunDisc(stage::Drawing&, double radius, bool shines = true);
void sunSpots(stage::Drawing&, double radius);
// A comet around (0, 0), its tail to the right: away from the Sun.
void comet(stage::Drawing&, stage::Colour tail = 0x9CCBFF);

}  // namespace kit
