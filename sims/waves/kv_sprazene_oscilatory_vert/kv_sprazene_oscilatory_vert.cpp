// Coupled carts for a device held upright.
#include "common/turned.h"
#include "sims/waves/kv_sprazene_oscilatory/kv_sprazene_oscilatory.h"

namespace kv_sprazene_oscilatory {

class VERTkv_sprazene_oscilatory_1 : public CoupledOscillators {
public:
    VERTkv_sprazene_oscilatory_1()
        : CoupledOscillators({.size = {400, 640, 12},
                              .wallX = 10,
                              .springLength = 80,
                              .paperEnd = 384,
                              .controlsCard = {6, 402, 388, 232},
                              .labelsY = {410, 484, 558},
                              .controls = {{.x = 20, .y = 452, .width = 360, .stepper = 118},
                                           {.x = 20, .y = 526, .width = 360, .stepper = 118},
                                           {.x = 20, .y = 600, .width = 360, .stepper = 118}}}) {
        coupling.writeOn(add<kit::CvertikalniText>("MCvertikalniText1"));
        stiffness.writeOn(add<kit::CvertikalniText>("MCvertikalniText2"));
        damping.writeOn(add<kit::CvertikalniText>("MCvertikalniText3"));
    }

private:
    // As pictures of the fields' texts, the fields themselves being hidden.
    void nameControls() override {
        constexpr double reduction = 0.4;  // of pictures whose letters are so much larger
        stage::Item& MCvertKontejner = add("MCvertKontejner");
        for (int i = 0; i < 3; ++i) {
            stage::Text& field = labels[i].field;
            field.setText(language[labels[i].key]);
            field.visible = false;
            field.moveTo(layout.controls[i].x, layout.labelsY[i]);
            stage::Item& picture = MCvertKontejner.add(field.name());
            picture.moveTo(field.place());
            picture.setScale(reduction);
            picture.art.add(stage::outlines(field.text(), {.size = 18 / reduction}));
        }
    }
};

const stage::Registration upright =
    stage::simulation<kit::Turned<VERTkv_sprazene_oscilatory_1>>("kv_sprazene_oscilatory_vert");

}  // namespace kv_sprazene_oscilatory
