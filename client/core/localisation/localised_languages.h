#pragma once

#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "client/core/account/language_constraint.h"
#include "engine/scene/fields.h"

namespace qs::localisation {

// The supported languages, in the order in which they are offered to the player.
class LocalisedLanguages final : public account::ILanguageConstraint {
 public:
  struct Language {
    Setting<std::string> Code{"Code"};  // "en", "zh_cn"
    Setting<std::string> Name{"Name"};
  };

  std::vector<std::string> LanguageCodes() const;
  std::vector<std::string> LanguageNames() const;
  std::set<std::string> SupportedLanguages() const override;
  std::string Default() const override;
  int IndexOfCode(std::string_view code) const;  // -1: not supported
  // Returns the default language's code for an unknown name.
  std::string CodeForName(std::string_view name) const;

 private:
  Setting<int> _defaultLanguageIndex{"_defaultLanguageIndex"};
  RecordList<Language> _localizedLanguages{"_localizedLanguages"};
};

}  // namespace qs::localisation
