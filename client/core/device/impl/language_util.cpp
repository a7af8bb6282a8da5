#include "client/core/device/language_util.h"

#include <algorithm>
#include <iterator>

#include "base/log/log.h"
#include "engine/device/device.h"
#include "engine/platform.h"

namespace qs::device {
namespace {

using enum SystemLanguage;

constexpr const char* kEnglish = "en-us";

constexpr struct {
  SystemLanguage Language;
  const char* Code;
} kCodes[] = {
    {Afrikaans, "af"},
    {Arabic, "ar"},
    {Basque, "eu"},
    {Belarusian, "be"},
    {Bulgarian, "bg"},
    {Catalan, "ca"},
    {Chinese, "zh"},
    {ChineseSimplified, "zh-cn"},
    {ChineseTraditional, "zh-tw"},
    {Czech, "cs"},
    {Danish, "da"},
    {Dutch, "nl"},
    {English, kEnglish},
    {Estonian, "et"},
    {Faroese, "fo"},
    {Finnish, "fi"},
    {French, "fr"},
    {German, "de"},
    {Greek, "el"},
    {Hebrew, "he"},
    {Hungarian, "hu"},
    {Icelandic, "is"},
    {Indonesian, "id"},
    {Italian, "it"},
    {Japanese, "ja"},
    {Korean, "ko"},
    {Latvian, "lv"},
    {Lithuanian, "lt"},
    {Norwegian, "no"},
    {Polish, "pl"},
    {Portuguese, "pt"},
    {Romanian, "ro"},
    {Russian, "ru"},
    {SerboCroatian, "sh"},
    {Slovak, "sk"},
    {Slovenian, "sl"},
    {Spanish, "es"},
    {Swedish, "sv"},
    {Thai, "th"},
    {Turkish, "tr"},
    {Ukrainian, "uk"},
    {Unknown, ""},
    {Vietnamese, "vi"},
};

}  // namespace

std::string LanguageUtil::GetIETFLangCode(SystemLanguage language) {
  const auto* const known = std::ranges::find(kCodes, language, [](const auto& each) { return each.Language; });
  return language == Unknown || known == std::end(kCodes) ? kEnglish : known->Code;
}

std::string LanguageUtil::GetIETFSystemLanguage() {
  return GetIETFLangCode(qs::Platform::Get<IDevice>().Facts.Language);
}

SystemLanguage LanguageUtil::GetSystemLanguage(std::optional<std::string_view> code) {
  const auto* const known = std::ranges::find_if(kCodes, [&](const auto& each) { return code == each.Code; });
  if (known != std::end(kCodes)) return known->Language;
  Log::Error(nullptr, "Could not find language with code {0}. Defaulting to english.", code.value_or(""));
  return English;
}

}  // namespace qs::device
