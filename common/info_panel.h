// The information panel: a card that the user drags about the scene and opens with its own button.
#pragma once

#include <functional>
#include <string>

#include "stage/controls.h"

namespace kit {

class InfoPanel : public stage::Item {
public:
    // The open card's size; the simulation draws or puts the contents on `contents()`.
    InfoPanel(double width, double height, const std::string& contentsName = "vzorce");

    stage::Item& contents() { return inner; }
    bool isOpen() const { return MCpanel2.visible; }
    // Once it has its contents: the panel can be dragged as far as a scene of this size goes.
    void settle(double sceneWidth, double sceneHeight);
    void tlacitkoBstop();  // what a tap on the button does

    std::function<void(bool open)> onSwitch;  // companions that open and close with it

private:
    stage::Item& MCpanel2;  // the open card
    stage::Item& inner;
    stage::Button& Bstop;   // opens and closes
    stage::Rect rectPanel;  // where the panel's left top corner may go
};

// Under the app's strip a panel's button could not be pressed: the panel goes aside.
void freeFromStrip(stage::Item& panel, const stage::Item& button);

}  // namespace kit
