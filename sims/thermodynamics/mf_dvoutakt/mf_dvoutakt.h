// A two-stroke petrol engine at work, cut open. While the piston presses the gas above it, fresh
// gas enters the crankcase below; while it comes down, that gas is pressed, then takes the place of
// the burnt one.
#pragma once

#include "sims/thermodynamics/common/engine_art.h"
#include "sims/thermodynamics/common/engine_run.h"
#include "sims/thermodynamics/mf_dvoutakt/engine.h"
#include "sims/thermodynamics/mf_dvoutakt/gas.h"
#include "stage/module.h"

namespace mf_dvoutakt {

using namespace kit::engine;

constexpr Usporadani nalezato{
    {880, 550}, {466, 380}, {{16, 452, 206, 84}, {658, 452, 206, 84}, {804, 388}}};

class Dvoutakt : public stage::Module {
public:
    explicit Dvoutakt(const Usporadani& = nalezato);

private:
    void postavMotor(stage::Point motor);
    void nastaveni();  // fills the engine with gas
    void kresleni();   // one step and the whole picture
    void pohniPistem();

    // The gas above the piston, and what enters below it.
    void valec();
    void vyfuk();
    void sani();
    void prepusteno();
    void rozmistiNapln(double neklid);

    int cas = 84;  // degrees that the crank has turned since the piston was at its lowest
    Castice paraBenzin, paraVyfuk, paraSani;  // the charge, and what leaves and enters

    // From bottom to top.
    Proud &MCsani, &MCvyfuk;
    Zasoba& zasoba;
    stage::Film& MCvybuch = add<stage::Film>("MCvybuch", 12, kresliZazeh, false);
    stage::Item& MCbenzin = add("MCbenzin");
    stage::Item& MCplocha = add("MCplocha");  // the piston's shadow
    stage::Item& MCblok = add("MCblok");
    stage::Item& MCsetrvacnik = add("MCsetrvacnik");
    stage::Item &MCpist = add("MCpist"), &MCojnice = add("MCojnice");
    Klapka& MCklapka = add<Klapka>("MCklapka");
    stage::Item& MCsvicka = add("MCsvicka");

    Chod chod;
};

}  // namespace mf_dvoutakt
