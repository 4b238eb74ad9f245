#pragma once

#include <string>
#include <string_view>

namespace stage {

// A text in capital letters, as the language of that code writes them.
std::string upperCase(std::string_view text, std::string_view language = {});

}  // namespace stage
