// A rotary engine at work, cut open: three chambers between a rotor and its housing, each one
// stroke behind the other.
#pragma once

#include <array>

#include "sims/thermodynamics/common/engine_art.h"
#include "sims/thermodynamics/common/engine_gas.h"
#include "sims/thermodynamics/common/engine_run.h"
#include "stage/module.h"

namespace mf_wankel {

using namespace kit::engine;

// For a device held across.
constexpr Layout across{
    {960, 600}, {488, 304}, {{16, 488, 240, 98}, {704, 488, 240, 98}, {892, 420}, 1.17}};

class Wankel : public stage::Module {
public:
    explicit Wankel(const Layout& = across);

private:
    struct Chamber {
        stage::Item *backing, *shade;  // the dark behind its gas, and the gas's colour
        Particles particles;
    };

    void buildEngine();
    void nastaveni();  // fills the engine with gas

    void show(int cycle);  // the picture when so many degrees of the cycle have passed

    // The strokes of a chamber, 0 to 2, `t` degrees after they began.
    void komprese(int chamber, int t);  // compression
    void expanze(int chamber, int t);   // power
    void vyfuk(int chamber, int t);     // exhaust
    void sani(int chamber, int t);      // intake
    void showChamber(int chamber, bool);
    void tint(int chamber, stage::Colour);
    void spread(int chamber, double height, double scale, stage::Colour);  // its particles

    std::array<Chamber, 3> chambers;
    Particles paraSani, paraVyfuk;  // in the pipes

    // From bottom to top.
    const stage::Point centre;
    stage::Item& inside = add("inside");               // the space that the rotor is in
    stage::Item& MCpoloviny = add("MCpoloviny");       // burnt gas above, fresh gas below
    stage::Item& MCplochy = add("MCplochy");           // the chambers' colours
    stage::Item& backings = MCplochy.add("backings");  // the dark behind them
    stage::Film& MCvybuch;                             // the flash
    stage::Item& MCkomory = add("MCkomory");           // the chambers' particles
    // MCstred is the shaft, MCrotor2 the rotor's toothed ring.
    stage::Item &MCrotor = add("MCrotor"), &MCstred = add("MCstred"), &MCrotor2 = add("MCrotor2");
    stage::Item& MCkolecko = add("MCkolecko");  // the fixed wheel
    // The room again, and where it shows.
    stage::Item &surroundings = add("surroundings"), &opening = add("opening");
    stage::Item& housing = add("housing");
    stage::Item &MCsani = add("MCsani"), &MCvyfuk = add("MCvyfuk");  // the pipes: intake, exhaust
    stage::Item &accessories = add("accessories"),
                &MCsvicka = add("MCsvicka");  // the spark plug

    Controls controls;
};

}  // namespace mf_wankel
