#include "sims/waves/common/track_knob.h"

#include "common/handle.h"
#include "stage/palette.h"

namespace kit {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

TrackKnob::TrackKnob(Item& scene, const std::string& knobName, const std::string& trackName,
                     bool upright, const KnobTrack& where, std::function<void()> onRelease)
    : where(where),
      upright(upright),
      track(scene.add(trackName)),
      knob(scene.add(knobName)),
      released(std::move(onRelease)) {
    track.moveTo(where.start);
    track.art.line(1, palette::softInk, 0.7).fill(palette::card, 0.9);  // seen on clouds, too
    const double l = where.length;
    upright ? track.art.roundRect(-3, 0, 6, l, 3) : track.art.roundRect(0, -3, l, 6, 3);
    track.art.endFill().noLine();

    const double radius = where.radius;
    knob.moveTo(where.start);
    if (where.sign) {
        knob.art.fill(0, 0).circle(0, 0, 1.5 * radius).endFill();  // a finger is broad
        knob.art.line(2.5, palette::card).fill(palette::accent).circle(0, 0, radius).endFill();
        Drawing sign;
        where.sign(sign);
        knob.art.add(sign, {radius, 0, 0, radius, 0, 0});
    } else {
        handle(knob.art, upright ? Ways::upright : Ways::aside,
               {.size = 2 * radius, .finger = 3 * radius});
    }

    knob.handCursor = true;
    knob.onPress = [this](auto&) {
        const double l = this->where.length, from = this->where.from * l;
        const Point start = this->where.start;
        knob.startDrag(this->upright ? stage::Rect{start.x, start.y + from, 0, l - from}
                                     : stage::Rect{start.x + from, start.y, l - from, 0});
    };
    knob.onRelease = [this](auto&) {
        if (!knob.isDragged()) return;
        knob.stopDrag();
        released();
    };
}

double TrackKnob::part() const {
    return (upright ? knob.y - where.start.y : knob.x - where.start.x) / where.length;
}

void TrackKnob::setPart(double part) {
    (upright ? knob.y : knob.x) = (upright ? where.start.y : where.start.x) + part * where.length;
}

void TrackKnob::show(bool wanted) { track.visible = knob.visible = wanted; }

}  // namespace kit
