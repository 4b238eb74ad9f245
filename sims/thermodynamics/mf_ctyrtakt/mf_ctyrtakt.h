// A four-stroke petrol engine at work, cut open: intake, compression, power, exhaust.
#pragma once

#include "sims/thermodynamics/common/engine_cylinder.h"
#include "sims/thermodynamics/common/engine_head.h"
#include "sims/thermodynamics/common/engine_run.h"
#include "sims/thermodynamics/mf_ctyrtakt/model.h"
#include "stage/module.h"

namespace mf_ctyrtakt {

using namespace kit::engine;

// For a device held across.
constexpr Layout across{
    {800, 500}, {400, 406}, {{16, 400, 206, 84}, {578, 400, 206, 84}, {732, 344}}};

class FourStroke : public stage::Module {
public:
    explicit FourStroke(const Layout& = across, const Body& = {});

private:
    void buildEngine(const Body&);
    void nastaveni();  // fills the engine with gas

    // The picture when the cams have yet to turn by `cas` degrees in this cycle.
    void show(int cas);
    void turnWheels(int cas);
    void showExhaust(int cas);
    void showIntake(int cas);
    void showCharge(int cas);

    int vyfukCas = 45;     // the exhaust's frame; it grows on when all is out
    Particles paraBenzin,  // the charge
        paraVyfuk,         // what leaves
        paraSani;          // what enters

    // From bottom to top.
    const stage::Point centre;
    stage::Item& inside = add("inside");             // cylinder and crankcase
    Flow &MCsani, &MCvyfuk;                          // intake, exhaust
    Supply& MCprekrytSani;                           // the mixture that comes next
    Fire& MCvybuch = add<Fire>("MCvybuch", centre);  // the ignition
    stage::Item& MCbenzin = add("MCbenzin");         // holds the charge
    stage::Item& MCbila = add("MCbila");             // the cylinder below the piston
    stage::Item& MCplocha = add("MCplocha");         // and the piston's shadow in it
    stage::Item& block = add("block");
    // Wheels: MCkolo1 and MCkolo2 are the cams', MCkolecko the crank's.
    stage::Item &MCkolo1 = add("MCkolo1"), &MCkolo2 = add("MCkolo2"), &MCkolecko = add("MCkolecko");
    stage::Item& MCklika = add("MCklika");  // the crank
    Piston piston{*this, MCklika, centre, 20};
    ValveGear &MCdrzak1 = add<ValveGear>("MCdrzak1", vacka, centre, ValveGear::intake),
              &MCdrzak2 = add<ValveGear>("MCdrzak2", vacka, centre, ValveGear::exhaust);
    stage::Item& MCsvicka = add("MCsvicka");  // the spark plug

    Controls controls;
};

}  // namespace mf_ctyrtakt
