// The tour: a drawn pointer works each control in turn, and then clears the field.
#pragma once

#include <functional>

#include "common/steps.h"
#include "stage/film.h"
#include "stage/time.h"

namespace elpole_el_pole {

class Tour {
public:
    // What it works, as a finger does.
    struct Controls {
        stage::Item &kolecko, &knob;       // the ring and the charge's size
        double knobLeft, knobRight;        // px: x of the ends of the knob's way
        stage::Point charge, clearButton;  // px: the charge, the button that clears
        std::function<void(bool leavesArrow)> pohybKolecka;  // the ring has moved
        std::function<void()> Naboje;                        // the other sign
        std::function<void()> posunKnobu;                    // the knob has moved
        std::function<bool()> removeLast;                    // an arrow goes; false: there was none
    };
    Tour(stage::Item& scene, Controls);

    void tlacitkoKlikHelp(stage::Point from);  // the pointer sets out from here

private:
    void prepareSteps();
    // A finger may move the ring and the knob meanwhile: each goes on from where they are.
    void DoRohu();             // the ring goes through the charge
    void DoKolecka();          // and around it
    void MysKposun(double x);  // the charge's size changes
    stage::Point beyondCharge(stage::Point ringPlace) const;
    void carryRing(stage::Point to, bool leavesArrow);

    const Controls controls;
    stage::Film& mys;  // the hand
    kit::Pointer pointer{mys};
    kit::Steps steps;
    stage::EveryFrame everyFrame;
};

}  // namespace elpole_el_pole
