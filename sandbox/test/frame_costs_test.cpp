/*
 * Checks that FrameCosts reports by topic and leaves out frames added before the first Start or
 * after Stop.
 */
#include "sandbox/walk/frame_costs.h"

#include <gmock/gmock.h>

namespace qs::sandbox {
namespace {

TEST(FrameCosts, TellsTheCostsOfEachTopicHoweverLongAFrameTook) {
  FrameCosts costs;
  costs.Add(1);
  costs.Start("lobby");
  for (int i = 0; i < 99; ++i) costs.Add(0.105);
  // One slow frame among 100 shows only in the last figure; the other two stay at 0.11 ms.
  costs.Add(34.567);
  costs.Start("game");
  costs.Add(25);
  costs.Stop();
  costs.Add(1);
  EXPECT_THAT(costs.Report(),
              testing::ElementsAre(
                  "game: 1 frames, half of them under 25.01 ms, 99 of 100 under 25.01 ms, all under 25.01 ms",
                  "lobby: 100 frames, half of them under 0.11 ms, 99 of 100 under 0.11 ms, all under 34.57 ms"));
}

}  // namespace
}  // namespace qs::sandbox
