#include "sims/waves/kv_doppler/listener.h"

#include <algorithm>

#include "common/art.h"
#include "common/readout.h"
#include "sims/waves/kv_doppler/picture.h"
#include "stage/formula.h"
#include "stage/numbers.h"

namespace kv_doppler {

using stage::Drawing;
namespace palette = stage::palette;

namespace {

constexpr double radius = 20;  // px: of the disc that a finger finds

void drawChoice(Drawing& art, int frame) {
    if (frame == 2) return;
    art.line(3.5, palette::step).fill(0xFFFFFF, 0.9).circle(0, 0, radius - 2).endFill().noLine();
}

}  // namespace

MCvolci_13::MCvolci_13(Draw figure)
    : Film(2, drawChoice, false),
      Btlacitko(add<stage::Button>("Btlacitko", "", 2 * radius, 2 * radius)),
      figure(add<Film>("figure", 2, std::move(figure), false)) {
    Btlacitko.moveTo(-radius, -radius);
    // In the face of a push button, and the blue frame of things that can be tapped.
    Btlacitko.setLook([](Drawing& art, stage::ButtonState state) {
        const bool isPressed = state == stage::ButtonState::pressed;
        art.fill(palette::card).circle(radius, radius, radius - 0.5).endFill();
        art.line(2, palette::accent).fill(isPressed ? palette::rule : palette::accentSoft);
        art.circle(radius, radius, radius - 2.5).endFill().noLine();
    });
    this->figure.finger = stage::Finger::through;
}

void MCvolci_13::choose(bool chosen) {
    goTo(chosen ? 1 : 2);
    figure.goTo(frame());
    Btlacitko.visible = !chosen;
}

FrequencyBubble::FrequencyBubble(stage::Item& scene, const char* group, const char* name)
    : item(scene.add(group)),
      text(kit::addValue(item, name, "f'", "[Hz]", 0, 0)),
      symbolWidth(text.x),
      unitWidth(stage::formulaWidth("[Hz]", text.format().size) + 0.27 * text.format().size) {
    item.finger = stage::Finger::through;
}

void FrequencyBubble::show(double hertz) {
    text.setText(stage::text(hertz));
    draw();
}

void FrequencyBubble::standAbove(stage::Point tip) {
    isBelow = false;
    item.moveTo(tip);
    draw();
}

void FrequencyBubble::standBelow(stage::Point tip) {
    isBelow = true;
    item.moveTo(tip);
    draw();
}

void FrequencyBubble::draw() {
    constexpr double margin = 8, height = 28, tipHeight = 9, corner = 8;          // px
    const double contentWidth = symbolWidth + text.textSize().width + unitWidth;  // px
    const double width = contentWidth + 2 * margin;
    // From the tip.
    const double left =
        std::clamp(item.x - width / 2, margin, sceneSize.width - margin - width) - item.x;
    const double top = isBelow ? tipHeight : -tipHeight - height;
    // Where the tip begins.
    const double edge = isBelow ? tipHeight : -tipHeight, overlap = isBelow ? 0.5 : -0.5;
    text.moveTo(left + margin + symbolWidth, top + (height - text.textSize().height) / 2);

    Drawing& art = item.art;
    art.clear();
    art.line(1, palette::rule).fill(palette::card);
    art.roundRect(left, top, width, height, corner).endFill();
    const double foot = std::clamp(0.0, left + corner + 6, left + width - corner - 6);
    art.fill(palette::card)
        .moveTo(foot - 6, edge + overlap)
        .lineTo(0, 0)
        .lineTo(foot + 6, edge + overlap);
    art.endFill().line(1.5, palette::card).moveTo(foot - 5, edge).lineTo(foot + 5, edge).noLine();
}

}  // namespace kv_doppler
