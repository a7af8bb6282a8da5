#pragma once

#include <memory>
#include <optional>

#include "base/event.h"
#include "base/time.h"
#include "client/gui/widgets/progress_bar.h"
#include "client/gui/widgets/verbose_timer.h"
#include "engine/motion/animator.h"
#include "engine/scene/fields.h"
#include "engine/ui/button.h"

namespace qs::views {
class TransitionAnimationUtility;
}

namespace qs::missions {

struct MissionProgressPackViewModel {
  int UncollectedRewardsCount = 0;
  float ProgressPercent = 0;  // of the objective that is shown
  TimeSpan TimeLeft;
};

// The widget's button, with the progress of one objective and the time left.
class MissionProgressPackButton final : public Component {
 public:
  Ref<GameObject> DisabledPanel{"_disabledPanel"};
  Ref<Button> PressButton{"_button"};
  Ref<Animator> ButtonAnimator{"_animator"};
  Ref<widgets::ProgressBar> Bar{"_progressBar"};
  Ref<widgets::VerboseTimer> Timer{"_timer"};
  Setting<float> UpdateProgressDuration{"_updateProgressDuration", 0.9f};  // all four in seconds
  Setting<float> ProgressSwitchDuration{"_progressSwitchDuration", 1};
  Setting<float> CompleteProgressDelay{"_completeProgressDelay", 1};
  Setting<float> ProgressAnimationTimeout{"_progressAnimationTimout", 2};

  Event<> Clicked;

  void Configure(const MissionProgressPackViewModel& model);
  void UpdateTime(TimeSpan timeLeft);
  void ChangeEnabledState(bool isEnabled);
  // Fills the bar for the completed objective, then shows the progress of the next one.
  void ProcessUpdateOnComplete(float nextPercent);

 private:
  void OnCreated() override;
  void OnDisabled() override;

  void UpdateAppearance();
  void UpdateProgress();
  void AnimateProgressTo(float target);
  void ShowProgress(float progress);  // without animation
  Routine StartAnimateProgress(float from, float to);
  Routine ProcessCompleteProgressUpdate();
  Routine AbandonTransition();

  std::shared_ptr<views::TransitionAnimationUtility> _transition;
  std::optional<MissionProgressPackViewModel> _model;
  std::optional<TimeSpan> _timeLeft;
  bool _isEnabled = true;
  bool _isFirstLoad = true;
  bool _isCompleteAnimationActive = false;
  float _currentProgressTarget = 0;
  RoutineHandle _progress;
  RoutineHandle _completion;
  RoutineHandle _timeout;
};

}  // namespace qs::missions
