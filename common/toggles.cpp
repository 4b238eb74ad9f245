#include "common/toggles.h"

#include "stage/palette.h"

namespace kit {

namespace palette = stage::palette;

namespace {

stage::Film& addToggle(stage::Item& scene, const std::string& name, double x, double y,
                       double scale, stage::Film::Draw look) {
    auto& film = scene.add<stage::Film>(name, 2, std::move(look), false);
    film.moveTo(x, y);
    film.setScale(scale);
    film.handCursor = true;
    return film;
}

}  // namespace

void drawPause(stage::Drawing& art, bool runs) {
    const stage::Colour colour = runs ? palette::step : palette::go;
    art.fill(stage::mix(colour, palette::ink, 0.35))
        .circle(22, 23, 21)
        .endFill()
        .fill(colour)
        .circle(22, 20.5, 20.5)
        .endFill()
        .fill(palette::card);
    if (runs)
        art.rect(14, 12, 6, 17).rect(24, 12, 6, 17).endFill();
    else
        art.polygon({{16, 11}, {33, 20.5}, {16, 30}}).endFill();
}

stage::Film& addPauseToggle(stage::Item& scene, const std::string& name, double x, double y,
                            double size) {
    return addToggle(scene, name, x, y, size / 44,
                     [](stage::Drawing& art, int state) { drawPause(art, state == 1); });
}

stage::Film& addSoundToggle(stage::Item& scene, const std::string& name, double x, double y,
                            double scale) {
    return addToggle(scene, name, x, y, scale, [](stage::Drawing& art, int state) {
        art.fill(state == 1 ? palette::accent : 0x7A8794)
            .roundRect(0, 0, 52, 40, 9)
            .endFill()
            .fill(palette::card)
            .path("M11 15H18L26 8V32L18 25H11Z")
            .endFill()
            .line(2.5, palette::card);
        if (state == 1)
            art.arc(25, 20, 8, -45, 45).arc(25, 20, 15, -45, 45);
        else
            art.moveTo(33, 15).lineTo(43, 25).moveTo(43, 15).lineTo(33, 25);
        art.noLine();
    });
}

}  // namespace kit
