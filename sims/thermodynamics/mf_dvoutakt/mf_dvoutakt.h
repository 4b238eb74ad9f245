// A two-stroke petrol engine at work, cut open. While the piston presses the gas above it, fresh
// gas enters the crankcase below; while it comes down, that gas is pressed, then takes the place of
// the burnt one.
#pragma once

#include "sims/thermodynamics/common/engine_cylinder.h"
#include "sims/thermodynamics/common/engine_run.h"
#include "sims/thermodynamics/mf_dvoutakt/engine.h"
#include "sims/thermodynamics/mf_dvoutakt/gas.h"
#include "stage/module.h"

namespace mf_dvoutakt {

using namespace kit::engine;

// For a device held across.
constexpr Layout across{
    {880, 550}, {466, 380}, {{16, 452, 206, 84}, {658, 452, 206, 84}, {804, 388}}};

class TwoStroke : public stage::Module {
public:
    explicit TwoStroke(const Layout& = across, const Pipes& = {});

private:
    void buildEngine(const Pipes&);
    void nastaveni();  // fills the engine with gas

    // The picture when the crank has turned by `cas` degrees since the piston was at its lowest.
    void show(int cas);
    void showExhaust(int cas);
    void showIntake(int cas);
    void showCharge(int cas);

    Particles paraBenzin,  // the charge
        paraVyfuk,         // what leaves
        paraSani;          // what enters

    // From bottom to top.
    const stage::Point centre;
    stage::Item& inside = add("inside");                  // cylinder and crankcase
    Flow &MCsani, &MCvyfuk;                               // intake, exhaust
    Supply& supply;                                       // the gas that comes next
    Fire& MCvybuch = add<Fire>("MCvybuch", centre, 140);  // the ignition
    stage::Item& MCbenzin = add("MCbenzin");              // holds all particles
    stage::Item& MCplocha = add("MCplocha");              // the piston's shadow
    stage::Item& block = add("block");
    stage::Item& MCsetrvacnik = add("MCsetrvacnik");  // the crank
    Piston piston{*this, MCsetrvacnik, centre, 50};   // its skirt closes the ports while it is up
    Flap& MCklapka = add<Flap>("MCklapka");
    stage::Item& MCsvicka = add("MCsvicka");  // the spark plug

    Controls controls;
};

}  // namespace mf_dvoutakt
