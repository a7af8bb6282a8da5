/*
 * Produces repeatable pseudo-random numbers from a seed and scales them to a caller's range. The
 * constructor fills a table of 55 numbers, and each draw replaces one entry with the difference of
 * two, so a result depends on all draws before it. The static functions use one shared generator
 * or the caller's own, under a single lock that Next itself does not take.
 */
#include "base/random_number_generator.h"

#include <cstdlib>
#include <mutex>
#include <random>
#include <string>

#include "base/exception.h"

namespace qs {
namespace {

constexpr std::int32_t kModulus = INT32_MAX;
constexpr int kLags = 55;

std::mutex syncLock;

// Subtracts with wraparound; the generated sequence depends on that.
std::int32_t Wrapped(std::int32_t a, std::int32_t b) {
  return static_cast<std::int32_t>(static_cast<std::uint32_t>(a) - static_cast<std::uint32_t>(b));
}

std::int32_t Difference(std::int32_t a, std::int32_t b) {
  const std::int32_t difference = Wrapped(a, b);
  return difference < 0 ? difference + kModulus : difference;
}

SeededNumbers& Shared() {
  static SeededNumbers numbers(static_cast<std::int32_t>(std::random_device()()));
  return numbers;
}

}  // namespace

SeededNumbers::SeededNumbers(std::int32_t seed) {
  // The absolute value of INT32_MIN does not fit the type, so the modulus replaces it. Seeds 5 and
  // -5 give the same sequence.
  std::int32_t newest = 161'803'398 - (seed == INT32_MIN ? kModulus : std::abs(seed));
  _table[kLags] = newest;
  std::int32_t next = 1;
  for (int i = 1; i < kLags; ++i) {
    // 21 and 55 share no factor, so i = 1 to 54 fills places 1 to 54 once each: 21, 42, 8 and so
    // on.
    const int place = 21 * i % kLags;
    _table[place] = next;
    next = Difference(newest, next);
    newest = _table[place];
  }
  for (int round = 0; round < 4; ++round) {
    for (int i = 1; i <= kLags; ++i) _table[i] = Difference(_table[i], _table[1 + (i + 30) % kLags]);
  }
}

double SeededNumbers::Next() {
  _first = _first % kLags + 1;
  _second = _second % kLags + 1;
  std::int32_t number = Difference(_table[_first], _table[_second]);
  // Dividing the modulus by itself would give 1, which the range excludes.
  if (number == kModulus) --number;
  _table[_first] = number;
  return static_cast<double>(number) / kModulus;
}

int RandomNumberGenerator::RandomNumber(int min, int max) { return RandomNumber(Shared(), min, max); }
float RandomNumberGenerator::RandomNumber(float min, float max) { return RandomNumber(Shared(), min, max); }

int RandomNumberGenerator::RandomNumber(SeededNumbers& random, int min, int max) {
  if (min > max) throw ArgumentException(std::to_string(min) + " is greater than " + std::to_string(max) + ".");
  const std::lock_guard lock(syncLock);
  // Needs 64 bits, as INT_MIN to INT_MAX spans 4294967295. For 5 to 8, a draw of 0.5 gives 5 + 1 =
  // 6.
  const std::int64_t range = std::int64_t{max} - min;
  return static_cast<int>(min + static_cast<std::int64_t>(random.Next() * static_cast<double>(range)));
}

float RandomNumberGenerator::RandomNumber(SeededNumbers& random, float min, float max) {
  const std::lock_guard lock(syncLock);
  return static_cast<float>(random.Next() * (max - min) + min);
}

void RandomNumberGenerator::Seed(std::int32_t seed) {
  const std::lock_guard lock(syncLock);
  Shared() = SeededNumbers(seed);
}

}  // namespace qs
