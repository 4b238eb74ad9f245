// How one works with a microscope: it is moved and tried, a thing is laid under it, one looks
// through it, and a diagram says what its lenses do while the fine screw turns.
#pragma once

#include <array>

#include "common/run_buttons.h"
#include "common/toggles.h"
#include "sims/light/opt_mikroskop/ant.h"
#include "sims/light/opt_mikroskop/diagram.h"
#include "stage/module.h"

namespace opt_mikroskop {

// Where things are, in px.
struct Layout {
    stage::SceneSize size;
    double tableY;
    double microscopeX;          // the x of its stage's middle
    stage::Point target;         // the stage's middle when one looks through the microscope
    double toCloud;              // from its mirror to the bright cloud
    stage::Point diagramCorner;  // the left upper corner of the diagram's card...
    double diagramWidth;         // ... and its width
    // The diagram's rays grow before the fine screw turns, not after it.
    bool raysFirst = false;
};

class Microscope : public stage::Module {
public:
    explicit Microscope(const Layout&);

private:
    // The parts move; the slide and the ant come; the microscope goes back; the diagram explains.
    enum Part { trial = 2, preparation, wayBack, explanation };

    void drawGarden();
    void addMicroscope();
    void addCloud();
    stage::Item& addPart(stage::Item& parent, const std::string& name, stage::Point,
                         void (*draw)(stage::Drawing&));

    void startTrial();
    void laySlide();
    void startReturn();
    void explain();
    void addDiagram();
    void resetSteps();  // to their values at the start

    // Frame by frame. Until green is pressed all that moves is tried, then the view comes nearer.
    void tryParts();
    void tiltBody();
    void moveTube();
    void approach();
    bool isNear() const;
    void returnToPlace();
    void focusFinely();

    void setTilt(double tilt);  // the body, in degrees, and the mirror with it
    void prohoditObjektivy();   // the next objective over the stage
    void vratitObjektivy();     // each to its own place
    void placeObjectives();

    void tlacitkoKlikG();  // one begins to look through it
    void tlacitkoKlikY();  // halts the fine screw, or lets it go on
    void tlacitkoKlikR();  // all begins anew

    const Layout layout;
    const double fps = size.framesPerSecond;

    stage::Item& MCslunce = add("MCslunce");  // a bright cloud: the Sun itself would burn the eye
    stage::Item& MCmikroskop = add("MCmikroskop");
    stage::Item& MCotaceni = MCmikroskop.add("MCotaceni");  // the body, which leans back
    stage::Item& MCtubus = MCotaceni.add("MCtubus");
    stage::Item& MCobjektiv = MCtubus.add("MCobjektiv");  // the nosepiece
    std::array<stage::Item*, 3> objectives{&MCobjektiv.add("MCobjektiv1"),
                                           &MCobjektiv.add("MCobjektiv2"),
                                           &MCobjektiv.add("MCobjektiv3")};
    stage::Item* MCzrcatko = nullptr;      // the mirror
    stage::Item* MCposun = nullptr;        // the coarse screw
    stage::Item* MCposunJemny = nullptr;   // the fine one
    stage::Item* MCchodPaprsku = nullptr;  // the light from the cloud into the eye
    stage::Item* MCbod = nullptr;          // on the body: by it explain() places the cloud again
    MCmravenec_11* MCmravenec = nullptr;   // the ant, the slide and the hand
    stage::Item& MCbod1 = add("MCbod1");   // where the microscope stands when one looks through it
    // Red has a place of its own: a double click on it doesn't meet green, which comes back.
    const stage::Point corner = kit::lowerLeft(*this);
    stage::Button& tlacitkoG =
        kit::addRunButton(*this, "tlacitkoG", kit::Run::go, corner.x, corner.y);
    const double pitch = kit::runButtonPitch * tlacitkoG.width();
    stage::Button& tlacitkoY = kit::addPauseButton(
        *this, "tlacitkoY", [this] { return kreslit; }, corner.x + pitch, corner.y);
    stage::Button& tlacitkoR =
        kit::addRunButton(*this, "tlacitkoR", kit::Run::reset, corner.x + 2 * pitch, corner.y);
    MCvysvetleni_49* MCvysvetleni = nullptr;  // while the light is explained

    unsigned poziceObjektivu = 0;  // turns of the nosepiece since they stood in their own places
    double prirustek1 = 0;         // rad a tick: of the lean
    double prirustek2 = 0;         // mm a tick: of the tube
    double prirustek3 = 0;         // degrees a tick: of the coarse screw
    double cas1 = 0;               // rad: how far the body leans
    double cas2 = 0;               // mm: how far the tube has risen
    double posunJemny = 0;         // mm: how far the fine screw has raised it; px in the diagram
    double fineStep = 0;           // mm a tick: of posunJemny

    bool kreslit = false;  // it runs
    bool zacatek = false;  // one has begun to look through it
    stage::EveryFrame akceKresleni1{*this, [this] {
                                        if (kreslit) tryParts();
                                    }};
    stage::EveryFrame akceKresleni2{*this, [this] {
                                        if (kreslit) returnToPlace();
                                    }};
    stage::EveryFrame akceKresleni3;  // the fine screw, and the diagram
};

}  // namespace opt_mikroskop
