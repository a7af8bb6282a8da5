#pragma once

#include <string>

#include "base/json.h"

namespace qs::sandbox {

// Throws, naming the file, if it is missing or not JSON.
Json ReadJsonFile(const std::string& path);

// Merges objects member by member and appends arrays to arrays. Any other value in `changes` replaces the old one.
Json Merged(const Json& original, const Json& changes);

}  // namespace qs::sandbox
