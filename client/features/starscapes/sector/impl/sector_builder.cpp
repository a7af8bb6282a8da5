/*
 * Indexes the entries of a layout by id, in their order. The pointers lead into the layout, which
 * must outlive the map.
 */
#include "client/features/starscapes/sector/sector_builder.h"

#include "base/log/log.h"
#include "client/features/starscapes/assets/starscapes_stars_config.h"

namespace qs::starscapes {

std::map<int, SectorBuilderStar*> FindPlacedConstellations(StarscapesStarsConfig& layout) {
  std::map<int, SectorBuilderStar*> found;
  const auto warn = [&](int id) {
    Log::Warn(&layout, "The constellation id {0} is duplicated. Please update it in the layout.", id);
  };
  for (const auto& each : layout.ConstellationDependencies) {
    // Of the ids 5, 6, 5, the last becomes -5. A third 5 would also become -5 and take the second
    // one's place in the map.
    if (found.contains(each->AdminId)) {
      each->AdminId = -each->AdminId;
      warn(each->AdminId);
    }
    if (each->AdminId < 0) warn(each->AdminId);  // also if an earlier run has marked it
    found.insert_or_assign(each->AdminId, each.get());
  }
  return found;
}

}  // namespace qs::starscapes
