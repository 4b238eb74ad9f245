// Resonance of an air column: a tuning fork sounds over a tube whose water rises and falls with a
// reservoir. At a quarter and at three quarters of the wavelength the tube answers loudly.
#pragma once

#include <array>
#include <cmath>

#include "stage/module.h"
#include "stage/sound.h"

namespace kv_rezonance {

struct Rozvrzeni {
    stage::SceneSize velikost;
    double trubice, nadoba;  // px: the left edges of the tube and of the reservoir
    double sirka;            // px: of the tube
    stage::Point popisek;    // of the column's length

    // px: of the reservoir. Both are round, and it has twice the tube's area: the water in it sinks
    // by half of what it rises in the tube.
    double sirkaNadoby() const { return std::sqrt(2) * sirka; }
};

class Rezonance : public stage::Module {
public:
    explicit Rezonance(const Rozvrzeni& = {{640, 400}, 196, 410, 88, {88, 84}});

private:
    void postavStojan();
    void postavHadici();
    void postavMolekuly();
    void postavPopisky();
    void postavLadicku();
    void kresleni();
    void sinus(stage::Colour);

    const Rozvrzeni kde;
    double hlasitost = 1;  // 0..1
    stage::Sound zvuk;
    stage::Playback myChannel;

    stage::Item& stojan = add("stojan");
    stage::Item& okno = add("okno");  // what is seen of the air in the tube
    stage::Item &MCcara1 = okno.add("MCcara1"), &MCnadoba2 = add("MCnadoba2");
    stage::Item& MCvoda2 = MCnadoba2.add("MCvoda2");
    stage::Item &MChadice1 = add("MChadice1"), &MChadice2 = add("MChadice2"),
                &MCohyb = add("MCohyb");
    stage::Item& podstavec = add("podstavec");  // the stand's foot, before the hose
    stage::Item &MCnadoba1 = add("MCnadoba1"), &MCvoda1 = MCnadoba1.add("MCvoda1");
    std::array<stage::Film*, 3> molekuly;  // loud, medium, faint
    stage::Item &MCL1 = add("MCL1"), &MCL2 = add("MCL2");
    stage::Item& ozvena = add("ozvena");  // how loudly the tube answers, to be seen
};

}  // namespace kv_rezonance
