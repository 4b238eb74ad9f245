#include "stage/controls/slider.h"

#include <algorithm>

#include "stage/numbers.h"
#include "stage/palette.h"

namespace stage {

constexpr double trackWidth = 6;
constexpr double reach = 22;  // px of the screen: a finger this close to the thumb's middle takes it

Slider::Slider(double length, bool upright)
    : Control(upright ? trackWidth : length, upright ? length : trackWidth),
      upright(upright),
      track(add("track")),
      thumb(add("thumb")),
      grip(add("grip")) {
    track.handCursor = thumb.handCursor = true;
    track.onPress = [this](const Touch& touch) {
        const Point finger = placeIn(*this, fromScreen(track.toScreen(touch.at)));
        if (distance(toScreen(finger), toScreen(thumb.place())) <= reach) return takeThumb(finger);
        onThumbPress();
        change(valueAt(finger));
        if (waiting) waiting = false, onChange(now);
        onThumbRelease();
    };
    thumb.onPress = [this](const Touch& touch) { takeThumb(thumb.placeIn(*this, touch.at)); };
    grip.onMove = [this](const Touch&) {
        if (held) change(valueAt(grip.place()));
    };
    grip.onRelease = [this](const Touch&) {
        if (!held) return;
        held = false;
        grip.stopDrag();
        redraw();
        if (waiting) waiting = false, onChange(now);
        onThumbRelease();
    };
    redraw();
}

void Slider::takeThumb(Point) {
    held = true;
    grip.moveTo(thumb.place());
    grip.startDrag();
    redraw();
    onThumbPress();
}

void Slider::setRange(double minimum, double maximum, double value, double interval) {
    least = minimum, most = maximum, snap = interval;
    setValue(value);
}

void Slider::setValue(double value) {
    if (std::isnan(value)) return;
    now = std::clamp(snapped(value, snap), std::min(least, most), std::max(least, most));
    redraw();
}

void Slider::change(double value) {
    const double before = now;
    setValue(value);
    if (now == before) return;
    if (live || !held) onChange(now);
    else waiting = true;
}

double Slider::placeOf(double value) const {
    const double part = most != least ? (value - least) / (most - least) : 0;
    return length() * (upright ? 1 - part : part);
}

double Slider::valueAt(Point finger) const {
    const double part = length() > 0 ? (upright ? 1 - finger.y / length() : finger.x / length()) : 0;
    return least + std::clamp(part, 0.0, 1.0) * (most - least);
}

void Slider::setLength(double length) {
    (upright ? h : w) = std::max(length, 0.0);
    redraw();
}

void Slider::setWidth(double width) {
    if (!upright) setLength(width / std::abs(scaleX));
}

void Slider::setHeight(double height) {
    if (upright) setLength(height / std::abs(scaleY));
}

void Slider::setThumb(double size, std::function<void(Drawing&, bool)> look) {
    thumbSize = size;
    thumbLook = std::move(look);
    redraw();
}

void Slider::setTrack(std::function<void(Drawing&, double)> look) {
    trackLook = std::move(look);
    redraw();
}

void Slider::redraw() {
    const double at = placeOf(now), half = trackWidth / 2;
    thumb.moveTo(upright ? Point{half, at} : Point{at, half});

    track.art.clear();
    if (trackLook) {
        trackLook(track.art, length());
    } else {
        const Colour filled = works ? palette::accent : palette::rule;
        track.art.fill(palette::rule).roundRect(0, 0, w, h, half).endFill();
        if (upright) track.art.fill(filled).roundRect(0, at, w, h - at, half).endFill();
        else track.art.fill(filled).roundRect(0, 0, at, h, half).endFill();
    }
    // Fingers may miss the track by its own width.
    track.art.fill(0, 0).rect(-half, -half, w + trackWidth, h + trackWidth).endFill();

    thumb.art.clear();
    if (thumbLook) {
        thumbLook(thumb.art, held);
    } else {
        const double r = thumbSize / 2;
        const Colour rim = works ? palette::accent : palette::rule;
        thumb.art.fill(palette::ink, 0.16).circle(0, 1.5, r).endFill();
        thumb.art.line(2, rim).fill(held ? palette::accentSoft : palette::card).circle(0, 0, r - 1).endFill();
        thumb.art.noLine().fill(rim).circle(0, 0, r * 0.28).endFill();
    }
}

std::optional<Rect> Slider::box() const {
    const double more = std::max(thumbSize - trackWidth, 0.0) / 2;
    return upright ? Rect{-more, 0, w + 2 * more, h} : Rect{0, -more, w, h + 2 * more};
}

std::string Slider::valueText() const { return text(now); }

bool Slider::enter(const std::string& value) {
    const double wanted = number(value);
    if (std::isnan(wanted)) return false;
    held = true;
    onThumbPress();
    change(wanted);
    held = false;
    if (waiting) waiting = false, onChange(now);
    onThumbRelease();
    return true;
}

}  // namespace stage
