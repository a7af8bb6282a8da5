/*
 * Keeps three on-screen countdowns going on one inherited field, the seconds left.
 * SetTimeRemaining sets it, OnUpdate takes off the seconds that have passed and rewrites the text,
 * and a return from the background takes off the time spent there. They differ at zero: TimerView
 * just stops, DailyRewardTimerView switches to the ready gift and its button, and
 * ResetSceneTimerView raises its popup event once per run.
 */
#include "client/features/minigames/snowy_adventure/ui/timer_views.h"

#include <utility>

#include "base/text.h"
#include "client/core/utils/timing/timer.h"
#include "client/features/liveops/runtime/event_texts.h"
#include "client/features/minigames/same_end.h"
#include "engine/scene/game_object.h"

namespace qs::snowy_adventure {
namespace {

// Of the gift.
constexpr AnimatorHash kTap = "tap";
constexpr AnimatorHash kReady = "ready";
constexpr AnimatorHash kReset = "reset";

}  // namespace

void Countdown::OnApplicationPause(bool paused) {
  if (paused) {
    _pausedAt = DateTime::UtcNow();
  } else if (const auto since = std::exchange(_pausedAt, std::nullopt)) {
    // With 100 seconds left, a pause of 30 leaves 70. The result can fall below zero, so the code
    // that reads it compares with <= 0 or > 0.
    _timeRemaining -= static_cast<float>((DateTime::UtcNow() - *since).TotalSeconds());
  }
}

void Countdown::Start(float seconds) {
  if (!minigames::IsSameEnd(_timeRemaining, seconds)) _timeRemaining = seconds;
}

void Countdown::CountDown(float seconds) {
  _timeRemaining -= seconds;
  TimerText->SetText(ToLower(liveops::CountdownText(_timeRemaining)));
}

void TimerView::SetTimeRemaining(float seconds) {
  Start(seconds);
  // Zero seconds take nothing off, but write the text at once instead of on the next frame.
  OnUpdate(0);
}

void TimerView::OnUpdate(float seconds) {
  if (_timeRemaining > 0) CountDown(seconds);
}

void CountdownWithBubble::ShowBubble() {
  Bubble->SetActive(true);
  CloseBubbleLater();
}

void CountdownWithBubble::CloseBubble() { Bubble->SetActive(false); }

void CountdownWithBubble::CloseBubbleLater() {
  utils::SetTimeout(*this, {this, &CountdownWithBubble::CloseBubble}, BubbleAnimationDuration);
}

void DailyRewardTimerView::OnCreated() {
  CollectDailyRewardButton->Clicked += {this, [this] {
                                          GiftAnimator->SetInteger(kTap, 1);
                                          PlayGiftResetAnimation();
                                          // Blocks a second tap. This class does not enable the
                                          // button again by itself.
                                          ToggleDailyRewardButton(false);
                                          CollectDailyRewardButtonPressed();
                                        }};
}

void DailyRewardTimerView::SetTimeRemaining(std::optional<std::int64_t> seconds) {
  Start(static_cast<float>(seconds.value_or(0)));
  if (Bubble->IsActive()) CloseBubbleLater();
}

void DailyRewardTimerView::OnUpdate(float seconds) {
  const bool isReady = _timeRemaining <= 0;
  // An empty _isReady differs from both true and false, so the first frame and the one after
  // ResetGift set up the whole look.
  if (_isReady != isReady) ShowReady(isReady);
  if (!isReady) CountDown(seconds);
}

void DailyRewardTimerView::ShowReady(bool isReady) {
  _isReady = isReady;
  if (!isReady) GiftAnimator->SetInteger(kTap, 0);
  GiftAnimator->SetInteger(kReset, isReady ? 0 : 1);
  GiftAnimator->SetInteger(kReady, isReady ? 1 : 0);
  CollectDailyRewardButton->Owner().SetActive(isReady);
  RewardReadyText->Owner().SetActive(isReady);
  TimerText->Owner().SetActive(!isReady);
}

void DailyRewardTimerView::PlayGiftResetAnimation() {
  utils::SetTimeout(*this, {this, &DailyRewardTimerView::ResetGift}, TapAnimationDuration);
}

void DailyRewardTimerView::ResetGift() {
  for (const AnimatorHash each : {kTap, kReady, kReset}) GiftAnimator->SetInteger(each, 0);
  _isReady.reset();  // the next frame shows it again
  CloseBubble();
}

void DailyRewardTimerView::ToggleDailyRewardButton(bool isEnabled) {
  CollectDailyRewardButton->Interactable = isEnabled;
}

void ResetSceneTimerView::SetTimeRemaining(std::int64_t seconds, bool isReadyForReset) {
  // Follows each answer exactly, because the stage is reset at its end.
  _timeRemaining = isReadyForReset ? 0 : static_cast<float>(seconds);
  if (isReadyForReset) {
    // Stops the timer first, or OnUpdate would raise the popup a second time.
    _timerIsRunning = false;
    return ShowResetScenePopup();
  }
  // Zero does not start the timer. If it runs already, OnUpdate(0) ends it at once.
  if (seconds > 0) _timerIsRunning = true;
  OnUpdate(0);
}

void ResetSceneTimerView::OnUpdate(float seconds) {
  if (!_timerIsRunning) return;
  if (_timeRemaining > 0) return CountDown(seconds);
  _timeRemaining = 0;
  // Cleared before the event, so that a listener can start the timer anew.
  _timerIsRunning = false;
  ShowResetScenePopup();
}

}  // namespace qs::snowy_adventure
