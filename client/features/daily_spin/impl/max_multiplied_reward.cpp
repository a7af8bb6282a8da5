/*
 * Multiplies the coins by the largest multiplier in the list, skipping null entries, and returns
 * the largest 64-bit number if the product overflows.
 */
#include "client/features/daily_spin/impl/max_multiplied_reward.h"

#include <algorithm>
#include <limits>

#include "api/bonuses/records.h"

namespace qs::daily_spin {

std::int64_t MaxMultipliedReward(std::int64_t coins, const Multipliers& multipliers) {
  std::int64_t largest = 0;
  for (const auto& each : multipliers) {
    if (each) largest = std::max<std::int64_t>(largest, each->Multiplier);
  }
  std::int64_t product = 0;
  return __builtin_mul_overflow(coins, largest, &product) ? std::numeric_limits<std::int64_t>::max() : product;
}

}  // namespace qs::daily_spin
