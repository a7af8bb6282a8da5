#pragma once

#include <string>

// Fractions as percentages, in single precision as the backend's chances come.
namespace qs::utils {

struct FloatExtensions {
  static std::string AsPercentage(float value);              // "12%" for 0.129
  static std::string AsPercentageWithDecimals(float value);  // "12.9%"
};

struct DropRatePercentageUtil {
  // Whole from one percent on, with all decimals below.
  static std::string Format(float value);
};

struct RewardOddsPercentageUtil {
  // "12.50%", and "<0.01%" for the smallest.
  static std::string Format(float value);
};

}  // namespace qs::utils
