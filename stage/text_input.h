// A field that the user types into, of one line or of several.
#pragma once

#include <functional>
#include <string>

#include "stage/controls/control.h"
#include "stage/text.h"
#include "stage/time.h"

namespace stage {

class TextInput : public Control {
public:
    explicit TextInput(double width = 120, double height = 34, bool lines = false);

    const std::string& text() const { return field.text(); }
    void setText(const std::string&);  // silent
    void setFormat(const TextFormat&);
    int longest = 0;                             // characters; 0: any number
    std::function<bool(char32_t)> allows;        // none: every character
    bool selectsAll = false;                     // with the touch that gives it the focus
    bool framed = true;                          // false: only the text and its caret

    Handler<const std::string&> onChange;  // the user typed
    Handler<const std::string&> onEnter;   // the enter key, or another thing was touched
    bool hasFocus() const;
    void takeFocus();
    void leaveFocus();

    void redraw() override;
    std::string valueText() const override { return text(); }
    bool enter(const std::string&) override;

protected:
    void touchedElsewhere() override { leaveFocus(); }

private:
    void type(const Key&);
    void replace(int from, int to, const std::u32string&);
    int characterAt(Point own) const;
    void showCaret();

    const bool lines;
    Item &frame, &window;  // the window cuts off what does not fit
    Item& selection;
    Text& field;
    Item& caret;
    TextFormat::Align align = TextFormat::left;  // of one line, while it fits
    int at = 0, anchor = 0;  // the caret, and the other end of what is selected
    bool marking = false;    // the finger selects as it moves
    int blink = 0;           // frames
    EveryFrame blinking;
};

}  // namespace stage
