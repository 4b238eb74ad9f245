// Rutherford's experiment: alpha particles pass through an atom of gold almost undisturbed, but for
// those that come near its tiny nucleus. One screen shows the atom, the other one the experiment.
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "sims/nuclear/atom_rutheford/atom.h"
#include "sims/nuclear/atom_rutheford/experiment.h"
#include "stage/module.h"
#include "stage/stage.h"
#include "stage/time.h"

namespace atom_rutheford {
namespace {

enum State { preparation = 1, atomScreen, experimentScreen };

class Rutherford : public stage::Module {
public:
    Rutherford();

private:
    void addButtons();
    bool showsAtom() const { return frame() != experimentScreen; }
    bool runs() const { return showsAtom() ? atom.kreslit : experiment.kreslit2; }

    Atom atom{*this};
    Experiment experiment{*this};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (!runs()) return;
                                       showsAtom() ? atom.kresleni() : experiment.kresleni2();
                                   }};
};

Rutherford::Rutherford() : Module({sceneWidth, sceneHeight}, experimentScreen) {
    kit::space(*this);
    for (int i = 0; i < count(); ++i) {
        const State screen = &child(i) == &atom.picture ? atomScreen : experimentScreen;
        hold(child(i), screen, screen);
    }
    addButtons();
    label(preparation, "ATOM");
    label(experimentScreen, "EXPERIMENT");
    rule(preparation, [this] { goTo(atomScreen); });
    rule(atomScreen, [this] { atom.enter(); });
    rule(experimentScreen, [this] { experiment.enter(); });
    akceKresleni.start();
}

void Rutherford::addButtons() {
    const kit::RunButtons buttons{*this, {84, 350}, 40};
    kit::ringWhile(buttons.tlacitkoG, [this] { return runs(); });
    buttons.tlacitkoG.onTap = [this](auto&) { showsAtom() ? atom.go() : experiment.go(); };
    buttons.tlacitkoY.onTap = [this](auto&) { showsAtom() ? atom.step() : experiment.step(); };
    buttons.tlacitkoR.onTap = [this](auto&) { showsAtom() ? atom.halt() : experiment.halt(); };
    kit::addArrowButton(*this, "MCnext", true, 584, 352).onTap = [this](auto&) {
        goTo(showsAtom() ? experimentScreen : preparation);
        stage::Stage::now().skipSecondClick();  // it would lead back
    };
}

}  // namespace

const stage::Registration here = stage::simulation<Rutherford>("atom_rutheford");

}  // namespace atom_rutheford
