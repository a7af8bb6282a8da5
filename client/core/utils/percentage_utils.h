#pragma once

#include <string>

// Formats fractions as percentages. Uses float, the type in which the backend's odds arrive.
namespace qs::utils {

struct FloatExtensions {
  static std::string AsPercentage(float value);              // "12%" for 0.129
  static std::string AsPercentageWithDecimals(float value);  // "12.9%"
};

struct DropRatePercentageUtil {
  // A whole number from one percent up; all decimals below that.
  static std::string Format(float value);
};

struct RewardOddsPercentageUtil {
  // "12.50%", or "<0.01%" for smaller values than that.
  static std::string Format(float value);
};

}  // namespace qs::utils
