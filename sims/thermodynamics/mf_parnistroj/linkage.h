// Rods, levers and pins as they stand on the scene: all that lies between the wheels and the valve.
#pragma once

#include <vector>

#include "sims/thermodynamics/mf_parnistroj/gear.h"
#include "stage/item.h"

namespace mf_parnistroj {

class Linkage {
public:
    explicit Linkage(stage::Item& scene);
    void show(const ValveGear&);

private:
    stage::Item& addPart(const char* name, Pose ValveGear::*);
    void buildDrive();
    void buildValveGear();
    void buildReverser();

    stage::Item& scene;
    struct Part {
        stage::Item* item;
        Pose ValveGear::*pose;
    };
    std::vector<Part> parts;
    stage::Item *MCspojnice, *dieBlock;  // the coupling rod; the block in the link's slot
};

}  // namespace mf_parnistroj
