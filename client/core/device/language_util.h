#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/device/system_language.h"

namespace qs::device {

// The device's languages as the backend writes them: "en-us", "zh-tw", "de".
struct LanguageUtil {
  // English's for a language that has none.
  static std::string GetIETFLangCode(SystemLanguage language);
  static std::string GetIETFSystemLanguage();

  // The exact code counts. English for any other.
  static SystemLanguage GetSystemLanguage(std::optional<std::string_view> code);
};

}  // namespace qs::device
