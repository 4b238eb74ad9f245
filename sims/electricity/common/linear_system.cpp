#include "sims/electricity/common/linear_system.h"

#include <utility>

namespace kit {

Matice& vypocitejMatici(Matice& matice) {
    const std::size_t n = matice.size();
    for (std::size_t c = 0; c < n; ++c) {
        std::size_t vedouci = c;
        while (vedouci < n && matice[vedouci][c] == 0) ++vedouci;
        if (vedouci == n) break;
        std::swap(matice[vedouci], matice[c]);
        for (std::size_t i = c + 1; i < n; ++i) {
            const double f = -matice[i][c] / matice[c][c];
            for (std::size_t j = 0; j <= n; ++j) matice[i][j] += f * matice[c][j];
        }
    }
    return matice;
}

void zpetnyChod(Matice& matice) {
    const std::size_t n = matice.size();
    for (std::size_t i = 0; i < n; ++i) {
        const double delitel = matice[i][i];
        for (std::size_t j = i; j <= n; ++j) matice[i][j] /= delitel;
    }
    for (std::size_t i = n; i-- > 0;) {
        double znama = 0;  // what the unknowns already found add to this row
        for (std::size_t j = i + 1; j < n; ++j) znama += matice[i][j];
        matice[i][n] -= znama;
        for (std::size_t r = 0; r < i; ++r) matice[r][i] *= matice[i][n];
    }
}

}  // namespace kit
