#include "sims/light/common/eye.h"

#include "common/art.h"

namespace kit {

using stage::Drawing;
using stage::Gradient;

namespace {

// Above the axis and below it.
constexpr double sides[] = {-1, 1};

void wall(Drawing& art, double r) {
    const double outer = 1.13 * r;
    art.line(r / 45, 0x9C8272)
        .fill(Gradient{.kind = Gradient::radial,
                       .stops = {{0, 0xFFFFFF}, {0.9, 0xF6F0EA}, {1, 0xDCCFC4}},
                       .box = {-outer, -outer, 2 * outer, 2 * outer}})
        .circle(0, 0, outer)
        .endFill()
        .noLine();
    art.fill(0x7A2F2C).circle(0, 0, 1.065 * r).endFill();  // the layer that feeds the retina
    art.fill(0xE58B74).circle(0, 0, 1.045 * r).endFill();  // the retina
    art.fill(Gradient{.kind = Gradient::radial,
                      .stops = {{0, 0x5A6C80}, {0.75, 0x46566A}, {1, 0x38465A}},
                      .box = {-r, -r, 2 * r, 2 * r}})
        .circle(0, 0, r)
        .endFill();
}

// The clear front of the eye, in place of the wall.
void cornea(Drawing& art, double r) {
    const double x = -0.93 * r, y = 0.62 * r, apex = -1.42 * r;
    art.fill(Gradient{.stops = {{0, 0xDDF1FB}, {0.45, 0xA9CADF}, {1, 0x4E5F74}},
                      .box = {-1.2 * r, -y, 0.5 * r, 2 * y}})
        .moveTo(x, -y)
        .cubicTo(apex + 0.1 * r, -0.35 * r, apex + 0.1 * r, 0.35 * r, x, y)
        .lineTo(-0.7 * r, 0.6 * r)
        .lineTo(-0.7 * r, -0.6 * r)
        .endFill();
    art.line(r / 22, 0x6FA8CC).moveTo(x, -y);
    art.cubicTo(apex + 0.1 * r, -0.35 * r, apex + 0.1 * r, 0.35 * r, x, y).noLine();
}

void irisAndMuscle(Drawing& art, double r) {
    for (const double side : sides) {
        art.line(r / 60, 0xF0E4DA);  // the threads that hold the lens
        for (const double thread : {-0.77, -0.7, -0.63})
            art.moveTo(thread * r, side * 0.7 * r)
                .lineTo(eyeLensX * r, side * 0.98 * eyeLensHeight * r);
        art.noLine().fill(0xB4584E);  // the muscle that presses it
        art.moveTo(-0.9 * r, side * 0.58 * r)
            .curveTo(-0.62 * r, side * 0.54 * r, -0.5 * r, side * 0.88 * r)
            .lineTo(-0.7 * r, side * 0.8 * r)
            .endFill();
        art.line({.width = r / 12, .colour = 0x2F6B53})  // the iris
            .moveTo(-0.89 * r, side * 0.58 * r)
            .lineTo(-0.84 * r, side * (eyePupil + 0.04) * r);
        art.line({.width = r / 26, .colour = 0x62A583})
            .moveTo(-0.9 * r, side * 0.57 * r)
            .lineTo(-0.855 * r, side * (eyePupil + 0.05) * r)
            .noLine();
    }
}

}  // namespace

void eyeNerve(Drawing& art, double r, double length) {
    const double from = 0.84 * r, y = 0.55 * r, half = 0.12 * r, bend = 0.5 * r;
    const double end = from + length, below = y + 0.16 * r;
    art.line(r / 50, 0xA8804F).fill(0xEBCB94).moveTo(from, y - half);
    art.curveTo(from + bend / 2, below - half, from + bend, below - half);
    art.lineTo(end, below - half).lineTo(end, below + half).lineTo(from + bend, below + half);
    art.curveTo(from + bend / 3, below + half, from - half, y + half).endFill();
    art.line(r / 40, 0xC99A5E, 0.8);  // its fibres
    for (const double fibre : {-0.35, 0.35})
        art.moveTo(from + bend, below + fibre * half).lineTo(end, below + fibre * half);
    art.noLine();
}

void eye(Drawing& art, double radius, double nerve) {
    if (nerve > 0) eyeNerve(art, radius, nerve);
    wall(art, radius);
    cornea(art, radius);
    irisAndMuscle(art, radius);
}

void eyeLens(Drawing& art, double radius, double pressed) {
    const double h = (eyeLensHeight - 0.03 * pressed) * radius;
    const double front = (0.1 + 0.11 * pressed) * radius, back = (0.13 + 0.11 * pressed) * radius;
    // A cubic curve reaches only three quarters of the way to its control points.
    const double f = front / 0.75, b = back / 0.75, k = 0.55 * h;
    art.line(radius / 60, 0x4E8DB8)
        .fill(Gradient{.stops = {{0, 0xF4FCFF, 0.92}, {0.55, 0xBFE4F6, 0.88}, {1, 0x8FC4E2, 0.92}},
                       .box = {-front, -h, front + back, 2 * h}})
        .moveTo(0, -h)
        .cubicTo(b, -k, b, k, 0, h)
        .cubicTo(-f, k, -f, -k, 0, -h)
        .endFill()
        .noLine();
}

void wholeEye(Drawing& art, double radius, double pressed, double nerve) {
    eye(art, radius, nerve);
    Drawing lens;
    eyeLens(lens, radius, pressed);
    art.add(lens, stage::at(eyeLensX * radius, 0));
}

}  // namespace kit
