#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "base/event.h"
#include "client/core/localisation/language_table.h"
#include "client/core/localisation/localization_manager.h"
#include "client/core/wiring/model.h"

namespace qs::localisation {

class LocalizationManager final : public Model, public ILocalizationManager {
 public:
  using ILocalizationManager::Translate;

  Event<> LocaleChanged;

  // Takes ownership of the table and unescapes its line breaks. A null table returns false and changes nothing.
  bool SetLocalisation(std::string languageCode, std::shared_ptr<LanguageTable> texts);
  const std::string& SelectedLanguage() const { return _selectedLanguage; }
  void Clear() { _texts = std::make_shared<LanguageTable>(); }

  bool HasKey(std::string_view key) const override;
  // Returns the keys that start with the alias.
  std::vector<std::string> GetKeysByAlias(std::string_view alias) const;
  std::string GetRawValue(std::string_view key) const override;
  std::string Translate(std::string_view key, std::span<const FormatValue> values = {}) const override;

 private:
  std::string _selectedLanguage;
  std::shared_ptr<LanguageTable> _texts = std::make_shared<LanguageTable>();
};

}  // namespace qs::localisation
