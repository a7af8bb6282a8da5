/*
 * Answers queries about the configured languages from one record list, so codes, names and indexes
 * follow the same order. The default language is a position in that list, not a code.
 */
#include "client/core/localisation/localised_languages.h"

#include "base/seq.h"

namespace qs::localisation {

std::vector<std::string> LocalisedLanguages::LanguageCodes() const {
  std::vector<std::string> codes;
  for (const auto& each : _localizedLanguages) codes.push_back(each->Code);
  return codes;
}

std::vector<std::string> LocalisedLanguages::LanguageNames() const {
  std::vector<std::string> names;
  for (const auto& each : _localizedLanguages) names.push_back(each->Name);
  return names;
}

std::set<std::string> LocalisedLanguages::SupportedLanguages() const {
  const std::vector<std::string> codes = LanguageCodes();
  // The set sorts the codes, so the order of the list is lost here.
  return {codes.begin(), codes.end()};
}

std::string LocalisedLanguages::Default() const { return _localizedLanguages[_defaultLanguageIndex].Code; }

int LocalisedLanguages::IndexOfCode(std::string_view code) const { return IndexOf(LanguageCodes(), code); }

std::string LocalisedLanguages::CodeForName(std::string_view name) const {
  for (const auto& each : _localizedLanguages) {
    // The match is exact: "deutsch" misses "Deutsch" and gets the default.
    if (*each->Name == name) return each->Code;
  }
  return Default();
}

}  // namespace qs::localisation
