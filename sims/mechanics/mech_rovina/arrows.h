// Force arrows whose shafts grow and shrink, on the skier and in the bar below the slope.
#pragma once

#include "stage/formula.h"
#include "stage/item.h"
#include "stage/text.h"

namespace mech_rovina {

// The same colours on the skier, in the bar and in the windows.
namespace colours {
constexpr stage::Colour G = 0x2367C9, F1 = 0xD64541, FN = 0x1F8A70;
constexpr stage::Colour FT = 0xB5651D, FA = 0x8E44AD, F = 0x1E2B3A;
}  // namespace colours

// Points along its own x axis.
class Arrow : public stage::Item {
public:
    // Drawn `ahead` px ahead of its place, clear of what stands there.
    Arrow(stage::Colour, double thickness, double ahead = 0);
    void setLength(double px);
    double length() const { return lengthNow; }
    void drawDashes(double y);  // the dashed line, as long as the arrow, at this own y

    static constexpr double overshoot = 6;  // px that the head reaches past the length

private:
    const stage::Colour paint;
    const double thickness, headLength, ahead;  // px
    double lengthNow = 0;
    // Its shaft, its head, its dashed line.
    stage::Item &MCcara = add("MCcara"), &MCsipka = add("MCsipka"), &MCcarka = add("MCcarka");
};

constexpr double labelHeight = 30;  // px

// What stands at a bar: F with its subscript, and a value. Its origin is its lower left corner.
class BarLabel : public stage::Item {
public:
    BarLabel(stage::Colour, const std::string& subscript);
    void write(const std::string& value);  // where it has no "=", that is drawn before it
    stage::Text& text_rovny;               // the value

private:
    stage::Text& equalsSign = add<stage::Text>("");
};

}  // namespace mech_rovina
