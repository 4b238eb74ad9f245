#include "sims/gravitation/gp_sourad_geol/city_choice.h"

#include "sims/gravitation/gp_sourad_geol/earth.h"
#include "sims/gravitation/gp_sourad_geol/model.h"
#include "sims/gravitation/gp_sourad_geol/scenery.h"

namespace gp_sourad_geol {

using stage::Text;
using stage::TextFormat;

constexpr double sirkaBoxu = 140, vyskaBoxu = 34, vyskaRadku = 24;  // px

// A white field with a coordinate.
static Text& pole(stage::Item& scene, const std::string& name, stage::Colour barva,
                  stage::Point misto) {
    constexpr double sirka = 86, vyska = 18;
    auto& text = scene.add<Text>(
        name, "",
        TextFormat{.size = 14, .colour = barva, .align = TextFormat::right, .rightMargin = 8},
        sirka, vyska);
    text.pen.fill(0xFFFFFF).roundRect(0, -5, sirka, vyska + 8, 6).endFill();
    text.moveTo(misto);
    return text;
}

static kit::DropDown::Names jmena(const std::string& box) {
    return {box, box + "Label", box + "List"};
}

VyberMesta::VyberMesta(stage::Item& scene, int n, stage::Point misto, stage::Point souradnice)
    : vyber(scene, jmena("CBhlavniMesta" + std::to_string(n)),
            {misto.x, misto.y, sirkaBoxu, vyskaBoxu}, {.size = 14, .colour = 0xFFFFFF}),
      editSirka(pole(scene, "editSirka" + std::to_string(n), barva_modra, souradnice)),
      editDelka(pole(scene, "editDelka" + std::to_string(n), barva_cervena,
                     souradnice + stage::Point{0, 34})) {
    vyber.box.setLook([](stage::Drawing& art, stage::ButtonState stav) {
        art.line(1, hranaSkla).fill(stav == stage::ButtonState::pressed ? hranaSkla : sklo);
        art.roundRect(0.5, 0.5, sirkaBoxu - 1, vyskaBoxu - 1, 8).endFill();
        art.line(2, 0xFFFFFF)
            .moveTo(sirkaBoxu - 22, 14)
            .lineTo(sirkaBoxu - 16, 20)
            .lineTo(sirkaBoxu - 10, 14)
            .noLine();
    });

    std::vector<stage::Choice> radky;
    for (const Mesto& mesto : itemsVyber) radky.push_back({mesto.label, mesto.data});
    vyber.setRowHeight(vyskaRadku);
    vyber.list.setFormat({.size = 14});
    vyber.setRows(std::move(radky));
    vyber.onChanged = [this](int mesto) {
        nastav(mesto);
        onChange();
    };
}

void VyberMesta::nastav(int mesto) {
    vyber.select(mesto);
    const Souradnice texty = gp_sourad_geol::texty(data());
    editSirka.setText(texty.sirka);
    editDelka.setText(texty.delka);
}

}  // namespace gp_sourad_geol
