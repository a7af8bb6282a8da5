#pragma once

#include <array>
#include <cstdint>

namespace qs {

// Knuth's subtractive generator. The same seed gives the same numbers on every device and in every version of the
// client. Code that draws from a server's seed relies on that.
class SeededNumbers {
 public:
  explicit SeededNumbers(std::int32_t seed);

  // In [0, 1).
  double Next();

 private:
  std::array<std::int32_t, 56> _table{};
  int _first = 0;
  int _second = 21;
};

// Uniform random numbers. Thread-safe: all draws take one lock, including those from a caller's own generator.
class RandomNumberGenerator {
 public:
  // Returns a number in [min, max), or min if they are equal. The int versions throw ArgumentException if min > max.
  static int RandomNumber(int min, int max);
  static float RandomNumber(float min, float max);

  static int RandomNumber(SeededNumbers& random, int min, int max);
  static float RandomNumber(SeededNumbers& random, float min, float max);

  // For tests: from now on, the numbers are the same in each run.
  static void Seed(std::int32_t seed);
};

}  // namespace qs
