#pragma once

#include <cstdint>
#include <string>

#include "api/jackpots/forward.h"

namespace qs::jackpots {

using api::jackpots::NotificationThresholdType;

// A value from which the screens advertise a jackpot as about to drop.
struct NotificationThreshold {
  std::string Name;
  NotificationThresholdType Type{};
  std::int64_t Value = 0;  // a percentage of the tier's maximum, or coins
};

}  // namespace qs::jackpots
