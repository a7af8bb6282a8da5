/*
 * Tests the event button on its own, with one event and one opened view. The tests change the
 * event, let the view know through ProcessUpdate, UpdateTime or the balance's own properties, and
 * then read texts, bar and animator. Gains need stage time before they show, because they are
 * animated, while losses are expected at once.
 */
#include "client/features/liveops/panels/ui/live_ops_event_view.h"
#include "engine/engine.h"
#include "engine/scene/game_object.h"
#include "engine/testing/stage.h"

namespace qs::liveops {
namespace {

// A button without a screen. Its animator has no controller, so it follows the script of the button's class.
class EventButtonTest : public testing::Test {
 protected:
  EventButtonTest() {
    _event->InternalName = "lagoon";
    _event->EndDate = _now + TimeSpan::FromSeconds(90);
    _event->Progress.Enabled = _event->Balance.Enabled = true;
    _event->Progress.Percent = 20;
    // Has to follow the line that enables the balance, since SynchronizeDisplayAmount does nothing
    // while it is disabled.
    SetBalance(10);
    _view.BalanceIncreased += [this](const auto&) { ++_increases; };
  }

  void Configure() { _view.ConfigureEvent(_event, _now); }
  // Moves the server's and the displayed amount together. The button follows the balance without a
  // call to ProcessUpdate, unlike the progress, whose fields are plain data.
  void SetBalance(std::int64_t balance) {
    _event->Balance.ServerAmount.Set(balance);
    _event->Balance.SynchronizeDisplayAmount();
  }
  void SetProgress(float percent, bool resets = false) {
    _event->Progress.Percent = percent;
    _event->Progress.ResetOnCompletion = resets;
    _view.ProcessUpdate();
  }
  float Bar() { return _view.EventProgress->Progress(); }
  std::string Balance() { return _view.BalanceText->GetText(); }
  Animator& ButtonAnimator() { return *_view.ButtonAnimator; }

