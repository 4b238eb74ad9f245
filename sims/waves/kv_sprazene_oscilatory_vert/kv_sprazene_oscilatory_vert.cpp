// Coupled carts for a device held upright.
#include "common/turned.h"
#include "sims/waves/kv_sprazene_oscilatory/kv_sprazene_oscilatory.h"

namespace kv_sprazene_oscilatory {

class VERTkv_sprazene_oscilatory_1 : public Oscilatory {
public:
    VERTkv_sprazene_oscilatory_1()
        : Oscilatory({.velikost = {400, 640, 12},
                      .stena = 10,
                      .pruzina = 80,
                      .konecPapiru = 384,
                      .karta = {6, 402, 388, 232},
                      .popisky = {410, 484, 558},
                      .ovladani = {{.x = 20, .y = 452, .width = 360, .stepper = 118},
                                   {.x = 20, .y = 526, .width = 360, .stepper = 118},
                                   {.x = 20, .y = 600, .width = 360, .stepper = 118}}}) {
        vazba.writeOn(add<kit::CvertikalniText>("MCvertikalniText1"));
        tuhost.writeOn(add<kit::CvertikalniText>("MCvertikalniText2"));
        tlumeni.writeOn(add<kit::CvertikalniText>("MCvertikalniText3"));
    }

private:
    // As pictures of the fields' texts, the fields themselves being hidden.
    void popis() override {
        constexpr double zmenseni = 0.4;
        stage::Item& MCvertKontejner = add("MCvertKontejner");
        for (int i = 0; i < 3; ++i) {
            stage::Text& pole = popisky[i].pole;
            pole.setText(jazyk[popisky[i].klic]);
            pole.visible = false;
            pole.moveTo(kde.ovladani[i].x, kde.popisky[i]);
            stage::Item& obraz = MCvertKontejner.add(pole.name());
            obraz.moveTo(pole.place());
            obraz.setScale(zmenseni);
            obraz.art.add(stage::outlines(pole.text(), {.size = 18 / zmenseni}));
        }
    }
};

const stage::Registration upright =
    stage::simulation<kit::Turned<VERTkv_sprazene_oscilatory_1>>("kv_sprazene_oscilatory_vert");

}  // namespace kv_sprazene_oscilatory
