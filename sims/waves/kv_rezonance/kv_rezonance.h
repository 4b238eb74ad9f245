// Resonance of an air column: a tuning fork sounds over a tube whose water rises and falls with a
// reservoir. At a quarter and at three quarters of the wavelength the tube answers loudly.
#pragma once

#include <array>
#include <cmath>

#include "stage/module.h"
#include "stage/sound.h"

namespace kv_rezonance {

struct Layout {
    stage::SceneSize size;
    double tubeX, reservoirX;  // px: the left edges of the tube and of the reservoir
    double tubeWidth;          // px
    stage::Point label;        // of the column's length

    // px: of the reservoir. Both are round, and it has twice the tube's area: the water in it sinks
    // by half of what it rises in the tube.
    double reservoirWidth() const { return std::sqrt(2) * tubeWidth; }
};

class Resonance : public stage::Module {
public:
    explicit Resonance(const Layout& = {.size = {640, 400},
                                        .tubeX = 196,
                                        .reservoirX = 410,
                                        .tubeWidth = 88,
                                        .label = {88, 84}});

private:
    void addStand();
    void addHose();
    void addMolecules();
    void addLabels();
    void addFork();
    void kresleni();
    void sinus(stage::Colour);  // draws the wave's outline

    const Layout layout;
    double hlasitost = 1;  // 0..1: how loud it is
    stage::Sound zvuk;
    stage::Playback myChannel;

    stage::Item& stand = add("stand");
    stage::Item& window = add("okno");                // what is seen of the air in the tube
    stage::Item &MCcara1 = window.add("MCcara1"),     // the wave's outline
        &MCnadoba2 = add("MCnadoba2");                // the tube
    stage::Item& MCvoda2 = MCnadoba2.add("MCvoda2");  // its water
    // The hose: its end 1 at the reservoir, 2 at the tube, and its bend.
    stage::Item &MChadice1 = add("MChadice1"), &MChadice2 = add("MChadice2"),
                &MCohyb = add("MCohyb");
    stage::Item& base = add("base");                       // the stand's foot, before the hose
    stage::Item &MCnadoba1 = add("MCnadoba1"),             // the reservoir
        &MCvoda1 = MCnadoba1.add("MCvoda1");               // its water
    std::array<stage::Film*, 3> molecules;                 // loud, medium, faint
    stage::Item &MCL1 = add("MCL1"), &MCL2 = add("MCL2");  // the lengths at which it answers
    stage::Item& echo = add("echo");  // how loudly the tube answers, to be seen
};

}  // namespace kv_rezonance
