// The control panel: what resists the cart, the values that the user sets, the masses, forces and
// formulas. What belongs to the cart is red, to the load blue, the string's force black, the
// acceleration magenta.
#pragma once

#include <array>
#include <functional>

#include "common/pair.h"
#include "sims/mechanics/mech_newton2/model.h"
#include "stage/controls.h"
#include "stage/film.h"

namespace mech_newton2 {

// A block of 0.1 kg; frame 1 active, frame 2 inactive.
class CzavaziNewton : public stage::Film {
public:
    CzavaziNewton();
    double x0 = 0;  // px: its x with the cart at its start
    int y0 = 0;     // its row on the cart, the lowest 0
};

// Three formulas, one frame for each kind of resistance.
stage::Film& addFormulas(stage::Item& parent, const std::string& name, stage::Point, double width,
                         double height, const char* const (&rows)[3][3]);

class Panel : public stage::Item {
public:
    Panel();

    void showFor(Resistance);  // what this kind needs
    void lock(bool);           // while the cart runs
    void showValues(const Model&);
    void showFormulas() { MCvzorecA.visible = true; }

    std::function<void()> onFriction, onArm;  // changes of the two coefficients

private:
    // From bottom to top.
    stage::Item& captions = add("captions");
    stage::Film& accelerationGround;            // under the acceleration; 2: the cart can't move
    stage::Item& MCpolomer = add("MCpolomer");  // the wheels' radius
    stage::Item& MCsmykTreni = add("MCsmykTreni");          // holds the friction,
    stage::Item& MCnormalovaSila = add("MCnormalovaSila");  // and the normal force
    stage::Text &m1Text, &m2Text, &GText, &FtText, &FnText, &FText, &aText;
    stage::Film& MCvzorecA;  // the formulas

public:
    stage::RadioGroup kinds;
    std::array<stage::RadioButton*, 3> kindButtons;
    stage::Stepper& MCciselnikG = add<stage::Stepper>("MCciselnikG", 146, 48);  // g
    kit::Pair friction, arm;  // f; the arm of rolling resistance in m
    CzavaziNewton& MCzavazi1 = add<CzavaziNewton>("MCzavazi1");  // add a block to the cart
    CzavaziNewton& MCzavazi2 = add<CzavaziNewton>("MCzavazi2");  // and to the carrier
};

}  // namespace mech_newton2
