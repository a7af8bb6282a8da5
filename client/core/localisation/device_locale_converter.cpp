/*
 * Translates the engine's system language into the code that names a language file.
 */
#include "client/core/localisation/device_locale_converter.h"

#include "engine/device/device.h"
#include "engine/platform.h"

namespace qs::localisation {

std::string DeviceLocaleConverter::GetSystemLanguage() {
  using enum SystemLanguage;
  switch (Platform::Get<IDevice>().Facts.Language) {
    case French:
      return "fr";
    case German:
      return "de";
    case Italian:
      return "it";
    case Japanese:
      return "ja";
    case Korean:
      return "ko";
    case Portuguese:
      return "pt";
    case Russian:
      return "ru";
    case Spanish:
      return "es";
    case Turkish:
      return "tr";
    case ChineseSimplified:
      return "zh_cn";
    // Chinese without a stated script counts as traditional; only ChineseSimplified gives zh_cn.
    case Chinese:
    case ChineseTraditional:
      return "zh_tw";
    // Takes every language without a case above, so a new language file also needs a case here.
    default:
      return "en";
  }
}

}  // namespace qs::localisation
