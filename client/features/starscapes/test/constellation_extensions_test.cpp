#include "client/features/starscapes/constellation_extensions.h"

#include <gtest/gtest.h>

namespace qs::starscapes {
namespace {

struct Star : IStar {
  Star(StarStatus status, int completed, int total) : Now(status), Completed(completed), Total(total) {}
  StarStatus Status() const override { return Now; }
  int CompletedPlanets() const override { return Completed; }
  int TotalPlanets() const override { return Total; }
  StarStatus Now;
  int Completed;
  int Total;
};

struct Constellation : IConstellation {
  Seq<std::shared_ptr<IStar>> Stars() const override { return All; }
  std::vector<std::shared_ptr<IStar>> All;
};

TEST(ConstellationExtensions, CountPlanetsOverAllStars) {
  Constellation constellation;
  // Without stars the total is 0, and the result must be 0 rather than a division by zero.
  EXPECT_EQ(ConstellationExtensions::GetProgress(constellation), 0);
  constellation.All = {std::make_shared<Star>(StarStatus::Finalized, 3, 4),
                       std::make_shared<Star>(StarStatus::Completed, 1, 4)};
  // 3 + 1 of 4 + 4 planets is exactly 0.5, which a float holds without rounding, so EXPECT_EQ is
  // enough.
  EXPECT_EQ(ConstellationExtensions::GetProgress(constellation), 0.5f);
  // Neither a finalized nor a completed star counts as current.
  EXPECT_EQ(ConstellationExtensions::GetCurrentStar(constellation), nullptr);
  // Its status alone makes it current, although it has no planets.
  constellation.All.push_back(std::make_shared<Star>(StarStatus::Incomplete, 0, 0));
  EXPECT_EQ(ConstellationExtensions::GetCurrentStar(constellation), constellation.All[2]);
}

}  // namespace
}  // namespace qs::starscapes
