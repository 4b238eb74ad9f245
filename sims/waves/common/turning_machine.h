// Wave machines whose pendulums hang on two rods, one string of each ball on each of them. As the
// rods slide apart, all balls turn the way they swing: from across the row, a transverse wave, to
// along it, a longitudinal one.
#pragma once

#include "common/language_route.h"
#include "sims/waves/common/pendulum_machine.h"
#include "stage/text.h"

namespace kit {

constexpr double pendulumPeriod = 2;  // s: of every pendulum
// A brass plate that says so, 84 by 25 px.
void drawPeriodPlate(stage::Drawing&, stage::Point leftTop);

class TurningMachine : public PendulumMachine {
public:
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

protected:
    // `along`: a ball displaced to the front turns to the right, 1, or to the left, -1.
    TurningMachine(const PendulumStand&, int along, std::vector<std::string> texts);

    virtual void setUp() = 0;  // the texts are there: it starts

    void addControls();
    void stepTurn();       // a step of a turn, if one is under way
    void turnAcross();     // across the row, at once
    void zmenaVlneni();    // draws the rods and what links them
    void ballsReleased();  // all balls swing: from here on they can be turned
    void ballsHeld();      // they are held again
    // Ball and strings of the pendulum at x, `s` px aside. `restHeight`: px, its height at rest.
    void hangPendulum(stage::Item& ball, double x, double s, double restHeight);

    // rad: the way in which the balls swing, pi / 2 across the row, 0 along it
    double otoceniVln = stage::pi / 2;
    int PRECHOD = 0;  // 1: they turn to along the row, -1: to across it

    stage::Item& MCtyc1 = addLayer("MCtyc1");  // the rods
    stage::Item& MCtyc2 = addLayer("MCtyc2");
    stage::Item& MCspojky = addLayer("MCspojky");  // the links
    stage::Item& MCtabulka = add("MCtabulka");     // the period's plate
    stage::Item& MCsipka1 = add("MCsipka1");       // the wavelength's ends
    stage::Item& MCsipka2 = add("MCsipka2");

    LanguageRoute language;
    stage::Text* vlneniText = nullptr;  // the kind of wave
    stage::Button* bZmena = nullptr;    // turns the wave

private:
    void tlacitkoKlikB();  // the wave turns
    void nameWave(const std::string& key);

    const int along;
};

}  // namespace kit
