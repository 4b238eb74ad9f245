// Maxwell's pendulum for a device held upright. The friction's name stands below its check box.
#include "common/art.h"
#include "common/turned.h"
#include "sims/mechanics/mech_maxwell/mech_maxwell.h"

namespace mech_maxwell {

class VERTmech_maxwell_1 : public Maxwell {
public:
    VERTmech_maxwell_1() { view.baseY = 507; }  // clear of the buttons

private:
    void setUp() override {
        Maxwell::setUp();
        checkTreni.setLabel("");
        textTreni.setText(language["friction"] + " ");
        kit::card(MCvertKontejner.art, {0, 0, textTreni.textSize().width + 12, 26});
        MCvertKontejner.moveTo(8, 34);
        textTreni.moveTo(8, (26 - textTreni.textSize().height) / 2);
        MCvertKontejner.visible = false;
    }
    void ukazTreni() override { MCvertKontejner.visible = checkTreni.isOn(); }
    void tlacitkoKlikR() override {
        Maxwell::tlacitkoKlikR();
        MCvertKontejner.visible = true;
    }
    void tlacitkoKlikG() override {
        MCvertKontejner.visible = false;
        Maxwell::tlacitkoKlikG();
    }

    stage::Item& MCvertKontejner = add("MCvertKontejner");  // the friction's name on a card
    stage::Text& textTreni = MCvertKontejner.add<stage::Text>(
        "textTreni", "", stage::TextFormat{.size = 14, .colour = 0x005500, .bold = true});
};

const stage::Registration upright =
    stage::simulation<kit::Turned<VERTmech_maxwell_1>>("mech_maxwell_vert");

}  // namespace mech_maxwell
