#pragma once

#include <string>
#include <vector>

namespace drive {

// Plays the scripts, and each simulation with a finger that does anything, and looks at many
// pictures on the way. What it saw is kept in the folder; what looked different the last time is
// named. False: something did.
bool looksAsBefore(const std::string& folder, const std::vector<std::string>& scripts);

}  // namespace drive
