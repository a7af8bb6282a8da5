#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace qs::whack_a_mole {

// What a mole can hide. Screens choose pictures and texts by it.
enum class RewardType {
  None,
  CoinStackSmall,
  CoinStackMiddle,
  CoinStackLarge,
  Collectible,   // one hammer or net
  Collectibles,  // several
  NextLevel1,    // the item that the first stage asks the player to find
  NextLevel2,
  NextLevel3,
  NextLevel4,
  NextLevel5,
  ZarnelBoost,
  Zarnel,
  Gems,
  MinusStage,
  Wheel,
};

constexpr bool IsCoinStack(RewardType type) {
  return type >= RewardType::CoinStackSmall && type <= RewardType::CoinStackLarge;
}
constexpr bool IsCurrency(RewardType type) {
  return IsCoinStack(type) || type == RewardType::Zarnel || type == RewardType::Gems;
}
constexpr bool IsHammer(RewardType type) { return type == RewardType::Collectible || type == RewardType::Collectibles; }
// Three of them complete a stage.
constexpr bool IsNextLevelItem(RewardType type) {
  return type >= RewardType::NextLevel1 && type <= RewardType::NextLevel5;
}

// One hole of a stage's field.
struct MoleConfig {
  bool MoleActive = false;  // a mole sits in it
  bool HasHelmet = false;
  bool IsHelmetCrashed = false;
  std::string Reward;  // as the server names it

  bool operator==(const MoleConfig&) const = default;
};

// Of a stage on the map.
enum class MapPointState { None, Active, Passed, Unavailable };

// A pack of hammers in the event's shop.
struct ShopProduct {
  std::int64_t Quantity = 0;
  std::string Price;  // without a currency
  std::string ProductId;

  bool operator==(const ShopProduct&) const = default;
};

// One prize of a stage, as it is presented before the stage starts.
struct PresentedReward {
  RewardType Type = RewardType::None;
  std::int64_t Amount = 0;

  bool operator==(const PresentedReward&) const = default;
};

// How a popup celebrates one reward, or new hammers.
struct CelebratePopupData {
  RewardType Type = RewardType::None;
  std::int64_t Quantity = 0;
  bool AutoClose = false;
  int GoalItemsLeft = 0;  // of the stage's next-level items
  bool IsFinalGoalItem = false;
  bool CollectOnClose = false;  // for the game, which gets it back when the popup closes
  std::string TitleOverride;    // empty for the template's title
  std::string RewardName;       // as the server names it; if not empty, it chooses the picture instead of the type
  bool IsUpdatedHammers = false;

  bool operator==(const CelebratePopupData&) const = default;
};

// What the player has to do in slot games to win hammers.
struct MissionGoal {
  std::string Description;
  std::int64_t MinBet = 0;  // 0 if any bet counts
  bool ReachedHammersLimit = false;

  bool operator==(const MissionGoal&) const = default;
};

// What the home screen's map, milestone bar and mission goal show.
struct HomeState {
  std::vector<std::int64_t> MapAmounts;  // one for each stage: the largest prize of its wheel
  std::vector<MapPointState> MapStates;  // one for each stage
  RewardType NextLevelItem = RewardType::NextLevel1;
  int FoundNextLevelItems = 0;
  std::int64_t SpinProgress = 0;
  std::int64_t MaxSpinProgress = 0;
  MissionGoal Goal;
};

}  // namespace qs::whack_a_mole
