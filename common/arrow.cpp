#include "common/arrow.h"

namespace kit {

void arrowHead(stage::Drawing& art, stage::Colour colour, double degrees, double length) {
    // Slender, with a notched back, so that the tip stays where the quantity ends.
    const double half = length * 0.36, notch = length * 0.78;
    const stage::Point shape[] = {{0, 0}, {-length, -half}, {-notch, 0}, {-length, half}};
    const double c = std::cos(stage::radians(degrees)), s = std::sin(stage::radians(degrees));
    std::vector<stage::Point> turned;
    for (const stage::Point p : shape) turned.push_back({p.x * c - p.y * s, p.x * s + p.y * c});
    art.fill(colour).polygon(turned).endFill();
}

}  // namespace kit
