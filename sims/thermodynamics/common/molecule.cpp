#include "sims/thermodynamics/common/molecule.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "stage/device.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace kit {

namespace {

using stage::pi;

double randomDiagonal() { return pi / 4 + stage::rounded(4 * stage::random()) * pi / 2; }

}  // namespace

Vessel::Vessel(stage::Item& scene, double left, double right, double top, double bottom,
               const char* pattern)
    : MCleft(scene.add("MCleft")),
      MCright(scene.add("MCright")),
      MCtop(scene.add("MCtop")),
      MCdown(scene.add("MCdown")),
      MCbod(scene.add(pattern)) {
    const stage::Point middle{(left + right) / 2, (top + bottom) / 2};
    MCleft.moveTo(left, middle.y);
    MCright.moveTo(right, middle.y);
    MCtop.moveTo(middle.x, top);
    MCdown.moveTo(middle.x, bottom);
    MCbod.moveTo(middle);
    ball(MCbod.art, 0, 0, 6, stage::palette::steel);
    MCbod.visible = false;
}

Molecule::Molecule(const Vessel& vessel, stage::Colour colour, double speed, double turns)
    : speed(speed), vessel(vessel), diameter(vessel.MCbod.width()), turns(turns) {
    ball(art, 0, 0, diameter / 2, colour);
    relocate();
    akceKresleni.start();
}

void Molecule::relocate() {
    const auto randomBetween = [this](double from, double to) {
        return from + diameter / 2 + (to - from - diameter) * stage::random();
    };
    x = randomBetween(vessel.MCleft.x, vessel.MCright.x);
    y = randomBetween(vessel.MCtop.y, vessel.MCdown.y);
    angle = randomDiagonal();
}

void Molecule::kresleni() {
    const double left = vessel.MCleft.x, right = vessel.MCright.x;
    const double top = vessel.MCtop.y, bottom = vessel.MCdown.y;
    const double r = diameter / 2, reach = r + 2;  // px from a wall: there it bounces
    x += speed * std::cos(angle), y += speed * std::sin(angle);
    const auto offSide = [this] { angle = std::fmod(3 * pi - angle, 2 * pi); };
    const auto offLevel = [this] { angle = std::fmod(2 * pi - angle, 2 * pi); };
    if (x < left + reach) {
        x = left + r + 1;
        offSide();
    }
    if (x > right - reach) {
        x = right - r - 1;
        offSide();
    }
    if (y < top + reach) {
        y = top + r + 1;
        offLevel();
    }
    if (y > bottom - reach) {
        y = bottom - r - 1;
        offLevel();
    }
    const double margin = std::min((right - left) / 4, (bottom - top) / 4);  // px around the middle
    if (x > left + margin && x < right - margin && y > top + margin && y < bottom - margin &&
        (turns == 1 || stage::random() < turns))
        angle = randomDiagonal();
    // A molecule that met two walls at once is sent out of the corner.
    const bool atLeft = x < left + reach;
    const bool atRight = x > right - reach;
    const bool atTop = y < top + reach;
    const bool atBottom = y > bottom - reach;
    if ((atLeft || atRight) && (atTop || atBottom)) {
        x += atLeft ? reach : -reach, y += atTop ? reach : -reach;
        angle = (atLeft ? (atTop ? 1 : 7) : (atTop ? 3 : 5)) * pi / 4;
    }
}

}  // namespace kit
