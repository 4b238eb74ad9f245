// The water: an area that is laid into the tilted vessels from the floor up, line by line. Whatever
// their shapes, it ends at one level. What would rise above the lowest rim runs out.
#pragma once

#include "sims/mechanics/mech_nadoby/vessels.h"

namespace mech_nadoby {

constexpr int mostLeft = -90, mostRight = 64;  // degrees of tilt; there all water runs out

struct Water {
    static constexpr double OBJEMpuv = 96791;  // px^2: at first

    double OBJEM = OBJEMpuv;      // px^2: all there is now,
    double inBulb = 0;            // what of it is caught in the bulb,
    double OBJEMpred = OBJEMpuv;  // and all before the last spill

    double VYTECTvlevo = 0, VYTECTvpravo = 0;  // px^2 that did not fit; above 0 a jet is drawn
    int vytekani = 0;                          // ticks that it has been drawn

    // The pocket in the bulb: whether it may form, and how many lines it may hold.
    bool bylPres41vpravo = false, bylPres24vplevo = false;
    int pocetVODYvpravo = 13, pocetVODYvlevo = 3;
    bool zbytekVpravo = false, zbytekVlevo = false;  // some of it is pouring out
    int vytekaniZbytku = 0;                          // ticks that this has been started

    bool isSpilling() const { return VYTECTvlevo > 0 || VYTECTvpravo > 0; }
    void cancelSpill();
    void updateBulb(int tilt);  // before each filling
    void fill(stage::Drawing&, int tilt);
    bool wouldSpill(int tilt) const;

    // The jet over a rim, from its corner. `dostrikVYTOK` is how fast it goes aside, `fall` how far
    // it is seen to fall, in px.
    void parabola(stage::Drawing&, bool isRight, double dostrikVYTOK, double fall);
    // The one level of all the water, from wall to wall, and dashes from each vessel to the next.
    void drawLevel(stage::Drawing&) const;

private:
    void naplnitVodou(stage::Drawing&);  // upright
    void fillTilted(stage::Drawing&, int tilt);
    void fillBulb(stage::Drawing&, double angle);
    double posunVYTOK = 0.001;  // phase of the jet's dashes
    // px: where the topmost line of the water begins and ends, in turn.
    std::vector<double> topLine;
    double levelHeight = 0;  // px above the pivot
};

}  // namespace mech_nadoby
