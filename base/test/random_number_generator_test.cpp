/*
 * Checks the bounds of random draws and the repeatability of seeded ones.
 */
#include "base/random_number_generator.h"

#include <gtest/gtest.h>

#include <set>

#include "base/exception.h"

namespace qs {
namespace {

TEST(RandomNumberGenerator, DrawsWithinItsBounds) {
  std::set<int> seen;
  for (int i = 0; i < 1000; ++i) seen.insert(RandomNumberGenerator::RandomNumber(-2, 3));
  // The upper bound is exclusive, so 3 is missing. With 1000 draws, leaving out one of five values
  // by chance is practically impossible.
  EXPECT_EQ(seen, (std::set{-2, -1, 0, 1, 2}));
  EXPECT_EQ(RandomNumberGenerator::RandomNumber(5, 5), 5);
  EXPECT_EQ(RandomNumberGenerator::RandomNumber(0, 1), 0);
  EXPECT_THROW(RandomNumberGenerator::RandomNumber(1, 0), ArgumentException);
  for (int i = 0; i < 100; ++i) {
    const float number = RandomNumberGenerator::RandomNumber(0.5f, 2.5f);
    EXPECT_TRUE(number >= 0.5f && number <= 2.5f);
  }
  // The width of this range, 2^32 - 1, does not fit into a signed 32-bit integer.
  EXPECT_NO_THROW(RandomNumberGenerator::RandomNumber(INT32_MIN, INT32_MAX));
}

TEST(SeededNumbers, AreTheSameEverywhere) {
  // Seeds 42 and -42 share a first number, so the sign makes no difference here.
  const std::pair<std::int32_t, int> cases[] = {{0, 1'559'595'546}, {42, 1'434'747'710}, {-42, 1'434'747'710}};
  for (const auto& [seed, first] : cases) {
    SeededNumbers numbers(seed);
    EXPECT_EQ(RandomNumberGenerator::RandomNumber(numbers, 0, INT32_MAX), first);
  }
  // INT32_MIN has no positive counterpart in 32 bits.
  SeededNumbers extreme(INT32_MIN);
  for (int i = 0; i < 200; ++i) EXPECT_LT(extreme.Next(), 1);
}

}  // namespace
}  // namespace qs
