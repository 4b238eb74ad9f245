// The car in its place, and the trees that pass it.
#pragma once

#include <array>

#include "sims/mechanics/common/car.h"
#include "stage/item.h"

namespace mech_pohyb {

class Road : public stage::Item {
public:
    Road();

    void nastavitStromy();             // trees of new random sizes
    void paint(stage::Colour);         // the car
    void turnWheels(double distance);  // m since the run began
    void moveTrees(double speed);      // by one frame at so many m/s

private:
    static constexpr int pocetStromu = 8;
    struct Row {
        std::array<stage::Item*, pocetStromu> trees;
        double least, range;  // of their random sizes
    };
    void changeTree(const Row&, int i);

    std::array<Row, 2> rows;  // bushes before the road, trees behind it
    stage::Item& MCauto;      // the car's place
    kit::Car car;
};

}  // namespace mech_pohyb
