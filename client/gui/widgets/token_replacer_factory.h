#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

namespace qs::widgets {

// Puts into a text what belongs to the key.
using KeyedTokenReplacer = std::function<std::string(std::string_view text, std::string_view key)>;

struct TokenReplacerFactory {
  // For every occurrence of the token. A key that has no replacement leaves the text as it is, with a warning.
  static KeyedTokenReplacer CreateReplacer(std::string token, std::map<std::string, std::string, std::less<>> byKey);
};

}  // namespace qs::widgets
