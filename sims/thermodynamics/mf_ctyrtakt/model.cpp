#include "sims/thermodynamics/mf_ctyrtakt/model.h"

#include "stage/numbers.h"

namespace mf_ctyrtakt {

Takt takt(int cas) {
    if (cas > 270 || cas == 0) return Takt::vyfuk;
    if (cas > 180) return Takt::sani;
    if (cas > 90) return Takt::stlaceni;
    return cas == 90 ? Takt::jiskra : Takt::rozpinani;
}

int zacatekTaktu(int cas) {
    switch (takt(cas)) {
        case Takt::vyfuk:
            return 0;
        case Takt::sani:
            return 270;
        case Takt::stlaceni:
            return 180;
        default:
            return 90;
    }
}

int krok(double rychlost) {
    constexpr int prirustky[] = {1, 2, 3, 5, 6, 15, 18, 30, 45};
    return prirustky[int(stage::rounded(rychlost / 10))];
}

int ventil(int cas, int start) {
    const int od = start - cas;  // degrees since it began to open
    if (od > 0 && od <= vacka) return od;
    if (od > vacka && od < 2 * vacka) return 2 * vacka + 1 - od;
    return 1;
}

double zdvih(double ventil) {
    constexpr double nejvetsi = 9;  // px
    return nejvetsi * std::sin(stage::pi / 2 * (ventil - 1) / (vacka - 1));
}

Klikovka klikovka(double otoceni, double rameno, double ojnice) {
    const double theta = stage::radians(otoceni), stranou = rameno * std::sin(theta),
                 dolu = rameno * std::cos(theta);
    const double fi = std::asin(stranou / ojnice);
    return {{-stranou, dolu}, stage::degrees(fi), dolu - ojnice * std::cos(fi)};
}

}  // namespace mf_ctyrtakt
