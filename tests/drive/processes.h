#pragma once

#include <functional>
#include <string>
#include <vector>

namespace drive {

// Does some work for each key in a process of its own, so many at once (0: one on each core). What
// throws or crashes is named. False: some did.
bool inProcesses(const std::vector<std::string>& keys,
                 const std::function<void(const std::string& key)>& work, unsigned atOnce = 0);

}  // namespace drive
