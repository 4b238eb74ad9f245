// A diesel engine at work, cut open: air alone is drawn in and pressed until it is so hot that the
// fuel sprayed into it burns by itself.
#pragma once

#include "sims/thermodynamics/common/engine_cylinder.h"
#include "sims/thermodynamics/common/engine_head.h"
#include "sims/thermodynamics/common/engine_run.h"
#include "sims/thermodynamics/mf_diesel/model.h"
#include "sims/thermodynamics/mf_diesel/pump.h"
#include "stage/module.h"

namespace mf_diesel {

using namespace kit::engine;

// For a device held across.
constexpr Layout across{
    {800, 500}, {227, 406}, {{578, 350, 206, 64}, {578, 422, 206, 62}, {732, 294}}};

class Diesel : public stage::Module {
public:
    explicit Diesel(const Layout& = across);

private:
    void buildEngine();
    void nastaveni();  // fills the engine with gas

    // The picture when the cams have turned by `cas` degrees in this cycle.
    void show(int cas);
    void turnWheels(int cas);
    void showExhaust(int cas);
    void showIntake(int cas);
    void showCharge(int cas);

    Particles paraVzduch,  // the charge
        paraVyfuk,         // what leaves
        paraSani;          // what enters

    // From bottom to top.
    const stage::Point centre;
    stage::Item& inside = add("inside");              // cylinder and crankcase
    Flow& MCsani;                                     // the intake
    Supply& supply;                                   // the air that comes next
    Flow& MCvyfuk;                                    // the exhaust
    stage::Item& MCkrytiVyfuk = add("MCkrytiVyfuk");  // the empty pipe, while the valve opens
    Fire& MCvybuch = add<Fire>("MCvybuch", centre, -roofY, flameFrames, drawInjection);
    stage::Item& MCvzduch = add("MCvzduch");  // holds the charge
    stage::Item& MCbila = add("MCbila");      // the cylinder below the piston
    stage::Item& MCplocha = add("MCplocha");  // and the piston's shadow in it
    stage::Item& block = add("block");
    // Wheels: MCkolo1 and MCkolo2 are the cams', MCpodKolo the pump's, MCkolecko the crank's.
    stage::Item &MCkolo1 = add("MCkolo1"), &MCkolo2 = add("MCkolo2"), &MCpodKolo = add("MCpodKolo");
    stage::Item& MCkolecko = add("MCkolecko");
    stage::Item& MCklika = MCkolecko.add("MCklika");  // the crank
    Piston piston{*this, MCklika, centre, 20};
    ValveGear &MCtahlo1 = add<ValveGear>("MCtahlo1", vacka + 1, centre, ValveGear::intake),
              &MCtahlo2 = add<ValveGear>("MCtahlo2", vacka + 1, centre, ValveGear::exhaust);
    PumpRod& MCtahloStrik = add<PumpRod>("MCtahloStrik");

    Controls controls;
};

}  // namespace mf_diesel
