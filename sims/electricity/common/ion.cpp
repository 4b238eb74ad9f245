#include "sims/electricity/common/ion.h"

#include "common/art.h"
#include "stage/device.h"

namespace kit {

namespace {

void sign(stage::Drawing& d, double x, double y, double r, bool plus) {
    d.line(1.4, 0xFFFFFF).moveTo(x - r, y).lineTo(x + r, y);
    if (plus) d.moveTo(x, y - r).lineTo(x, y + r);
    d.noLine();
}

}  // namespace

void gasMolecule(stage::Drawing& d, double x, double y) {
    ball(d, x - 3.5, y, 5.5, 0x8FA3B5);
    ball(d, x + 3.5, y, 5.5, 0xA9BAC9);
}

void ion(stage::Drawing& d, double x, double y) {
    ball(d, x, y, ionRadius, stage::palette::halt);
    sign(d, x, y, 3.5, true);
}

void freeElectron(stage::Drawing& d, double x, double y) {
    ball(d, x, y, electronRadius, stage::palette::accent);
    sign(d, x, y, 2.2, false);
}

int randomBetween(int lowest, int highest) {
    return lowest + int((highest - lowest + 1) * stage::random());
}

}  // namespace kit
