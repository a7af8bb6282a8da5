#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "base/ordered_map.h"

namespace qs::localisation {

// The texts of one language by their keys, in the order of its file.
using LanguageTable = OrderedMap<std::string, std::string>;

struct LocalizationDeserialization {
  // A language file is one JSON object of strings; throws JsonException for anything else.
  static std::shared_ptr<LanguageTable> DeserializeLocalisation(std::string_view text);
  // Loads the table shipped with the application; null if the language has none.
  static std::shared_ptr<LanguageTable> LoadLocales(std::string_view languageCode);
};

}  // namespace qs::localisation
