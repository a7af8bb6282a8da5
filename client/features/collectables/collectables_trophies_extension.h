#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "api/shared/forward.h"
#include "client/features/rewards/reward_types.h"

namespace qs::collectables {

class TrophyData;

// A trophy is a currency whose name has four parts: a marker, the season's position, the season and the rarity.
struct CollectablesTrophiesExtension {
  static constexpr const char* BronzeTrophyRarity = "bronze";
  static constexpr const char* SilverTrophyRarity = "silver";
  static constexpr const char* GoldTrophyRarity = "gold";
  static constexpr const char* PrestigeTrophyRarity = "prestige";
  static constexpr const char* TrophyRarities[] = {BronzeTrophyRarity, SilverTrophyRarity, GoldTrophyRarity,
                                                   PrestigeTrophyRarity};

  static bool IsCollectablesTrophy(const std::string& currency);
  static bool IsCollectablesTrophy(api::shared::ICurrencyAward& award);
  // Returns null if the currency name is not a trophy name, or the award has no value.
  static std::shared_ptr<TrophyData> ParseTrophyAward(api::shared::ICurrencyAward& award);
  // The trophies among the rewards, and the other rewards.
  static std::pair<std::vector<std::shared_ptr<TrophyData>>, std::vector<std::shared_ptr<rewards::IReward>>>
  SplitCollectablesTrophies(const rewards::RewardSeq& rewards);

  // The season as trophies name it.
  static std::string SeasonNameToTrophyFormat(const std::string& seasonName);
};

}  // namespace qs::collectables
