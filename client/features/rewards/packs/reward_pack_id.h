/*
 * Keeps the asset ids of the orbs as compile-time constants and declares two lookups that compare
 * a pack's id with them. A new orb needs its id here, in All and in the table of names, and also
 * in the sorter's list if it has a rank, since none of these is derived from another.
 */
#pragma once

#include <string>
#include <string_view>

#include "api/shared/forward.h"

namespace qs::rewards {

// The asset ids of the orbs.
struct RewardPackId {
  static constexpr std::string_view Bronze = "reward_pack_bronze";
  static constexpr std::string_view Silver = "reward_pack_silver";
  static constexpr std::string_view Gold = "reward_pack_gold";
  static constexpr std::string_view Purple = "reward_pack_purple";
  static constexpr std::string_view Mythic = "reward_pack_mythic";
  static constexpr std::string_view Supernova = "reward_pack_supernova";
  static constexpr std::string_view JackpotTower = "reward_pack_jackpot_tower";
  // The first six go from common to rare; JackpotTower comes last but has no rank in
  // RewardPacksSorterUtil.
  static constexpr std::string_view All[] = {Bronze, Silver, Gold, Purple, Mythic, Supernova, JackpotTower};
};

struct RewardPacksExtensions {
  // "Rare Orb". Throws ArgumentOutOfRangeException for an unknown asset id.
  static std::string GetRewardPackAssetIdBasedName(api::shared::IRewardPack& pack);
  static bool IsJackpotTowerOrb(api::shared::IRewardPack& pack);
};

}  // namespace qs::rewards
