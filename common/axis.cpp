#include "common/axis.h"

#include <cmath>

#include "common/arrow.h"
#include "stage/formula.h"

namespace kit {

void axis(stage::Drawing& art, stage::Point from, stage::Point to, const std::string& quantity,
          double letters, stage::Colour colour, double width) {
    arrow(art, from, to, colour, width);
    const stage::Drawing name = stage::formula(quantity, letters, colour);
    const double gap = letters * 0.35;
    stage::Point place{to.x + gap, to.y};
    if (std::abs(to.x - from.x) > std::abs(to.y - from.y)) {
        const bool left = to.x < from.x;
        place = {left ? to.x : to.x - stage::formulaWidth(quantity, letters), to.y + gap};
    }
    art.add(name, stage::at(place));
}

void chartField(stage::Drawing& art, const stage::Rect& r, stage::Colour colour) {
    art.noLine().fill(colour).rect(r.x, r.y, r.width, r.height).endFill();
    art.fill(stage::palette::card, 0.8).rect(r.x, r.y, r.width, r.height).endFill();
}

}  // namespace kit
