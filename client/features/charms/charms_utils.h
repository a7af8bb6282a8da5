#pragma once

#include <string>
#include <utility>

namespace qs::charms {

struct CharmsUtils {
  // Returns the first two of the id's four parts. For a malformed id, logs a warning and returns empty strings.
  static std::pair<std::string, std::string> ExtractCharmDataFromAssetId(const std::string& charmAssetId);
};

}  // namespace qs::charms
