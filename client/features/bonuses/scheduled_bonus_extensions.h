#pragma once

#include "api/bonuses/records.h"
#include "client/core/utils/timing/time_extensions.h"

namespace qs::bonuses {

struct ScheduledBonusExtensions {
  // Zero once the bonus is ready. Bonus times run on the device's clock, not on the game clock.
  static TimeSpan GetTimeRemaining(api::bonuses::IScheduledBonus& bonus) {
    return utils::GetRemainingTime(bonus.ExpirationDate, DateTime::UtcNow());
  }
};

}  // namespace qs::bonuses
