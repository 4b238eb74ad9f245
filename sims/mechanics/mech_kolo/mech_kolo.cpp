#include "sims/mechanics/mech_kolo/cyclist.h"
#include "stage/controls.h"
#include "stage/module.h"
#include "stage/palette.h"
#include "stage/time.h"

namespace mech_kolo {
namespace {
namespace palette = stage::palette;
class Kolo : public stage::Module {
public:
    Kolo() : Module({1280, 800, fps}, 2) {
        art.fill(0xE4EEF6).rect(0, 0, 1280, 800).endFill();
        model.predStart();
        model.krok(); cyklista.natoc(model);
        cyklista.schovej();
        cyklista.postav({1270, 775}, 1.1);
        b.moveTo(10,10);
        b.onTap = [this](auto&) {
            cyklista.dalsiVzhled();
            if (cyklista.jeVidet()) cyklista.postav({970, 780}, 0.65); else cyklista.postav({1270, 775}, 1.1);
        };
        akce.start();
    }
    Model model;
    Cyklista cyklista{*this, "1"};
    stage::Button& b = add<stage::Button>("tlacitkoB0", "R", 50, 50);
    stage::EveryFrame akce{*this, [this] { model.krok(); cyklista.natoc(model); }};
};
}  // namespace
const stage::Registration here = stage::simulation<Kolo>("mech_kolo");
}  // namespace mech_kolo
