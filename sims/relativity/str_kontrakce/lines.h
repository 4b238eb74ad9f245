// What is measured on the road: ways that grow, and their lengths in numbers.
#pragma once

#include <string>

#include "stage/text.h"

namespace str_kontrakce {

// A way that grows from its x, to the right or to the left. Its width is its length.
class Way : public stage::Item {
public:
    Way(stage::Colour, double thickness, bool toLeft = false);
    void lay(double from, double width);  // places it and makes it visible
    void setWidth(double) override;
    double end() const { return toLeft ? x - length : x + length; }

protected:
    std::optional<stage::Rect> box() const override;

private:
    const stage::Colour ink;
    const double thickness;  // px
    const bool toLeft;
    double length = 1;  // px
};

// A length: its symbol and its number.
class Measure : public stage::Item {
public:
    enum Side { fromX, toX };  // the text begins, or ends, at the item's x
    Measure(const std::string& quantity, stage::Colour, Side = fromX);
    void setValue(double value);  // to hundredths

    bool isOnCard = false;  // a card lies below it, so that it needs no ground of its own

private:
    const std::string quantity;
    const stage::Colour ink;
    const Side side;
    stage::Text& textove;  // the number
};

}  // namespace str_kontrakce
