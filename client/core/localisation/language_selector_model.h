#pragma once

#include <string>

#include "base/cancellation.h"
#include "base/task.h"

namespace qs::localisation {

// Decides which language the client is in.
class ILanguageSelectorModel {
 public:
  virtual ~ILanguageSelectorModel() = default;

  virtual std::string LanguageCode() const = 0;
  // On this device and, when the task ends, in the player's profile. Texts follow with the next restart.
  virtual Task<> SetPlayerLanguage(std::string languageCode, CancellationToken cancellation = {}) = 0;
};

}  // namespace qs::localisation
