// Fields that the user types into: of one line, or of several.
#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "stage/controls/scroll_pane.h"
#include "stage/text.h"

namespace stage {

class TextInput : public Control {
public:
    explicit TextInput(double width = 120, double height = 34) : TextInput(width, height, false) {}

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
    TextInput(double width, double height, bool lines);
    void touchedElsewhere() override { leaveFocus(); }
    virtual bool takesKeys() const { return true; }

    Item& frame;
    ScrollPane* const pane;  // of several lines
    Item& window;            // of one line: cuts off what does not fit
    Item& selection;
    Text& field;
    Item& caret;

private:
    void press();
    void type(const Key&);
    void replace(int from, int to, const std::u32string&);
    void moveLine(int way);
    int characterAt(Point inField) const;
    int characterAtFinger() const;
    TextLayout::Place placeOf(int character) const;
    void showCaret();
    void drawSelection();

    Item& grip;                                  // dragged while the finger selects
    TextFormat::Align align = TextFormat::left;  // of one line, while it fits
    int at = 0, anchor = 0;                      // the caret, and the other end of what is selected
    int blink = 0;                               // frames
    double markedAt = 0;                         // ms: when a touch last marked all
    EveryFrame blinking;
};

// Scrolls where its text is longer. A finger scrolls it, too; once it has the focus, the finger
// selects.
class TextArea : public TextInput {
public:
    explicit TextArea(double width = 240, double height = 120) : TextInput(width, height, true) {}

    bool editable = true;  // false: it only shows its text
    void setMarkup(std::string_view);

protected:
    bool takesKeys() const override { return editable; }
};

}  // namespace stage
