#include "sims/gravitation/gp_sourad_geol/position.h"

#include "sims/gravitation/gp_sourad_geol/earth.h"
#include "sims/gravitation/gp_sourad_geol/model.h"
#include "stage/palette.h"

namespace gp_sourad_geol {

namespace palette = stage::palette;

Position::Position(stage::Item& scene, stage::Point leftTop) : card(scene.add("position")) {
    card.moveTo(leftTop);
    card.art.fill(palette::card).roundRect(0, 0, 240, 38, 19).endFill();
    card.art.line(2, palette::accent).path("M24 7V12M24 26V31M12 19H17M31 19H36");
    card.art.circle(24, 19, 8).noLine().fill(palette::accent).circle(24, 19, 3.5).endFill();

    struct Field {
        const char* name;
        stage::Colour colour;
        double x;  // px: its right end on the card
    };
    constexpr Field fields[] = {{"zemSirka1", barva_modra, 86},
                                {"zemSirka2", barva_modra, 119},
                                {"zemDelka1", barva_cervena, 191},
                                {"zemDelka2", barva_cervena, 224}};
    for (std::size_t i = 0; i < texts.size(); ++i) {
        const stage::TextFormat format{
            .size = 16, .colour = fields[i].colour, .align = stage::TextFormat::right};
        texts[i] = &scene.add<stage::Text>(fields[i].name, "", format);
        texts[i]->moveTo(leftTop + stage::Point{fields[i].x, 10});
    }
}

void Position::clear() {
    for (stage::Text* text : texts) text->setText("");
    card.visible = false;
}

void Position::show(kit::Place place) {
    const Angle latitude = split(place.latitude), longitude = split(place.longitude);
    texts[0]->setText(degreesText(latitude));
    texts[1]->setText(minutesText(latitude));
    texts[2]->setText(degreesText(longitude));
    texts[3]->setText(minutesText(longitude));
    card.visible = true;
}

}  // namespace gp_sourad_geol
