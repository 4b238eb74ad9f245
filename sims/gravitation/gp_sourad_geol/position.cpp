#include "sims/gravitation/gp_sourad_geol/position.h"

#include "sims/gravitation/gp_sourad_geol/earth.h"
#include "sims/gravitation/gp_sourad_geol/model.h"
#include "stage/palette.h"

namespace gp_sourad_geol {

namespace palette = stage::palette;

Poloha::Poloha(stage::Item& scene, stage::Point leftTop) : karta(scene.add("MCpoloha")) {
    karta.moveTo(leftTop);
    karta.art.fill(palette::card).roundRect(0, 0, 240, 38, 19).endFill();
    karta.art.line(2, palette::accent).path("M24 7V12M24 26V31M12 19H17M31 19H36");
    karta.art.circle(24, 19, 8).noLine().fill(palette::accent).circle(24, 19, 3.5).endFill();

    struct Pole {
        const char* name;
        stage::Colour barva;
        double x;  // px: its right end on the card
    };
    constexpr Pole pole[] = {{"zemSirka1", barva_modra, 86},
                             {"zemSirka2", barva_modra, 119},
                             {"zemDelka1", barva_cervena, 191},
                             {"zemDelka2", barva_cervena, 224}};
    for (std::size_t i = 0; i < zem.size(); ++i) {
        const stage::TextFormat format{
            .size = 16, .colour = pole[i].barva, .align = stage::TextFormat::right};
        zem[i] = &scene.add<stage::Text>(pole[i].name, "", format);
        zem[i]->moveTo(leftTop + stage::Point{pole[i].x, 10});
    }
}

void Poloha::vyprazdni() {
    for (stage::Text* text : zem) text->setText("");
    karta.visible = false;
}

void Poloha::ukaz(kit::Place place) {
    const Stupne sirka = rozdel(place.sirka), delka = rozdel(place.delka);
    zem[0]->setText(stupneText(sirka));
    zem[1]->setText(minutyText(sirka));
    zem[2]->setText(stupneText(delka));
    zem[3]->setText(minutyText(delka));
    karta.visible = true;
}

}  // namespace gp_sourad_geol
