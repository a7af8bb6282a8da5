/*
 * Checks the bookkeeping of candies that are fed on screen before they are traded. Feed moves a
 * candy from the balance to the milestone and into a batch, and Advance returns the size of that
 * batch once the player has paused, or 0 before. SetState and SetBalance bring new totals from
 * outside, on which the waiting batch is laid again.
 */
#include "client/features/minigames/snowy_adventure/impl/feeding.h"

#include <gtest/gtest.h>

namespace qs::snowy_adventure {
namespace {

using Result = Feeding::Result;

MilestoneConfig Milestone(std::int64_t value, std::int64_t max) { return {.MaxValue = max, .CurrentValue = value}; }

class FeedingTest : public testing::Test {
 protected:
  void SetState(std::int64_t balance, const MilestoneConfig& milestone) { _feeding.SetState(balance, &milestone); }
  // The second argument is the pause in seconds that ends a batch.
  int Advance(float seconds) { return _feeding.Advance(seconds, 1); }

  Feeding _feeding;
};

TEST_F(FeedingTest, TradesWhatWasFedOnceThePlayerPauses) {
  SetState(10, Milestone(2, 20));
  for (int i = 0; i < 3; ++i) {
    EXPECT_EQ(_feeding.Feed(), Result::Fed);
    // Each candy restarts the pause. Without that, the second round would reach 1.8 seconds and
    // trade too early.
    EXPECT_EQ(Advance(0.9f), 0);
  }
  EXPECT_EQ(_feeding.Balance(), 7);
  EXPECT_EQ(_feeding.MilestoneValue(), 5);
  EXPECT_EQ(Advance(0.2f), 3);
  EXPECT_EQ(Advance(5), 0);
  EXPECT_EQ(_feeding.Balance(), 7);
  EXPECT_EQ(_feeding.MilestoneValue(), 5);

  // The next trade is of new candies only, even if the server has not answered the first.
  EXPECT_EQ(_feeding.Feed(), Result::Fed);
  EXPECT_EQ(Advance(2), 1);
}

TEST_F(FeedingTest, RefusesWhatTheMilestoneOrTheBalanceDoesNotAllow) {
  EXPECT_EQ(_feeding.Feed(), Result::NoCandy);
  SetState(1, Milestone(0, 5));
  EXPECT_EQ(_feeding.Feed(), Result::Fed);
  // The balance is 0, but a candy still waits in the batch, so the answer is Refused. It becomes
  // NoCandy once Advance has handed the batch over.
  EXPECT_EQ(_feeding.Feed(), Result::Refused);
  EXPECT_EQ(Advance(2), 1);
  EXPECT_EQ(_feeding.Feed(), Result::NoCandy);

  SetState(9, Milestone(4, 5));
  EXPECT_EQ(_feeding.Feed(), Result::Fed);
  EXPECT_EQ(_feeding.Feed(), Result::Refused);
  EXPECT_TRUE(_feeding.IsMilestoneFull());
  _feeding.SetState(9, nullptr);
  EXPECT_EQ(_feeding.Feed(), Result::Refused);
}

TEST_F(FeedingTest, KeepsTheBatchWhenTheServersStateChanges) {
  SetState(10, Milestone(0, 20));
  for (int i = 0; i < 4; ++i) _feeding.Feed();
  _feeding.SetBalance(15);
  // The four waiting candies are taken off the new balance: 15 - 4 = 11.
  EXPECT_EQ(_feeding.Balance(), 11);
  SetState(12, Milestone(5, 20));
  EXPECT_EQ(_feeding.Balance(), 8);
  EXPECT_EQ(_feeding.MilestoneValue(), 9);

  // What no longer fits goes back to the player.
  SetState(12, Milestone(17, 20));
  // The milestone has room for 20 - 17 = 3, so the batch shrinks from 4 to 3 and the balance is 12
  // - 3.
  EXPECT_EQ(_feeding.Balance(), 9);
  SetState(2, Milestone(0, 20));
  EXPECT_EQ(_feeding.Balance(), 0);
  EXPECT_EQ(Advance(2), 2);
}

}  // namespace
}  // namespace qs::snowy_adventure
