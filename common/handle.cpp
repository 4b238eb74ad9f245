#include "common/handle.h"

#include "stage/palette.h"

namespace kit {

using stage::Point;
namespace palette = stage::palette;

void handle(stage::Drawing& art, Ways ways, const HandleLook& look) {
    constexpr double rim = 1.5 / 14;
    stage::Drawing disc;  // in a circle of radius 1
    disc.fill(palette::card, look.alpha).circle(0, 0, 1).endFill();
    disc.fill(palette::accent, look.alpha).circle(0, 0, 1 - rim).endFill();
    if (ways == Ways::round) {
        disc.line(0.14, palette::card, look.alpha).arc(0, 0, 0.46, -60, 200).noLine();
        disc.fill(palette::card, look.alpha);
        disc.polygon({{-0.04, -0.72}, {0.5, -0.46}, {0.04, -0.13}});
    } else {
        const bool everywhere = ways == Ways::everywhere;
        const double tip = everywhere ? 0.78 : 0.72, back = everywhere ? 0.36 : 0.22,
                     half = everywhere ? 0.29 : 0.36;
        disc.fill(palette::card, look.alpha);
        for (const Point out : {Point{1, 0}, {-1, 0}, {0, 1}, {0, -1}}) {
            if (ways == (out.x == 0 ? Ways::aside : Ways::upright)) continue;
            const Point side = Point{-out.y, out.x} * half;
            disc.polygon({out * tip, out * back + side, out * back - side});
        }
    }
    disc.endFill();
    const double radius = look.size / 2;
    const auto [x, y] = look.middle;
    art.noLine();
    if (look.finger > look.size) art.fill(0, 0).circle(x, y, look.finger / 2).endFill();
    art.add(disc, {radius, 0, 0, radius, x, y});
}

void dragWithin(stage::Item& handle, const stage::Rect& track, std::function<void()> moved) {
    handle.onPress = [&handle, track](auto&) { handle.startDrag(track); };
    handle.onMove = [&handle, moved](auto&) {
        if (handle.isDragged()) moved();
    };
    handle.onRelease = [&handle, moved](auto&) {
        if (!handle.isDragged()) return;
        handle.stopDrag();
        moved();
    };
}

}  // namespace kit
