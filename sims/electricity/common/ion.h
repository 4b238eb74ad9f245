// A molecule of a gas and the parts that it breaks into, as discharges show them.
#pragma once

#include "stage/drawing.h"

namespace kit {

constexpr double ionRadius = 7, electronRadius = 4.5;  // px

void gasMolecule(stage::Drawing&, double x, double y);  // neutral: two atoms
void ion(stage::Drawing&, double x, double y);          // positive
void freeElectron(stage::Drawing&, double x, double y);

// A random whole number from `lowest` to `highest`, both included.
int randomBetween(int lowest, int highest);

}  // namespace kit
