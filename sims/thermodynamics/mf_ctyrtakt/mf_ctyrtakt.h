// A four-stroke petrol engine at work, cut open: intake, compression, power, exhaust.
#pragma once

#include "sims/thermodynamics/common/engine_art.h"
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
    explicit FourStroke(const Layout& = across);

private:
    void buildEngine();
    void nastaveni();  // fills the engine with gas
    void kresleni();   // one step and the whole picture
    void turnWheels();
    void drivePiston();

    // The strokes.
    void exhaust();
    void intake();
    void compression();
    void expansion();

    void closeCylinder();
    void spreadCharge(stage::Colour, double jitter);
    void restartStroke();

    int cas = 270;      // degrees that the cams have yet to turn in this cycle
    int vyfukCas = 45;  // frames of the two flows
    int saniCas = 0;
    Particles paraBenzin, paraVyfuk, paraSani;  // the charge, and what leaves and enters

    // From bottom to top.
    const stage::Point centre;
    Flow &MCsani, &MCvyfuk;                             // intake, exhaust
    stage::Item& MCprekrytSani = add("MCprekrytSani");  // the mixture that waits for its turn
    stage::Film& MCvybuch = add<stage::Film>("MCvybuch", 12, drawIgnition, false);  // the ignition
    stage::Item& MCbenzin = add("MCbenzin");  // holds the charge
    stage::Item& MCbila = add("MCbila");      // the cylinder below the piston
    stage::Item& MCplocha = add("MCplocha");  // and the piston's shadow in it
    stage::Item& block = add("block");
    // The cams' wheels and the crank's; crank, piston and rod.
    stage::Item &MCkolo1 = add("MCkolo1"), &MCkolo2 = add("MCkolo2"), &MCkolecko = add("MCkolecko");
    stage::Item &MCklika = add("MCklika"), &MCpist = add("MCpist"), &MCojnice = add("MCojnice");
    ValveGear &MCdrzak1 = add<ValveGear>("MCdrzak1", vacka),
              &MCdrzak2 = add<ValveGear>("MCdrzak2", vacka);  // of the intake, of the exhaust
    stage::Item& MCsvicka = add("MCsvicka");                  // the spark plug

    Controls controls;
};

}  // namespace mf_ctyrtakt
