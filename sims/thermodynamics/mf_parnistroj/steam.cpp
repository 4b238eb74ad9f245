#include "sims/thermodynamics/mf_parnistroj/steam.h"

#include <cmath>

namespace mf_parnistroj {

using stage::Point;

Point naCeste(const Cesta& cesta, double dil) {
    double delka = 0;
    for (std::size_t i = 1; i < cesta.size(); ++i) delka += stage::distance(cesta[i - 1], cesta[i]);
    double zbyva = dil * delka;
    for (std::size_t i = 1; i < cesta.size(); ++i) {
        const double usek = stage::distance(cesta[i - 1], cesta[i]);
        if (zbyva <= usek) return cesta[i - 1] + (cesta[i] - cesta[i - 1]) * (zbyva / usek);
        zbyva -= usek;
    }
    return cesta.back();
}

stage::Film& Proud::pridej(stage::Item& scena, const std::string& jmeno, const Cesta& cesta,
                           const VzhledPary& vzhled, double napred) {
    double delka = 0;
    for (std::size_t i = 1; i < cesta.size(); ++i) delka += stage::distance(cesta[i - 1], cesta[i]);
    const double rozestup = 1.5 * vzhled.polomer / delka;  // of the three balls of a puff
    const auto kresli = [=, n = snimku](stage::Drawing& art, int snimek) {
        const double celo = (snimek - 1.0) / n;
        for (int i = 2; i >= 0; --i) {
            if (celo < i * rozestup) continue;
            const Point p = naCeste(cesta, celo - i * rozestup);
            art.fill(vzhled.barva, 1 - 0.25 * i)
                .circle(p, vzhled.polomer * (1 - 0.22 * i))
                .endFill();
        }
    };
    auto& film = scena.add<stage::Film>(jmeno, snimku, kresli, false);
    oblaky.push_back({&film, napred});
    ukaz();
    return film;
}

void Proud::posun(double rychlost) {
    snimek += rychlost / 100;
    if (snimek > snimku) snimek = 1;
    ukaz();
}

void Proud::ukaz() {
    for (const Obl& o : oblaky) {
        const double f = snimek + o.napred;
        o.film->goTo(int(f > snimku ? std::fmod(f, snimku) + 1 : f));
    }
}

}  // namespace mf_parnistroj
