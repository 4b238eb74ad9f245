// A helical spring as an item: set its height, or its width if it lies, and it is drawn as long,
// its wire as thick as ever. One that gets short needs few turns (6 to 8).
#pragma once

#include "stage/item.h"

namespace kit {

class Spring : public stage::Item {
public:
    enum Pose { hangs, lies };  // from (0, 0) down, or to the right
    explicit Spring(double width = 30, int turns = 14, double wire = 1.8, Pose pose = hangs)
        : wide(width), turns(turns), wire(wire), pose(pose) {}
    void setHeight(double) override;
    void setWidth(double) override;

protected:
    std::optional<stage::Rect> box() const override;

private:
    void stretch(double);

    const double wide;  // px
    const int turns;
    const double wire;  // px
    const Pose pose;
    double length = 0;  // px
};

}  // namespace kit
