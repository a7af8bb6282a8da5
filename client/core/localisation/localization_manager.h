#pragma once

#include <concepts>
#include <span>
#include <string>
#include <string_view>

#include "base/format.h"

namespace qs::localisation {

// The texts in the player's language, for every screen.
class ILocalizationManager {
 public:
  virtual ~ILocalizationManager() = default;

  virtual bool HasKey(std::string_view key) const = 0;
  // The text as it is stored, with its placeholders.
  virtual std::string GetRawValue(std::string_view key) const = 0;

  // The text with its placeholders filled; a key that has none comes back in square brackets. One that doesn't go with
  // the values stays as it is stored.
  virtual std::string Translate(std::string_view key, std::span<const FormatValue> values = {}) const = 0;
  // Translate(kPrize, amount, name)
  template <class First, class... Rest>
    requires(std::constructible_from<FormatValue, const First&> &&
             (std::constructible_from<FormatValue, const Rest&> && ...))
  std::string Translate(std::string_view key, const First& first, const Rest&... rest) const {
    const FormatValue values[] = {FormatValue(first), FormatValue(rest)...};
    return Translate(key, std::span<const FormatValue>(values));
  }
};

}  // namespace qs::localisation
