/*
 * Takes the first two parts of a charm's asset id, which must have exactly four parts split by
 * underscores.
 */
#include "client/charms/charms_utils.h"

#include "base/text.h"
#include "engine/log/engine_log.h"
#include "engine/platform.h"

namespace qs::charms {

// Any other count, as in "a_b_c", logs a warning and gives two empty strings.
std::pair<std::string, std::string> CharmsUtils::ExtractCharmDataFromAssetId(const std::string& charmAssetId) {
  const auto parts = Split(charmAssetId, '_');
  if (parts.size() == 4) return {parts[0], parts[1]};
  Platform::Get<IEngineLog>().Warning("Invalid charm asset id " + charmAssetId);
  return {};
}

}  // namespace qs::charms
