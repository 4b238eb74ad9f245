#pragma once

#include "stage/controls/control.h"
#include "stage/controls/text_input.h"

namespace stage {

// A number between a minus and a plus button, or before both; it can also be typed.
class Stepper : public Control {
public:
    enum Buttons { around, behind };
    explicit Stepper(double width = 120, double height = 34, Buttons = around);

    void setRange(double minimum, double maximum, double step, double value);  // silent
    void setMinimum(double);
    void setStep(double);  // for the next write or press
    double minimum() const { return least; }
    double maximum() const { return most; }
    double value() const { return now; }
    void setValue(double);                  // silent; rounded to the step, held in the range
    void setShownText(const std::string&);  // until a value is written
    void setFormat(const TextFormat&);
    bool snaps = true;  // false: values are kept as they are written

    Handler<double> onChange;

    void redraw() override;
    std::string valueText() const override;
    bool enter(const std::string& value) override;

private:
    double stepped(int way) const;
    void change(double value);  // as the user does
    void hold(int direction);
    void takeTyped(const std::string&);
    void showText();

    const Buttons buttons;
    double least = 0, most = 10, step = 1, now = 0;
    bool isRounded = false;  // the value that was set is another one, near `now`
    Item& frame;
    TextInput& field;
    Item &less, &more;
    std::string written;  // in the field, while nobody types
    bool typing = false;
    TextFormat format;
    int direction = 0;  // of the button held down
    Timer repeat;
    Timer row;  // of taps: until it ends, the field of a small stepper takes no finger
};

}  // namespace stage
