#pragma once

#include <functional>

#include "stage/controls/control.h"
#include "stage/text.h"

namespace stage {

// A push button; a tap comes by onTap as with any item.
class Button : public Control {
public:
    explicit Button(std::string label = {}, double width = 90, double height = 34);

    const std::string& label() const { return written; }
    void setLabel(std::string);
    void setFormat(const TextFormat&);
    // A picture of the simulation's own for each state.
    void setLook(std::function<void(Drawing&, ButtonState)>);

    void redraw() override;
    std::string valueText() const override { return label(); }

private:
    Item& face;
    Text& caption;
    std::string written;
    TextFormat format;
    std::function<void(Drawing&, ButtonState)> look;
};

// A button without a look of its own; also what lies below a picture.
void drawPlainButton(Drawing&, double width, double height, ButtonState = ButtonState::up);

// Makes a text fit a width: first a little smaller, then cut, with "…" at its end.
void fitText(Text&, const std::string& whole, const TextFormat&, double width);
// For texts that stand side by side, or take turns in one place: the format in which each of them
// fits, as large as the longest allows. What is then still too long is for cutText.
TextFormat fitting(const std::vector<std::string>& texts, TextFormat, double width);
void cutText(Text&, const std::string& whole, const TextFormat&, double width);

}  // namespace stage
