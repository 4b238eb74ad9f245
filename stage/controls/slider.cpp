#include "stage/controls/slider.h"

#include <algorithm>

#include "stage/numbers.h"
#include "stage/palette.h"

namespace stage {

constexpr double trackWidth = 6;
constexpr double reach = 22;    // px of the screen from the thumb's middle, where a finger takes it
constexpr double slack = 1e-6;  // px along the track that are no movement

Slider::Slider(double length, bool upright)
    : Control(upright ? trackWidth : length, upright ? length : trackWidth),
      upright(upright),
      track(add("track")),
      thumb(add("thumb")),
      grip(add("grip")) {
    track.onPress = [this](const Touch& touch) { touchTrack(track.placeIn(*this, touch.at)); };
    thumb.onPress = [this](const Touch&) { takeThumb(thumb.place()); };
    grip.onMove = [this](const Touch&) { followGrip(); };
    grip.onRelease = [this](const Touch&) {
        grip.stopDrag();
        letThumbGo();
    };
    redraw();
}

// --- Value

void Slider::setRange(double minimum, double maximum, double value, double interval) {
    least = minimum;
    most = maximum;
    snap = interval;
    setValue(value);
}

double Slider::held(double value) const {
    if (std::isnan(value)) value = now;
    return std::clamp(snapped(value, snap), std::min(least, most), std::max(least, most));
}

void Slider::setValue(double value) {
    known = now = held(value);
    redraw();
}

void Slider::moveThumb(double value) {
    now = held(value);
    redraw();
    if (live || !pressed) tellChange();
}

void Slider::tellChange() {
    if (now == known) return;
    known = now;
    onChange(now);
}

double Slider::placeOf(double value) const {
    const double part = most != least ? (value - least) / (most - least) : 0;
    return length() * (upright ? 1 - part : part);
}

double Slider::valueAt(Point finger) const {
    const double along = upright ? h - finger.y : finger.x;
    const double part = length() > 0 ? std::clamp(along / length(), 0.0, 1.0) : 0;
    return part < 1 ? least + part * (most - least) : most;
}

// --- Finger

void Slider::touchTrack(Point finger) {
    if (distance(toScreen(finger), toScreen(thumb.place())) <= reach)
        return takeThumb(thumb.place());
    takeThumb(finger);
    moveThumb(valueAt(finger));
}

void Slider::takeThumb(Point at) {
    pressed = true;
    grip.moveTo(at);
    grip.startDrag();
    redraw();
    onThumbPress();
}

void Slider::followGrip() {
    const Point off = grip.place() - thumb.place();
    const bool moved = std::abs(upright ? off.y : off.x) > slack;
    if (pressed && works && moved) moveThumb(valueAt(grip.place()));
}

void Slider::letThumbGo() {
    if (!pressed) return;
    pressed = false;
    redraw();
    tellChange();
    onThumbRelease();
}

bool Slider::enter(const std::string& value) {
    const double wanted = value.empty() ? NAN : number(value);
    if (std::isnan(wanted)) return false;
    pressed = true;
    onThumbPress();
    moveThumb(wanted);
    letThumbGo();
    return true;
}

// --- Look

void Slider::setLength(double length) {
    (upright ? h : w) = std::max(length, 0.0);
    redraw();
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
        track.art.fill(palette::rule).roundRect(0, 0, w, h, half);
        track.art.fill(accent());
        if (upright)
            track.art.roundRect(0, at, w, h - at, half);
        else
            track.art.roundRect(0, 0, at, h, half);
    }
    // Fingers may miss the track by its own width.
    track.art.noLine().fill(0, 0).rect(-half, -half, w + trackWidth, h + trackWidth).endFill();

    thumb.art.clear();
    if (thumbLook) {
        thumbLook(thumb.art, pressed);
    } else {
        const double r = thumbSize / 2;
        const Colour rim = accent();
        if (works) thumb.art.fill(palette::ink, 0.16).circle(0, 1.5, r);
        thumb.art.line(2, rim)
            .fill(pressed ? palette::accentSoft : palette::card)
            .circle(0, 0, r - 1);
        thumb.art.noLine().fill(rim).circle(0, 0, r * (pressed ? 0.4 : 0.28)).endFill();
    }
}

std::optional<Rect> Slider::box() const {
    const double more = std::max(thumbSize - trackWidth, 0.0) / 2;
    return upright ? Rect{-more, 0, w + 2 * more, h} : Rect{0, -more, w, h + 2 * more};
}

std::string Slider::valueText() const { return text(now); }

}  // namespace stage
