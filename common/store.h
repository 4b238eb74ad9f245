// The store page of the full edition, whose address is a setting of the app.
#pragma once

#include "stage/controls/button.h"

namespace kit {

void tlacitkoLOGO(const stage::Touch&);  // what a logo button does
void openStore();

// The logo button `bLOGO`, its left top corner at (x, y): a shopping bag that opens the store.
stage::Button& addLogoButton(stage::Item& scene, double x, double y);

// A setting of the app by its name, from the installed file `settings.xml`; "" for none.
std::string setting(const std::string& name);

}  // namespace kit
