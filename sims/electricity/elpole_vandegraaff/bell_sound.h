// A small brass bell.
#pragma once

#include <cmath>
#include <vector>

#include "stage/geometry.h"
#include "stage/sound.h"

namespace elpole_vandegraaff {

inline std::vector<float> zvukZvonku() {
    struct Ton {
        double vyska, sila, doznivani;  // Hz, part of the whole, 1/s
    };
    constexpr Ton tony[] = {{1180, 0.34, 4}, {2390, 0.22, 6}, {3170, 0.16, 8}, {5020, 0.1, 13}};
    constexpr double delka = 0.9;  // s
    std::vector<float> zvuk;
    for (int i = 0; i < delka * stage::soundRate; ++i) {
        const double t = i / stage::soundRate;
        double vzorek = 0;
        for (const Ton& ton : tony) {
            vzorek +=
                ton.sila * std::exp(-ton.doznivani * t) * std::sin(2 * stage::pi * ton.vyska * t);
        }
        zvuk.push_back(float(vzorek * std::min(1.0, (delka - t) * 20)));
    }
    return zvuk;
}

}  // namespace elpole_vandegraaff
