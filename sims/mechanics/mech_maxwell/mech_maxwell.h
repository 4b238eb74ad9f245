// Maxwell's pendulum in a room that the user turns: a wheel falls along its unwinding threads and
// climbs up them again. A poster shows how its energy changes.
#pragma once

#include "common/language_route.h"
#include "common/room.h"
#include "common/run_buttons.h"
#include "sims/mechanics/mech_maxwell/apparatus.h"
#include "sims/mechanics/mech_maxwell/room.h"
#include "stage/controls.h"
#include "stage/module.h"
#include "stage/palette.h"

namespace mech_maxwell {

// Its mark is a block that rubs along the ground, ticked or not.
class FrictionBox : public stage::CheckBox {
public:
    FrictionBox() : CheckBox({}, 28) {}

protected:
    void drawMark(stage::Drawing&) const override;
};

class Maxwell : public stage::Module {
public:
    Maxwell();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

protected:
    virtual void setUp();
    virtual void tlacitkoKlikG();  // green: it runs on
    virtual void tlacitkoKlikR();  // red: back to the start
    virtual void ukazTreni();      // shows the friction's name as the box is ticked or not

    static constexpr double tlacitko = 54;  // px: a button, as large as fits beside the base

    Model model;
    SceneView view;
    Room room{*this, view};
    Apparatus apparatus{*this, model, view};
    kit::RunButtons buttons{*this, {4, 580}, tlacitko};
    // Shows the energy panel as bars, as a pie, and not at all.
    stage::Button& bZmena = kit::addRoundButton(*this, "bZmena", stage::palette::accent,
                                                drawGraphSign, 342, 580, tlacitko);
    FrictionBox& checkTreni = add<FrictionBox>("checkTreni");
    kit::LanguageRoute language{*this, {"friction"}, "s0"};

private:
    static void drawGraphSign(stage::Drawing&);

    void kresleni();   // every frame
    void kresleni2();  // a step of the model and its picture
    void showState();
    void tlacitkoKlikY();      // yellow: one step
    void tlacitkoKlikZmena();  // the energy panel's next mode
    void ukazat();             // shows it in that mode
    void zmenaPohledu();       // draws all that depends on the view
    void placeHandle();

    bool kreslit = true;  // the model runs
    bool KONEC = false;   // friction has ended the run: only red goes on
    bool poprve = true;   // red has not been pressed yet
    int zmena = 0;        // the energy panel: 0 hidden, 1 bars, 2 a pie
    // A whole way right or down turns the view to -89 degrees, left or up to -1.
    kit::ViewHandle viewHandle{apparatus.MCukazovatko,
                               view.otoceniX,
                               view.otoceniZ,
                               {.home = view.origin,
                                .reach = {100, 100},
                                .z = {-89, -1},
                                .x = {-89, -1},
                                .toLimits = true},
                               [this] { zmenaPohledu(); }};
    // That handle's look: arrows on the base.
    stage::Item& turnSign = apparatus.MCukazovatko.add("sign");
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
};

}  // namespace mech_maxwell
