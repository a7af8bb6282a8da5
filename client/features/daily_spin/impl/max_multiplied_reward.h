#pragma once

#include <cstdint>

#include "client/features/daily_spin/daily_supreme_spin_wheel_rewards_model.h"

namespace qs::daily_spin {

// The most that the supreme wheel can make of the coins. 0 without multipliers.
std::int64_t MaxMultipliedReward(std::int64_t coins, const Multipliers& multipliers);

}  // namespace qs::daily_spin
