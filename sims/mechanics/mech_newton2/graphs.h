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

class Graphs {
public:
    // `panel`: view 1.
    Graphs(stage::Item& scene, stage::Item& panel, const Model&);

    void prepniGraf(int view);  // shows this one
    void kresliGraf();          // one step of the curves, to the model's present time
    void moveCursor();          // it follows the finger
    void refresh();             // the run has got other totals
    void clearCurves();

private:
    struct Axis {
        Quantity quantity;
        int x;  // px from the origin
        stage::Colour colour;
    };
    std::vector<Axis> valueAxes() const;  // of the view shown
    int offset() const { return GRAF == 5 ? posunGrafu : 0; }
    double secondsPerPx() const;  // of the time axis
    double range(Quantity) const;
    stage::Point pointOf(Quantity, double cas) const;  // of a curve
    void nakresliGraf();                               // the curves up to now
    void drawView();                                   // anew: axes and curves
    void showCursor(bool);
    void showPoints(double cas);  // where the curves are at that time

    stage::Item& scene;
    const Model& model;
    int GRAF = 1;  // the view shown
    std::array<stage::Button*, 5> viewButtons;
    std::array<stage::Item*, 5> views;
    Axes axes;
    stage::Item &MCcaraX, &MCcaraY;             // the cursor's lines
    std::array<stage::Item*, 3> MCpaprsekGraf;  // the curves
    stage::Item& points;                        // on the curves, at the cursor's time
    stage::Film& MCdata;                        // the cursor's readout
    struct Readout {
        stage::Text* text;
        double offset;  // px: its x, behind its symbol
    };
    Readout dataCas;              // the time
    std::array<Readout, 3> data;  // by quantity: dataDraha, dataRychlost, dataZrychleni
};

}  // namespace mech_newton2
