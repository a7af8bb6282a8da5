/*
 * Draws what the presenter hands over: the time left, the objective in a locked and an unlocked
 * version, and the rewards. A time extension runs as a chain: ShowAnimation fires a trigger, the
 * animator's event starts the counting, and the end of the counting raises
 * TimeIncreaseAnimationEnd. Throughout that chain a flag holds back the ordinary time updates.
 */
#include "client/features/zarnel/frenzy_topbar_widget.h"

#include <utility>

#include "client/core/utils/motion/tween_extensions.h"
#include "client/core/utils/percentage_utils.h"
#include "client/features/rewards/allocated_items/allocated_item_time_extension.h"
#include "engine/scene/game_object.h"

namespace qs::zarnel {
namespace {

constexpr AnimatorHash kTimeExtensionStart = "TimeExtensionAnimationStart";
constexpr AnimatorHash kTimeExtensionEnd = "TimeExtensionAnimationEnd";
constexpr AnimatorHash kStartTimerIncrease = "StartTimerIncrease";

// Runs during static initialization and ties the start trigger to the event that OnCreated listens
// for. OnTimerIncreaseStarted depends on that event, and the flag set by ShowAnimation is cleared
// only after it.
const bool kExtendsTimeWithoutArt = [] {
  AnimatorScript::Add(AnimatorStimulus::Trigger(kTimeExtensionStart), kStartTimerIncrease);
  return true;
}();

}  // namespace

void FrenzyTopbarWidget::OnCreated() {
  WidgetAnimator->AddListener(kStartTimerIncrease, {this, &FrenzyTopbarWidget::OnTimerIncreaseStarted});
}

void FrenzyTopbarWidget::SetTimeRemaining(TimeSpan time) {
  // The presenter's countdown keeps ticking during the animation and would overwrite the animated
  // time.
  if (!_isTimeExtensionAnimated) FrenzyTimer->SetTime(time);
}

void FrenzyTopbarWidget::Configure(const std::string& objectiveName, float progress, const Rewards& rewards) {
  // Both versions get the same content, so ToggleObjectiveStatus can swap them without knowing the
  // objective.
  ObjectiveNameUnlocked->SetText(objectiveName);
  ObjectiveNameLocked->SetText(objectiveName);
  ProgressbarObjectiveUnlocked->SetValue(progress);
  ProgressbarObjectiveLocked->SetValue(progress);
  ShowPercentage(progress);
  ShowRewards(rewards);
}

void FrenzyTopbarWidget::ShowPercentage(float progress) {
  const std::string percentage = utils::FloatExtensions::AsPercentage(progress);
  ProgressObjectiveUnlocked->SetText(percentage);
  ProgressObjectiveLocked->SetText(percentage);
}

void FrenzyTopbarWidget::ShowRewards(const Rewards& rewards) {
  // Removes the previous reward views first, because each call creates new ones. The exchange
  // leaves the list empty for them.
  for (const auto& each : std::exchange(_rewards, {})) {
    if (each) Destroy(*each);
  }
  for (const auto& each : rewards) {
    auto* view = RewardViews->GetRewardInstance(each, *RewardPanel);
    // A reward for which the provider has no view is left out.
    if (!view) continue;
    view->Configure(each, nullptr);
    _rewards.push_back(&view->Transform().Owner());
  }
}

void FrenzyTopbarWidget::ToggleObjectiveStatus(bool isLocked) {
  ObjectiveNameLocked->Owner().SetActive(isLocked);
  ProgressbarObjectiveLocked->Owner().SetActive(isLocked);
  ObjectiveNameUnlocked->Owner().SetActive(!isLocked);
  ProgressbarObjectiveUnlocked->Owner().SetActive(!isLocked);
}

// Name and rewards are taken by value, since the caller's objects need not last while the
// animation runs.
Task<> FrenzyTopbarWidget::UpdateObjective(std::string name, float previousProgress, float newProgress,
                                           Rewards rewards) {
  Configure(name, previousProgress, rewards);
  // Only the unlocked bar moves; the locked one keeps the previous progress until the next
  // Configure. The percentage changes once the bar has arrived.
  co_await utils::TweenExtensions::DoValue(*ProgressbarObjectiveUnlocked, newProgress, ProgressbarIncrementDuration)
      .SetEase(Easing::Linear)
      .ToTask(ViewCancellationToken());
  ShowPercentage(newProgress);
}

void FrenzyTopbarWidget::ConfigureFrenzyMissionCompleted(const Rewards& rewards) {
  WidgetAnimator->SetTrigger("FrenzyMissionComplete");
  ShowRewards(rewards);
}

void FrenzyTopbarWidget::ShowFrenzyLogo() { WidgetAnimator->SetTrigger("FrenzyShowLogo"); }

void FrenzyTopbarWidget::ShowFrenzyObjective() { WidgetAnimator->SetTrigger("FrenzyShowObjective"); }

void FrenzyTopbarWidget::ShowAnimation(TimeExtension extension) {
  _currentTimeExtension = std::move(extension);
  _isTimeExtensionAnimated = true;
  // The same value from which OnTimerIncreaseStarted counts, so the timer doesn't jump when the
  // counting starts.
  FrenzyTimer->SetTime(_currentTimeExtension->OriginalTimeToExpire());
  TimeExtentAnimationTimer->SetTime(_currentTimeExtension->TimeExtensionAmount());
  WidgetAnimator->SetTrigger(kTimeExtensionStart);
}

// The frenzy goes on during the animation, so the timer ends at what will be left then.
void FrenzyTopbarWidget::OnTimerIncreaseStarted() {
  if (!_currentTimeExtension) return;
  const TimeSpan from = _currentTimeExtension->OriginalTimeToExpire();
  // With 30 seconds left, 20 won and an animation of 3 seconds, the timer runs from 30 to 47.
  const TimeSpan to =
      from + _currentTimeExtension->TimeExtensionAmount() - TimeSpan::FromSeconds(WholeTimeExtentAnimationDuration);
  TimerChangeAnimation->ChangeTimeOverTime(from, to, {this, &FrenzyTopbarWidget::OnTimerIncreased});
}

void FrenzyTopbarWidget::OnTimerIncreased() {
  // Cleared before the event is raised. If a listener starts the next extension straight away, the
  // flag that ShowAnimation sets for it survives.
  _isTimeExtensionAnimated = false;
  WidgetAnimator->SetTrigger(kTimeExtensionEnd);
  TimeIncreaseAnimationEnd(_currentTimeExtension);
}

}  // namespace qs::zarnel
