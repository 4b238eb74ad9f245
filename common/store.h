// The store page of the full edition, whose address is a setting of the app.
#pragma once

#include "stage/controls/button.h"

namespace kit {

void tlacitkoLOGO(const stage::Touch&);  // what a logo button does
void openStore();

// The store's sign everywhere, the outline of a shopping bag around (x, y): quiet, for the lesson
// is about something else.
void drawBag(stage::Drawing&, double x, double y, double height, bool inTheDark = false);

// The logo button `bLOGO`: the bag alone, on whatever lies below it. Leave no hole for it: without
// a store there is no bag. It stands in the scene's lower right corner, or above the buttons there.
struct LogoCorner {
    double higher = 0;       // px above the corner
    bool inTheDark = false;  // white, for wood and asphalt too
};
stage::Button& addLogoButton(stage::Item& scene, const LogoCorner& = {});
// The same where that corner is taken, its left top corner at (x, y). It is 1.2 times as wide as
// high; a height of 0 is that which a finger needs in the scene.
stage::Button& addLogoButton(stage::Item& scene, double x, double y, double height = 0,
                             bool inTheDark = false);

// A setting of the app by its name, from the installed file `settings.xml`; "" for none.
std::string setting(const std::string& name);

}  // namespace kit
