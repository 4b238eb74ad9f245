#include "sims/thermodynamics/common/cold_window.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"

namespace kit {

using stage::Drawing;
using stage::Rect;
namespace palette = stage::palette;

namespace {

constexpr double frameWidth = 18;           // px
constexpr double sillHeight = 24;           // px
constexpr double outsideTemperature = -10;  // degrees

void drawFir(Drawing& art, double x, double groundY, double height) {
    art.fill(0x3B3138).rect(x - 0.03 * height, groundY - 0.14 * height, 0.06 * height,
                            0.14 * height);
    art.endFill();
    for (int i = 0; i < 3; ++i) {
        const double foot = groundY - (0.1 + 0.25 * i) * height, tip = foot - 0.42 * height;
        const double half = (0.27 - 0.06 * i) * height;
        art.fill(0x24444B).polygon({{x - half, foot}, {x + half, foot}, {x, tip}}).endFill();
        art.fill(0xC9D8EA);  // snow on its lit side
        art.polygon({{x - half, foot}, {x - 0.45 * half, foot - 0.06 * height}, {x, tip}})
            .endFill();
    }
}

void drawEvening(Drawing& art, const Rect& r) {
    art.fill(stage::Gradient{
        .stops = {{0, 0x2F4E7E}, {0.45, 0x7F93B8}, {0.7, 0xF3B98C}}, .box = r, .turn = 90});
    art.rect(r.x, r.y, r.width, r.height).endFill();
    const auto drawHill = [&](stage::Colour snow, double top, double height, double waves,
                              double phase) {
        art.fill(snow).moveTo(r.x, r.bottom());
        for (int i = 0; i <= 40; ++i)
            art.lineTo(r.x + r.width * i / 40,
                       r.y + r.height * (top - height * std::sin(phase + waves * i / 40)));
        art.lineTo(r.right(), r.bottom()).endFill();
    };
    drawHill(0x6F86B4, 0.6, 0.09, 7, 0.4);
    drawHill(0x7C93BF, 0.7, 0.05, 5, 2.6);
    const double yardY = r.y + 0.86 * r.height;
    for (const auto& [x, size] : {std::pair{0.05, 0.5}, {0.13, 0.38}, {0.6, 0.34}, {0.67, 0.46}})
        drawFir(art, r.x + x * r.width, yardY - 0.06 * r.height, size * r.height);
    const double x = r.x + 0.31 * r.width, wide = 0.15 * r.width, high = 0.22 * r.height;
    art.fill(0x6B4A3C).rect(x, yardY - high, wide, high).endFill();
    art.fill(0xE4ECF6);
    art.polygon({{x - 12, yardY - high + 3},
                 {x + wide / 2, yardY - 1.9 * high},
                 {x + wide + 12, yardY - high + 3}});
    art.endFill().fill(0xFFD873);
    for (const double at : {0.16, 0.6})
        art.rect(x + at * wide, yardY - 0.72 * high, 0.24 * wide, 0.4 * high);
    art.endFill();
    drawHill(0x8DA4CC, 0.85, 0.025, 4, 0.2);
}

}  // namespace

ColdWindow::ColdWindow(stage::Item& scene, const Rect& r)
    : pane{r.x + frameWidth, r.y + frameWidth, r.width - 2 * frameWidth, r.height - 2 * frameWidth},
      view(scene.add("view")),
      mist(scene.add("mist")),
      frame(scene.add("window")) {
    drawEvening(view.art, pane);
    view.clip = mist.clip = pane;
    const Tone paint = tone(0xF1EDE6);
    Drawing& art = frame.art;
    art.line(edge, paint.edge).fill(0xF7F4EE);
    art.roundRect(r.x, r.y, r.width, r.height, 6);
    const double half = (pane.width - frameWidth) / 2;
    for (const double x : {pane.x, pane.x + half + frameWidth})
        art.rect(x, pane.y, half, pane.height);
    art.endFill().noLine();
    plate(art, {r.x - 10, r.bottom() - 4, r.width + 20, sillHeight}, 5, palette::wood);
}

void ColdWindow::show(double temperature, double dewPoint) {
    Drawing& art = mist.pen;
    art.clear();
    if (!std::isfinite(dewPoint)) return;
    // At its top the pane is as warm as the room, at its foot halfway to the frost outside.
    const double coldestBy = (temperature - outsideTemperature) / 2;
    const double covered = std::clamp(1 - (temperature - dewPoint) / coldestBy, 0.0, 1.0);
    if (covered == 0) return;
    const double top = pane.bottom() - covered * pane.height, soft = 60;  // px
    const Rect r{pane.x, top - soft / 2, pane.width, pane.bottom() - top + soft / 2};
    art.fill(stage::Gradient{
        .stops = {{0, 0xE9F0F6, 0}, {soft / r.height, 0xE9F0F6, 0.72}, {1, 0xE9F0F6, 0.86}},
        .box = r,
        .turn = 90});
    art.rect(r.x, r.y, r.width, r.height).endFill();
    // Drops, strewn evenly without chance: the longer it is wet, the larger, and some run down.
    for (int i = 0; i < 170; ++i) {
        const double x = pane.x + pane.width * std::fmod(i * 0.754878, 1);
        const double y = pane.y + pane.height * std::fmod(i * 0.569840, 1);
        const double wet = (y - top) / pane.height;
        const bool isFrozen = temperature < coldestBy * (y - pane.y) / pane.height;
        if (wet < 0.02 || isFrozen) continue;
        const double size = 3 + 5 * std::min(wet, 0.6) * (1 + i % 3 * 0.4);
        if (i % 9 == 0 && wet > 0.2)
            art.line(size * 1.1, 0x6F8DB0, 0.45).moveTo(x, y - 90 * wet).lineTo(x, y).noLine();
        art.fill(0x4F749E, 0.75).ellipse(x, y, size, 1.2 * size).endFill();
        art.fill(0xFFFFFF, 0.9).circle(x - 0.3 * size, y - 0.4 * size, 0.3 * size).endFill();
    }
}

}  // namespace kit
