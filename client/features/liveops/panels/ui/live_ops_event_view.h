#pragma once

#include <cstdint>
#include <memory>
#include <optional>

#include "base/task.h"
#include "base/time.h"
#include "client/features/liveops/live_ops_active_event.h"
#include "client/gui/widgets/downloadable_image.h"
#include "client/gui/widgets/progress_bar.h"
#include "client/gui/widgets/verbose_timer.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::views {
class TransitionAnimationUtility;
}

namespace qs::liveops {

// An event's button in a side panel. It animates what the player gains, one gain after the other.
class LiveOpsEventView final : public Component {
 public:
  using ActiveEvent = std::shared_ptr<LiveOpsActiveEvent>;
  using Picture = std::shared_ptr<assets::ICachedTexture>;

  Event<const ActiveEvent&> Pressed;
  Event<const ActiveEvent&> BalanceIncreased;

  Ref<widgets::DownloadableImage> EventTexture{"_eventTexture"};
  Ref<widgets::DownloadableImage> ProgressTexture{"_progressTexture"};
  Ref<widgets::DownloadableImage> BalanceTexture{"_balanceTexture"};
  Ref<GameObject> DisabledPanel{"_disabledPanel"};  // shown while the button has no event
  Ref<Button> EventButton{"_eventButton"};
  Ref<Animator> ButtonAnimator{"_animator"};
  Ref<GameObject> RewardsPanel{"_rewardsPanel"};  // tells that something waits for the player in the event
  Ref<widgets::ProgressBar> EventProgress{"_liveOpsEventProgress"};
  Ref<Text> BalanceText{"_balanceText"};
  Ref<Text> BalanceOldText{"_balanceOldText"};
  Ref<Text> BalanceUpdateText{"_balanceUpdateText"};
  Ref<widgets::VerboseTimer> EventTimer{"_eventTimer"};
  Ref<GameObject> ProgressBarWithIcon{"_progressbarWithIcon"};
  Ref<GameObject> ProgressBarIcon{"_progressbarIcon"};
  Ref<GameObject> ProgressBarNoIcon{"_progressbarNoIcon"};
  Setting<float> UpdateProgressDuration{"_updateProgressDuration", 0.9f};  // all four in seconds
  Setting<float> CompleteProgressDelay{"_completeProgressDelay", 0.2f};
  Setting<float> ProgressAnimationTimeout{"_progressAnimationTimout", 2};
  Setting<float> BalanceAnimationTimeout{"_balanceAnimationTimout", 3};

  const ActiveEvent& ShownEvent() const { return _event; }
  void ConfigureEvent(ActiveEvent event, DateTime serverTime);
  void SetPictures(Picture event, Picture balance, Picture progress);  // each may be null
  void ProcessUpdate();                                                // the event has changed
  void UpdateTime(DateTime serverTime);
  void ChangeEnabledState(bool isEnabled);
  void SetSynchronisedTime(float phase);  // from 0 to 1, the same for all buttons

 private:
  void OnCreated() override;
  void OnPressed();
  void OnDisplayAmountChanged(std::int64_t) { ProcessUpdate(); }

  void UpdateAppearance();
  void ShowUnseenCollectibles();
  Task<> ShowGains(Task<> former, CancellationToken destroyed);
  // These return false if the animation has not ended in time.
  Task<bool> ShowProgress(CancellationToken destroyed);
  Task<bool> ShowBalance(CancellationToken destroyed);
  Task<bool> Play(AnimatorHash trigger, const char* endEvent, float timeout, CancellationToken destroyed);
  Task<> FillBar(float target, CancellationToken destroyed);
  Task<> ShowNewBalance(std::int64_t balance, CancellationToken destroyed);

  ActiveEvent _event;
  std::shared_ptr<views::TransitionAnimationUtility> _transition;
  Task<> _gains = Task<>::FromResult();  // the latest
  std::optional<TimeSpan> _timeLeft;     // absent if the event has no end
  std::int64_t _lastBalance = 0;
  int _unseenCollectibles = 0;
  bool _isEnabled = true;
  bool _isFirstLoad = true;
  bool _isWaitingForNextProgress = false;  // the full bar was shown, and is empty now
};

}  // namespace qs::liveops
