/*
 * Multiplies coins by one multiplier or by the largest of a list, using __builtin_mul_overflow
 * because plain signed overflow is undefined.
 */
#include "client/features/daily_spin/impl/multiplied_reward.h"

#include <algorithm>
#include <limits>

#include "api/bonuses/records.h"

namespace qs::daily_spin {

std::int64_t MultipliedReward(std::int64_t coins, std::int64_t multiplier) {
  std::int64_t product = 0;
  return __builtin_mul_overflow(coins, multiplier, &product) ? std::numeric_limits<std::int64_t>::max() : product;
}

std::int64_t MaxMultipliedReward(std::int64_t coins, const Multipliers& multipliers) {
  std::int64_t largest = 0;
  for (const auto& each : multipliers) largest = std::max<std::int64_t>(largest, each->Multiplier);
  // 500 coins with multipliers 2, 5 and 10 give 5000.
  return MultipliedReward(coins, largest);
}

}  // namespace qs::daily_spin
