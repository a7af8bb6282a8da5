#pragma once

#include <string>

#include "base/ordered_map.h"

namespace qs::localisation {

// The texts of one language by their keys, in the order of its file.
using LanguageTable = OrderedMap<std::string, std::string>;

}  // namespace qs::localisation
