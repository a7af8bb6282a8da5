#pragma once

#include <algorithm>

#include "api/bonuses/records.h"
#include "base/time.h"

namespace qs::bonuses {

struct ScheduledBonusExtensions {
  // Zero once the bonus is ready. Bonus times run on the device's clock, not on the game clock.
  static TimeSpan GetTimeRemaining(api::bonuses::IScheduledBonus& bonus) {
    return std::max(bonus.ExpirationDate - DateTime::UtcNow(), TimeSpan());
  }
};

}  // namespace qs::bonuses
