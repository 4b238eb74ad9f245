// Rods, levers and pins as they stand on the scene: all that lies between the wheels and the valve.
#pragma once

#include <vector>

#include "sims/thermodynamics/mf_parnistroj/gear.h"
#include "stage/item.h"

namespace mf_parnistroj {

class Soukoli {
public:
    explicit Soukoli(stage::Item& scena);
    void ukaz(const Rozvod&);
    double paka() const { return MCreversacniPaka->rotation; }  // degrees, 0 forward
    void nastavPaku(double otoceni);

private:
    stage::Item& dil(const char* jmeno, Poloha Rozvod::*);
    void postavPohon();
    void postavRozvod();
    void postavReverz();

    stage::Item& scena;
    struct Dil {
        stage::Item* item;
        Poloha Rozvod::*poloha;
    };
    std::vector<Dil> dily;  // what the wheels move
    stage::Item *MCspojnice, *kamen, *MCreversacniPaka, *MCreverzniTyc;
};

}  // namespace mf_parnistroj
