#pragma once

#include <span>
#include <string>
#include <string_view>

#include "base/format.h"

namespace qs::localisation {

// The texts in the player's language.
class ILocalizationManager {
 public:
  virtual ~ILocalizationManager() = default;

  virtual bool HasKey(std::string_view key) const = 0;
  // The text as it is stored, with its placeholders.
  virtual std::string GetRawValue(std::string_view key) const = 0;
  // The text with its placeholders filled; a key that has none comes back in square brackets.
  virtual std::string Translate(std::string_view key, std::span<const FormatValue> arguments = {}) const = 0;
};

}  // namespace qs::localisation
