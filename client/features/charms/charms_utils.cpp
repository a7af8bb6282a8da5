/*
 * Splits an asset id at its underscores and accepts only exactly four parts: "ember_fire_common_1"
 * gives "ember" and "fire".
 */
#include "client/features/charms/charms_utils.h"

#include "base/text.h"
#include "engine/log/engine_log.h"

namespace qs::charms {

std::pair<std::string, std::string> CharmsUtils::ExtractCharmDataFromAssetId(const std::string& charmAssetId) {
  const auto parts = Split(charmAssetId, '_');
  if (parts.size() == 4) return {parts[0], parts[1]};
  WriteToEngineLog(LogKind::Warning, "Invalid charm asset id " + charmAssetId);
  return {};
}

}  // namespace qs::charms
