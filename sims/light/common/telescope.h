// Looking at a far thing through a telescope of two lenses. Above, a narrow fan of its light comes
// over miles to the telescope; below, a diagram shows what the lenses do with it, and a slider
// moves the objective.
#pragma once

#include "sims/light/common/telescope_diagram.h"
#include "stage/controls.h"
#include "stage/module.h"

namespace kit {

// What sets one scene apart from another.
struct TelescopeDetails {
    unsigned rychlost;    // px/s: of the far thing; the rays grow by 0.4 times as many px a tick
    unsigned zastavit;    // px: when the rays have grown so far, the far thing comes to rest
    stage::Point target;  // px: the middle of the telescope's objective
    RayColours colours;
    double flatter;      // arriving rays start on a line so much less steep than slope()
    double posunScroll;  // of the slider, a tick, while the objective moves by itself
    double turnsAt;      // the part of the slider's maximum at which it turns back
    const char* button;  // name of the button that lets the far thing move and rest...
    void (*drawSign)(stage::Drawing&);  // ... and its sign, in a circle of radius 1
};

class Telescope : public stage::Module {
public:
    explicit Telescope(const TelescopeDetails&);

protected:
    // Starts the finished scene. The figure is the far thing: the light starts at its origin.
    void begin(stage::Item& figure, TelescopeDiagram&);

    virtual void moveFigure(bool) = 0;  // the figure moves, or rests
    virtual void advance() {}           // a step of its way
    virtual void turnMarks() = 0;       // the marks for the miles that the light comes

    double slope() const;          // from the figure to the telescope, px down a px right
    double arrivingSlope() const;  // of the rays that arrive

    static constexpr unsigned posun = 100;  // px along x: as long as the rays get at either end
    const TelescopeDetails details;
    double prirustek = 1 / size.framesPerSecond;  // s a tick; below 0 while the figure goes back
    double cas = 0;                               // s
    unsigned posun1 = 0;                          // px along x: the rays at the figure
    unsigned posun2 = 0;                          // px along x: those at the telescope

private:
    void addTelescope();
    void addControls();
    void showControls(bool);

    void nastaveni();  // from the start
    void kresleni();   // a tick
    void growRays();
    void drawRays();
    void aim();  // the telescope and the marks, along the rays

    void run(bool);
    void runDiagram(bool);
    void moveObjective();  // to where the slider says
    void sweep();          // the objective moves by itself

    bool kreslit = false;           // the figure moves, and the rays grow
    bool spustitVysvetleni = true;  // the diagram has yet to start
    bool haltsFigure = true;        // the figure has yet to come to rest by itself
    double posunPaprsku = 0;        // px: how far the rays have grown at both ends together

    stage::Item* figure = nullptr;
    TelescopeDiagram* diagram = nullptr;
    std::array<stage::Item*, 5> rays{};
    std::array<stage::Item*, 5> targets{};  // where each ray meets the objective
    stage::Item *tube = nullptr, *sliderCard = nullptr;
    stage::Slider* MCscroll1 = nullptr;  // moves the objective
    stage::Button *tlacitkoR = nullptr, *figureButton = nullptr;
    stage::Film* tlacitkoW = nullptr;          // halts the diagram
    stage::Film* tapEffect = nullptr;          // what a tap on the far thing's button does
    double posunScroll = details.posunScroll;  // below 0 on the way back
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
    stage::EveryFrame zmenaOhniska{*this, [this] {  // when the diagram is complete
                                       if (diagram->kreslitVysvetleni && !MCscroll1->isPressed())
                                           sweep();
                                   }};
};

// The land under the sky, to the edges of the screen.
void drawLand(stage::Module&, stage::Colour hills, stage::Colour grass);
// Wavy lines where the picture leaves out miles of the rays, which run along x.
void drawBreakLines(stage::Drawing&, double x = 0);

}  // namespace kit
