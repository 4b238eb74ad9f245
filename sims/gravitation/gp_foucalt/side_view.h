// The large pendulum beside the globe, in the plane that it swings in, over the dial on which its
// stylus leaves a trace.
#pragma once

#include "common/view3d.h"
#include "sims/gravitation/common/trail.h"
#include "sims/gravitation/gp_foucalt/model.h"
#include "stage/film.h"

namespace gp_foucalt {

class SideView {
public:
    SideView(stage::Item& scene, double x, double earthY);

    // Let go at the dial's edge it draws a star; else, pushed from the middle, a rosette.
    bool KYVANI = true;
    void startTrail();                    // a new one, from where the pendulum begins
    void kyvame(const globalniFoucalt&);  // the pendulum where it is now, its trace up to there
    void zmenaDial(const globalniFoucalt&, double D);  // seen from above at 0, from the side at 90

private:
    stage::Point otocimeKolemX2(stage::Point onFloor, double height) const;  // as it is seen
    void drawPlane(double S);
    stage::Point moveStylus(double s, double S);

    const double earthY;      // px: the globe's height on the scene
    double D = 60;            // degrees: the view
    double vychylkaPred = 0;  // px: how far it had swung before
    stage::Point stopa;       // px: the stylus of a star on the floor

    stage::Item &MCkyvadlo, &MCprekryt;  // all but the hook; the dial's lower face
    stage::Film& MCdial;
    kit::LastingTrail& MCpaprsekStopa;
    stage::Item &MCpaprsekRovinaPod,        // the plane behind the pendulum
        &MCpaprsek, &MCkoule, &MCpaprsek2,  // its thread, bob and tip
        &MCpaprsekRovinaNad;                // the plane's edges before the pendulum
    stage::Item &MChak, &rods, &beam;       // the hook, the rods and the beam that it hangs from
};

}  // namespace gp_foucalt
