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
    explicit Resonance(const Layout& = {{640, 400}, 196, 410, 88, {88, 84}});

private:
    void addStand();
    void addHose();
    void addMolecules();
    void addLabels();
    void addFork();
    void kresleni();
    void sinus(stage::Colour);

    const Layout layout;
    double hlasitost = 1;  // 0..1: how loud it is
    stage::Sound zvuk;
    stage::Playback myChannel;

    stage::Item& stand = add("stand");
    stage::Item& window = add("okno");  // what is seen of the air in the tube
    // The wave's outline; the tube and its water.
    stage::Item &MCcara1 = window.add("MCcara1"), &MCnadoba2 = add("MCnadoba2");
    stage::Item& MCvoda2 = MCnadoba2.add("MCvoda2");
    // The hose: its ends and its bend.
    stage::Item &MChadice1 = add("MChadice1"), &MChadice2 = add("MChadice2"),
                &MCohyb = add("MCohyb");
    stage::Item& base = add("base");  // the stand's foot, before the hose
    // The reservoir and its water.
    stage::Item &MCnadoba1 = add("MCnadoba1"), &MCvoda1 = MCnadoba1.add("MCvoda1");
    std::array<stage::Film*, 3> molecules;                 // loud, medium, faint
    stage::Item &MCL1 = add("MCL1"), &MCL2 = add("MCL2");  // the lengths at which it answers
    stage::Item& echo = add("echo");  // how loudly the tube answers, to be seen
};

}  // namespace kv_rezonance
