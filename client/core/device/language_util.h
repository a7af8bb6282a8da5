#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/device/system_language.h"

namespace qs::device {

// The device's languages as the backend writes them: "en-us", "zh-tw", "de".
struct LanguageUtil {
  // Returns the code of English for a language without a code.
  static std::string GetIETFLangCode(SystemLanguage language);
  static std::string GetIETFSystemLanguage();

  // The code must match exactly; any other code gives English.
  static SystemLanguage GetSystemLanguage(std::optional<std::string_view> code);
};

}  // namespace qs::device
