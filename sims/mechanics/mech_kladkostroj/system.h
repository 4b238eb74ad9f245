// One pulley system with its load and the spring balance that the user pulls.
#pragma once

#include <functional>
#include <map>
#include <string>

#include "sims/mechanics/mech_kladkostroj/plans.h"
#include "stage/item.h"

namespace mech_kladkostroj {

constexpr double railTop = 21, railThickness = 8;  // px: the rail that all systems hang from
constexpr double loadFootY = 340;                  // px: the load's foot at the start

class System : public stage::Item {
public:
    explicit System(const Plan&);

    double span() const { return plan.span; }
    // Where a ruler stands beside the load, and one at the balance's pointer as the load begins to
    // rise.
    stage::Point atLoad() const;
    stage::Point atBalance() const;
    // Px from `atBalance` to the ruler's edge: the ruler stands behind the arrow of the pull, or
    // before an arrow that is far off.
    double besidePull() const { return plan.pullArrowX > 30 ? 10 : 17; }

    std::function<void()> onGrab;  // the user takes the balance

private:
    struct Arrow {
        stage::Item *item, *shaft, *head;
        stage::Colour colour;
        bool isUp;
    };

    void buildFrame();
    void buildLoad();
    void buildBalance();
    Arrow addArrow(const std::string& name, stage::Colour, bool isUp);
    void extend(const Arrow&, double length) const;  // px of its shaft

    stage::Point point(const std::string& name) const;  // of the rope, in own px
    // The balance is pulled, and let go.
    void mouseMOVEsilomer();
    void mouseUPsilomer();
    void nakresliKladkostroj();  // the ropes and the arrows
    double stretched() const;    // px that the balance is stretched
    double pastLift() const;     // px that it is past the lift point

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
