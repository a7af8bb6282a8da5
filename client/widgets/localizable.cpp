/*
 * Puts a translation on a label, either from the key in its template when the object is created or
 * from a key given to Translate. Arguments are remembered, so those set before creation are used
 * then.
 */
#include "client/widgets/localizable.h"

#include <regex>

#include "client/localisation/localization_manager.h"
#include "client/utils/engine/application_facade.h"
#include "engine/ui/text.h"

namespace qs::widgets {
namespace {

bool HasPlaceholder(const std::string& text) {
  // Finds numbered placeholders only: {0:00} matches, {name} does not.
  static const std::regex placeholder(R"(\{\d+[^{}]*\})");
  return std::regex_search(text, placeholder);
}

// None in a client without translations, which shows the keys.
std::shared_ptr<localisation::ILocalizationManager> Translations() {
  return utils::ApplicationFacade::Instance().LocalizationManager;
}

bool IsKnown(const std::string& key) {
  const auto translations = Translations();
  return translations && translations->HasKey(key);
}

}  // namespace

void Localizable::OnCreated() {
  if (!IsKnown(TranslationKey)) TranslationKey = DefaultKey;
  // The template's text stays. Past this line the key is known, so translations exist.
  if (*TranslationKey == DefaultKey) return;
  if (!HasPlaceholder(Translations()->GetRawValue(*TranslationKey))) return Translate({});
  // Cleared arguments show the key in brackets; empty ones, the initial state, leave the
  // template's text until real ones come.
  if (!_arguments) return Show("[" + *TranslationKey + "]");
  if (!_arguments->empty()) Translate(*TranslationKey, *_arguments);
}

void Localizable::Translate(std::string key, std::vector<std::string> arguments) {
  _arguments = std::move(arguments);
  if (IsKnown(key)) TranslationKey = key;
  if (*TranslationKey == DefaultKey || !Translations()) return Show(key);
  const std::vector<FormatValue> values(_arguments->begin(), _arguments->end());
  Show(Translations()->Translate(*TranslationKey, values));
}

void Localizable::Show(const std::string& text) { Label->SetText(text); }

}  // namespace qs::widgets
