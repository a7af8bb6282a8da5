#pragma once

#include <cstdint>
#include <memory>

#include "base/collections/bindable_property.h"
#include "base/task.h"
#include "base/time.h"

namespace qs::bonuses {

struct StackedTimedBonusData;
struct ZarnelBonusCollectionResult;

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

  // Null if the backend offers no such bonus.
  virtual collections::IBindableProperty<std::shared_ptr<StackedTimedBonusData>>& BonusData() = 0;
  virtual collections::IBindableProperty<bool>& IsCollectionInProgress() = 0;
  virtual collections::IBindableProperty<std::int64_t>& StackCount() = 0;  // the bonuses that are ready
  virtual collections::IMutableBindableProperty<ZarnelBonusModelStackLimitStatus>& StackLimitStatus() = 0;
  // Whether the backend has confirmed it. The other values can be a guess.
  virtual bool IsStackFull() const = 0;
  // For bonuses that the backend has already granted.
  virtual void IncrementStackCount(int count) = 0;

  // Collects a bonus and returns the game that decided it. The collection counts as running until EndCollection, even
  // if it fails.
  virtual Task<std::shared_ptr<const ZarnelBonusCollectionResult>> BeginCollection() = 0;
  virtual void EndCollection() = 0;

  // Zero without bonus data. Negative if the wait is over and no new data has arrived yet.
  virtual TimeSpan TimeToNextReward() const = 0;
  virtual bool IsDiamondTradeEnabled() const = 0;
  // The price of skipping the wait. Zero if the trade is off or there is no bonus data.
  virtual std::int64_t GetUnlockBonusDiamondValue() const = 0;
  // The caller must have the player's confirmation.
  virtual Task<> SkipBonusCooldownTime() = 0;
};

}  // namespace qs::bonuses
