/*
 * Maps a pack's asset id to the name of its orb by a linear search of a fixed table, and tells the
 * jackpot tower's orb from the rest by the same exact comparison.
 */
#include "client/features/rewards/packs/reward_pack_id.h"

#include <utility>

#include "api/shared/records.h"
#include "base/exception.h"

namespace qs::rewards {

std::string RewardPacksExtensions::GetRewardPackAssetIdBasedName(api::shared::IRewardPack& pack) {
  // The colours in the ids are not the names: Gold gives "Rare Orb". An id without a row here ends
  // in the exception below.
  static constexpr std::pair<std::string_view, const char*> kNames[] = {
      {RewardPackId::Bronze, "Common Orb"},
      {RewardPackId::Silver, "Uncommon Orb"},
      {RewardPackId::Gold, "Rare Orb"},
      {RewardPackId::Purple, "Epic Orb"},
      {RewardPackId::Mythic, "Legendary Orb"},
      {RewardPackId::Supernova, "Supernova Orb"},
      {RewardPackId::JackpotTower, "Jackpot Tower Orb"},
  };
  for (const auto& [assetId, name] : kNames) {
    if (pack.AssetId == assetId) return name;
  }
  throw ArgumentOutOfRangeException("There is no orb with the asset id " + pack.AssetId);
}

bool RewardPacksExtensions::IsJackpotTowerOrb(api::shared::IRewardPack& pack) {
  return pack.AssetId == RewardPackId::JackpotTower;
}

}  // namespace qs::rewards
