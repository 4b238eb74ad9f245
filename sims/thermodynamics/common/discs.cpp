#include "sims/thermodynamics/common/discs.h"

#include "common/art.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "stage/formula.h"
#include "stage/palette.h"

namespace kit {

namespace palette = stage::palette;

Zahradka::Zahradka(stage::Module& scene, std::function<void()> nastavitKoule,
                   std::function<void()> predKrokem)
    : MCzahradka(scene.add("MCzahradka")),
      nastavitKoule(std::move(nastavitKoule)),
      predKrokem(std::move(predKrokem)),
      rychlost(scene, "1", {0, 100, 20, 10}, {.x = 204, .y = 370, .width = 408, .symbol = "v"},
               [this] {
                   akce = rychlost.value() > 0;
                   nastavRychlost(rychlost.value());
               }),
      kresleni(scene, [this] {
          if (akce) update();
      }) {
    constexpr double vlevo = 95;     // px: the box's x
    constexpr double stul = 331;     // px: the y of the bench
    constexpr double steny = 8;      // px: how thick the box's walls are
    constexpr double meritko = 0.9;  // of the box
    const stage::Rect zvenku{-steny, -steny, rect.width + 2 * steny, rect.height + 2 * steny};
    room(scene, stul);
    MCzahradka.moveTo(vlevo, 12);
    MCzahradka.setScale(meritko);
    shadow(scene, {vlevo + rect.width * meritko / 2, 12 + meritko * zvenku.bottom()},
           meritko * zvenku.width);
    const Sizes velikosti(scene.size);
    card(scene.art, {188, 348, 440, 44}, velikosti.corner);
    MCzahradka.art
        .fill(stage::Gradient{.stops = {{0, 0xF4F9FD}, {1, 0xDDEAF4}}, .box = rect, .turn = 60})
        .rect(0, 0, rect.width, rect.height)
        .endFill();
    // What reaches into a wall is hidden by it.
    MCzahradka.clip = rect;
    stage::Item& ram = scene.add("ram");
    ram.setMatrix(MCzahradka.matrix());
    const Tone kov = tone(0x7C90A3);
    ram.art.line(edge, kov.edge);
    ram.art.fill(stage::Gradient{
        .stops = {{0, kov.shine}, {0.3, kov.lit}, {1, kov.shaded}}, .box = zvenku, .turn = 50});
    ram.art.roundRect(zvenku.x, zvenku.y, zvenku.width, zvenku.height, 9);
    ram.art.rect(0, 0, rect.width, rect.height).endFill().noLine();
    rychlost.slider.live = false;
    const RunButtons tlacitka{scene, lowerLeft(scene)};
    ringWhile(tlacitka.tlacitkoG, [this] { return akce; });
    tlacitka.tlacitkoG.onTap = [this](auto&) { akce = true; };
    tlacitka.tlacitkoY.onTap = [this](auto&) {
        update();
        akce = false;
        update();
    };
    tlacitka.tlacitkoR.onTap = [this](auto&) {
        akce = false;
        this->nastavitKoule();
    };
}

Disk& Zahradka::pridej(stage::Colour barva, double polomer) {
    stage::Item& vec = MCzahradka.add("MCmolekula" + std::to_string(poleKouli.size()));
    ball(vec.art, 0, 0, polomer, barva);
    return poleKouli.emplace_back(Disk{&vec, polomer, polomer});
}

void Zahradka::zacni() {
    nastavitKoule();
    kresleni.start();
}

void Zahradka::vypust(Disk& disk, stage::Point kde) { disk.vypust(kde, rychlost.value()); }

void Zahradka::nastavRychlost(double v) {
    for (Disk& disk : poleKouli) {
        if (disk.polomer == molekula) disk.rychlost = stage::polar(v, disk.uhel);
    }
}

void Zahradka::update() {
    predKrokem();
    krokDisku(poleKouli, rect.width, rect.height);
}

}  // namespace kit
