// Wave machines whose pendulums hang on two rods, one string of each ball on each of them. As the
// rods slide apart, all balls turn the way they swing: from across the row, a transverse wave, to
// along it, a longitudinal one.
#pragma once

#include "common/language_route.h"
#include "sims/waves/common/pendulum_machine.h"
#include "stage/text.h"

namespace kit {

constexpr double periodaKyvadel = 2;  // s: of every pendulum
// A brass plate that says so, 96 by 32 px.
void drawPeriodPlate(stage::Drawing&, stage::Point leftTop);

class TurningMachine : public PendulumMachine {
public:
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

protected:
    // `podel`: which way along the row a ball stands that stood in front of it, 1 or -1.
    TurningMachine(const PendulumStand&, int podel, std::vector<std::string> texty);

    virtual void nastavS0() = 0;  // the texts are there: it starts

    void postavOvladani();
    void pootoceni();    // a step of a turn, if one is under way
    void napric();       // across the row, at once
    void zmenaVlneni();  // draws the rods and what links them
    void uvolneno();     // all balls swing: from here on they can be turned
    void zadrzeno();     // they are held again
    // Ball and strings of the pendulum at x, `s` px aside. `klid`: px, its height at rest.
    void kyvadlo(stage::Item& koule, double x, double s, double klid);

    // rad: the way in which the balls swing, pi / 2 across the row, 0 along it
    double otoceniVln = stage::pi / 2;
    int PRECHOD = 0;  // 1: they turn to along the row, -1: to across it

    stage::Item& MCtyc1 = vrstva("MCtyc1");
    stage::Item& MCtyc2 = vrstva("MCtyc2");
    stage::Item& MCspojky = vrstva("MCspojky");
    stage::Item& MCtabulka = add("MCtabulka");
    stage::Item& MCsipka1 = add("MCsipka1");
    stage::Item& MCsipka2 = add("MCsipka2");

    LanguageRoute jazyk;
    stage::Text* vlneniText = nullptr;  // the kind of wave
    stage::Button* bZmena = nullptr;

private:
    void tlacitkoKlikB();
    void napisVlneni(const std::string& klic);

    const int podel;
};

}  // namespace kit
