/*
 * Turns the event's state into texts, bars and buttons, and taps into fed candies. SetState hands
 * the counts to _feeding and the stage to the milestone manager. A tap goes through Feed, which
 * throws a candy; its landing moves the milestone bar, while OnUpdate waits for a pause and then
 * raises TradeCandies for the whole batch. Feeding and landing are counted apart, so the balance
 * falls at the tap and the bar rises later.
 */
#include "client/features/minigames/snowy_adventure/ui/overlay_view.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "base/format.h"
#include "client/core/utils/timing/timer.h"
#include "client/features/liveops/runtime/event_texts.h"
#include "engine/motion/rect_tweens.h"
#include "engine/motion/sequence.h"
#include "engine/scene/game_object.h"

namespace qs::snowy_adventure {

void MissionGoalView::SetLimitReached(bool isReached) {
  GoalTextObject->SetActive(!isReached);
  LimitTextObject->SetActive(isReached);
}

// With the default settings it grows to 1.3 in 0.375 seconds and shrinks back to 1 in the same
// time.
void CandyAnimationView::OnStart() {
  const float half = MoveDuration / 2;
  Sequence::Create()
      .Append(TweenScale(Rect(), ScaleFactor, half).SetEase(Easing::InQuad))
      .Append(TweenScale(Rect(), 1, half));
}

void CandyAnimationView::OnUpdate(float seconds) {
  _seconds += seconds;
  const float share = _seconds / MoveDuration;
  const float angle = 2 * std::numbers::pi_v<float> * share;
  const Vector3 line =
      Lerp(StartPosition->Rect().Position(), EndPosition->Rect().Position(), std::clamp(share, 0.0f, 1.0f));
  // One full turn takes MoveDuration. With amplitudes 3 and 10, the offset is (3, 0) at the start,
  // (0, 10) after a quarter and (-3, 0) halfway. Only the line is clamped: a candy that exists
  // longer goes on circling around its end.
  Rect().SetPosition(line + Vector3{WaveAmplitudeX * std::cos(angle), WaveAmplitudeY * std::sin(angle), 0});
}

void SnowyAdventureOverlayView::OnCreated() {
  FeedButton->Clicked += {this, &SnowyAdventureOverlayView::Feed};
  Milestones->WheelButton->Clicked += {this, &SnowyAdventureOverlayView::ShowWheel};
  for (const auto& each : Milestones->ButtonConfigs) {
    each->MilestoneButton->Clicked += {this, [this, milestone = *each->ButtonIndex] {
                                         // A milestone's bubble and the timers' bubbles exclude
                                         // each other, so opening one closes the others.
                                         Manager->ShowReward(milestone);
                                         CloseTimersBubbles();
                                       }};
  }
  DailyRewardTimer->CollectDailyRewardButtonPressed += {this, [this] { ResetSceneTimer->CloseBubble(); }};
  Manager->MilestoneEntered += {this, &SnowyAdventureOverlayView::PlayMilestoneAnimation};
}

void SnowyAdventureOverlayView::SetState(const HomeState& state) {
  EventTimer->SetTimeRemaining(static_cast<float>(state.TimeRemaining));
  DailyRewardTimer->SetTimeRemaining(state.DailyRewardTimeRemaining);

  const auto current = static_cast<double>(state.CurrentProgressBarValue);
  const auto most = static_cast<double>(state.MaxProgressBarValue);
  // Fractions are cut off, so 199 of 200 shows 99%, and 100% does not appear early. A maximum of 0
  // gives 0% instead of a division by zero. The bar uses the same whole percent and agrees with
  // the text.
  const int percent = most > 0 ? static_cast<int>(std::clamp(current / most, 0.0, 1.0) * 100) : 0;
  ProgressBar->SetProgress(static_cast<float>(percent) / 100);
  ProgressBarText->SetText(Format("{0}%", percent));
  MissionGoal->SetText(liveops::StyledAmountText(state.MaxProgressBarValue));
  _stageCounter = Format("STAGE {0}/{1}", state.Stage.StageNumber, state.Stage.StageCount);

  const MilestoneConfig* open = state.Stage.OpenMilestone();
  _openMilestone = open ? std::optional(*open) : std::nullopt;
  _maxLimitCandy = state.MaxLimitCandy;
  // The limit and _feeding have to be set before ShowBalance, which reads both.
  _feeding.SetState(state.CandyQuantity, open);
  ShowBalance();

  // Changed in a copy, since the state is const: the open milestone takes the value that _feeding
  // keeps, the same one that landing candies report to the manager.
  StageConfig stage = state.Stage;
  if (open) stage.Milestones[open->Index].CurrentValue = _feeding.MilestoneValue();
  Manager->SetStage(stage);
  // This can open a popup, which needs all of the above.
  ResetSceneTimer->SetTimeRemaining(state.Stage.TimeRemainingBeforeReset, state.Stage.IsResettable);
}

void SnowyAdventureOverlayView::SetCandyBalance(std::int64_t quantity) {
  _feeding.SetBalance(quantity);
  ShowBalance();
}

void SnowyAdventureOverlayView::ShowBalance() {
  CandyBalanceText->SetText(Format("{0}", _feeding.Balance()));
  MissionGoal->SetLimitReached(IsCandyLimitReached(_feeding.Balance(), _maxLimitCandy));
}

void SnowyAdventureOverlayView::ShowStageCounter() { StageCounterText->SetText(_stageCounter); }

void SnowyAdventureOverlayView::SetButtonsEnabled(bool areEnabled) {
  for (Button* each : {&*CloseButton, &*ShopButton, &*InfoButton, &*Milestones->WheelButton}) {
    each->Interactable = areEnabled;
  }
  DailyRewardTimer->ToggleDailyRewardButton(areEnabled);
  // Enabling is the only change made here; Feed and OnUpdate switch this button off themselves.
  if (areEnabled) FeedButton->Interactable = true;
}

void SnowyAdventureOverlayView::ShowTimersBubbles() {
  DailyRewardTimer->ShowBubble();
  ResetSceneTimer->ShowBubble();
}

void SnowyAdventureOverlayView::CloseTimersBubbles() {
  DailyRewardTimer->CloseBubble();
  ResetSceneTimer->CloseBubble();
}

// The other buttons only stop working while a candy waits to be traded: the answer enables them again.
void SnowyAdventureOverlayView::Feed() {
  if (EventTimer->IsTooLate()) return ShowEndedPopup();
  if (ResetSceneTimer->IsTooLate()) return;  // the stage has to start again first
  switch (_feeding.Feed()) {
    case Feeding::Result::Fed:
      DisableAllButtons();
      // After the last candy the button stays off until EnableAllButtons, so a further tap does
      // not bring up the warning while the trade is still due.
      if (_feeding.Balance() == 0) FeedButton->Interactable = false;
      CloseTimersBubbles();
      ShowBalance();
      ThrowCandy();
      break;
    case Feeding::Result::Refused:
      FeedButton->Interactable = false;
      break;
    case Feeding::Result::NoCandy:
      ShowWarningPopup();
      break;
  }
}

void SnowyAdventureOverlayView::ThrowCandy() {
  auto& candy = Candy->Animation.Create(&Owner());
  candy.SetActive(true);
  // Every candy has its own timer and handle, so several can fly at once. MilestoneValue is read
  // at the landing, not at the throw, and so includes candies thrown in the meantime.
  const auto land = [this, candy = Handle(&candy)] {
    Destroy(*candy);
    Manager->Feed(_feeding.MilestoneValue());
  };
  utils::SetTimeout(*this, {this, land}, Candy->Duration);
  CandyThrown();
}

void SnowyAdventureOverlayView::OnUpdate(float seconds) {
  const int candies = _feeding.Advance(seconds, TimeToFeed);
  if (candies == 0) return;
  FeedButton->Interactable = false;
  // Read before TradeCandies, whose handlers could replace the state of _feeding through SetState.
  const bool isFull = _feeding.IsMilestoneFull();
  TradeCandies(candies);
  if (isFull && _openMilestone) PlayMilestoneAnimation(_openMilestone->Index, true);
}

// Reached both from a bar that fills during the opening and from a milestone that the player has
// just filled. The animator is always updated, but MilestoneAnimationFinished follows only for a
// due reward, and not while the open milestone is the wheel's.
void SnowyAdventureOverlayView::PlayMilestoneAnimation(int milestone, bool hasReward) {
  Milestones->ButtonAnimator->SetInteger("progress", milestone);
  if (!hasReward || (_openMilestone && _openMilestone->IsWheel)) return;
  utils::SetTimeout(*this, {this, [this] { MilestoneAnimationFinished(); }}, AnimationDuration);
}

void SnowyAdventureOverlayView::ShowWheel() {
  WheelShown();
  CloseTimersBubbles();
  Manager->ShowWheel();
}

}  // namespace qs::snowy_adventure

// The candy template is held as a plain GameObject, so no field of the overlay names this
// component type; the explicit instantiation does.
template class qs::KnownComponent<qs::snowy_adventure::CandyAnimationView>;
