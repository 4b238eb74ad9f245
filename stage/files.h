// The app's files: what was installed with it, and what it keeps in its own storage folder. Paths
// are relative to the one or the other, "lang/en.xml"; one that leads out of the folder names no
// file.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace stage {

// The whole file; nothing where there is none or it can't be read.
std::optional<std::string> readInstalled(const std::string& path);
std::optional<std::string> readStored(const std::string& path);

// Writes a new file that takes the old one's place in one step: whatever happens meanwhile, one of
// the two is there whole. Makes the folders that are missing. False: the old file stands.
bool writeStored(const std::string& path, std::string_view content);

}  // namespace stage
