#pragma once

#include <string>
#include <vector>

namespace drive {

// Pictures after 48 frames, `<folder>/<key>.png`, and `<folder>/sheet.png`. Without keys: of all
// simulations that are installed. False: one of them could not be taken.
bool takeShots(const std::string& folder, std::vector<std::string> keys);

// The catalogue's small picture of a simulation: after the same time, or where its own script ends.
bool takeIcon(const std::string& key, const std::string& file, const std::string& script = {});

}  // namespace drive
