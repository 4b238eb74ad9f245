// One pulley system with its load and the spring balance that the user pulls.
#pragma once

#include <functional>
#include <map>
#include <string>

#include "sims/mechanics/mech_kladkostroj/members.h"
#include "stage/item.h"

namespace mech_kladkostroj {

constexpr double railTop = 21, railThickness = 8;  // px: the rail that all systems hang from

class System : public stage::Item {
public:
    explicit System(const Plan&);

    double span() const { return plan.span; }
    // Where a ruler stands beside the load, and one at the balance's pointer as the load begins to
    // rise.
    stage::Point atLoad() const;
    stage::Point atBalance() const;
    // Px from there to the ruler's edge, which leaves the arrow of the pull free.
    double besidePull() const { return plan.pullArrowX > 30 ? 10 : 17; }

    std::function<void()> onGrab;  // the user takes the balance

private:
    struct Arrow {
        stage::Item* item;
        stage::Item* shaft;  // its length is the force
    };

    void buildFrame();
    void buildLoad();
    void buildBalance();
    Arrow addArrow(const std::string& name, stage::Colour, bool isUp);
    void extend(Arrow&, double length, stage::Colour, bool isUp);

    stage::Point point(const std::string& name) const;  // of the rope, in own px
    // The balance is pulled, and let go.
    void mouseMOVEsilomer();
    void mouseUPsilomer();
    void nakresliKladkostroj();  // the ropes and the arrows
    double pastLift() const;     // px that the balance is past the lift point

    const Plan& plan;
    bool kliknuto1 = false;                      // the handle is held
    std::map<std::string, stage::Item*> points;  // pulleys and hooks by their short names
    std::map<std::string, double> widths;        // px: of the pulleys

    stage::Item& frame;
    stage::Item& MCpaprsek1;    // the ropes
    stage::Item& MCzavazi;      // the load
    stage::Item& MCsilomer;     // the spring balance
    stage::Item& MCstupnice;    // the scale, which hangs on the rope
    stage::Item& MCukazovatko;  // the pointer on the casing: the handle
    Arrow MCvektorRed;          // the pull
    stage::Item& MCvektorBlue;  // the load's weight
    std::vector<Arrow> strandArrows;
};

}  // namespace mech_kladkostroj
