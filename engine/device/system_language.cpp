/*
 * Finds a language by position: the index of its code in kCodes is the number of its enumerator.
 * Aliases are replaced first, then Chinese is divided by country, and the rest is looked up.
 * Comparisons are exact, so languages must be in lower case and countries in upper case.
 */
#include "engine/device/system_language.h"

#include <algorithm>
#include <iterator>
#include <utility>

namespace qs {
namespace {

// In the order of the enumeration.
constexpr std::string_view kCodes[] = {"af", "ar", "eu", "be", "bg", "ca", "zh", "cs", "da", "nl",
                                       "en", "et", "fo", "fi", "fr", "de", "el", "he", "hu", "is",
                                       "id", "it", "ja", "ko", "lv", "lt", "no", "pl", "pt", "ro",
                                       "ru", "sh", "sk", "sl", "es", "sv", "th", "tr", "uk", "vi"};
// Each replacement must itself be in kCodes, or the lookup ends in Unknown.
constexpr std::pair<std::string_view, std::string_view> kAliases[] = {
    {"nb", "no"}, {"nn", "no"}, {"sr", "sh"}, {"hr", "sh"}, {"bs", "sh"}};

}  // namespace

SystemLanguage FindSystemLanguage(std::string_view language, std::string_view country) {
  for (const auto& [alias, code] : kAliases) {
    if (language == alias) language = code;
  }
  if (language == "zh" && (country == "TW" || country == "HK" || country == "MO")) {
    return SystemLanguage::ChineseTraditional;
  }
  // Without a country, "zh" goes on to its own entry, index 6.
  if (language == "zh" && !country.empty()) return SystemLanguage::ChineseSimplified;
  const auto found = std::ranges::find(kCodes, language);
  if (found == std::end(kCodes)) return SystemLanguage::Unknown;
  return static_cast<SystemLanguage>(found - std::begin(kCodes));
}

}  // namespace qs
