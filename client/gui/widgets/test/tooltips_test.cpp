/*
 * Tests bubbles and objects that disappear by themselves: tooltips that close after a wait or a
 * touch elsewhere, a component that acts on a time-out, and a lock whose bubble opens on request.
 * Waits are run by stepping the stage, and visibility is read from an animator flag or from the
 * object's activity. The lock tests open a whole view with two locks, because opening one bubble
 * closes the other.
 */
#include <gmock/gmock.h>

#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/root_view.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/widgets/auto_hide_on_time_out.h"
#include "client/gui/widgets/base_auto_close_tooltip.h"
#include "client/gui/widgets/get_more_currency_tooltip.h"
#include "client/gui/widgets/lock_animation_component_view.h"

namespace qs::widgets {
namespace {

constexpr Vector2 kOutsideTooltip{1900, 1060};

bool IsShown(const BasicTooltip& tooltip) { return tooltip.TooltipAnimator->GetBool("IsShown"); }

// Counts how often a trigger is set on the animator.
std::shared_ptr<int> CountTrigger(Animator& animator, const std::string& trigger) {
  // The animator reports no triggers by itself; this makes it raise an event for one, which the
  // listener can count.
  AnimatorScript::Add(AnimatorStimulus::Trigger(trigger), trigger + "Heard");
  // The count is shared, because the listener goes on using it after this function has returned.
  const auto count = std::make_shared<int>();
  animator.AddListener(trigger + "Heard", [count] { ++*count; });
  return count;
}

TEST(Tooltip, HidesThreeSecondsAfterItWasFirstShown) {
  Stage stage;
  auto& tooltip = stage.Open<BaseAutoCloseTooltip>();
  std::string heard;
  tooltip.OnTooltipShown += [&] { heard += "shown "; };
  tooltip.OnTooltipDismissed += [&] { heard += "dismissed "; };

  tooltip.ShowToolTip();
  stage.Wait(2);
  // Showing it again must not restart the wait: at 2.9 seconds it is still visible, at 3.1 it is
  // gone.
  tooltip.ShowToolTip();
  stage.Wait(0.9f);
  EXPECT_TRUE(IsShown(tooltip));
  stage.Wait(0.2f);
  EXPECT_FALSE(IsShown(tooltip));
  // Long enough for a second wait, had the second call begun one, to end and add another
  // dismissal.
  stage.Wait(3);
  EXPECT_EQ(heard, "shown shown dismissed ");
}

TEST(Tooltip, ATouchElsewhereHidesItAndEndsItsWait) {
  Stage stage;
  auto& tooltip = stage.Open<SimpleTooltip>();
  tooltip.ShowToolTip();
  stage.Wait(2);
  stage.TapAt(kOutsideTooltip);
  EXPECT_FALSE(IsShown(tooltip));

  tooltip.ShowToolTip();
  // Had the first wait gone on, it would have ended one second into this one and hidden the
  // tooltip too early.
  stage.Wait(2);
  EXPECT_TRUE(IsShown(tooltip));

  // A disabled tooltip no longer reacts to touches, so the tap leaves it open.
  tooltip.SetEnabled(false);
  stage.TapAt(kOutsideTooltip);
  EXPECT_TRUE(IsShown(tooltip));
}

TEST(Tooltip, GetMoreHidesQuicklyAndTellsOnceHoweverOftenItWasEnabled) {
  Stage stage;
  auto& tooltip = stage.Open<GetMoreCurrencyTooltip>();
  const auto quickHides = CountTrigger(*tooltip.TooltipAnimator, "QuickHide");
  int asked = 0, others = 0;
  tooltip.GetMoreClicked += [&] { ++asked; };
  tooltip.TooltipButton->Clicked += [&] { ++others; };
  // Enabling it again must not attach the click handler twice, or one tap would be told twice. The
  // handler added to the button beforehand is no longer called.
  tooltip.SetEnabled(false);
  tooltip.SetEnabled(true);

  tooltip.ShowToolTip();
  stage.Tap(tooltip.TooltipButton);
  stage.Step();
  EXPECT_FALSE(IsShown(tooltip));
  EXPECT_EQ(*quickHides, 1);
  EXPECT_EQ(asked, 1);
  EXPECT_EQ(others, 0);
}

TEST(AutoHide, DeactivatesFourSecondsAfterEveryActivation) {
  Stage stage;
  auto& hider = stage.Open<AutoHideOnTimeOut>(Growth::Minimal);
  int timeOuts = 0;
  // Adds one only if the object is still active, which proves that the event comes before the
  // deactivation.
  hider.OnTimeOutTriggered += [&] { timeOuts += hider.Owner().IsActive(); };
  for (const int round : {1, 2}) {
    hider.Owner().SetActive(true);
    stage.Wait(3.9f);
    EXPECT_TRUE(hider.Owner().IsActive());
    stage.Wait(0.2f);
    EXPECT_FALSE(hider.Owner().IsActive());
    EXPECT_EQ(timeOuts, round);
  }
}

TEST(AutoHide, MayAnimateOrDestroyInstead) {
  Stage stage;
  // A handle turns false once its object is destroyed, which the last check needs; a plain
  // reference would dangle there.
  const Handle hider = &stage.Open<AutoHideOnTimeOut>();
  const auto fades = CountTrigger(*hider->TriggeredAnimator, "Fade");
  hider->ActionType = AutoHideActionType::None;
  hider->AnimationToTrigger = "Fade";
  hider->SetTimeOutDuration(1);
  // Three times the duration, to show that the time-out triggers the animation once and does not
  // repeat.
  stage.Wait(3);
  EXPECT_TRUE(hider->Owner().IsActive());
  EXPECT_EQ(*fades, 1);

  hider->ActionType = AutoHideActionType::Destroy;
  // The first time-out has already run out, so the new action needs a fresh one.
  hider->StartTimeout();
  stage.Wait(1.1f);
  EXPECT_FALSE(hider);
}

TEST(AutoHide, StandsStillWithTheGameWhileADelayedActivationGoesOn) {
  Stage stage;
  // At time scale zero the time-out stands still, whereas the delayed activation below counts real
  // frame time and still completes.
  stage.Engine().SetTimeScale(0);
  auto& hider = stage.Open<AutoHideOnTimeOut>();
  GameObject& late = stage.Open(R"({"components": [{"type": "DelayActivationComponent", "fields": {"_delay": 1}}]})");
  stage.Step(28);
  EXPECT_FALSE(late.IsActive());
  stage.Step(160);
  EXPECT_TRUE(late.IsActive());
  EXPECT_TRUE(hider.Owner().IsActive());
}

class TwoLocksView final : public views::RootView {
 public:
  Ref<LockAnimationComponentView> First{"_first"};
  Ref<LockAnimationComponentView> Second{"_second"};
  Ref<Button> LockedButton{"_lockedButton"};
};
class TwoLocksPresenter final : public views::BasePresenter<TwoLocksView> {};

class LockIndicator : public testing::Test {
 protected:
  LockIndicator() {
    app::BindSlot(_stage.Container(), "TooltipManager");
    _stage.Presenters().Bind<TwoLocksView, TwoLocksPresenter>();
    // The requested name is ignored, so opening the popup definition below yields the view with
    // two locks. This and the presenter binding must be in place before the view is opened.
    _stage.Bundles().Other = [](std::string_view) { return GrowTemplate<TwoLocksView>(); };
    _view = &_stage.OpenView<TwoLocksView>(views::ViewDefinitions::OrientationChangeConfirmationPopup);
    _lock = _view->First.Get();
    // Only the first lock is opened by the button; the tests open the second one directly.
    _view->LockedButton->Clicked += {_lock, &LockAnimationComponentView::ShowLockedTooltip};
  }