  const DateTime _now = DateTime::kMin + TimeSpan::FromDays(1);
  Stage _stage;
  // Opened from the stage, which must therefore be declared before it.
  LiveOpsEventView& _view = _stage.Open<LiveOpsEventView>();
  const std::shared_ptr<LiveOpsActiveEvent> _event = std::make_shared<LiveOpsActiveEvent>();
  int _increases = 0;
};

TEST_F(EventButtonTest, AnimatesGainsOneAfterTheOther) {
  Configure();
  EXPECT_FLOAT_EQ(Bar(), 0.2f);
  EXPECT_EQ(Balance(), "10");

  SetProgress(60);
  SetBalance(13);
  SetBalance(15);  // in the same frame
  // The bar is then about halfway from 0.2 to 0.6.
  _stage.Wait(0.45f);
  EXPECT_NEAR(Bar(), 0.4f, 0.05f);
  EXPECT_TRUE(ButtonAnimator().GetBool("IsProgressing"));
  EXPECT_EQ(Balance(), "10") << "the balance comes after the progress";
  _stage.Wait(2);
  EXPECT_EQ(Balance(), "15");
  EXPECT_FLOAT_EQ(Bar(), 0.6f);
  EXPECT_FALSE(ButtonAnimator().GetBool("IsProgressing"));
  // The steps to 13 and 15 are merged into one gain of 5 counted from 10, so BalanceIncreased is
  // raised once.
  EXPECT_EQ(_view.BalanceUpdateText->GetText(), "5");
  EXPECT_EQ(_view.BalanceOldText->GetText(), "10");
  EXPECT_EQ(_increases, 1);

  // Falling values appear without any wait and do not count as an increase.
  SetBalance(4);
  SetProgress(30);
  EXPECT_EQ(Balance(), "4");
  EXPECT_FLOAT_EQ(Bar(), 0.3f);
  EXPECT_EQ(_increases, 1);
}

TEST_F(EventButtonTest, EmptiesAFullBarOnce) {
  Configure();
  SetProgress(100, true);
  _stage.Wait(1);
  // The bar must be seen full before it goes back to 0.
  EXPECT_FLOAT_EQ(Bar(), 1);
  _stage.Wait(1);
  EXPECT_FLOAT_EQ(Bar(), 0);
  // Still 100, but no longer marked to reset. Filling the bar again would repeat a lap that has
  // already been shown.
  SetProgress(100);
  _stage.Wait(2);
  EXPECT_FLOAT_EQ(Bar(), 0) << "the next lap has not begun";
  SetProgress(50);
  _stage.Wait(2);
  EXPECT_FLOAT_EQ(Bar(), 0.5f);
}

TEST_F(EventButtonTest, GoesOnWithoutAnAnimationThatNeverEnds) {
  Configure();
  // A disabled animator never finishes the progress animation that the balance waits for. The
  // button has to give up waiting by itself: not yet after 1.9 seconds, but within 7.9.
  ButtonAnimator().SetEnabled(false);
  SetProgress(60);
  SetBalance(15);
  _stage.Wait(1.9f);
  EXPECT_EQ(Balance(), "10");
  _stage.Wait(6);
  EXPECT_FLOAT_EQ(Bar(), 0.6f);
  EXPECT_EQ(Balance(), "15");
}

TEST_F(EventButtonTest, ShowsWhatTheEventHas) {
  // The state adds 1 for progress and 2 for a balance. A full balance takes the progress away, so
  // having both gives 3, or 2 when full, and progress alone drops from 1 to 0.
  const struct {
    bool HasProgress, HasBalance, IsFull;
    int State;
  } cases[] = {{false, false, false, 0}, {true, false, false, 1}, {false, true, false, 2},
               {true, true, false, 3},   {true, true, true, 2},   {true, false, true, 0}};
  for (const auto& each : cases) {
    _event->Progress.Enabled = each.HasProgress;
    _event->Balance.Enabled = each.HasBalance;
    _event->Balance.HasReachedMaxLimit = each.IsFull;
    auto& button = _stage.Open<LiveOpsEventView>();
    button.ConfigureEvent(_event, _now);
    EXPECT_EQ(button.ButtonAnimator->GetInteger("ProgressBalanceState"), each.State);
  }

  Configure();
  EXPECT_FALSE(_view.RewardsPanel->IsActive());
  // Either count is enough to show the panel: first 2 unseen with none uncollected, then none
  // unseen with 1 uncollected.
  _event->UnseenCollectibles = 2;
  _view.ProcessUpdate();
  EXPECT_TRUE(_view.RewardsPanel->IsActive());
  _event->UnseenCollectibles = 0;
  _event->UncollectedRewards = 1;
  _view.ProcessUpdate();
  EXPECT_TRUE(_view.RewardsPanel->IsActive());
}

TEST_F(EventButtonTest, CannotBePressedAfterItsEvent) {
  std::string pressed;
  _view.Pressed += [&](const auto& event) { pressed += event->InternalName; };
  Configure();
  _view.EventButton->Click();
  EXPECT_EQ(pressed, "lagoon");
  EXPECT_EQ(_stage.TextOf(_view.EventTimer), "00:01:30");
  _view.ChangeEnabledState(false);
  EXPECT_FALSE(_view.EventButton->IsInteractable());
  // Enabled again, so that the next check fails to press only because of the time.
  _view.ChangeEnabledState(true);

  // The exact moment of the end already counts as over.
  _view.UpdateTime(*_event->EndDate);
  EXPECT_FALSE(_view.EventButton->IsInteractable());
  EXPECT_EQ(ButtonAnimator().GetInteger("MainState"), 3);
  // A later end date brings the same button back to life, with its main state going from 3 to 0.
  _event->EndDate = _now + TimeSpan::FromSeconds(60);
  _view.UpdateTime(_now);
  _view.ProcessUpdate();
  EXPECT_TRUE(_view.EventButton->IsInteractable());
  EXPECT_EQ(ButtonAnimator().GetInteger("MainState"), 0);

  _event->EndDate.reset();
  auto& endless = _stage.Open<LiveOpsEventView>();
  endless.ConfigureEvent(_event, _now);
  EXPECT_TRUE(endless.ButtonAnimator->GetBool("IsEndless"));
  // This internal name switches on an animator flag of its own, and ProcessUpdate is enough to
  // notice the new name.
  _event->InternalName = "l38a_coinzappy";
  endless.ProcessUpdate();
  EXPECT_TRUE(endless.ButtonAnimator->GetBool("ShowZappy365"));
}

}  // namespace
}  // namespace qs::liveops
