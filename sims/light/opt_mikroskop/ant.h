// What lies under the microscope, in its millimetres: a hand puts a slide under the clips, then an
// ant walks onto it and stops with its feet at (0, 0).
#pragma once

#include <functional>

#include "stage/film.h"

namespace opt_mikroskop {

constexpr double halfSlide = 38;        // mm
constexpr double slideThickness = 1.1;  // mm

// A finger that brings the slide, lays it down and goes.
class MCruka_41 : public stage::Film {
public:
    MCruka_41(stage::Item& MCsklicko, std::function<void()> whenDone);
};

// The ant, with the slide and the hand that brings it: when that has gone, the ant comes.
class MCmravenec_11 : public stage::Film {
public:
    explicit MCmravenec_11(std::function<void()> whenDone);

private:
    stage::Item& addLeg(const char* name, double x, double footX, bool isFar);
    void walk(int picture);

    // From bottom to top.
    stage::Item& MCsklicko = add("MCsklicko");  // the slide
    stage::Item& ant = add("ant");
    stage::Item& MCnohaR = addLeg("MCnohaR", -1, -4.4, true);
    stage::Item& MCnohaR1 = addLeg("MCnohaR1", 0.1, 0.4, true);
    stage::Item& MCnohaR5 = addLeg("MCnohaR5", 1.1, 5, true);
    stage::Item& MCzadek = ant.add("MCzadek");  // its abdomen
    stage::Item& MChlava = ant.add("MChlava");  // its head
    stage::Item& MCtelo = ant.add("MCtelo");    // its thorax
    stage::Item& MCnohaL1 = addLeg("MCnohaL1", -1.2, -5, false);
    stage::Item& MCnohaL4 = addLeg("MCnohaL4", 0, -0.4, false);
    stage::Item& MCnohaL7 = addLeg("MCnohaL7", 1.2, 4.6, false);

public:
    MCruka_41& MCruka;
};

}  // namespace opt_mikroskop
