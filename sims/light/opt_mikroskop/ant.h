// What lies under the microscope, in its millimetres: a hand puts a slide under the clips, then an
// ant walks onto it and stops with its feet at (0, 0).
#pragma once

#include <array>
#include <functional>

#include "stage/film.h"

namespace opt_mikroskop {

constexpr double pulSklicka = 38;        // mm: half the slide's length
constexpr double tloustkaSklicka = 1.1;  // mm

// Fingers that bring the slide, lay it down and go.
class MCruka_41 : public stage::Film {
public:
    MCruka_41(stage::Item& MCsklicko, std::function<void()> hotovo);
};

class MCmravenec_11 : public stage::Film {
public:
    explicit MCmravenec_11(std::function<void()> hotovo);

private:
    stage::Item& noha(const char* name, double x, double kam, bool vzdalena);
    void jdi(int obrazek);

    // From bottom to top.
    stage::Item& MCsklicko = add("MCsklicko");
    stage::Item& mravenec = add("mravenec");
    stage::Item& MCnohaR = noha("MCnohaR", -1, -4.4, true);
    stage::Item& MCnohaR1 = noha("MCnohaR1", 0.1, 0.4, true);
    stage::Item& MCnohaR5 = noha("MCnohaR5", 1.1, 5, true);
    stage::Item& MCzadek = mravenec.add("MCzadek");
    stage::Item& MChlava = mravenec.add("MChlava");
    stage::Item& MCtelo = mravenec.add("MCtelo");
    stage::Item& MCnohaL1 = noha("MCnohaL1", -1.2, -5, false);
    stage::Item& MCnohaL4 = noha("MCnohaL4", 0, -0.4, false);
    stage::Item& MCnohaL7 = noha("MCnohaL7", 1.2, 4.6, false);

public:
    MCruka_41& MCruka;
};

}  // namespace opt_mikroskop
