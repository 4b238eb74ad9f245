// The force diagram: five arrows, drawn while the cart stands at its start.
#pragma once

#include "sims/mechanics/mech_newton2/model.h"
#include "stage/item.h"

namespace mech_newton2 {

class Forces {
public:
    explicit Forces(stage::Item& scene);

    // Where the arrows start, px in the scene.
    struct Places {
        double cartX,        // of its front
            hookY, bottomY,  // of the load
            pulleyY, tableY;
    };
    void zmenSily(const Model&, const Places&);  // draws them anew
    void show(bool ofLoad, bool ofTable);        // the load's and the string's; the table's

private:
    struct Force {
        Force(stage::Item& scene, const char* shaft, const char* head, const char* label,
              const char* symbol, stage::Colour, stage::Point direction, bool fromTip,
              stage::Point labelOffset);
        void nakresli(stage::Point place, double length);
        void show(bool) const;

        stage::Item &shaft, &head, &label;
        const stage::Colour colour;
        const stage::Point direction;  // a unit vector
        const bool fromTip;            // the shaft's place is its tip, else its tail
    };
    Force weight, pullOnLoad, pullOnCart, friction, normalForce;
};

}  // namespace mech_newton2
