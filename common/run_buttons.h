// The buttons that run a simulation: round, in the colours that pupils know. A size of 0 is that
// which a finger needs in the scene.
#pragma once

#include <functional>
#include <initializer_list>
#include <string>

#include "stage/controls.h"
#include "stage/time.h"

namespace kit {

constexpr double runButtonSize = 44;          // px, in a scene 400 px high
constexpr double runButtonPitch = 14.0 / 11;  // from one to the next, in widths

enum class Run {
    go,       // green
    step,     // yellow: halts what runs and goes one step on
    pause,    // yellow: halts what runs, and lets it run on; for a place beside a green one
    reset,    // red
    oneStep,  // blue
    again     // blue: from the start
};

// (x, y) is the button's left top corner.
stage::Button& addRunButton(stage::Item& scene, const std::string& name, Run, double x, double y,
                            double size = 0);

// The same button with a sign of the simulation's own, drawn around (0, 0) in a circle of radius 1.
stage::Button& addRoundButton(stage::Item& scene, const std::string& name, stage::Colour,
                              std::function<void(stage::Drawing&)> sign, double x, double y,
                              double size = 0);
// The picture of such a button, for one that changes its sign.
void drawRoundButton(stage::Drawing&, double size, stage::Colour,
                     const std::function<void(stage::Drawing&)>& sign, bool pressed);

// One sign for one thing, everywhere: a blue i opens the theory, a blue ? starts a guided tour.
stage::Button& addTheoryButton(stage::Item& scene, const std::string& name, double x, double y,
                               double size = 0);
stage::Button& addTourButton(stage::Item& scene, const std::string& name, double x, double y,
                             double size = 0);
void runSign(stage::Drawing&, Run);  // the signs alone, white, for a round button
void theorySign(stage::Drawing&);
void tourSign(stage::Drawing&);
void closeSign(stage::Drawing&);
void binSign(stage::Drawing&);  // wipes off what was drawn

// On to the next screen, or back to the one before.
stage::Button& addArrowButton(stage::Item& scene, const std::string& name, bool forward, double x,
                              double y, double width = 0, double height = 0);

// The same where a simulation has words for it: a button with a label in the arrows' blue.
void likeArrow(stage::Button&);

// Where the run buttons of a scene begin: at the left of its lower edge.
stage::Point lowerLeft(const stage::Item& scene);

// The usual three, side by side.
struct RunButtons {
    RunButtons(stage::Item& scene, stage::Point leftTop, double size = 0, Run yellow = Run::step);
    stage::Button &tlacitkoG, &tlacitkoY, &tlacitkoR;
};

// While it runs, a ring lies around the green button's sign.
void ringWhile(stage::Button& green, std::function<bool()> runs);

// Buttons are pale while they can do nothing, as from a run's end until red: no tap reaches their
// `onTap` then. They look once a tick, after the steps of what was started before this call, and as
// a finger lifts: their `onRelease` is taken.
void paleWhile(std::initializer_list<stage::Button*>, const std::function<bool()>& isOver);

// The usual three at their work. Green runs the model from where it stands; yellow halts it and
// goes one step on; red brings it back to its start and halts it. A model whose `nastaveni` clears
// `PAUZA` starts anew with green until yellow has halted it.
class ModelRun {
public:
    // `nastaveni`: back to the start; `kresleni`: a step, then the picture.
    ModelRun(stage::Item& scene, stage::Point leftTop, std::function<void()> nastaveni,
             std::function<void()> kresleni);

    bool kreslit = true;  // it runs
    bool PAUZA = true;    // green goes on

private:
    RunButtons buttons;
    stage::EveryFrame akceKresleni;
};

}  // namespace kit
