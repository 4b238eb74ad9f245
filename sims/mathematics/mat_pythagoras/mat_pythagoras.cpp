// Pythagoras' theorem, proved six times, and the tree that grows from it.
#include <string>

#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "sims/mathematics/mat_pythagoras/proofs.h"
#include "stage/controls.h"

namespace mat_pythagoras {
namespace {

constexpr int firstProof = 2, lastProof = 8;  // states

class Pythagoras : public stage::Module {
public:
    Pythagoras();

private:
    void show(stage::Owned newProof);

    globalniPythagoras shape;      // of the tree
    stage::Item* proof = nullptr;  // only the one that is seen exists
    stage::Button& bLOGO = kit::addLogoButton(*this, 808, 532, 54);
    stage::Button& MCnext = kit::addArrowButton(*this, "MCnext", true, 876, 530);
};

Pythagoras::Pythagoras() : Module(sceneSize, lastProof) {
    kit::paper(*this);
    rule(1, [this] { play(); });
    rule(firstProof, [this] {
        stop();
        show(proof1());
    });
    rule(3, [this] { show(proof2()); });
    rule(4, [this] { show(proof3()); });
    rule(5, [this] { show(proof4()); });
    rule(6, [this] { show(proof5()); });
    rule(7, [this] { show(proof6()); });
    rule(lastProof, [this] { show(proof7(shape)); });
    MCnext.onTap = [this](auto&) {
        if (frame() >= firstProof) goTo(frame() == lastProof ? firstProof : frame() + 1);
    };
}

void Pythagoras::show(stage::Owned newProof) {
    if (proof) proof->leave();
    proof = &putAt(0, std::move(newProof), "Cpytagoras" + std::to_string(frame() - 1));
}

}  // namespace

const stage::Registration here = stage::simulation<Pythagoras>("mat_pythagoras");

}  // namespace mat_pythagoras
