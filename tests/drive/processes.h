#pragma once

#include <functional>
#include <string>
#include <vector>

namespace drive {

// Does some work for each key in a process of its own, so many at once. False: some of it failed.
bool inProcesses(const std::vector<std::string>& keys, unsigned atOnce,
                 const std::function<void(const std::string& key)>& work);

}  // namespace drive
