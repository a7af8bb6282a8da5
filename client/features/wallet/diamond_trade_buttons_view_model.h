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

// Where a trade is offered, as analytics events name it.
struct TradingLocations {
  static constexpr const char* HoldAndSpin = "hold_and_spin";
};

struct DiamondTradeButtonsViewModel {
  bool UserIsAbleToPerformTradeAction = false;
  std::int64_t DiamondCost = 0;
  DiamondTradeActionType TradeActionType = {};
  std::string ActionLocation;
};

}  // namespace qs::wallet
