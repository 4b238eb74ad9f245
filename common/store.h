// The store page of the full edition, whose address is a setting of the app.
#pragma once

#include "stage/controls/button.h"

namespace kit {

void tlacitkoLOGO(const stage::Touch&);  // what a logo button does
void openStore();

// The store's sign everywhere, a shopping bag around (x, y).
void drawBag(stage::Drawing&, double x, double y, double height);

// The logo button `bLOGO`, its left top corner at (x, y): the bag alone, on whatever lies below it.
// It is 1.2 times as wide as high; a height of 0 is that which a finger needs in the scene. Where
// the app has no store, it isn't seen.
stage::Button& addLogoButton(stage::Item& scene, double x, double y, double height = 0);

// A setting of the app by its name, from the installed file `settings.xml`; "" for none.
std::string setting(const std::string& name);

}  // namespace kit
