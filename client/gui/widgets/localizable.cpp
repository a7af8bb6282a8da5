#include "client/gui/widgets/localizable.h"

#include <cctype>
#include <string_view>

#include "client/core/localisation/localization_manager.h"
#include "client/core/utils/engine/application_facade.h"
#include "engine/assets/skeleton_rule.h"

namespace qs::widgets {
namespace {

// Such as {0} or {1:N0}. A screen has hundreds of labels, for which std::regex would take milliseconds.
bool HasPlaceholder(std::string_view text) {
  for (auto open = text.find('{'); open != text.npos; open = text.find('{', open + 1)) {
    const auto end = text.find_first_of("{}", open + 1);
    if (end != text.npos && text[end] == '}' && std::isdigit(static_cast<unsigned char>(text[open + 1]))) return true;
  }
  return false;
}

// Null in a client without translations; labels then show their keys.
std::shared_ptr<localisation::ILocalizationManager> Translations() {
  return utils::ApplicationFacade::Instance().LocalizationManager;
}

bool IsKnown(const std::string& key) {
  const auto translations = Translations();
  return translations && translations->HasKey(key);
}

// A skeleton's label has no key, so that it accepts plain text even before its object is first shown.
const bool kGrownLabelHasNoKey =
    FinishSkeleton<Localizable>([](Localizable& label) { label.TranslationKey = Localizable::DefaultKey; });

}  // namespace

void Localizable::OnCreated() {
  if (!IsKnown(TranslationKey)) TranslationKey = DefaultKey;
  if (!HasKey()) return;
  if (!HasPlaceholder(Translations()->GetRawValue(*TranslationKey))) return Translate({});
  if (!_arguments) return Show("[" + *TranslationKey + "]");
  if (!_arguments->empty()) TranslateAgain();
}

void Localizable::Translate(std::string key, std::vector<FormatArgument> arguments) {
  _arguments = std::move(arguments);
  TranslateAgain(std::move(key));
}

void Localizable::TranslateOrShow(std::string keyOrText) {
  TranslationKey = DefaultKey;
  Translate(std::move(keyOrText));
}

void Localizable::TranslateAgain(std::string key) {
  if (IsKnown(key)) TranslationKey = key;
  const auto translations = Translations();
  if (!HasKey() || !translations) return Show(std::move(key));

  std::vector<FormatValue> values;
  if (_arguments) {
    for (const FormatArgument& each : *_arguments) values.push_back(each.Value());
  }
  Show(translations->Translate(*TranslationKey, values));
}

void Localizable::Show(std::string text) {
  if (!Label) Label.Attach(Owner());
  Label->SetText(std::move(text));
}

}  // namespace qs::widgets
