// A turnable globe of the Earth as it is seen from far away.
#pragma once

#include <initializer_list>
#include <string>

#include "common/view3d.h"
#include "sims/gravitation/common/shoreline.h"
#include "stage/item.h"

namespace kit {

// A place on the globe is a point in space, in px from the globe's middle: to the right, down, and
// towards the viewer.
inline bool isHidden(Point3 p) { return p.z < 0; }  // on the far side

constexpr double hairline = 0.1;  // px: a line as thin as the screen allows
enum class Half { near, far };    // of the globe, as the viewer sees it

struct Globe {
    double radius;  // px

    // Degrees: the tilt about the screen's horizontal axis, at 90 with the poles on the rim, and
    // the turn about the poles' axis, at 90 with the prime meridian in the middle.
    double otocenoX = 90, otocenoZ = 90;

    int step = 1;  // degrees from one point of a circle to the next; a small globe needs fewer

    Point3 dejSouradnice(Place) const;             // where a place stands
    Place dejTransformaceGeo(stage::Point) const;  // what is seen at a point of the disc

    // What is seen of a parallel, a meridian, the land and the coastline. Widths of lines in px.
    void vytvorRovnobezku(double latitude, stage::Drawing&, stage::Colour,
                          double thickness = hairline, Half = Half::near) const;
    void vytvorPolednik(double longitude, stage::Drawing&, stage::Colour,
                        double thickness = hairline, Half = Half::near) const;
    void drawParallels(std::initializer_list<double> latitudes, stage::Drawing&, stage::Colour,
                       double thickness = hairline, Half = Half::near) const;
    // Meridians that lie `apart` degrees from each other, without the prime one.
    void drawMeridians(int apart, stage::Drawing&, stage::Colour,
                       double thickness = hairline) const;
    void drawLand(stage::Drawing&, stage::Colour = 0xF0E6C2) const;
    void drawCoast(stage::Drawing&, stage::Colour = 0x000000) const;
};

// The globe's item, its origin in the middle of the disc: the sea, the layer `MCkresleni` to draw
// the globe on, and light and shade over both.
stage::Item& addGlobe(stage::Item& scene, const std::string& name, double radius);

}  // namespace kit
