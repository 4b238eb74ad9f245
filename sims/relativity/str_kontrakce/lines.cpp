#include "sims/relativity/str_kontrakce/lines.h"

#include <algorithm>

#include "stage/formula.h"
#include "stage/numbers.h"

namespace str_kontrakce {

Way::Way(stage::Colour ink, double thickness, bool toLeft)
    : ink(ink), thickness(thickness), toLeft(toLeft) {
    finger = stage::Finger::through;
    setWidth(1);
}

void Way::lay(double from, double width) {
    x = from;
    setWidth(width);
    visible = true;
}

void Way::setWidth(double width) {
    length = std::max(width, 0.0);
    art.clear();
    const double tip = toLeft ? -length : length, head = std::min(length, 3.5 * thickness);
    const double neck = tip - (toLeft ? -head : head);
    art.fill(ink).rect(std::min(0.0, neck), -thickness / 2, std::abs(neck), thickness).endFill();
    art.fill(ink).polygon({{tip, 0}, {neck, -1.4 * thickness}, {neck, 1.4 * thickness}}).endFill();
}

std::optional<stage::Rect> Way::box() const {
    return stage::Rect{toLeft ? -length : 0, -thickness / 2, length, thickness};
}

Measure::Measure(const std::string& quantity, stage::Colour ink, Side side)
    : quantity(quantity),
      ink(ink),
      side(side),
      textove(add<stage::Text>("textove", "",
                               stage::TextFormat{.size = 16, .colour = ink, .bold = true})) {
    finger = stage::Finger::through;
}

void Measure::setValue(double value) {
    textove.setText(stage::text(stage::rounded(value, 2)));
    const stage::Drawing symbol = stage::formula(quantity + " =", 16, ink);
    const stage::Drawing unit = stage::formula("[cm]", 16, ink);
    const double before = symbol.bounds().right() + 5,
                 behind = before + textove.textSize().width + 4,
                 width = behind + unit.bounds().right();
    const double left = side == fromX ? 0 : -width;
    textove.x = left + before;
    art.clear();
    if (!isOnCard) art.fill(0xFFFFFF, 0.75).roundRect(left - 3, -1, width + 6, 21, 4).endFill();
    art.add(symbol, stage::at(left, 0)).add(unit, stage::at(left + behind, 0));
}

}  // namespace str_kontrakce
