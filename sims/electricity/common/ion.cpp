#include "sims/electricity/common/ion.h"

#include "common/art.h"
#include "stage/device.h"

namespace kit {

constexpr stage::LineStyle white{.width = 1.4, .colour = 0xFFFFFF};  // of the signs

void gasMolecule(stage::Drawing& d, double x, double y) {
    ball(d, x - 3.5, y, 5.5, 0x8FA3B5);
    ball(d, x + 3.5, y, 5.5, 0xA9BAC9);
}

void ion(stage::Drawing& d, double x, double y) {
    ball(d, x, y, ionRadius, stage::palette::halt);
    sign(d, {x, y}, 3.5, true, white);
}

void freeElectron(stage::Drawing& d, double x, double y) {
    ball(d, x, y, electronRadius, stage::palette::accent);
    sign(d, {x, y}, 2.2, false, white);
}

int randomBetween(int lowest, int highest) {
    return lowest + int((highest - lowest + 1) * stage::random());
}

}  // namespace kit
