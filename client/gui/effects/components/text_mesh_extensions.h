#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace qs {
class Text;
}

namespace qs::effects {

struct TextMeshExtensions {
  // Shows the value with its digits grouped. Digits of a fixed width, such as "0.6em", keep a ticking number steady.
  static Text& SetJackpot(Text& text, std::int64_t value, bool useMonoSpace, std::string_view monoSpaceSize);
  // Gives everything except the commas a fixed width.
  static std::string ReplaceWithMonoSpaceTags(std::string_view text, std::string_view size);
};

}  // namespace qs::effects
