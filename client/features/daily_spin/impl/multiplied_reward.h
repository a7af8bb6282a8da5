#pragma once

#include <cstdint>

#include "client/features/daily_spin/daily_supreme_spin_wheel_rewards_model.h"

namespace qs::daily_spin {

// The coins times the multiplier, or the largest number if the product overflows.
std::int64_t MultipliedReward(std::int64_t coins, std::int64_t multiplier);

// The most that the supreme wheel can make of the coins. 0 without multipliers.
std::int64_t MaxMultipliedReward(std::int64_t coins, const Multipliers& multipliers);

}  // namespace qs::daily_spin
