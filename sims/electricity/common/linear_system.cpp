#include "sims/electricity/common/linear_system.h"

#include <utility>

namespace kit {

Matrix& vypocitejMatici(Matrix& equations) {
    const std::size_t n = equations.size();
    for (std::size_t c = 0; c < n; ++c) {
        std::size_t pivot = c;
        while (pivot < n && equations[pivot][c] == 0) ++pivot;
        if (pivot == n) break;
        std::swap(equations[pivot], equations[c]);
        for (std::size_t i = c + 1; i < n; ++i) {
            const double f = -equations[i][c] / equations[c][c];
            for (std::size_t j = 0; j <= n; ++j) equations[i][j] += f * equations[c][j];
        }
    }
    return equations;
}

void zpetnyChod(Matrix& equations) {
    const std::size_t n = equations.size();
    for (std::size_t i = 0; i < n; ++i) {
        const double divisor = equations[i][i];
        for (std::size_t j = i; j <= n; ++j) equations[i][j] /= divisor;
    }
    for (std::size_t i = n; i-- > 0;) {
        double known = 0;  // what the unknowns already found add to this row
        for (std::size_t j = i + 1; j < n; ++j) known += equations[i][j];
        equations[i][n] -= known;
        for (std::size_t r = 0; r < i; ++r) equations[r][i] *= equations[i][n];
    }
}

}  // namespace kit
