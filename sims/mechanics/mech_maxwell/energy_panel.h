// The poster that shows where the pendulum's energy is, as bars or as a pie.
#pragma once

#include "sims/mechanics/mech_maxwell/model.h"
#include "stage/film.h"

namespace mech_maxwell {

struct Share {  // a share of the energy as the panel names and colours it
    const char *symbol, *formula;
    stage::Colour colour;
    double Energy::*amount;
};
constexpr Share shares[] = {{"E_p", "m g h", 0x2F6FDE, &Energy::potential},
                            {"E_k", "{1}/{2} m v^2", 0xFF0000, &Energy::translational},
                            {"E_r", "{1}/{2} I omega^2", 0x00CC00, &Energy::rotational},
                            {"Q", "", 0xCCCCCC, &Energy::lost}};

// The panel. Its origin is the left lower corner.
class MCgraf_2 : public stage::Film {
public:
    static constexpr double panelWidth = 130, panelHeight = 415;  // px

    MCgraf_2();
    void nastavGraf(const Energy&);  // as bars on frame 1, as a pie on frame 2

private:
    void drawPie(const Energy&);

    std::vector<stage::Item*> bars;   // MCEp, MCEkt, MCEkr, MCEt
    stage::Item &MCkoloEp, &MCkolac;  // the pie's disc, and the sectors on it
};

}  // namespace mech_maxwell
