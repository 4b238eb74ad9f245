// Looking at a far thing through a telescope of two lenses. Above, a narrow fan of its light comes
// over miles to the telescope; below, a diagram shows what the lenses do with it, and a slider
// moves the objective.
#pragma once

#include <array>

#include "sims/light/common/telescope_diagram.h"
#include "stage/controls.h"
#include "stage/module.h"

namespace kit {

// What sets one scene apart from another.
struct PopisDalekohledu {
    unsigned rychlost;  // of the rays, in 0.4 px a tick
    unsigned zastavit;  // px: when the rays have grown so far, the far thing comes to rest
    stage::Point cil;   // px: the middle of the telescope's objective
    std::array<stage::Colour, 5> barvy;  // of the rays
    double strmeji;                 // how much less steep the line is on which arriving rays start
    const char* tlacitko;           // name of the button that lets the far thing move and rest...
    void (*znak)(stage::Drawing&);  // ... and its sign, in a circle of radius 1
};

class Dalekohled : public stage::Module {
public:
    explicit Dalekohled(const PopisDalekohledu&);

    bool poprve = true;  // the diagram has yet to tell its formulas

protected:
    // The scene stands: the light starts at the figure's origin.
    void zacni(stage::Item& figura, Vysvetleni&);

    virtual void hraj(bool) = 0;     // the figure moves, or rests
    virtual void let() {}            // a step of its way
    virtual void natocZnacky() = 0;  // the marks for the miles that the light comes

    double smernice() const;            // from the figure to the telescope, px down a px right
    double smernicePrichozich() const;  // of the rays that arrive

    static constexpr unsigned posun = 100;  // px along x: as long as the rays get at either end
    const PopisDalekohledu popis;
    double prirustek = 1 / size.framesPerSecond;  // s a tick; below 0 while the figure goes back
    double cas = 0;                               // s
    unsigned posun1 = 0;                          // px along x: the rays at the figure
    unsigned posun2 = 0;                          // px along x: those at the telescope

private:
    friend class Vysvetleni;  // it moves the slider, and shows it when there is something to move

    void postavDalekohled();
    void postavOvladani();
    void ukazOvladani(bool);

    void nastaveni();
    void kresleni();
    void rostou();
    void kresliPaprsky();
    void natoc();  // the telescope and the marks, along the rays

    void spust(bool);
    void spustVysvetleni(bool);
    void tlacitkoKlikR();
    void sliderChanged1();

    bool kreslit = false;           // the figure moves, and the rays grow
    bool spustitVysvetleni = true;  // the diagram has yet to start
    bool zastavitFiguru = true;     // the figure has yet to come to rest by itself
    double posunPaprsku = 0;        // px: how far the rays have grown at both ends together

    stage::Item* figura = nullptr;
    Vysvetleni* vysvetleni = nullptr;
    std::array<stage::Item*, 5> paprsky{};
    std::array<stage::Item*, 5> cile{};  // where each of them meets the objective
    stage::Item *trubka = nullptr, *kartaPosuvniku = nullptr;
    stage::Slider* MCscroll1 = nullptr;
    stage::Button *tlacitkoR = nullptr, *tlacitkoFigury = nullptr;
    stage::Film* tlacitkoW = nullptr;
    stage::Film* coUdela = nullptr;  // what a tap on the far thing's button does
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

// The land under the sky, to the edges of the screen.
void kresliKrajinu(stage::Module&, stage::Colour kopce, stage::Colour trava);
// The end of what is seen of the rays: they run on for miles along the mark's x axis.
void kresliDalku(stage::Drawing&, double x = 0);

}  // namespace kit
