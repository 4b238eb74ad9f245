// The five views beside the scene: the control panel, and the cart's distance, speed and
// acceleration against time, each alone and all together. A cursor reads the curves while nothing
// runs.
#pragma once

#include <array>
#include <vector>

#include "sims/mechanics/mech_newton2/axes.h"
#include "sims/mechanics/mech_newton2/model.h"
#include "stage/controls/button.h"
#include "stage/film.h"

namespace mech_newton2 {

class Grafy {
public:
    // `panel`: view 1.
    Grafy(stage::Item& scene, stage::Item& panel, const Model&);

    void prepniGraf(int pohled);
    void kresliGraf();  // one step of the curves, to the model's present time
    void kurzor();      // the cursor follows the finger
    void obnov();       // the run has got other totals
    void smaz();        // the curves

private:
    struct Osa {
        Velicina velicina;
        int x;  // px from the origin
        stage::Colour barva;
    };
    std::vector<Osa> osy() const;  // the value axes of the view shown
    int posun() const { return GRAF == 5 ? posunGrafu : 0; }
    double rozsah(Velicina) const;
    stage::Point bod(Velicina, double cas) const;  // of a curve
    void nakresliGraf();
    void nakresliOsy();
    void naznacKrivky();  // of the run to come, in pale dots
    void ukazKurzor(bool);
    void ukazBody(double cas);  // where the curves are at that time

    stage::Item& scene;
    const Model& model;
    int GRAF = 1;  // the view shown
    std::array<stage::Button*, 5> MCtlacitko;
    std::array<stage::Item*, 5> MCgraf;
    Osy os;
    stage::Item& stopa;                         // the run to come
    stage::Item &MCcaraX, &MCcaraY;             // the cursor
    std::array<stage::Item*, 3> MCpaprsekGraf;  // the curves
    stage::Item& body;                          // on them
    stage::Film& MCdata;                        // its readout
    struct Udaj {
        stage::Text* text;
        double odsazeni;  // px: behind its symbol
    };
    Udaj dataCas;
    std::array<Udaj, 3> data;  // by quantity: dataDraha, dataRychlost, dataZrychleni
};

}  // namespace mech_newton2
