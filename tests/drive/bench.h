#pragma once

#include <string>
#include <vector>

namespace drive {

// Prints for every simulation, at two screen sizes, the time to open it, of a tick and of its
// picture (median and 95th percentile), and the peak memory. Without keys: of all, and of the app's
// start.
bool bench(std::vector<std::string> keys);

}  // namespace drive
