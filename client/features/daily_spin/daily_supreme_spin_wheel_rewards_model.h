#pragma once

#include <memory>
#include <vector>

#include "api/bonuses/forward.h"
#include "base/event.h"
#include "base/time.h"

namespace qs::daily_spin {

using Prizes = std::vector<std::shared_ptr<api::bonuses::ISpinWheelBonusPrize>>;
using Multipliers = std::vector<std::shared_ptr<api::bonuses::IPremiumWheelMultiplier>>;

// What is on the two wheels.
class IDailySupremeSpinWheelRewardsModel {
 public:
  virtual ~IDailySupremeSpinWheelRewardsModel() = default;

  Event<> DailySpinUpdated;
  Event<> SupremeSpinUpdated;

  // On the game clock.
  virtual DateTime NextSpinAvailableTime() const = 0;
  // Until the next free spin. The last second is not waited for, so it counts as zero.
  TimeSpan CooldownLeft(DateTime now) const {
    const TimeSpan left = NextSpinAvailableTime() - now;
    return left < TimeSpan::FromSeconds(1) ? TimeSpan() : left;
  }
  virtual bool IsInCooldownPeriod() const = 0;
  virtual bool IsWellConfigured() const = 0;
  virtual int BonusId() const = 0;

  // By segment.
  virtual const Prizes& WheelBonusPrizes() const = 0;
  // By segment. Empty until the backend has sent them.
  virtual const daily_spin::Multipliers& Multipliers() const = 0;
  virtual void SetMultipliers(daily_spin::Multipliers multipliers) = 0;
  // -1 if it is not on the wheel.
  virtual int GetIndexOfMultiplier(int multiplierId) const = 0;
};

}  // namespace qs::daily_spin
