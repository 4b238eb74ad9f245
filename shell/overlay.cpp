#include "shell/overlay.h"

#include "common/store.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace shell {

namespace palette = stage::palette;

namespace {

constexpr double stred = 17.5;  // units: the strip's middle

// Along y, at the left of x = 0.
void strip(stage::Drawing& art, bool store) {
    const double length = store ? 46 : delkaProuzku, x = -sirka / 2;
    constexpr double okraj = 9;  // a finger that comes from the left is taken a little earlier
    art.fill(0, 0).rect(-sirka - okraj, 0, okraj, length).endFill();
    art.fill(palette::ink, 0.62).moveTo(0, 0).lineTo(-sirka + 3, 0).curveTo(-sirka, 0, -sirka, 3);
    art.lineTo(-sirka, length - 3);
    art.curveTo(-sirka, length, -sirka + 3, length).lineTo(0, length).endFill();
    art.fill(palette::card, 0.16).rect(-sirka, 11.5, sirka, 12).endFill();

    const auto chevron = [&](double y, double way) {
        art.line(1.6, palette::card)
            .moveTo(x - 3.6, y + way * 1.9)
            .lineTo(x, y - way * 1.9)
            .lineTo(x + 3.6, y + way * 1.9)
            .noLine();
    };
    chevron(6.2, 1);
    chevron(delkaProuzku - 6.2, -1);
    for (int i = 0; i < 3; ++i) {  // the catalogue: a list
        const double y = stred + (i - 1) * 3.4;
        art.fill(palette::card)
            .circle(x - 4.2, y, 1.1)
            .roundRect(x - 2.2, y - 0.8, 7.2, 1.6, 0.8)
            .endFill();
    }
    if (store) kit::drawBag(art, x, 40.6, 8);
}

}  // namespace

Move dejPohyb(double p) {
    const int d = stage::cut(p - stred);
    if (std::abs(d) < 6) return Move::back;
    if (d > stred) return Move::store;
    return d > 0 ? Move::next : Move::previous;
}

Overlay::Overlay()
    : Film(
          4,
          [](stage::Drawing& art, int frame) {
              stage::Drawing upright;
              strip(upright, frame == 2 || frame == 3);
              if (frame <= 2)
                  art = upright;
              else
                  art.add(upright, {0, 1, -1, 0, 0, sirka});  // for who holds the device upright
          },
          false) {
    handCursor = true;
}

void Overlay::chooseLook(int start, bool portrait) {
    constexpr int plainStarts = 5;
    if (start < plainStarts)
        goTo(portrait ? 4 : 1);
    else
        goTo(portrait ? 3 : start % 2 + 1);
}

}  // namespace shell
