#pragma once

#include <string>
#include <vector>

namespace drive {

// Prints what simulations cost while they work: the run button is pressed and a
// finger plays. The time to open each, of a frame (its tick and its picture) on
// one core and on all, and the memory. What lies beyond the targets has a star.
// Without keys: all simulations, and the app's start.
bool bench(std::vector<std::string> keys);

// Lets simulations run for most of an hour of their own time, and names those
// whose memory or whose ticks go on growing.
bool benchLong(std::vector<std::string> keys);

}  // namespace drive
