// The satellite: a ball with four antennas that trail behind it.
#pragma once

#include <array>

#include "sims/gravitation/gp_geostacionarni/model.h"

namespace gp_geostacionarni {

constexpr double enlargement = 1.2;  // it is drawn so much larger, to be seen beside the Earth

class CsputnikGeostac : public stage::Item {
public:
    explicit CsputnikGeostac(const Model&);

    // Where the satellite is seen, px from the Earth's middle; turns the antennas along the orbit.
    stage::Point otoc();

    double uhelVyska = stage::pi;  // rad along the orbit; 0 to pi is the far half
    double uhelSirka = 0;          // rad out of the plane of the equator

private:
    void nakresliTykadla();  // the antennas

    const Model& model;
    stage::Item& koule = add("koule");  // the ball
    std::array<stage::Item*, 4> antennas;
};

}  // namespace gp_geostacionarni
