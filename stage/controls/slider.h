#pragma once

#include <functional>

#include "stage/controls/control.h"

namespace stage {

// A thumb on a track: lying with its minimum at the left, or upright with its minimum at the
// bottom. The track's start lies at (0, 0), the thumb's middle runs along it. A finger that comes
// down beside the thumb brings it there, and leads it on.
class Slider : public Control {
public:
    explicit Slider(double length = 200, bool upright = false);

    // Everything in one call, silently; a snap of 0 leaves values as they are.
    void setRange(double minimum, double maximum, double value, double snap = 0);
    double value() const { return now; }
    void setValue(double);  // silent; held in the range
    double minimum() const { return least; }
    double maximum() const { return most; }
    void setLength(double);
    void setThumb(double size, std::function<void(Drawing&, bool pressed)> look = {});
    void setTrack(std::function<void(Drawing&, double length)>);

    bool live = true;  // false: one change, when the thumb is let go
    Handler<double> onChange;
    Handler<void> onThumbPress, onThumbRelease;

    void redraw() override;
    std::string valueText() const override;
    bool enter(const std::string& value) override;

protected:
    std::optional<Rect> box() const override;

private:
    double held(double value) const;  // in the range, on the snap
    double length() const { return upright ? h : w; }
    double placeOf(double value) const;  // px along the track from its left or upper end
    double valueAt(Point finger) const;
    void touchTrack(Point finger);
    void takeThumb(Point at);
    void followGrip();
    void letThumbGo();
    void moveThumb(double value);  // as the user does
    void tellChange();

    const bool upright;
    Item &track, &thumb, &grip;  // the grip is dragged, the thumb shows the value
    double least = 0, most = 10, now = 0, snap = 0;
    double known = 0;  // the last value that was told, or written by code
    double thumbSize = 29;
    bool pressed = false;
    std::function<void(Drawing&, bool)> thumbLook;
    std::function<void(Drawing&, double)> trackLook;
};

}  // namespace stage
