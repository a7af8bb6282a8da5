#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/task.h"
#include "client/features/rewards/item_views/reward_view_provider.h"
#include "client/gui/views/sub_view.h"
#include "client/gui/widgets/timer_animations.h"
#include "client/gui/widgets/verbose_timer.h"
#include "engine/motion/animator.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"

namespace qs::rewards {
class AllocatedItemTimeExtension;
}

namespace qs::zarnel {

// The top bar's widget for a running frenzy: the time left, and the mission that prolongs it.
class FrenzyTopbarWidget final : public views::SubView {
 public:
  using Rewards = std::vector<std::shared_ptr<rewards::IReward>>;
  using TimeExtension = std::shared_ptr<rewards::AllocatedItemTimeExtension>;

  Event<TimeExtension> TimeIncreaseAnimationEnd;

  Ref<widgets::VerboseTimer> FrenzyTimer{"_frenzyTimer"};
  // Two versions of the objective: for a bet that counts, and for a lower one.
  Ref<Text> ObjectiveNameUnlocked{"_objectiveNameUnlocked"};
  Ref<Text> ObjectiveNameLocked{"_objectiveNameLocked"};
  Ref<Slider> ProgressbarObjectiveUnlocked{"_progressbarObjectiveUnlocked"};
  Ref<Slider> ProgressbarObjectiveLocked{"_progressbarObjectiveLocked"};
  Ref<Text> ProgressObjectiveUnlocked{"_progressObjectiveUnlocked"};
  Ref<Text> ProgressObjectiveLocked{"_progressObjectiveLocked"};
  Ref<GameObject> RewardPanel{"_rewardPanel"};
  Asset<rewards::RewardViewProvider> RewardViews{"_rewardViewProvider"};
  Ref<Animator> WidgetAnimator{"_animator"};
  Ref<widgets::VerboseTimer> TimeExtentAnimationTimer{"_timeExtentAnimationTimer"};  // how much time was won
  Ref<widgets::TimerChangeAnimation> TimerChangeAnimation{"_timerChangeAnimation"};
  Setting<float> WholeTimeExtentAnimationDuration{"_wholeTimeExtentAnimationDuration"};  // in seconds, like the next
  Setting<float> ProgressbarIncrementDuration{"_progressbarIncrementDuration", 0.1f};
  Ref<RectTransform> CollectionAnimationStartPosition{"_collectionAnimationStartPosition"};

  // Ignored while an extension of the time is animated.
  void SetTimeRemaining(TimeSpan time);
  void Configure(const std::string& objectiveName, float progress, const Rewards& rewards);
  void ToggleObjectiveStatus(bool isLocked);
  // Moves the bar. Cancelled with the view.
  Task<> UpdateObjective(std::string name, float previousProgress, float newProgress, Rewards rewards);
  void ConfigureFrenzyMissionCompleted(const Rewards& rewards);
  void ShowFrenzyLogo();
  void ShowFrenzyObjective();
  void ShowAnimation(TimeExtension extension);

 private:
  void OnCreated() override;
  void ShowPercentage(float progress);
  void ShowRewards(const Rewards& rewards);
  void OnTimerIncreaseStarted();
  void OnTimerIncreased();

  TimeExtension _currentTimeExtension;
  bool _isTimeExtensionAnimated = false;
  std::vector<Handle<GameObject>> _rewards;
};

}  // namespace qs::zarnel
