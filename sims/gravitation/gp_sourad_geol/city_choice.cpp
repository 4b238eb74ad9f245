#include "sims/gravitation/gp_sourad_geol/city_choice.h"

#include "sims/gravitation/gp_sourad_geol/earth.h"
#include "sims/gravitation/gp_sourad_geol/model.h"
#include "sims/gravitation/gp_sourad_geol/scenery.h"

namespace gp_sourad_geol {

using stage::Text;
using stage::TextFormat;

constexpr double boxWidth = 140, boxHeight = 34, vyskaRadku = 24;  // px: the box, a row of the list

// A white field with a coordinate.
static Text& addField(stage::Item& scene, const std::string& name, stage::Colour colour,
                      stage::Point leftTop) {
    constexpr double width = 86, height = 18;
    auto& text = scene.add<Text>(
        name, "",
        TextFormat{.size = 14, .colour = colour, .align = TextFormat::right, .rightMargin = 8},
        width, height);
    text.pen.fill(0xFFFFFF).roundRect(0, -5, width, height + 8, 6).endFill();
    text.moveTo(leftTop);
    return text;
}

static kit::DropDown::Names namesOf(const std::string& box) {
    return {box, box + "Label", box + "List"};
}

CityChoice::CityChoice(stage::Item& scene, int n, stage::Point box, stage::Point coordinates)
    : choice(scene, namesOf("CBhlavniMesta" + std::to_string(n)),
             {box.x, box.y, boxWidth, boxHeight}, {.size = 14, .colour = 0xFFFFFF}),
      editSirka(addField(scene, "editSirka" + std::to_string(n), barva_modra, coordinates)),
      editDelka(addField(scene, "editDelka" + std::to_string(n), barva_cervena,
                         coordinates + stage::Point{0, 34})) {
    choice.box.setLook([](stage::Drawing& art, stage::ButtonState state) {
        art.line(1, glassEdge).fill(state == stage::ButtonState::pressed ? glassEdge : glass);
        art.roundRect(0.5, 0.5, boxWidth - 1, boxHeight - 1, 8).endFill();
        art.line(2, 0xFFFFFF)
            .moveTo(boxWidth - 22, 14)
            .lineTo(boxWidth - 16, 20)
            .lineTo(boxWidth - 10, 14)
            .noLine();
    });

    std::vector<stage::Choice> rows;
    for (const City& city : itemsVyber) rows.push_back({city.label, city.data});
    choice.setRowHeight(vyskaRadku);
    choice.list.setFormat({.size = 14});
    choice.setRows(std::move(rows));
    choice.onChosen = [this](int city) {  // the same one, too: the globe turns back to it
        select(city);
        onChange();
    };
}

void CityChoice::select(int city) {
    choice.select(city);
    const Coordinates texts = gp_sourad_geol::textsOf(data());
    editSirka.setText(texts.latitude);
    editDelka.setText(texts.longitude);
}

}  // namespace gp_sourad_geol
