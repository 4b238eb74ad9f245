// The sky over a place as a dome on a round horizon, turned by a handle, with the Sun, the Moon and
// the ways they have come. Azimuths count from the south over the west.
#pragma once

#include <array>
#include <functional>

#include "stage/film.h"

namespace gp_mesic_geol {

struct SkyPlace {  // degrees
    double azimuth = 0, height = 0;
};

class Dome {
public:
    // `reset` sets the sky for the time that is shown.
    Dome(stage::Item& scene, std::function<void()> reset);

    void nakresliZemi();  // the sky, the ground and the grid, for the present view
    void nastaveni(SkyPlace sun, SkyPlace moon, double cas);  // puts them there; trails begin anew
    void update(SkyPlace sun, SkyPlace moon, double cas);     // moves them on
    void setPicture(int picture);                             // of the Moon's phase

private:
    struct Body {
        stage::Item *above = nullptr, *below = nullptr;  // above the horizon and below it
        // The layers of its trail, by turns above and below, in the order in which they begin anew.
        std::array<stage::Item*, 4> trails{};
        stage::Colour colour = 0;  // of the trail
        double cas = 0;            // s: when a layer last began anew
        std::size_t next = 0;      // the layer that begins anew next
    };

    // Where a direction is seen on the sphere of radius r: px from the dome's middle.
    stage::Point dejSouradnice2(double height, double azimuth, double r) const;
    void addLayers();
    void drawGrid(stage::Item&, int from, int to);  // from one height to another
    static void startTrail(const Body&, std::size_t which, stage::Point);
    void move(Body&, SkyPlace, stage::Point, double cas);
    void natoceniTeles(stage::Point sun, stage::Point moon);  // tilts their pictures
    void jas(double brightness);                              // of the sky: -1 to 1
    void mouseMOVEobzornik();                                 // the handle has moved

    const std::function<void()> reset;
    int rotaceX = 60, rotaceZ = 5;  // degrees: the tilt (90: from the side) and the turn
    bool tahnout = false, ukazovatCary = true;  // the handle is held; trails are drawn
    stage::Point mesicPred;                     // where the Moon was

    stage::Item& MCobzornik;
    stage::Item *MCpaprsekObloha,                      // the sky
        *MCpaprsekSouradnice1, *MCpaprsekSouradnice2,  // the grid above and below the horizon
        *MCpaprsekZeme, *MCvolek;                      // the ground, somebody on it
    Body sun, moon;
    std::array<stage::Film*, 2> MCobrazek;  // of the Moon's phase, above the horizon and below it
    stage::Item& MCukazovatko;              // the handle
};

}  // namespace gp_mesic_geol
