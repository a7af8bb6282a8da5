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

  // Returns the text with its placeholders filled in. An unknown key is returned in square brackets. If the values do
  // not fit the placeholders, the text is returned unformatted.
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
