// The car in its place, and the trees that pass it.
#pragma once

#include <array>

#include "sims/mechanics/common/car.h"
#include "stage/item.h"

namespace mech_pohyb {

class Silnice : public stage::Item {
public:
    Silnice();

    void nastavitStromy();        // new random sizes
    void obarvi(stage::Colour);   // the car
    void otocKola(double draha);  // m since the run began
    void posun(double rychlost);  // the trees, by one frame at so many m/s

private:
    static constexpr int pocetStromu = 8;
    struct Rada {
        std::array<stage::Item*, pocetStromu> stromy;
        double nejmensi, rozsah;  // of their random sizes
    };
    void zmenStrom(const Rada&, int i);

    std::array<Rada, 2> rady;
    stage::Item& MCauto;
    kit::Car vuz;
};

}  // namespace mech_pohyb
