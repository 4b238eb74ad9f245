// What all controls share: a size of their own, an enabled state, and a way to be worked by a
// script.
#pragma once

#include <string>

#include "stage/item.h"

namespace stage {

enum class ButtonState { up, pressed, disabled };

class Control : public Item {
public:
    Control(double width, double height) : w(width), h(height) { handCursor = true; }

    bool isEnabled() const { return works; }
    void setEnabled(bool);  // false: greyed, and takes no finger

    // A control is laid out anew, not stretched.
    void setWidth(double) override;
    void setHeight(double) override;
    virtual void redraw() = 0;

    // valueText(): what the control shows or holds. enter(): does what a user does to enter another
    // value, events included; false: no such value.
    virtual std::string valueText() const { return {}; }
    virtual bool enter(const std::string& /*value*/) { return false; }

protected:
    std::optional<Rect> box() const override { return Rect{0, 0, w, h}; }

    // Has a part of the control feel the finger, so that the control's own handlers are free.
    void feelFinger(Item& face);
    ButtonState state() const;
    // Colours by the state.
    Colour ground() const;       // of a face
    Colour accent() const;       // of what shows the value
    Colour shown(Colour) const;  // of a text: greyed while the control is disabled

    double w, h;
    bool works = true;

private:
    bool held = false;  // a finger came down on the face
    bool over = false;  // and is still there
};

// To whole multiples of `step` (0: none), free of the digits that binary fractions leave behind.
double snapped(double value, double step);

}  // namespace stage