  static bool IsOpen(const LockAnimationComponentView& lock) { return lock.LockedTooltipAnimator->Owner().IsActive(); }

  views::ViewStage _stage;
  // Neither pointer owns anything: both lead into the view that the stage holds.
  TwoLocksView* _view;
  LockAnimationComponentView* _lock;
};

TEST_F(LockIndicator, TheBubbleOutlivesTheTapThatOpensItButNotTheNextOneOrItsTime) {
  int requests = 0;
  _lock->OnShowTooltip += [&] { ++requests; };
  EXPECT_FALSE(IsOpen(*_lock));
  _stage.Tap(_view->LockedButton);
  // The bubble is already open, so this call must not raise a second request.
  _lock->ShowLockedTooltip();
  _stage.Wait(2);
  EXPECT_TRUE(IsOpen(*_lock));
  EXPECT_EQ(requests, 1);
  _stage.TapAt(kOutsideTooltip);
  _stage.Step();
  EXPECT_FALSE(IsOpen(*_lock));

  _stage.Tap(_view->LockedButton);
  // The reopened bubble gets its full time again: still open after 2.8 seconds, closed after 3.2.
  _stage.Wait(2.8f);
  EXPECT_TRUE(IsOpen(*_lock));
  _stage.Wait(0.4f);
  EXPECT_FALSE(IsOpen(*_lock));
}

TEST_F(LockIndicator, AnotherBubblePlaysTheOpenOneOut) {
  _lock->ShowLockedTooltip();
  _view->Second->ShowLockedTooltip();
  // The first bubble is already playing out because the second one opened; closing it again must
  // neither cut that short nor start it over.
  _lock->CloseIfOpened();
  EXPECT_TRUE(IsOpen(*_lock));
  _stage.Step(2);
  EXPECT_FALSE(IsOpen(*_lock));
  EXPECT_TRUE(IsOpen(*_view->Second));
}

TEST_F(LockIndicator, ABubbleThatWasPutAwayWhilePlayingOutOpensAgain) {
  _lock->ShowLockedTooltip();
  _lock->CloseIfOpened();
  // Deactivating the lock interrupts the closing animation, so the lock cannot count on that
  // animation to finish closing the bubble.
  _lock->Owner().SetActive(false);
  _lock->Owner().SetActive(true);
  _stage.Step(2);
  EXPECT_FALSE(IsOpen(*_lock));
  _lock->ShowLockedTooltip();
  EXPECT_TRUE(IsOpen(*_lock));
}

TEST_F(LockIndicator, ABubbleThatWasClosedWhilePutAwayOpensAgain) {
  _lock->ShowLockedTooltip();
  _lock->Owner().SetActive(false);
  // This closes the first bubble while its lock is inactive and cannot play anything out; it must
  // not reappear on activation.
  _view->Second->ShowLockedTooltip();
  _stage.Step(2);
  _lock->Owner().SetActive(true);
  _stage.Step(2);
  EXPECT_FALSE(IsOpen(*_lock));
  _lock->ShowLockedTooltip();
  EXPECT_TRUE(IsOpen(*_lock));
}

TEST_F(LockIndicator, UnlocksAfterLockingAgainAndShowsTheBadgeLast) {
  GameObject& badge = *_lock->UncollectedRewardsNotification;
  std::vector<bool> badgeWhenFinished;
  // Records the badge's state at the moment of the event, when it has to be still hidden.
  _lock->UnlockAnimationFinished += [&] { badgeWhenFinished.push_back(badge.IsActive()); };
  _lock->Lock();
  EXPECT_FALSE(badge.IsActive());
  _stage.Step(2);

  _lock->ShowUnlockAnimation(true);
  // The unlocking does not start at once: the lock first shows as locked and opens in a later
  // frame. A second request in the meantime is refused with an exception.
  EXPECT_TRUE(_lock->LockAnimator->GetBool("Locked"));
  EXPECT_THROW(_lock->ShowUnlockAnimation(false), InvalidOperationException);
  _stage.Step(3);
  EXPECT_FALSE(_lock->LockAnimator->GetBool("Locked"));
  EXPECT_THAT(badgeWhenFinished, testing::ElementsAre(false));
  EXPECT_TRUE(badge.IsActive());
}

TEST_F(LockIndicator, TheMessageTakesArguments) {
  utils::ApplicationFacade::Initialize({.LocalizationManager = localisation::MakeTexts({{"NEED", "{0} more"}})});
  _lock->LockedTooltipMessage->TranslationKey = "NEED";
  // The argument is given before the bubble opens and still has to be there when it does; 7 fills
  // {0}.
  _lock->SetLockedTooltipMessage({7});
  _lock->ShowLockedTooltip();
  EXPECT_EQ(_stage.TextOf(_lock->LockedTooltipMessage), "7 more");
}

}  // namespace
}  // namespace qs::widgets
