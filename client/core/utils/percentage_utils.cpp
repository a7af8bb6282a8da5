/*
 * Turns fractions into percentage text, with a different treatment of decimals for each use.
 */
#include "client/core/utils/percentage_utils.h"

#include <cmath>

#include "base/format.h"

namespace qs::utils {

std::string FloatExtensions::AsPercentage(float value) {
  constexpr float kRoundingError = 0.0001f;  // 1.3f - 1 is a little less than 30%
  return qs::Format("{0:0}%", std::floor(value * 100 + kRoundingError));
}

std::string FloatExtensions::AsPercentageWithDecimals(float value) {
  return qs::Format("{0:0.##}%", value * 10'000 / 100);
}

std::string DropRatePercentageUtil::Format(float value) {
  const float percentage = value * 100;
  // Cuts the decimals before formatting, so 0.125 becomes "12%" and is not rounded up.
  return percentage >= 1 ? qs::Format("{0:0}%", std::trunc(percentage)) : qs::Format("{0}%", percentage);
}

std::string RewardOddsPercentageUtil::Format(float value) {
  constexpr float kSmallest = 0.01f;
  const float percentage = value * 100;
  // Zero is below the limit too and is written as "<0.01%".
  return percentage < kSmallest ? qs::Format("<{0:0.00}%", kSmallest) : qs::Format("{0:0.00}%", percentage);
}

}  // namespace qs::utils
