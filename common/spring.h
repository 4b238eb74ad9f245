// A helical spring as an item: set its height, and it is drawn as long, its wire as thick as ever.
#pragma once

#include "stage/item.h"

namespace kit {

class Spring : public stage::Item {
public:
    explicit Spring(double width = 30, int turns = 14, double wire = 1.8)
        : wide(width), turns(turns), wire(wire) {}
    void setHeight(double) override;

protected:
    std::optional<stage::Rect> box() const override {
        return stage::Rect{-wide / 2, 0, wide, length};
    }

private:
    const double wide;  // px
    const int turns;
    const double wire;  // px
    double length = 0;  // px
};

}  // namespace kit
