// The oblique throw: a tilted spring throws a banana to a gorilla. A metre is a px.
#pragma once

#include "common/pair.h"
#include "common/run_buttons.h"
#include "common/spring.h"
#include "sims/gravitation/common/gorilla.h"
#include "stage/module.h"
#include "stage/time.h"

namespace gp_vrh_sikmy {

struct Rozvrzeni {
    stage::SceneSize velikost{960, 600, 12};
    stage::Point P{68, 500};                  // the launcher's pivot
    double gorila = 216;                      // px: how far behind it the gorilla waits
    stage::Rect udaje{330, 12, 598, 136};     // the card of the readouts
    stage::Rect ovladani{216, 545, 732, 50};  // the card of the sliders
    stage::Point tlacitka{16, 541};
    kit::PairPlace rychlost{.x = 232, .y = 570, .width = 330, .symbol = "v_0", .height = 44},
        uhel{.x = 600, .y = 570, .width = 330, .symbol = "alpha", .unit = "°", .height = 44};
};

class VrhSikmy : public stage::Module {
public:
    explicit VrhSikmy(const Rozvrzeni& = {});

private:
    void kresliKrajinu();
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
    double cas = 0, v0 = 50, v0x = 0, v0y = 0;  // s, m/s
    double uhel = -30;                          // degrees, upward below 0
    stage::Point pozice;                        // where the path begins
    bool akce = false, nastaveno = true;        // it runs; ready for a throw
    unsigned pocitadlo = 0;                     // steps of the flight
    std::vector<stage::Item*> poleObjektu;

    kit::Gorila& MCgorila = add<kit::Gorila>("MCgorila");
    stage::Item& MCnaklon = add("MCnaklon");
    stage::Item& MCpodnos = add("MCpodnos");
    kit::Spring& MCpruzina = add<kit::Spring>("MCpruzina", 22.0, 8, 2.2);
    stage::Item& MCcastPr = add("MCcastPr");
    stage::Item& MCbanan = add("MCbanan");
    stage::Text *textT, *textX, *textY, *textV, *textVX, *textVY, *textV0, *textV0X, *textV0Y,
        *textALFA, *textHmax;

protected:
    kit::Pair rychlost{*this, "1", {0, 100, 50}, kde.rychlost, [this] { nastaveni(); }},
        sklon{*this, "2", {0, 90, 30}, kde.uhel, [this] { nastaveni(); }};

private:
    kit::RunButtons beh{*this, kde.tlacitka, 52};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (akce) kresleni();
                                   }};
};

}  // namespace gp_vrh_sikmy
