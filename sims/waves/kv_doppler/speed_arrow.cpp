#include "sims/waves/kv_doppler/speed_arrow.h"

#include <algorithm>

#include "common/arrow.h"
#include "common/art.h"
#include "common/readout.h"
#include "common/sizes.h"
#include "sims/waves/kv_doppler/model.h"
#include "stage/formula.h"

namespace kv_doppler {

using stage::rounded;
namespace palette = stage::palette;

namespace {

constexpr double topSpeed = 250;       // m/s: below that of sound, or nobody ahead would hear it
constexpr stage::Point start{34, 29};  // of the arrow
constexpr double sliderY = 55;
constexpr double headLength = 18;  // px

constexpr double rychlostZvukuSirka = 370;  // px: the arrow of 340 m/s
constexpr double lengthOf(double v) { return rychlostZvukuSirka * v / rychlostZvuku; }

}  // namespace

// The slider's thumb stands below the arrow's tip.
SpeedArrow::SpeedArrow(stage::Item& scene)
    : MCrychlost(scene.add("MCrychlost")),
      MCrychlostUW(MCu.add<stage::Text>(
          "MCrychlostUW", "u",
          stage::TextFormat{
              .size = kit::Sizes::of(scene).readout, .colour = palette::velocity, .italic = true})),
      velikostRychlostiText1(kit::addValue(MCu, "velikostRychlostiText1", "", "[m/s]", 17, 0)),
      velikostRychlostiText2(kit::addValue(MCu, "velikostRychlostiText2", "", "[km/h]", 17, 26)),
      MCscroll1(scene.add<stage::Slider>("MCscroll1", lengthOf(topSpeed))) {
    const kit::Sizes sizes = kit::Sizes::of(scene);
    stage::Drawing& pen = MCrychlost.pen;
    kit::card(pen, {sizes.gap, 10, 468, 64}, sizes.corner);
    // While it runs the slider is gone: its track stays, with a grey thumb that can't be moved.
    pen.fill(palette::rule).roundRect(start.x, sliderY, MCscroll1.width(), 6, 3).endFill();
    pen.line(3, palette::shade).moveTo(start).lineTo(start.x + MCscroll1.width(), start.y).noLine();
    fixedThumb.moveTo(start.x, sliderY + 3);
    fixedThumb.art.line(2, palette::softInk)
        .fill(palette::card)
        .circle(0, 0, 10)
        .endFill()
        .noLine();
    fixedThumb.art.fill(palette::softInk).circle(0, 0, 3).endFill();

    MCcara.moveTo(start);
    MCsipka.moveTo(start);
    kit::arrowHead(MCsipka.art, palette::velocity, 0, headLength);

    const double size = MCrychlostUW.format().size;
    MCu.moveTo(330, 18);
    indexR.art.add(stage::formula("r", 0.7 * size, palette::velocity));
    indexR.moveTo(MCrychlostUW.textSize().width, 0.45 * size);

    MCscroll1.moveTo(start.x, sliderY);
    MCscroll1.setRange(0, topSpeed, 50);
}

void SpeedArrow::show(double v) {
    showPart(v);
    indexR.visible = false;
    fixedThumb.x = start.x + lengthOf(v);
}

void SpeedArrow::showPart(double v) {
    const double length = lengthOf(v);
    MCcara.pen.clear();
    kit::arrowLine(MCcara.pen, {}, {length, 0}, palette::velocity, 3, headLength);
    MCsipka.x = start.x + length;
    MCsipka.setScale(std::min(length / headLength, 1.0));  // a short arrow is all head
    indexR.visible = true;
    velikostRychlostiText1.setText(stage::text(rounded(v)));
    velikostRychlostiText2.setText(stage::text(rounded(3.6 * rounded(v))));
}

}  // namespace kv_doppler
