#pragma once

#include <cstdint>

#include "base/task.h"

namespace qs::zarnel {

// Unlocks the next milestone of the Zarnel track for diamonds.
class IZarnelRewardsTradeModel {
 public:
  virtual ~IZarnelRewardsTradeModel() = default;

  // Whether the trade is offered at all.
  virtual bool CanUnlockMilestoneWithDiamonds() const = 0;
  virtual bool HasEnoughDiamondsToUnlock() const = 0;
  // 0 until the price is fetched, and while it is fetched again.
  virtual std::int64_t TradeCost() const = 0;

  // Fetches the price of the next locked milestone; 0 without a request if the trade is not offered.
  virtual Task<std::int64_t> RefreshZarnelRewardCost() = 0;
  virtual Task<> UnlockZarnelMilestone() = 0;
};

// The trade as the tier ladder shows it.
struct ZarnelRewardsTradeData {
  bool CanTrade() const { return IsOffered && Cost >= 1; }

  bool IsOffered = false;
  std::int64_t Cost = 0;
  bool HasEnoughDiamondsToUnlock = false;
  std::int64_t NextMilestoneZarnelPoints = 0;  // of the next locked milestone; 0 if there is none
};

}  // namespace qs::zarnel
