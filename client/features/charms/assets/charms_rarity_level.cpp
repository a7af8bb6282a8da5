/*
 * Searches the list in order for the lower-cased rarity, and the first match gives the level.
 */
#include "client/features/charms/assets/charms_rarity_level.h"

#include "base/text.h"

template class qs::KnownData<qs::charms::CharmsRarityLevel>;

namespace qs::charms {

int CharmsRarityLevel::GetLevelFromRarity(std::string_view rarity) const {
  // Only the argument is lowered, so an entry stored as "Epic" would never match.
  const std::string name = ToLower(rarity);
  for (const auto& each : RarityLevels) {
    if (*each->Rarity == name) return each->Level;
  }
  return -1;
}

}  // namespace qs::charms
