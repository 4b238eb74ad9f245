// A plane wave that meets a boundary, and the new one that its secondary wavelets build there. What
// the two simulations of refraction and reflection share.
#pragma once

#include <array>

#include "stage/module.h"
#include "stage/palette.h"
#include "stage/time.h"

namespace kit {

constexpr double frontLength = 120;  // px: of a wave front

constexpr stage::Colour incidentColour = 0x2367C9;  // the wave that meets the boundary
constexpr stage::Colour newWaveColour = 0xD64541;   // the wave that its wavelets build there

// A front with a pale band behind it. It runs from (0, 0) upwards, or downwards in a mirror, and
// moves along +x. Again and again three arcs grow up to it from a thin line, as the wavelets that
// carry it on.
class WaveBand {
public:
    WaveBand(stage::Item& scene, const std::string& name, bool mirrored, stage::Colour);
    void start(stage::Point from);                         // unseen at first
    void grow(stage::Point step);                          // the arcs, as the wave goes on by that
    static double nextArc(double arc, stage::Point step);  // px: their radius then
    stage::Item& item;

private:
    stage::Item& MCcelo;     // the thin line from which the arcs grow
    const double direction;  // y from the front's foot to its end, 1 or -1
    const stage::Colour colour;
    double arc = 0;        // px: how far the arcs have come
    double travelled = 0;  // px: how far the wave has come
};

// The five wavelets, with their middles.
struct Wavelets {
    Wavelets(stage::Item& scene, stage::Colour);
    void hide();
    void show(std::size_t i, stage::Point middle, double radius);
    void fade(double alpha);  // with the front that they have built
    std::array<stage::Item*, 5> circles, middles;
};

// How many ticks the front's foot needs from beyond the picture to a point of the boundary.
double ticksToBoundary(stage::Point P, stage::Point step, double theta);

// A ray through that point, turned by the simulation; upright at first. Its arrow points to the
// boundary or away from it, and stands `distance` px from there.
stage::Item& addRay(stage::Item& scene, const std::string& name, stage::Point P, bool arrives,
                    double distance = 128);
// An item for the mark of an angle at P. Waves pass below its letter, which has a soft ground.
stage::Item& addAngleMark(stage::Item& scene, const std::string& name, stage::Point P,
                          stage::Colour ground);
// The angle between the normal, which points to -90 or 90 degrees, and a ray.
void drawAngle(stage::Item&, double normal, double ray, const std::string& symbol, stage::Colour);

// The ground: two media that meet at P's height, with their normal there.
void drawBoundary(stage::Module&, stage::Point P, stage::Colour above, stage::Colour below);

}  // namespace kit
