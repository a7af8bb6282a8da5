#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "base/ordered_map.h"

namespace qs::localisation {

// The texts of one language by their keys, in the order of its file.
using LanguageTable = OrderedMap<std::string, std::string>;

struct LocalizationDeserialization {
  // A language file is one JSON object of texts; throws JsonException for anything else.
  static std::shared_ptr<LanguageTable> DeserializeLocalisation(std::string_view text);
  // What came with the application; none for a language that didn't.
  static std::shared_ptr<LanguageTable> LoadLocales(std::string_view languageCode);
};

}  // namespace qs::localisation
