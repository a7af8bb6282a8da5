/*
 * Checks EvaluateReels with hand-made symbols, and AllResults for how often and how much it pays.
 */
#include "sandbox/backend/reels.h"

#include <gmock/gmock.h>

namespace qs::sandbox {
namespace {

TEST(ReelsTest, PayEqualSymbolsOnNeighbouringReelsFromTheLeft) {
  // Symbols lists five reels of three. In 123 415 167 289 489 the 1 is on the first three reels,
  // at positions 0, 4 and 6, which Winners marks.
  const struct {
    const char* Symbols;
    int Pays;
    const char* Winners;
  } kCases[] = {
      {"123456789123456", 0, "000000000000000"},  {"123145456789789", 0, "000000000000000"},  // only two reels
      {"123456712719815", 0, "000000000000000"},  // the second reel breaks the row
      {"123415167289489", 1, "100010100000000"},  {"456789145142134", 0, "000000000000000"},
      {"923489279629149", 50, "100001001001001"}, {"923429289611149", 4, "110011101000000"},  // two symbols win
  };
  for (const auto& each : kCases) {
    const ReelsResult result = EvaluateReels(each.Symbols);
    EXPECT_EQ(result.Pays, each.Pays) << each.Symbols;
    EXPECT_EQ(result.Winners, each.Winners) << each.Symbols;
  }
}

TEST(ReelsTest, LetAPlayerWinEveryFewRoundsAndKeepsTheCoins) {
  std::int64_t paid = 0;
  int lost = 0;
  for (const ReelsResult& each : AllResults()) {
    lost = each.Pays > 0 ? 0 : lost + 1;
    EXPECT_LE(lost, 3);
    paid += each.Pays;
  }
  // The mean of Pays must lie between 0.9 and 1.1.
  EXPECT_NEAR(static_cast<double>(paid) / static_cast<double>(AllResults().size()), 1, 0.1);
}

}  // namespace
}  // namespace qs::sandbox
