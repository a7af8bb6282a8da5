#pragma once

#include <cstdint>

#include "base/collections/bindable_property.h"
#include "base/task.h"
#include "base/time.h"

namespace qs::bonuses {

enum class ZarnelBonusModelStackLimitStatus {
  LimitIsNotReached,
  LimitJustReached,
  LimitAlreadyReached,
  UserIsInformed
};

// The hold-and-spin bonuses, which stack up to a limit.
class IZarnelBonusModel {
 public:
  virtual ~IZarnelBonusModel() = default;

  Event<> DiamondSkipCostUpdate;  // the price of skipping the wait has changed

  virtual collections::IBindableProperty<std::int64_t>& StackCount() = 0;  // the bonuses that are ready
  virtual collections::IMutableBindableProperty<ZarnelBonusModelStackLimitStatus>& StackLimitStatus() = 0;
  // For bonuses that the backend has already granted.
  virtual void IncrementStackCount(int count) = 0;

  // Zero without bonus data. Negative if the wait is over and no new data has arrived yet.
  virtual TimeSpan TimeToNextReward() const = 0;
  virtual bool IsDiamondTradeEnabled() const = 0;
  // The price of skipping the wait. Zero if the trade is off or there is no bonus data.
  virtual std::int64_t GetUnlockBonusDiamondValue() const = 0;
  // The caller must have the player's confirmation.
  virtual Task<> SkipBonusCooldownTime() = 0;
};

}  // namespace qs::bonuses
