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
    const double L = vessel.MCleft.x, R = vessel.MCright.x;
    const double T = vessel.MCtop.y, B = vessel.MCdown.y;
    const double r = diameter / 2, m = r + 2;
    x += speed * std::cos(angle), y += speed * std::sin(angle);
    const auto offWall = [this] { angle = std::fmod(3 * pi - angle, 2 * pi); };
    const auto offLevel = [this] { angle = std::fmod(2 * pi - angle, 2 * pi); };
    if (x < L + m) {
        x = L + r + 1;
        offWall();
    }
    if (x > R - m) {
        x = R - r - 1;
        offWall();
    }
    if (y < T + m) {
        y = T + r + 1;
        offLevel();
    }
    if (y > B - m) {
        y = B - r - 1;
        offLevel();
    }
    const double q = std::min((R - L) / 4, (B - T) / 4);
    if (x > L + q && x < R - q && y > T + q && y < B - q && (turns == 1 || stage::random() < turns))
        angle = randomDiagonal();
    // Whatever met two walls at once is sent out of the corner.
    const bool left = x<L + m, right = x> R - m, top = y<T + m, bottom = y> B - m;
    if ((left || right) && (top || bottom)) {
        x += left ? m : -m, y += top ? m : -m;
        angle = (left ? (top ? 1 : 7) : (top ? 3 : 5)) * pi / 4;
    }
}

}  // namespace kit
