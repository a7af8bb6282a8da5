#pragma once

#include <cmath>
#include <cstdint>

namespace qs::utils {

struct MathUtils {
  // Never negative for a positive b, unlike %.
  static float Mod(float a, float b) { return a - std::floor(a / b) * b; }
  static int Mod(int a, int b) { return static_cast<int>((std::int64_t(a) % b + b) % b); }
};

struct LoopingUtil {
  // Wraps an index around both ends of a list.
  static int GetLoopedId(int id, int length) { return id % length < 0 ? id % length + length : id % length; }
};

}  // namespace qs::utils
