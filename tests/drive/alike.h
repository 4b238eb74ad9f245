#pragma once

#include <string>
#include <vector>

namespace drive {

// Looks for hidden states. Each simulation is played in many ways; where two of them come to look
// alike, the same is done in both, and they should go on alike. Two that don't are cut to few
// acts and put into the folder, as `<key>.<n>.a.drive` and `.b.drive` with the pictures in which
// they end. Without keys: all simulations.
bool findHiddenStates(const std::string& folder, std::vector<std::string> keys);

}  // namespace drive
