// The lines that five gases emit.
#pragma once

#include <vector>

namespace atom_spektroskop {

// The lines of hydrogen, nitrogen, helium, neon and argon: wavelengths in angstrom, from the
// shortest one, and relative intensities.
extern const std::vector<double> vodikBarvy, dusikBarvy, heliumBarvy, neonBarvy, argonBarvy;
extern const std::vector<int> vodikIntenzity, dusikIntenzity, heliumIntenzity, neonIntenzity,
    argonIntenzity;

constexpr double svetlo1 = 390, svetlo2 = 790;  // nm: the ends of the scale
int wholeNm(double angstrom);

// The lines of one gas with the pointer on one of them. Lines that fall on the same whole nanometre
// are one stop for the steps, and the two ends of the spectrum are neighbours.
class Lines {
public:
    explicit Lines(const std::vector<double>& barvy) : barvy(&barvy), barva_akt(barvy.size() - 1) {}

    double present() const { return (*barvy)[barva_akt]; }      // angstrom: at the pointer
    double longer() const { return (*barvy)[neighbour(1)]; }    // a step towards longer waves
    double shorter() const { return (*barvy)[neighbour(-1)]; }  // a step towards shorter ones

    void goNearest(double nm);  // brings the pointer to the line nearest to this place
    void stepLonger() { barva_akt = neighbour(1); }
    void stepShorter() { barva_akt = neighbour(-1); }

private:
    std::size_t neighbour(int direction) const;

    const std::vector<double>* barvy;  // the lines
    std::size_t barva_akt;             // the one that the pointer is on
};

}  // namespace atom_spektroskop
