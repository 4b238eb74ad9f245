// The lines that five gases emit.
#pragma once

#include <vector>

namespace atom_spektroskop {

// Wavelengths in angstrom, from the shortest one, and what each line's relative intensity is.
extern const std::vector<double> vodikBarvy, dusikBarvy, heliumBarvy, neonBarvy, argonBarvy;
extern const std::vector<int> vodikIntenzity, dusikIntenzity, heliumIntenzity, neonIntenzity,
    argonIntenzity;

constexpr double svetlo1 = 390, svetlo2 = 790;  // nm: the ends of the scale

// The lines of one gas with the pointer on one of them. Lines that fall on the same whole nanometre
// are one stop for the steps, and the two ends of the spectrum are neighbours.
class Cary {
public:
    explicit Cary(const std::vector<double>& barvy);

    double akt() const { return vlna(barva_akt); }    // angstrom: at the pointer
    double pred() const { return vlna(barva_pred); }  // a step towards longer waves
    double po() const { return vlna(barva_po); }      // a step towards shorter ones

    void nejblizsi(double nm);  // brings the pointer to the line nearest to a whole nanometre
    void delsi();
    void kratsi();

private:
    double vlna(std::size_t i) const { return (*barvy)[i]; }
    std::size_t soused(std::size_t od, int smer) const;

    const std::vector<double>* barvy;
    std::size_t barva_akt, barva_pred, barva_po;
};

int celeNm(double angstrom);  // to whole nanometres

}  // namespace atom_spektroskop
