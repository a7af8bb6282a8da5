/*
 * Drives one event button: its look, its countdown and the animations of gains. ConfigureEvent
 * sets the event and must come before ProcessUpdate, which reads it. ProcessUpdate refreshes the
 * look at once but queues the gains behind the run before, so that progress and then balance play
 * one after the other. Play gives each animation a deadline and reports whether it was met; a late
 * progress animation leaves the balance for a later run.
 */
#include "client/features/liveops/panels/ui/live_ops_event_view.h"

#include <string>
#include <utility>

#include "client/features/zarnel/zappy/zappy_event.h"
#include "client/gui/views/transition_animation_utility.h"
#include "engine/engine.h"
#include "engine/motion/animator_script.h"
#include "engine/scene/game_object.h"
#include "engine/waits.h"

template class qs::KnownComponent<qs::liveops::LiveOpsEventView>;

namespace qs::liveops {
namespace {

constexpr const char* kMainState = "MainState";
constexpr int kIdle = 0;
constexpr int kExpired = 3;
constexpr const char* kProgressBalanceState = "ProgressBalanceState";
constexpr int kHasProgress = 1;  // the state is the sum of these two
constexpr int kHasBalance = 2;
constexpr const char* kIsProgressing = "IsProgressing";
constexpr const char* kIsEndless = "IsEndless";
constexpr const char* kProgressUpdated = "ProgressUpdated";
constexpr const char* kAddProgressFinished = "AddProgressFinished";
constexpr const char* kBalanceUpdated = "BalanceUpdated";
constexpr const char* kAddBalanceFinished = "AddBalanceFinished";
constexpr const char* kHasUnseenItems = "HasUnseenItems";
constexpr const char* kCollectUnseenItems = "CollectUnseenItems";

constexpr TimeSpan kOver(1);  // less than this is left of an event that is over

// The constant exists for its initialiser, which ties each trigger to the end event on which Play
// waits.
const bool kAreGainsScripted = [] {
  AnimatorScript::Add(AnimatorStimulus::Trigger(kProgressUpdated), kAddProgressFinished, 0.5f);
  AnimatorScript::Add(AnimatorStimulus::Trigger(kBalanceUpdated), kAddBalanceFinished, 0.5f);
  return true;
}();

}  // namespace

void LiveOpsEventView::OnCreated() {
  _transition = Make<views::TransitionAnimationUtility>(*ButtonAnimator);
  EventButton->Clicked += {this, &LiveOpsEventView::OnPressed};
}

void LiveOpsEventView::OnPressed() {
  if (_event) Pressed(_event);
}

// A button can get another event, whose amount it then follows.
void LiveOpsEventView::ConfigureEvent(ActiveEvent event, DateTime serverTime) {
  // Without this, a change in the former event's amount would still start an update on this
  // button. The new event must not be null, as it is dereferenced at once.
  if (_event) _event->Balance.DisplayAmount.OnChange -= {this, &LiveOpsEventView::OnDisplayAmountChanged};
  _event = std::move(event);
  _event->Balance.DisplayAmount.OnChange += {this, &LiveOpsEventView::OnDisplayAmountChanged};
  // Comes before ProcessUpdate, so that UpdateAppearance already knows the time left of an event
  // that ends.
  UpdateTime(serverTime);
  ProcessUpdate();
}

void LiveOpsEventView::SetPictures(Picture event, Picture balance, Picture progress) {
  BalanceTexture->Owner().SetActive(balance != nullptr);
  ProgressBarWithIcon->SetActive(progress != nullptr);
  ProgressBarIcon->SetActive(progress != nullptr);
  ProgressBarNoIcon->SetActive(progress == nullptr);
  EventTexture->SetCachedTexture(std::move(event));
  BalanceTexture->SetCachedTexture(std::move(balance));
  ProgressTexture->SetCachedTexture(std::move(progress));
}

void LiveOpsEventView::ProcessUpdate() {
  _gains = ShowGains(_gains, DestroyToken());
  UpdateAppearance();
}

void LiveOpsEventView::UpdateTime(DateTime serverTime) {
  if (!_event || !_event->EndDate) return;
  ButtonAnimator->SetBool(kIsEndless, false);
  _timeLeft = *_event->EndDate - serverTime;
  if (*_timeLeft < kOver) UpdateAppearance();
  EventTimer->SetTime(*_timeLeft);
}

void LiveOpsEventView::ChangeEnabledState(bool isEnabled) {
  _isEnabled = isEnabled;
  UpdateAppearance();
}

void LiveOpsEventView::SetSynchronisedTime(float phase) { ButtonAnimator->SetFloat("SynchronisedTime", phase); }

void LiveOpsEventView::UpdateAppearance() {
  DisabledPanel->SetActive(!_event);
  if (!_event) return;
  const bool isOver = _timeLeft && *_timeLeft < kOver;
  EventButton->Interactable = _isEnabled && !isOver;
  // The order matters: an event that is over shows as expired whatever its kind, and the two
  // special looks below return before the rewards panel is touched.
  if (isOver) return ButtonAnimator->SetInteger(kMainState, kExpired);
  if (zarnel::LiveOpsExtensions::IsZappyEvent(*_event)) return ButtonAnimator->SetBool("ShowZappy365", true);
  if (!_event->EndDate) {
    ButtonAnimator->SetBool(kIsEndless, true);
    return ButtonAnimator->SetTrigger("HasNewEvent");
  }
  ButtonAnimator->SetInteger(kMainState, kIdle);
  RewardsPanel->SetActive(_event->UncollectedRewards > 0 || _event->UnseenCollectibles > 0);
  ShowUnseenCollectibles();
}

void LiveOpsEventView::ShowUnseenCollectibles() {
  const int unseen = _event->UnseenCollectibles;
  if (unseen <= 0) {
    _unseenCollectibles = 0;
    ButtonAnimator->SetTrigger(kCollectUnseenItems);
  } else if (unseen > _unseenCollectibles) {
    // Holds the highest count since the last zero, so only a new high triggers: 2 to 3 does, 3 to
    // 2 does not, and neither does the return to 3.
    _unseenCollectibles = unseen;
    ButtonAnimator->SetTrigger(kHasUnseenItems);
    ButtonAnimator->ResetTrigger(kCollectUnseenItems);
  }
}

// A balance that is not shown, because the progress took too long, is shown with the next update.
Task<> LiveOpsEventView::ShowGains(Task<> former, CancellationToken destroyed) {
  co_await former.Ended();
  // The view may have been destroyed during the wait, so its members must not be touched before
  // this check.
  destroyed.ThrowIfCancelled();
  const bool hasProgress = _event->Progress.Enabled && !_event->Balance.HasReachedMaxLimit;
  const bool hasBalance = _event->Balance.Enabled;
  ButtonAnimator->SetInteger(kProgressBalanceState, (hasProgress ? kHasProgress : 0) + (hasBalance ? kHasBalance : 0));
  const bool isInTime = !hasProgress || co_await ShowProgress(destroyed);
  if (isInTime && hasBalance) co_await ShowBalance(destroyed);
  // Cleared last, because both steps read it to set their first values without an animation.
  _isFirstLoad = false;
}

Task<bool> LiveOpsEventView::ShowProgress(CancellationToken destroyed) {
  const float target = _event->Progress.Percent / 100;
  // After a reset the bar is empty, and an update that still says 100 percent, with no further
  // reset due, must not fill it again.
  if (_isWaitingForNextProgress && target >= 1 && !_event->Progress.ResetOnCompletion) co_return true;
  _isWaitingForNextProgress = false;
  // A fall, such as from 0.8 to 0.3, is also set at once; only a rise is animated.
  if (_isFirstLoad || !IsLive() || EventProgress->Progress() >= target) {
    EventProgress->SetProgress(target);
    co_return true;
  }
  ButtonAnimator->SetBool(kIsProgressing, true);
  const Task<> filled = FillBar(target, destroyed);
  const bool isInTime = co_await Play(kProgressUpdated, kAddProgressFinished, ProgressAnimationTimeout, destroyed);
  // Awaited even after a timeout, so that no later step starts while the bar still moves. With the
  // default settings the bar takes about 0.9 + 0.2 = 1.1 seconds, within the limit of 2.
  co_await filled;
  co_return isInTime;
}

Task<> LiveOpsEventView::FillBar(float target, CancellationToken destroyed) {
  const float from = EventProgress->Progress();
  for (float elapsed = 0; elapsed < UpdateProgressDuration; elapsed += Engine::Current().Time().Delta) {
    // From 0.2 to 0.8 with a duration of 0.9, the bar stands at 0.2 + 0.5 * 0.6 = 0.5 after 0.45
    // seconds.
    EventProgress->SetProgress(from + elapsed / UpdateProgressDuration * (target - from));
    co_await NextFrame(destroyed);
  }
  EventProgress->SetProgress(target);
  co_await Delay(TimeSpan::FromSeconds(CompleteProgressDelay), destroyed);
  LiveOpsEventProgress& progress = _event->Progress;
  if (progress.ResetOnCompletion && progress.Percent >= 100) {
    EventProgress->SetProgress(0);
    _isWaitingForNextProgress = true;
  }
  ButtonAnimator->SetBool(kIsProgressing, false);
  progress.ProcessProgressUpdate();
}

Task<bool> LiveOpsEventView::ShowBalance(CancellationToken destroyed) {
  const std::int64_t balance = _event->Balance.DisplayAmount.Value();
  // Changes only when this step runs: if it last ran at 100 and is skipped at 130, the next run at
  // 150 shows a gain of 50.
  const std::int64_t former = std::exchange(_lastBalance, balance);
  if (_isFirstLoad || !IsLive() || former >= balance) {
    BalanceText->SetText(std::to_string(balance));
    co_return true;
  }
  BalanceOldText->SetText(std::to_string(former));
  BalanceUpdateText->SetText(std::to_string(balance - former));
  // Spawned rather than awaited, so that Play can set its trigger without waiting for the new
  // text.
  Spawn(ShowNewBalance(balance, destroyed));
  BalanceIncreased(_event);
  co_return co_await Play(kBalanceUpdated, kAddBalanceFinished, BalanceAnimationTimeout, destroyed);
}

// Waits until the animation has begun, because it shows the old balance first.
Task<> LiveOpsEventView::ShowNewBalance(std::int64_t balance, CancellationToken destroyed) {
  co_await NextFrame(destroyed);
  BalanceText->SetText(std::to_string(balance));
}

Task<bool> LiveOpsEventView::Play(AnimatorHash trigger, const char* endEvent, float timeout,
                                  CancellationToken destroyed) {
  const double latest = Engine::Current().Time().SinceStart + timeout;
  _transition->SetTrigger(trigger, endEvent);
  co_await WaitUntil(
      [this, latest] { return !_transition->IsActive() || Engine::Current().Time().SinceStart >= latest; }, destroyed);
  // Read before Dispose, so that the result tells how the animation ended and not what the
  // clean-up did.
  const bool isInTime = !_transition->IsActive();
  _transition->Dispose();
  co_return isInTime;
}

}  // namespace qs::liveops
