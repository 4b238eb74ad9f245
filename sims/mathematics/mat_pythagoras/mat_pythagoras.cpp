// Pythagoras' theorem, proved seven times.
#include <string>

#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "sims/mathematics/mat_pythagoras/proofs.h"
#include "stage/controls.h"

namespace mat_pythagoras {
namespace {

constexpr int prvni = 2, posledni = 8;  // states

class Pythagoras : public stage::Module {
public:
    Pythagoras();

private:
    void ukaz(stage::Owned novy);

    globalniPythagoras tvar;       // of the tree
    stage::Item* dukaz = nullptr;  // only the one that is seen exists
    stage::Button& bLOGO = kit::addLogoButton(*this, 808, 532, 54);
    stage::Button& MCnext = kit::addArrowButton(*this, "MCnext", true, 876, 530);
};

Pythagoras::Pythagoras() : Module(scena, posledni) {
    kit::paper(*this);
    rule(1, [this] { play(); });
    rule(prvni, [this] {
        stop();
        ukaz(dukaz1());
    });
    rule(3, [this] { ukaz(dukaz2()); });
    rule(4, [this] { ukaz(dukaz3()); });
    rule(5, [this] { ukaz(dukaz4()); });
    rule(6, [this] { ukaz(dukaz5()); });
    rule(7, [this] { ukaz(dukaz6()); });
    rule(posledni, [this] { ukaz(dukaz7(tvar)); });
    MCnext.onTap = [this](auto&) {
        if (frame() >= prvni) goTo(frame() == posledni ? prvni : frame() + 1);
    };
}

void Pythagoras::ukaz(stage::Owned novy) {
    if (dukaz) dukaz->leave();
    dukaz = &putAt(0, std::move(novy), "Cpytagoras" + std::to_string(frame() - 1));
}

}  // namespace

const stage::Registration here = stage::simulation<Pythagoras>("mat_pythagoras");

}  // namespace mat_pythagoras
