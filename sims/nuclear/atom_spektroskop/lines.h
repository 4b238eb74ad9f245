// The lines that five gases emit.
#pragma once

#include <vector>

namespace atom_spektroskop {

// Of hydrogen, nitrogen, helium, neon and argon: wavelengths in angstrom, from the shortest one,
// and what each line's relative intensity is.
extern const std::vector<double> vodikBarvy, dusikBarvy, heliumBarvy, neonBarvy, argonBarvy;
extern const std::vector<int> vodikIntenzity, dusikIntenzity, heliumIntenzity, neonIntenzity,
    argonIntenzity;

constexpr double svetlo1 = 390, svetlo2 = 790;  // nm: the ends of the scale

// The lines of one gas with the pointer on one of them. Lines that fall on the same whole nanometre
// are one stop for the steps, and the two ends of the spectrum are neighbours.
class Lines {
public:
    explicit Lines(const std::vector<double>& barvy);

    double present() const { return wavelength(barva_akt); }  // angstrom: at the pointer
    double longer() const { return wavelength(barva_pred); }  // a step towards longer waves
    double shorter() const { return wavelength(barva_po); }   // a step towards shorter ones

    void goNearest(double nm);  // brings the pointer to the line nearest to a whole nanometre
    void stepLonger();
    void stepShorter();

private:
    double wavelength(std::size_t i) const { return (*barvy)[i]; }
    std::size_t neighbour(std::size_t from, int direction) const;

    const std::vector<double>* barvy;             // the lines
    std::size_t barva_akt, barva_pred, barva_po;  // the present one, a longer, a shorter one
};

int wholeNm(double angstrom);

}  // namespace atom_spektroskop
