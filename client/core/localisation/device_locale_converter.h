#pragma once

#include <string>

namespace qs::localisation {

struct DeviceLocaleConverter {
  // The language that the device is in, as language files are named; English for one that has none.
  static std::string GetSystemLanguage();
};

}  // namespace qs::localisation
