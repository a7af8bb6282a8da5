/*
 * Drives the three timer views on a test stage whose clock the tests move. They cover the
 * countdown text, the moments at which a timer counts as too late or ended, and the events that
 * the buttons and timeouts raise. Time passes either in frames, with Wait, or in one jump while
 * the engine is paused.
 */
#include "client/features/minigames/snowy_adventure/ui/timer_views.h"

#include <gtest/gtest.h>

#include "engine/testing/stage.h"
#include "engine/testing/test_clock.h"

namespace qs::snowy_adventure {
namespace {

class TimerViewsTest : public testing::Test {
 protected:
  // The clock moves while no frame runs. The single step afterwards gives the view its one chance
  // to catch up.
  void StayInBackground(float seconds) {
    _stage.Engine().Pause(true);
    _stage.Clock().Advance(TimeSpan::FromSeconds(seconds));
    _stage.Engine().Pause(false);
    _stage.Step();
  }

  Stage _stage;
};

TEST_F(TimerViewsTest, TellsWhenTheEventIsAboutToEnd) {
  auto& timer = _stage.Open<TimerView>();
  // A timer without a time counts as too late until it gets one.
  EXPECT_TRUE(timer.IsTooLate());
  timer.SetTimeRemaining(100);
  // The text is a second ahead of the whole seconds left, so 100 is shown as 101.
  EXPECT_EQ(timer.TimerText->GetText(), "01m:41s");
  StayInBackground(60);
  EXPECT_EQ(timer.TimerText->GetText(), "00m:40s");
  EXPECT_FALSE(timer.IsTooLate());
  _stage.Wait(30.5f);
  // About 9.5 seconds are left: too late to start something, but not yet the end. That comes
  // shortly before zero, as the check at about 1.5 seconds shows.
  EXPECT_TRUE(timer.IsTooLate());
  EXPECT_FALSE(timer.HasEnded());
  _stage.Wait(8);
  EXPECT_TRUE(timer.HasEnded());
}

TEST_F(TimerViewsTest, DoesNotStepBackUpWithAnAnswerOfTheServer) {
  auto& timer = _stage.Open<TimerView>();
  timer.SetTimeRemaining(100);
  _stage.Wait(3.5f);
  const std::string shown = timer.TimerText->GetText();
  timer.SetTimeRemaining(98);
  // About 96.5 seconds are left here, so 98 is a small step up and is ignored. A lower time, or
  // one that is much higher, is taken over.
  EXPECT_EQ(timer.TimerText->GetText(), shown);
  timer.SetTimeRemaining(90);
  EXPECT_EQ(timer.TimerText->GetText(), "01m:31s");
  timer.SetTimeRemaining(200);
  EXPECT_EQ(timer.TimerText->GetText(), "03m:21s") << "the event lasts longer now";
}

TEST_F(TimerViewsTest, OffersTheDailyRewardWhenItIsReady) {
  auto& timer = _stage.Open<DailyRewardTimerView>();
  int collected = 0;
  timer.CollectDailyRewardButtonPressed += [&] { ++collected; };
  timer.SetTimeRemaining(5);
  _stage.Step();
  EXPECT_FALSE(_stage.CanTap(timer.CollectDailyRewardButton));
  EXPECT_EQ(timer.GiftAnimator->GetInteger("reset"), 1);
  _stage.Wait(5);
  EXPECT_EQ(timer.GiftAnimator->GetInteger("ready"), 1);

  _stage.Tap(timer.CollectDailyRewardButton);
  EXPECT_EQ(collected, 1);
  // The button goes off with the tap, before any answer, so a second tap can't collect again.
  EXPECT_FALSE(_stage.CanTap(timer.CollectDailyRewardButton));
  EXPECT_EQ(timer.GiftAnimator->GetInteger("tap"), 1);
  timer.SetTimeRemaining(100);
  _stage.Wait(2);
  EXPECT_EQ(timer.GiftAnimator->GetInteger("tap"), 0);
  EXPECT_EQ(timer.GiftAnimator->GetInteger("reset"), 1);

  // A timer that was never started shows the reward too.
  timer.ToggleDailyRewardButton(true);
  timer.SetTimeRemaining({});
  _stage.Step();
  EXPECT_TRUE(_stage.CanTap(timer.CollectDailyRewardButton));
}

TEST_F(TimerViewsTest, AsksOnceForTheResetOfTheStage) {
  auto& timer = _stage.Open<ResetSceneTimerView>();
  int asked = 0;
  timer.ShowResetScenePopup += [&] { ++asked; };
  timer.SetTimeRemaining(0, false);
  _stage.Wait(1);
  // A time that starts at 0 has not run out on screen, so it asks nothing unless the second
  // argument is true.
  EXPECT_EQ(asked, 0);

  timer.SetTimeRemaining(30, false);
  _stage.Wait(22);
  // With 8 seconds left, this timer is not too late yet, although the event's timer would be close
  // to its end.
  EXPECT_FALSE(timer.IsTooLate());
  EXPECT_EQ(asked, 0);
  _stage.Wait(10);
  EXPECT_TRUE(timer.IsTooLate());
  EXPECT_EQ(asked, 1);
  timer.SetTimeRemaining(0, true);
  EXPECT_EQ(asked, 2);

  timer.SetTimeRemaining(30, false);
  StayInBackground(31);
  // The time ran out between two frames, and the question must still come, once.
  EXPECT_EQ(asked, 3);
}

TEST_F(TimerViewsTest, HidesItsBubbleAfterAWhile) {
  auto& timer = _stage.Open<ResetSceneTimerView>();
  timer.ShowBubble();
  EXPECT_TRUE(timer.Bubble->IsActive());
  _stage.Wait(4);
  EXPECT_FALSE(timer.Bubble->IsActive());
}

}  // namespace
}  // namespace qs::snowy_adventure
