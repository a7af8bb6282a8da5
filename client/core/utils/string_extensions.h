#pragma once

#include <string>
#include <string_view>

namespace qs::utils {

struct StringExtensions {
  static std::string ToTitleCase(std::string_view text);  // "Big Win" for "BIG wIN"
  // "helloBigWorld" for "HELLO_big-world"; words end at "_", "-" and spaces.
  static std::string ToCamelCase(std::string_view text);
};

}  // namespace qs::utils
