// A helical spring as an item: set its height, or its width if it lies, and it is drawn as long,
// its wire as thick as ever. One that gets short needs few turns (6 to 8).
#pragma once

#include "stage/item.h"

namespace kit {

class Spring : public stage::Item {
public:
    enum Pose { hangs, lies };  // from (0, 0) down, or to the right
    struct Shape {
        double width;  // px
        int turns;
        double wire = 1.8;  // px
        Pose pose = hangs;
    };
    explicit Spring(const Shape& shape) : shape(shape) {}
    void setHeight(double) override;
    void setWidth(double) override;

protected:
    std::optional<stage::Rect> box() const override;

private:
    void stretch(double);

    const Shape shape;
    double length = 0;  // px
};

}  // namespace kit
