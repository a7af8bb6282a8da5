#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

namespace qs::widgets {

// Replaces a token in the text with the value for the key.
using KeyedTokenReplacer = std::function<std::string(std::string_view text, std::string_view key)>;

struct TokenReplacerFactory {
  // The replacer replaces every occurrence of the token. For an unknown key, it logs a warning and keeps the text.
  static KeyedTokenReplacer CreateReplacer(std::string token, std::map<std::string, std::string, std::less<>> byKey);
};

}  // namespace qs::widgets
