// The oblique throw: a tilted spring throws a banana to a gorilla. A metre is a px.
#pragma once

#include "common/pair.h"
#include "common/run_buttons.h"
#include "common/spring.h"
#include "sims/gravitation/common/gorilla.h"
#include "sims/gravitation/common/way_out.h"
#include "stage/module.h"
#include "stage/time.h"

namespace gp_vrh_sikmy {

struct Rozvrzeni {
    stage::SceneSize velikost{960, 600, 12};
    stage::Point P{68, 458};                  // the launcher's pivot
    double gorila = 216;                      // px: how far behind it the gorilla waits
    stage::Rect udaje{190, 8, 724, 95};       // the card of the readouts, over the sky
    int sloupcu = 4;                          // in which they stand
    double pismo = 21.75;                     // px
    stage::Rect ovladani{232, 528, 716, 62};  // the card of the sliders
    stage::Point tlacitka{16, 528};
    double tlacitko = 57;  // px
    kit::PairPlace rychlost{.x = 244,
                            .y = 559,
                            .width = 380,
                            .symbol = "v_0",
                            .unit = "[m/s]",
                            .height = 46,
                            .stepper = 114},
        uhel{.x = 652,
             .y = 559,
             .width = 286,
             .symbol = "alpha",
             .unit = "°",
             .height = 46,
             .stepper = 108};
};

class VrhSikmy : public stage::Module {
public:
    explicit VrhSikmy(const Rozvrzeni& = {});

private:
    void kresliKrajinu();
    void kresliMetry();
    void kresliPrak();
    void postavUdaje();
    stage::Point podel(double delka) const;  // from the pivot along the launcher
    void nastaveni();
    void vystrel();
    void kopie();
    void kresleni();
    void banany();
    void tlacitkoKlikG();
    void tlacitkoKlikY();
    void tlacitkoKlikR();

    const Rozvrzeni kde;
    // x = v0x t, y = v0y t - g t^2 / 2, both from `pozice`
    double cas = 0;           // s: t
    double v0 = 50;           // m/s
    double v0x = 0, v0y = 0;  // m/s: its parts along the ground and upward
    double uhel = -30;        // degrees, upward below 0
    stage::Point pozice;      // px, m: where the path begins

    bool akce = false;       // it runs
    bool nastaveno = true;   // ready for a throw
    unsigned pocitadlo = 0;  // steps of the flight
    std::vector<stage::Item*> poleObjektu;

    stage::Item& metry = add("metry");  // along the ground, from below the banana's middle
    kit::Gorila& MCgorila = add<kit::Gorila>("MCgorila");
    stage::Item& MCnaklon = add("MCnaklon");
    stage::Item& MCpodnos = add("MCpodnos");
    kit::Spring& MCpruzina = add<kit::Spring>("MCpruzina", 22.0, 8, 2.2);
    stage::Item& MCcastPr = add("MCcastPr");
    stage::Item& MCbanan = add("MCbanan");
    kit::WayOut& mimo;  // where the banana is that has left the picture
    stage::Text *textT, *textX, *textY, *textV, *textVX, *textVY, *textV0, *textV0X, *textV0Y,
        *textALFA, *textHmax;

protected:
    kit::Pair rychlost{*this, "1", {0, 100, 50}, kde.rychlost, [this] { nastaveni(); }},
        sklon{*this, "2", {0, 90, 30}, kde.uhel, [this] { nastaveni(); }};

private:
    kit::RunButtons beh{*this, kde.tlacitka, kde.tlacitko};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (akce) kresleni();
                                   }};
};

}  // namespace gp_vrh_sikmy
