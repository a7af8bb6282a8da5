#pragma once

#include <string>

#include "base/cancellation.h"
#include "base/task.h"

namespace qs::localisation {

// Selects the client's language.
class ILanguageSelectorModel {
 public:
  virtual ~ILanguageSelectorModel() = default;

  virtual std::string LanguageCode() const = 0;
  // Saves the language on this device and, by the time the task completes, in the player's profile. The texts change at
  // the next restart.
  virtual Task<> SetPlayerLanguage(std::string languageCode, CancellationToken cancellation = {}) = 0;
};

}  // namespace qs::localisation
