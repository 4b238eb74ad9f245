#include "sims/electricity/common/growing_law.h"

#include <algorithm>

#include "stage/formula.h"
#include "stage/palette.h"

namespace kit {

stage::Film& addLetter(stage::Item& law, const std::string& name, const LetterLook& look,
                       double size) {
    const auto draw = [=](stage::Drawing& art, int frame) {
        const char* sign = frame == 2 ? look.second : look.sign;
        art.addCentred(stage::formula(sign, size, look.colour), {});
    };
    return law.add<stage::Film>(name, 2, draw, false);
}

GrowingLetter addGrowingLetter(stage::Item& law, const std::string& name, const LetterLook& look,
                               double size, double readable) {
    return {addLetter(law, name, look, size), addLetter(law, name + "Nejmensi", look, readable)};
}

void GrowingLetter::setScale(double scale) const {
    letter.setScale(scale);
    smallest.visible = letter.height() < smallest.height();
    letter.alpha = smallest.visible ? 0 : 1;
}

void GrowingLetter::goTo(int frame) const {
    letter.goTo(frame);
    smallest.goTo(frame);
}

void GrowingLaw::layOut(const stage::Rect& room) const {
    constexpr double equals = 16, gap = 9;  // px: the sign of equality, beside it
    constexpr double between = 5;           // px: from letter to letter
    constexpr double above = 6;             // px: from the fraction's bar to its letters
    const auto width = [](const std::vector<GrowingLetter>& letters) {
        double sum = -between;
        for (const GrowingLetter& l : letters) sum += l.seen().width() + between;
        return sum;
    };
    const bool fraction = !divisor.empty();
    const double right =
        fraction ? std::max(width(factors), width(divisor)) + 2 * between : width(factors);
    const double whole = result.seen().width() + equals + right + 2 * gap;
    double x = -whole / 2;
    const auto place = [](const GrowingLetter& l, double x, double y) {
        l.letter.moveTo(x, y);
        l.smallest.moveTo(x, y);
    };
    place(result, x + result.seen().width() / 2, 0);
    x += result.seen().width() + gap;
    line.art.clear();
    line.art.line(2, stage::palette::ink);
    for (const int side : {-1, 1}) line.art.moveTo(x, 3.5 * side).lineTo(x + equals, 3.5 * side);
    x += equals + gap;
    if (fraction) line.art.moveTo(x, 0).lineTo(x + right, 0);
    line.art.noLine();

    // Letters stand on a line (side -1), hang from it (1) or have their middles on it (0).
    const auto row = [&](const std::vector<GrowingLetter>& letters, double y, int side) {
        double from = x + (right - width(letters)) / 2;
        for (const GrowingLetter& l : letters) {
            const double half = l.seen().width() / 2;
            place(l, from + half, y + side * l.seen().height() / 2);
            from += 2 * half + between;
        }
    };
    row(factors, fraction ? -above : 0, fraction ? -1 : 0);
    row(divisor, above, 1);

    double top = result.seen().height() / 2, bottom = top;
    for (const GrowingLetter& l : factors) {
        const double height = l.seen().height();
        top = std::max(top, fraction ? above + height : height / 2);
    }
    if (!fraction) bottom = top;
    for (const GrowingLetter& l : divisor) bottom = std::max(bottom, above + l.seen().height());
    const double scale = std::min({1.0, room.width / whole, room.height / (top + bottom)});
    law.setScale(scale);
    law.moveTo(room.x + room.width / 2, room.y + (room.height + scale * (top - bottom)) / 2);
}

}  // namespace kit
