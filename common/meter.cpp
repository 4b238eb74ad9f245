#include "common/meter.h"

#include <cmath>

#include "common/art.h"
#include "stage/palette.h"

namespace kit {

namespace palette = stage::palette;

constexpr double pitch = 0.78;  // from one digit of a display to the next, in their heights

Ends meterScale(stage::Drawing& d, double radius, int outermost) {
    const double r = radius;
    const stage::Rect box{-1.36 * r, -1.26 * r, 2.72 * r, 1.68 * r};
    plate(d, box, 0.18 * r, 0x4A5A6B);
    d.fill(0xFDFDFB).roundRect(-1.24 * r, -1.14 * r, 2.48 * r, 1.22 * r, 0.1 * r).endFill();
    d.line(edge, palette::ink);
    for (int angle = -outermost; angle <= outermost; angle += 10) {
        const bool isLong = angle % (outermost / 2) == 0;  // the middle and both ends are
        const double u = stage::radians(angle), from = r * (isLong ? 0.82 : 0.9);
        d.moveTo(from * std::sin(u), -from * std::cos(u)).lineTo(r * std::sin(u), -r * std::cos(u));
    }
    d.noLine();
    return endsOf(box);
}

void needle(stage::Drawing& d, double radius) {
    d.line(2.5, palette::halt).moveTo(0, 0).lineTo(0, -0.95 * radius).noLine();
    ball(d, 0, 0, 0.1 * radius, palette::steel);
}

Display::Display(stage::Item& parent, const std::string& name, double x, double y, int places,
                 double height, stage::Colour colour, double unitRoom)
    : item(parent.add(name)),
      reading(item.add<stage::Text>("cteni")),
      places(places),
      height(height),
      colour(colour),
      unitRoom(unitRoom) {
    item.moveTo(x, y);
    reading.visible = false;
    ukaz("");
}

void Display::ukaz(const std::string& text) {
    reading.setText(text);
    item.art.clear();
    const double w = places * height * pitch + 10 + unitRoom;
    item.art.line(1, 0x0C1116)
        .fill(displayBlack)
        .roundRect(0, 0, w, height + 12, 4)
        .endFill()
        .noLine();
    int place = 0;
    const auto x = [this](int i) { return 8 + i * height * pitch; };
    for (std::size_t i = 0; place < places; ++place) {
        stage::Drawing digit;
        drawDigit(digit, i < text.size() ? text[i] : ' ', height, colour);
        item.art.add(digit, stage::at(x(place), 6));
        if (i < text.size()) ++i;
        if (i < text.size() && text[i] == '.') {
            ++i;
            const double dot = height * 0.075;  // px: it stands on the digits' line
            item.art.fill(colour).circle(x(place) + height * 0.64, 6 + height - dot, dot).endFill();
        }
    }
}

}  // namespace kit
