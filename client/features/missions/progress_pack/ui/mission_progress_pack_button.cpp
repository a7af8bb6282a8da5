/*
 * Shows a pack's progress, time and availability on one button, and animates the bar when progress
 * grows. Configure stores a model and passes its parts to the progress, time and appearance
 * updates. AnimateProgressTo decides whether a value is shown at once or filled in, and
 * _currentProgressTarget remembers where the bar is heading. Completing an objective starts a
 * longer sequence, during which ordinary progress updates are held back until it ends or the
 * object is disabled.
 */
#include "client/features/missions/progress_pack/ui/mission_progress_pack_button.h"

#include <utility>

#include "client/gui/views/transition_animation_utility.h"
#include "engine/engine.h"
#include "engine/scene/game_object.h"

namespace qs::missions {
namespace {

// These names and numbers have to match the parameters of the button's animator.
constexpr const char* kMainState = "MainState";
constexpr int kIdle = 0;
constexpr int kExpired = 3;
constexpr const char* kProgressBalanceState = "ProgressBalanceState";
constexpr int kJustProgress = 1;
constexpr const char* kIsProgressing = "IsProgressing";
constexpr const char* kIsEndless = "IsEndless";
constexpr const char* kProgressUpdated = "ProgressUpdated";
constexpr const char* kAddProgressFinished = "AddProgressFinished";

}  // namespace

void MissionProgressPackButton::OnCreated() {
  _transition = Make<views::TransitionAnimationUtility>(*ButtonAnimator);
  // Cannot be pressed until UpdateAppearance finds a model.
  PressButton->Interactable = false;
  PressButton->Clicked += {this, [this] { Clicked(); }};
}

void MissionProgressPackButton::Configure(const MissionProgressPackViewModel& model) {
  // Stored first, because the updates below read it and UpdateTime returns early without it.
  _model = model;
  UpdateProgress();
  UpdateTime(model.TimeLeft);
  UpdateAppearance();
}

void MissionProgressPackButton::UpdateTime(TimeSpan timeLeft) {
  if (!_model) return;
  ButtonAnimator->SetBool(kIsEndless, false);
  _timeLeft = timeLeft;
  // A time of exactly zero already counts as expired.
  if (timeLeft <= TimeSpan()) UpdateAppearance();
  Timer->SetTime(timeLeft);
}

void MissionProgressPackButton::ChangeEnabledState(bool isEnabled) {
  _isEnabled = isEnabled;
  UpdateAppearance();
}

void MissionProgressPackButton::UpdateAppearance() {
  DisabledPanel->SetActive(!_model);
  const bool isExpired = _timeLeft && *_timeLeft <= TimeSpan();
  PressButton->Interactable = _model && !isExpired && _isEnabled;
  if (_model) ButtonAnimator->SetInteger(kMainState, isExpired ? kExpired : kIdle);
}

// While the bar celebrates a completed objective, does nothing: ProcessCompleteProgressUpdate calls it at the end.
void MissionProgressPackButton::UpdateProgress() {
  if (_isCompleteAnimationActive) return;
  ButtonAnimator->SetInteger(kProgressBalanceState, kJustProgress);
  // The model counts in percent and the bar from 0 to 1, so 20 becomes 0.2.
  AnimateProgressTo(_model->ProgressPercent / 100);
}

void MissionProgressPackButton::AnimateProgressTo(float target) {
  // The exchange comes first in the condition, so the first value uses up the flag even while the
  // object is not live.
  if (std::exchange(_isFirstLoad, false) || !IsLive()) return ShowProgress(target);
  if (target == _currentProgressTarget) return;
  // Losses are not animated: with the bar at 0.8, a target of 0.1 is shown at once.
  if (Bar->Progress() >= target) return ShowProgress(target);
  if (_transition->IsActive()) {
    if (target <= _currentProgressTarget) return;
    // A higher target replaces the running one. If the bar is at 0.4 on its way to 0.6 and 0.8
    // arrives, it goes on from 0.4.
    _transition->Dispose();
  }
  _currentProgressTarget = target;
  ButtonAnimator->SetBool(kIsProgressing, true);
  StopRoutine(_progress);
  _progress = StartRoutine(StartAnimateProgress(Bar->Progress(), target));
  _transition->SetTrigger(kProgressUpdated, utils::AnimatorProperty(kAddProgressFinished));
  // The old timeout has to stop, or it would dispose of the transition just started.
  StopRoutine(_timeout);
  _timeout = StartRoutine(AbandonTransition());
}

void MissionProgressPackButton::ShowProgress(float progress) {
  // A fill still running would overwrite the bar on its next frame.
  StopRoutine(_progress);
  ButtonAnimator->SetBool(kIsProgressing, false);
  Bar->SetProgress(progress);
  _currentProgressTarget = progress;
}

Routine MissionProgressPackButton::StartAnimateProgress(float from, float to) {
  for (float elapsed = 0; elapsed < UpdateProgressDuration; elapsed += Engine::Current().Time().Delta) {
    Bar->SetProgress(from + elapsed / UpdateProgressDuration * (to - from));
    co_yield Wait::NextFrame();
  }
  // The loop ends once the duration has passed, usually short of the exact target, so it is set
  // here.
  Bar->SetProgress(to);
  co_yield Wait::ForSeconds(CompleteProgressDelay);
  ButtonAnimator->SetBool(kIsProgressing, false);
}

Routine MissionProgressPackButton::AbandonTransition() {
  co_yield Wait::ForSeconds(ProgressAnimationTimeout);
  _transition->Dispose();
}

void MissionProgressPackButton::ProcessUpdateOnComplete(float nextPercent) {
  if (!_model) return;
  // The sequence reads this at its end, and a Configure in the meantime replaces it with newer
  // progress.
  _model->ProgressPercent = nextPercent;
  StopRoutine(_completion);
  StopRoutine(_progress);
  _isCompleteAnimationActive = IsLive();
  if (IsLive()) {
    _completion = StartRoutine(ProcessCompleteProgressUpdate());
  } else {
    UpdateProgress();
  }
  UpdateAppearance();
}

Routine MissionProgressPackButton::ProcessCompleteProgressUpdate() {
  ButtonAnimator->SetTrigger(kProgressUpdated);
  ButtonAnimator->SetBool(kIsProgressing, true);
  _currentProgressTarget = 1;
  _progress = StartRoutine(StartAnimateProgress(Bar->Progress(), 1));
  // The fill includes its closing delay, so the full bar stays visible for a moment before it is
  // emptied.
  co_yield Wait::ForRoutine(_progress);
  // At 100 the bar stays full, and the UpdateProgress below finds its target already reached.
  if (_model->ProgressPercent < 100) {
    Bar->SetProgress(0);
    _currentProgressTarget = 0;
    co_yield Wait::ForSeconds(ProgressSwitchDuration);
  }
  // Cleared first, or UpdateProgress would return without doing anything.
  _isCompleteAnimationActive = false;
  UpdateProgress();
}

// Disabling the object stops its routines halfway, so show the latest progress now.
void MissionProgressPackButton::OnDisabled() {
  _isCompleteAnimationActive = false;
  if (_model && Bar && ButtonAnimator) UpdateProgress();
}

}  // namespace qs::missions
