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
    SideView(stage::Item& scene, double x, double stredZeme);

    // Let go at the dial's edge it draws a star, pushed from the middle a rosette.
    bool KYVANI = true;
    void novaStopa();                            // a new one begins where the pendulum does
    void kyvame(globalniFoucalt&);               // one picture on
    void zmenaDial(globalniFoucalt&, double D);  // seen from above at 0, from the side at 90

private:
    kit::Point3 otocimeKolemX2(stage::Point podlaha, double vyska) const;
    void nakresliRovinu(double S);
    stage::Point posunStopy(double s, double S);

    const double stredZeme;   // px: the globe's height on the scene
    double D = 60;            // degrees: the view
    double vychylkaPred = 0;  // px: the swing before
    stage::Point stopa;       // px: the stylus of a star on the floor

    stage::Item &MCkyvadlo, &MCprekryt;
    stage::Film& MCdial;
    kit::Trail& MCpaprsekStopa;
    stage::Item &MCpaprsekRovinaPod, &MCpaprsek, &MCkoule, &MCpaprsek2, &MCpaprsekRovinaNad;
    stage::Item &MChak, &zaves, &tram;  // the hook and the beam that it hangs from
};

}  // namespace gp_foucalt
