#pragma once

#include <string>
#include <utility>

namespace qs::charms {

struct CharmsUtils {
  // The first two of the four parts of a charm's asset id; empty texts, with a warning, for an id of another form.
  static std::pair<std::string, std::string> ExtractCharmDataFromAssetId(const std::string& charmAssetId);
};

}  // namespace qs::charms
