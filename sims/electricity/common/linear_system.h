// Linear equations, solved as by hand: eliminate, then substitute back.
#pragma once

#include <vector>

namespace kit {

// One row an equation: the coefficients of x0, x1, ..., then the right-hand side.
using Matrix = std::vector<std::vector<double>>;

// Eliminates in place: below the diagonal only zeros are left. The pivot is the first coefficient
// that is not zero. Where a column has none, the elimination ends, and what is below stays as it
// is.
Matrix& vypocitejMatici(Matrix& equations);

// After that: puts the solution into the last column, x0 into row 0. What a system without a single
// solution leaves undetermined comes out infinite or as not-a-number.
void zpetnyChod(Matrix& equations);

}  // namespace kit
