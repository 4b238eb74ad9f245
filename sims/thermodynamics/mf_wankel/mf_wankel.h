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

constexpr Usporadani nalezato{
    {960, 600}, {488, 304}, {{16, 488, 240, 98}, {704, 488, 240, 98}, {892, 420}, 1.17}};

class Wankel : public stage::Module {
public:
    explicit Wankel(const Usporadani& = nalezato);

private:
    struct Komora {
        stage::Item *podklad, *plocha;  // the dark behind its gas, and the gas's colour
        Castice para;
    };

    void postavMotor();
    void nastaveni();  // fills the engine with gas
    void kresleni();   // one step and the whole picture

    // The strokes of a chamber, `t` degrees after they began.
    void komprese(int k, int t);
    void expanze(int k, int t);
    void vyfuk(int k, int t);
    void sani(int k, int t);
    void ukazKomoru(int k, bool);
    void obarvi(int k, stage::Colour);
    void rozmisti(int k, double vyska, double velikost, stage::Colour);

    int zub = 59;  // steps done
    std::array<Komora, 3> komory;
    Castice paraSani, paraVyfuk;  // in the pipes

    // From bottom to top.
    const stage::Point motor;
    stage::Item& MCpoloviny = add("MCpoloviny");  // burnt gas above, fresh gas below
    stage::Item& MCplochy = add("MCplochy");
    stage::Film& MCvybuch;
    stage::Item& MCkomory = add("MCkomory");
    stage::Item &MCrotor = add("MCrotor"), &MCstred = add("MCstred"), &MCrotor2 = add("MCrotor2");
    stage::Item& MCkolecko = add("MCkolecko");
    stage::Item &okoli = add("okoli"), &otvor = add("otvor");  // the room again, and where it shows
    stage::Item& skrin = add("skrin");
    stage::Item &MCsani = add("MCsani"), &MCvyfuk = add("MCvyfuk");
    stage::Item &prislusenstvi = add("prislusenstvi"), &MCsvicka = add("MCsvicka");

    Chod chod;
};

}  // namespace mf_wankel
