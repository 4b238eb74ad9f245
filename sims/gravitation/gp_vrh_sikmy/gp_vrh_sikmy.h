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

struct Layout {
    stage::SceneSize size{960, 600, 12};
    stage::Point pivot{68, 458};              // the launcher's
    double gorilla = 216;                     // px from the throw's start to the gorilla
    stage::Rect readouts{190, 8, 724, 95};    // the card of the readouts, over the sky
    int columns = 4;                          // in which they stand
    double letterSize = 21.75;                // px
    stage::Rect controls{232, 528, 716, 62};  // the card of the sliders
    stage::Point buttons{16, 528};
    double buttonSize = 57;  // px
    kit::PairPlace speed{.x = 244,
                         .y = 559,
                         .width = 380,
                         .symbol = "v_0",
                         .unit = "[m/s]",
                         .height = 46,
                         .stepper = 114},
        tilt{.x = 652,
             .y = 559,
             .width = 286,
             .symbol = "alpha",
             .unit = "°",
             .height = 46,
             .stepper = 108};
};

class ObliqueThrow : public stage::Module {
public:
    explicit ObliqueThrow(const Layout& = {});

private:
    void drawLandscape();
    void drawMetres();
    void drawLauncher();
    void addReadouts();
    stage::Point along(double length) const;  // from the pivot along the launcher
    void nastaveni();                         // back to the start
    void fire();
    void setTray(double length);
    void copy();      // leaves a banana where it is
    void kresleni();  // a step
    void banany();    // where it is now, the readouts, and whether it has landed
    void tlacitkoKlikG();
    void tlacitkoKlikY();

    const Layout layout;
    // x = v0x t, y = v0y t - g t^2 / 2, both from `pathStart`
    double cas = 0;           // s: t
    double v0 = 50;           // m/s
    double v0x = 0, v0y = 0;  // m/s: its parts along the ground and upward
    double uhel = -30;        // degrees: the launcher's, upward below 0
    stage::Point pathStart;   // px, m: where the path begins

    bool akce = false;                      // it runs
    bool nastaveno = true;                  // ready for a throw
    unsigned pocitadlo = 0;                 // steps of the flight
    std::vector<stage::Item*> poleObjektu;  // what the banana leaves on its way

    stage::Item& metres = add("metres");  // along the ground, from below the banana's middle
    kit::Gorilla& MCgorila = add<kit::Gorilla>("MCgorila");
    stage::Item& MCnaklon = add("MCnaklon");  // the launcher's back
    stage::Item& MCpodnos = add("MCpodnos");  // its tray
    kit::Spring& MCpruzina =
        add<kit::Spring>("MCpruzina", kit::Spring::Shape{.width = 22, .turns = 8, .wire = 2.2});
    stage::Item& MCcastPr = add("MCcastPr");  // the spring's end plate
    stage::Item& MCbanan = add("MCbanan");
    kit::WayOut& wayOut;  // where the banana is that has left the picture
    stage::Text *textT, *textX, *textY, *textV, *textVX, *textVY, *textV0, *textV0X, *textV0Y,
        *textALFA, *textHmax;

protected:
    kit::Pair speed{
        *this, "1", {.minimum = 0, .maximum = 100, .value = 50, .snap = 1}, layout.speed, [this] {
            nastaveni();
        }};
    kit::Pair tilt{
        *this, "2", {.minimum = 0, .maximum = 90, .value = 30, .snap = 1}, layout.tilt, [this] {
            nastaveni();
        }};

private:
    kit::RunButtons buttons{*this, layout.buttons, layout.buttonSize};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (akce) kresleni();
                                   }};
};

}  // namespace gp_vrh_sikmy
