#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <limits>

namespace qs::utils {

struct MathUtils {
  // Never negative for a positive b, unlike %.
  static float Mod(float a, float b) { return a - std::floor(a / b) * b; }
  static int Mod(int a, int b) { return static_cast<int>((std::int64_t(a) % b + b) % b); }

  // Whether two values differ only by float rounding.
  static bool IsNearly(float a, float b) {
    const float tolerance = 1e-6f * std::max(std::abs(a), std::abs(b));
    return std::abs(a - b) < std::max(tolerance, 8 * std::numeric_limits<float>::denorm_min());
  }
};

struct LoopingUtil {
  // Wraps an index around both ends of a list.
  static int GetLoopedId(int id, int length) { return id % length < 0 ? id % length + length : id % length; }
};

}  // namespace qs::utils
