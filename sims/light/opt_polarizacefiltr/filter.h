// A round polarising filter with a handle that moves it and one that turns it.
#pragma once

#include <functional>

#include "stage/item.h"

namespace opt_polarizacefiltr {

constexpr double prumer = 279;  // px: a filter's diameter

class Filter {
public:
    // `number` ends the names of its items: "", "1", "2". Its axis is turned by `angle`, in
    // radians.
    Filter(stage::Item& scene, const std::string& number, stage::Point place, double angle);
    void settle();  // the filter and its handles stand as they should

    // The filter, and the handles that move and turn it.
    stage::Item &MCfiltr, &MCukazovatkoT, &MCukazovatkoR;
    double uhel;  // rad: its axis
    std::function<void()> afterMove, afterTurn;

private:
    stage::Point offset(double along, double across) const;  // a place in its own frame
    bool pohybT = false, pohybR = false;                     // the filter is being moved, turned
};

}  // namespace opt_polarizacefiltr
