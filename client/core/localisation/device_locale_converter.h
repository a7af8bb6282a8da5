#pragma once

#include <string>

namespace qs::localisation {

struct DeviceLocaleConverter {
  // The device's language, named like the language files; English if the language has no file.
  static std::string GetSystemLanguage();
};

}  // namespace qs::localisation
