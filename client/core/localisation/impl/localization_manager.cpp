/*
 * Holds the texts of one language and turns keys into display text. SetLocalisation swaps in a
 * whole table; the lookups build on each other, as Translate formats what GetRawValue returns, and
 * GetRawValue asks HasKey whether the key is stored.
 */
#include "client/core/localisation/impl/localization_manager.h"

#include <utility>

#include "base/exception.h"
#include "base/text.h"
#include "engine/log/engine_log.h"

namespace qs::localisation {

bool LocalizationManager::SetLocalisation(std::string languageCode, std::shared_ptr<LanguageTable> texts) {
  if (!texts) return false;
  _selectedLanguage = std::move(languageCode);
  _texts = std::move(texts);
  for (auto each = _texts->begin(); each != _texts->end(); ++each) {
    // Edits the caller's table in place, so other holders of the pointer see the line breaks too.
    each.value() = ReplaceAll(each->second, "\\n", "\n");
  }
  // Raised last, so that handlers already read the new language and the unescaped texts.
  LocaleChanged();
  return true;
}

bool LocalizationManager::HasKey(std::string_view key) const {
  return !Trim(key).empty() && _texts->contains(std::string(key));
}

std::vector<std::string> LocalizationManager::GetKeysByAlias(std::string_view alias) const {
  std::vector<std::string> keys;
  for (const auto& [key, text] : *_texts) {
    if (key.starts_with(alias)) keys.push_back(key);
  }
  return keys;
}

std::string LocalizationManager::GetRawValue(std::string_view key) const {
  if (HasKey(key)) return _texts->at(std::string(key));
  const std::string name(key);
  WriteToEngineLog(LogKind::Warning, "Missing Localization Key: " + name);
  return "[" + name + "]";
}

std::string LocalizationManager::Translate(std::string_view key, std::span<const FormatValue> values) const {
  std::string text = GetRawValue(key);
  try {
    return FormatText(text, values);
  } catch (const FormatException& failure) {
    WriteToEngineLog(LogKind::Warning, failure.Message());
    // One value for "{0} of {1}" ends here and shows the placeholders.
    return text;
  }
}

}  // namespace qs::localisation
