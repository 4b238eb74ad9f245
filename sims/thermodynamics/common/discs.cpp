#include "sims/thermodynamics/common/discs.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "stage/palette.h"

namespace kit {

namespace palette = stage::palette;

namespace {

constexpr double boxX = 95, boxY = 12;  // px
constexpr double benchY = 331;          // px

}  // namespace

MoleculeBox::MoleculeBox(stage::Module& scene, std::function<void()> nastavitKoule,
                         std::function<void()> beforeStep)
    : MCzahradka(scene.add("MCzahradka")),
      nastavitKoule(std::move(nastavitKoule)),
      beforeStep(std::move(beforeStep)),
      speed(scene, "1", {0, 100, 20, 10}, {.x = 204, .y = 370, .width = 408, .symbol = "v"},
            [this] {
                akce = speed.value() > 0;
                nastavRychlost(speed.value());
            }),
      kresleni(scene, [this] {
          if (akce) update();
      }) {
    room(scene, benchY);
    drawBox(scene);
    card(scene.art, {188, 348, 440, 44}, Sizes(scene.size).corner);  // under the speed
    speed.slider.live = false;
    addButtons(scene);
}

void MoleculeBox::drawBox(stage::Module& scene) {
    constexpr double wall = 8;     // px: how thick the box's walls are
    constexpr double scale = 0.9;  // of the box
    const stage::Rect outside{-wall, -wall, rect.width + 2 * wall, rect.height + 2 * wall};
    MCzahradka.moveTo(boxX, boxY);
    MCzahradka.setScale(scale);
    shadow(scene, {boxX + rect.width * scale / 2, boxY + scale * outside.bottom()},
           scale * outside.width);
    MCzahradka.art
        .fill(stage::Gradient{.stops = {{0, 0xF4F9FD}, {1, 0xDDEAF4}}, .box = rect, .turn = 60})
        .rect(0, 0, rect.width, rect.height)
        .endFill();
    // Molecules that reach into a wall are hidden by it.
    MCzahradka.clip = rect;
    stage::Item& frame = scene.add("boxFrame");
    frame.setMatrix(MCzahradka.matrix());
    const Tone metal = tone(0x7C90A3);
    frame.art.line(edge, metal.edge);
    frame.art.fill(stage::Gradient{.stops = {{0, metal.shine}, {0.3, metal.lit}, {1, metal.shaded}},
                                   .box = outside,
                                   .turn = 50});
    frame.art.roundRect(outside.x, outside.y, outside.width, outside.height, 9);
    frame.art.rect(0, 0, rect.width, rect.height).endFill().noLine();
}

void MoleculeBox::addButtons(stage::Module& scene) {
    const RunButtons buttons{scene, lowerLeft(scene)};
    ringWhile(buttons.tlacitkoG, [this] { return akce; });
    paleWhile({&buttons.tlacitkoG, &buttons.tlacitkoY}, [this] { return isStill(); });
    buttons.tlacitkoG.onTap = [this](auto&) { akce = true; };
    buttons.tlacitkoY.onTap = [this](auto&) {  // halts them, two steps further on
        akce = false;
        update();
        update();
    };
    buttons.tlacitkoR.onTap = [this](auto&) {
        akce = false;
        nastavitKoule();
    };
}

Disc& MoleculeBox::add(stage::Colour colour, double radius) {
    stage::Item& item = MCzahradka.add("MCmolekula" + std::to_string(poleKouli.size()));
    ball(item.art, 0, 0, radius, colour);
    return poleKouli.emplace_back(Disc{&item, radius, radius});
}

void MoleculeBox::start() {
    nastavitKoule();
    kresleni.start();
}

void MoleculeBox::release(Disc& disc, stage::Point where) { disc.release(where, speed.value()); }

void MoleculeBox::nastavRychlost(double v) {
    for (Disc& disc : poleKouli) {
        if (disc.polomer != moleculeSize) continue;
        const auto [x, y] = disc.rychlost;
        if (x != 0 || y != 0) disc.uhel = std::atan2(y, x);  // each flies on its way
        disc.rychlost = stage::polar(v, disc.uhel);
    }
}

bool MoleculeBox::isStill() const {
    return std::all_of(poleKouli.begin(), poleKouli.end(),
                       [](const Disc& disc) { return disc.rychlost == stage::Point{}; });
}

void MoleculeBox::update() {
    beforeStep();
    moveDiscs(poleKouli, rect.width, rect.height);
}

}  // namespace kit
