// A line that the user types, and an area that shows a longer text.
#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "stage/controls/scroll_pane.h"
#include "stage/text.h"

namespace stage {

class TextInput : public Control {
public:
    explicit TextInput(double width = 120, double height = 34);

    const std::string& text() const { return field.text(); }
    void setText(const std::string&);  // silent
    void setFormat(const TextFormat&);
    int longest = 0;                       // characters; 0: any number
    std::function<bool(char32_t)> allows;  // none: every character
    bool selectsAll = false;               // with the touch that gives it the focus
    bool framed = true;                    // false: only the text and its caret
    bool takesNumbers = false;             // a phone shows a keyboard of digits

    Handler<const std::string&> onChange;  // the user typed
    Handler<const std::string&> onDone;    // the enter key, or another thing was touched
    bool hasFocus() const;
    void takeFocus();
    void leaveFocus();

    // Characters from the start: the other end of what is marked, and the caret.
    std::pair<int, int> marked() const { return {anchor, at}; }
    void select(int from, int to);

    void redraw() override;
    std::string valueText() const override { return text(); }
    bool enter(const std::string&) override;

protected:
    void touchedElsewhere() override { leaveFocus(); }

private:
    void press();
    void type(const Key&);
    void replace(int from, int to, const std::u32string&);
    int characterAtFinger() const;
    TextLayout::Place placeOf(int character) const;
    void showCaret();
    void drawSelection();

    Item& frame;
    Item& window;  // cuts off what does not fit
    Item& selection;
    Text& field;
    Item& caret;
    Item& grip;                                  // dragged while the finger selects
    TextFormat::Align align = TextFormat::left;  // while the text fits
    int at = 0, anchor = 0;                      // the caret, and the other end of what is selected
    int blink = 0;                               // frames
    double markedAt = 0;                         // ms: when a touch last marked all
    EveryFrame blinking;
};

// Scrolls where its text is longer.
class TextArea : public Control {
public:
    explicit TextArea(double width = 240, double height = 120);

    void setFormat(const TextFormat&);
    void setMarkup(std::string_view);

    void redraw() override;
    std::string valueText() const override { return field.text(); }

protected:
    ScrollPane& pane;
    Text& field;
};

}  // namespace stage
