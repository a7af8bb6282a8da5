#pragma once

#include <optional>

namespace qs::utils {

struct DoubleExtensions {
  // 0.125 gives 12.5; nullopt gives 0.
  static float ToPercentage(std::optional<double> fraction) { return static_cast<float>(fraction.value_or(0) * 100); }
};

}  // namespace qs::utils
