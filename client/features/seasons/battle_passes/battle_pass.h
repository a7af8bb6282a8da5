#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "api/battle_passes/records.h"
#include "base/time.h"

namespace qs::seasons {

// What feeds a battle pass, by its currency.
enum class BattlePassSourceType { StarscapesCurrency, TutorialZarnelCurrency, Unknown };

struct BattlePassLevel {
  int Level = 0;
  int CompleteAmount = 0;
  std::string Name;
  std::string AssetId;
};

struct BattlePassLevelReward {
  int Level = 0;
  std::vector<std::shared_ptr<api::shared::IReward>> Rewards;
};

struct BattlePassTier {
  int Id = 0;
  std::string DisplayName;
  api::battle_passes::BattlePassTierStatus Status{};
  // A push brings neither of these, so a tier that is first seen there lacks them.
  std::shared_ptr<const api::shared::IAllocatedItem> Item;
  std::vector<std::shared_ptr<BattlePassLevelReward>> LevelRewards;
};

// One battle pass of the player. Screens keep it: later responses and pushes change it in place.
struct BattlePass {
  int Id = 0;
  int CurrentAmount = 0;
  int CurrentLevel = 0;
  int PreviousAmount = 0;  // before the last push
  std::optional<DateTime> StartTime;
  std::optional<DateTime> EndTime;
  DateTime RewardsExpireTime;
  BattlePassSourceType SourceType = BattlePassSourceType::Unknown;
  std::vector<std::shared_ptr<BattlePassLevel>> Levels;
  std::vector<std::shared_ptr<BattlePassTier>> Tiers;
};

}  // namespace qs::seasons
