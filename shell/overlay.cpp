#include "shell/overlay.h"

#include "common/store.h"
#include "stage/geometry.h"
#include "stage/palette.h"

namespace shell {

namespace palette = stage::palette;

namespace {

// Units along the strip: where its parts begin, and the middle of "back".
constexpr double backBegins = 11.5, nextBegins = 23.5, storeBegins = 35.5;
constexpr double middle = (backBegins + nextBegins) / 2;
constexpr double stripWidth = kit::AppStrip::across;
constexpr double fingertip = 48;  // px of the screen that a finger hides beside itself

// Along y, at the left of x = 0.
void strip(stage::Drawing& art, double length, stage::Colour ground, double alpha,
           double width = stripWidth) {
    const double x = stripWidth / 2 - width;
    art.fill(ground, alpha).moveTo(0, 0).lineTo(-width + 3, 0).curveTo(-width, 0, -width, 3);
    art.lineTo(-width, length - 3);
    art.curveTo(-width, length, -width + 3, length).lineTo(0, length).endFill();
    art.fill(palette::card, 0.16)
        .rect(-width, backBegins, width, nextBegins - backBegins)
        .endFill();

    const auto chevron = [&](double y, double way) {
        stage::Drawing sign;
        sign.line(1.6, palette::card)
            .moveTo(-3.6, way * 1.9)
            .lineTo(0, -way * 1.9)
            .lineTo(3.6, way * 1.9)
            .noLine();
        art.add(sign, stage::at(x, y));
    };
    chevron(6.2, 1);
    chevron(kit::AppStrip::along - 6.2, -1);
    stage::Drawing list;  // the catalogue
    for (const double y : {-3.4, 0.0, 3.4})
        list.fill(palette::card)
            .circle(-4.2, y, 1.1)
            .roundRect(-2.2, y - 0.8, 7.2, 1.6, 0.8)
            .endFill();
    art.add(list, stage::at(x, middle));
    if (length > kit::AppStrip::along) {
        stage::Drawing bag;
        kit::drawBag(bag, 0, 0, 8, true);
        art.add(bag, stage::at(x, 40.6));
    }
}

}  // namespace

Move moveAt(double p) {
    if (p <= backBegins) return Move::previous;
    if (p < nextBegins) return Move::back;
    return p < storeBegins ? Move::next : Move::store;
}

static double lengthOf(int look, bool store) {
    return store && (look == 2 || look == 3) ? kit::AppStrip::withStore : kit::AppStrip::along;
}

Overlay::Overlay() : Overlay(!kit::setting("store").empty()) {}

Overlay::Overlay(bool store)
    : Film(
          4,
          [store](stage::Drawing& art, int frame) {
              stage::Drawing upright;
              strip(upright, lengthOf(frame, store), palette::ink, 0.62);
              if (frame <= 2)
                  art = upright;
              else
                  art.add(upright,
                          {0, 1, -1, 0, 0, stripWidth});  // for who holds the device upright
          },
          false),
      store(store),
      lit(add("lit")) {
    handCursor = true;
    lit.visible = false;
    lit.finger = stage::Finger::through;
    onPress = [this](const stage::Touch& touch) {
        held = true;
        lightUp(touch.at);
    };
    onMove = [this](const stage::Touch& touch) {
        if (held) lightUp(touch.at);
    };
    onLeave = [this](auto&) { lit.visible = false; };
    onRelease = [this](auto&) { held = lit.visible = false; };
}

// What is lit isn't a part of it.
std::optional<stage::Rect> Overlay::box() const {
    const double length = lengthOf(frame(), store);
    return frame() >= 3 ? stage::Rect{-length, 0, length, stripWidth}
                        : stage::Rect{-stripWidth, 0, stripWidth, length};
}

void Overlay::lightUp(stage::Point own) {
    const double length = lengthOf(frame(), store);
    const struct {
        double from, to;  // units along the strip
    } parts[] = {{0, backBegins},
                 {backBegins, nextBegins},
                 {nextBegins, kit::AppStrip::along},
                 {kit::AppStrip::along, length}};
    const auto [from, to] = parts[int(moveAt(along(own)))];
    // On a phone it reaches out from under the finger.
    const bool hidden = stripWidth * scaleX < fingertip;
    const double width = stripWidth + (hidden ? fingertip / scaleX : 0);
    lit.art.clear();
    strip(lit.art, length, palette::accent, 1, width);
    lit.clip = stage::Rect{-width, from, width, to - from};
    lit.rotation = frame() >= 3 ? 90 : 0;
    lit.y = frame() >= 3 ? stripWidth : 0;
    lit.visible = true;
}

void Overlay::chooseLook(int start, bool lies) {
    constexpr int firstWithStore = 5;
    if (start < firstWithStore)
        goTo(lies ? 4 : 1);
    else
        goTo(lies ? 3 : start % 2 + 1);
}

}  // namespace shell
