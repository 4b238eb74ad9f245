#pragma once

#include <string>
#include <vector>

namespace drive {

// Pictures after 48 frames, `<folder>/<key>.png`, and `<folder>/sheet.png`. Without keys: of all
// simulations that are installed. False: one of them could not be taken.
bool takeShots(const std::string& folder, std::vector<std::string> keys);

// Draws the icons `<folder of a simulation>/icon.png` anew: after the same time, or where the
// icon.drive beside it ends. One that looks different is named, and goes to the folder `changed`;
// where none is given, it takes the old one's place. False: some look different or can't be drawn.
bool checkIcons(const std::vector<std::string>& files, const std::string& changed);

}  // namespace drive
