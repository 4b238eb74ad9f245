// The rings in flight as a haze: the closer they lie, the darker it is.
#pragma once

#include <vector>

#include "stage/drawing.h"

namespace kv_razova_vlna {

class Haze {
public:
    Haze(double top, double bottom);  // y: of the sky
    // `strength`: 1 as the ring is sent out, 0 when it has died away.
    void add(stage::Point centre, double radius, double strength);
    void draw(stage::Drawing&) const;

private:
    const double top, bottom;
    const int rows;
    std::vector<float> amounts;  // how much of it lies in each cell, row by row
    int left, right = 0;         // the columns where there is some
};

}  // namespace kv_razova_vlna
