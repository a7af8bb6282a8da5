/*
 * Turns language files into tables: it finds a text asset by language code, parses its JSON object
 * and copies the members in file order.
 */
#include "client/core/localisation/language_table.h"

#include "base/format.h"
#include "base/json.h"
#include "engine/assets/assets.h"
#include "engine/assets/text_asset.h"

namespace qs::localisation {

std::shared_ptr<LanguageTable> LocalizationDeserialization::DeserializeLocalisation(std::string_view text) {
  const Json json = Json::Parse(text);
  if (!json.IsObject()) throw JsonException("A language file holds one object");
  auto table = std::make_shared<LanguageTable>();
  for (const auto& [key, value] : json.Members()) table->emplace(key, value.As<std::string>());
  return table;
}

std::shared_ptr<LanguageTable> LocalizationDeserialization::LoadLocales(std::string_view languageCode) {
  const std::string name = Format("main_{0}", languageCode);
  const auto file = Assets::Current().BuiltIn().Load<TextAsset>(name);
  try {
    return file ? DeserializeLocalisation(file->Text()) : nullptr;
  } catch (const JsonException& failure) {
    // Adds the asset's name, such as main_fr for "fr", because DeserializeLocalisation sees only
    // the text and cannot tell which file is broken.
    throw JsonException(name + ": " + failure.Message());
  }
}

}  // namespace qs::localisation
