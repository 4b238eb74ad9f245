// How one works with a microscope: it is moved and tried, a thing is laid under it, one looks
// through it, and a diagram says what its lenses do while the fine screw turns.
#pragma once

#include "common/run_buttons.h"
#include "common/toggles.h"
#include "sims/light/opt_mikroskop/ant.h"
#include "sims/light/opt_mikroskop/diagram.h"
#include "stage/module.h"

namespace opt_mikroskop {

// Where things are, in px.
struct Rozvrzeni {
    stage::SceneSize velikost;
    double stul;              // the y of the table
    double mikroskop;         // the x of its stage's middle
    stage::Point cil;         // there it is when one looks through it
    double kSlunci;           // from its mirror to the sun
    stage::Point vysvetleni;  // the left upper corner of the diagram's card...
    double sirkaVysvetleni;   // ... and its width
    // The diagram's rays grow before the fine screw turns, not after it.
    bool paprskyNapred = false;
};

class Mikroskop : public stage::Module {
public:
    explicit Mikroskop(const Rozvrzeni&);

private:
    void nakresliZahradu();
    void postavMikroskop();
    void postavSlunce();
    stage::Item& soucast(stage::Item& kam, const std::string& name, stage::Point,
                         void (*kresli)(stage::Drawing&));

    void stav1();
    void stav2();
    void stav3();
    void stav4();
    void stav5();
    void postavVysvetleni();
    void kroky();  // to their values at the start

    // Idle, and then the approach.
    void zkousej();
    void naklanej();
    void posunujTubus();
    void nakresliSvetlo();
    void priblizuj();
    bool jeBlizko() const;
    void navrat();
    void jemneZaostri();

    void natoc(double naklon);  // the body, in degrees, and the mirror with it
    void prohoditObjektivy();
    void vratitObjektivy();
    void rozmistiObjektivy();

    void tlacitkoKlikG();
    void tlacitkoKlikY();
    void tlacitkoKlikR();

    const Rozvrzeni kde;

    stage::Item& svetlo = add("svetlo");  // of the sun, before one looks through
    stage::Item& MCslunce = add("MCslunce");
    stage::Item& MCmikroskop = add("MCmikroskop");
    stage::Item& MCotaceni = MCmikroskop.add("MCotaceni");  // the body, which leans back
    stage::Item& MCtubus = MCotaceni.add("MCtubus");
    stage::Item& MCobjektiv = MCtubus.add("MCobjektiv");  // the nosepiece
    std::array<stage::Item*, 3> objektivy{&MCobjektiv.add("MCobjektiv1"),
                                          &MCobjektiv.add("MCobjektiv2"),
                                          &MCobjektiv.add("MCobjektiv3")};
    stage::Item* MCzrcatko = nullptr;
    stage::Item* MCposun = nullptr;        // the coarse screw
    stage::Item* MCposunJemny = nullptr;   // the fine one
    stage::Item* MCchodPaprsku = nullptr;  // the light from the sun into the eye
    stage::Item* MCbod = nullptr;          // from here the scene finds the sun again
    MCmravenec_11* MCmravenec = nullptr;
    stage::Item& MCbod1 = add("MCbod1");
    // The green one has gone when the red one comes.
    const stage::Point dole = kit::lowerLeft(*this);
    stage::Button& tlacitkoG = kit::addRunButton(*this, "tlacitkoG", kit::Run::go, dole.x, dole.y);
    stage::Button& tlacitkoY = kit::addPauseButton(
        *this, "tlacitkoY", [this] { return kreslit; }, dole.x + 1.27 * tlacitkoG.width(), dole.y);
    stage::Button& tlacitkoR =
        kit::addRunButton(*this, "tlacitkoR", kit::Run::reset, dole.x, dole.y);
    MCvysvetleni_49* MCvysvetleni = nullptr;  // while the light is explained

    unsigned poziceObjektivu = 0;  // turns of the nosepiece since they stood in their own places
    double prirustek1 = 0;  // of the lean, in rad a tick; then of the fine focus, in px a tick
    double prirustek2 = 0;  // px a tick: of the tube
    double prirustek3 = 0;  // degrees a tick: of the coarse screw
    double cas1 = 0;        // rad: how far the body leans
    double cas2 = 0;        // px: how far the tube has risen
    double cas3 = 0;        // how large the microscope is
    double posunJemny = 0;  // px
    double tubusY = 0;      // px: the tube at its lowest
    // The microscope as it stands at first.
    double mikroskopX = 0;
    double mikroskopY = 0;
    double meritko = 1;
    // The diagram before the fine screw turns; px along its axis.
    double spojka1X = 0;    // the objective
    double ohnisko1X = 0;   // its focus on the thing's side
    double ohnisko12X = 0;  // its other focus
    double spojka2X = 0;    // the eyepiece
    double okoX = 0;        // the eye

    bool kreslit = false;  // what goes on goes on
    bool zacatek = false;  // one has begun to look through it
    bool otacet1 = false;  // its size is back
    bool otacet2 = false;  // its y
    bool otacet3 = false;  // its x
    stage::EveryFrame akceKresleni1{*this, [this] {
                                        if (kreslit) zkousej();
                                    }};
    stage::EveryFrame akceKresleni2{*this, [this] {
                                        if (kreslit) navrat();
                                    }};
    stage::EveryFrame akceKresleni3;
};

}  // namespace opt_mikroskop
