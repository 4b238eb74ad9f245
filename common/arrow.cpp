#include "common/arrow.h"

#include <algorithm>

namespace kit {

void arrowHead(stage::Drawing& art, stage::Colour colour, double degrees, double length) {
    // Slender, with a notched back, so that the tip stays where the quantity ends.
    const double half = length * 0.36, notch = length * 0.78;
    const stage::Point shape[] = {{0, 0}, {-length, -half}, {-notch, 0}, {-length, half}};
    std::vector<stage::Point> turned;
    for (const stage::Point p : shape) turned.push_back(stage::turned(p, stage::radians(degrees)));
    art.fill(colour).polygon(turned).endFill();
}

void arrow(stage::Drawing& art, stage::Point from, stage::Point to, stage::Colour colour,
           double width) {
    const double whole = stage::distance(from, to), head = std::min(whole, 4 + 4 * width);
    if (whole == 0) return;
    arrowLine(art, from, to, colour, width, head);
    const stage::Point along = to - from;
    stage::Drawing tip;
    arrowHead(tip, colour, stage::degrees(std::atan2(along.y, along.x)), head);
    art.add(tip, stage::at(to));
}

void doubleArrow(stage::Drawing& art, stage::Point from, stage::Point to, stage::Colour colour,
                 double width) {
    const stage::Point middle = (from + to) * 0.5;
    arrow(art, middle, from, colour, width);
    arrow(art, middle, to, colour, width);
}

void arrowLine(stage::Drawing& art, stage::Point from, stage::Point to, stage::Colour colour,
               double width, double head) {
    const double whole = stage::distance(from, to);
    const stage::Point neck = whole > head ? to - (to - from) * (0.7 * head / whole) : from;
    art.line({.width = width, .colour = colour, .cap = stage::Cap::flat}).moveTo(from).lineTo(neck);
    art.line(width, colour, 0).lineTo(to).noLine();
}

}  // namespace kit
