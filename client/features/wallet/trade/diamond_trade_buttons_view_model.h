#pragma once

#include <cstdint>
#include <string>

namespace qs::wallet {

enum class DiamondTradeActionType {
  PremiumMission,
  MissionChase,
  UrvRewardPack,
  ZarnelRewards,
  HoldAndSpin,
  DailyWheelRespin
};

// Where a trade is offered, as analytics events name it. The first is also the display type of its trade.
struct TradingLocations {
  static constexpr const char* PremiumMission = "premium_mission";
  static constexpr const char* MissionChase = "mission_chase";
  static constexpr const char* ZarnelRewardsView = "zarnel_rewards_view";
  static constexpr const char* HoldAndSpin = "hold_and_spin";
  static constexpr const char* JackpotTower = "jackpot_tower";
};

struct DiamondTradeButtonsViewModel {
  bool UserIsAbleToPerformTradeAction = false;
  std::int64_t DiamondCost = 0;
  DiamondTradeActionType TradeActionType = {};
  std::string ActionLocation;
};

// For a place that offers only one trade.
struct BasicDiamondTradeViewModel {
  bool UserIsAbleToPerformTradeAction = false;
  std::int64_t DiamondCost = 0;
};

}  // namespace qs::wallet
