#pragma once

#include <memory>
#include <vector>

#include "client/gui/views/sub_view.h"
#include "client/gui/widgets/localizable.h"
#include "engine/motion/animator.h"

namespace qs::views {
class TransitionAnimationUtility;
}

namespace qs::widgets {

// The padlock on the button of a locked feature, with the tooltip that explains the lock.
class LockAnimationComponentView final : public views::SubView {
 public:
  Event<> UnlockAnimationFinished;
  Event<> OnShowTooltip;

  Ref<Animator> LockAnimator{"_lockAnimator"};
  Ref<Animator> LockedTooltipAnimator{"_lockedTooltipAnimator"};  // its object is the tooltip
  Ref<Localizable> LockedTooltipMessage{"_lockedTooltipMessage", Presence::Optional};
  Ref<GameObject> UncollectedRewardsNotification{"_uncollectedRewardsNotification", Presence::Optional};
  Setting<float> AutoDismissSeconds{"_autoDismissSeconds"};

  void Lock();
  // Throws InvalidOperationException if an earlier unlock animation is still playing.
  void ShowUnlockAnimation(bool lockFirst);
  void SetUncollectedRewardsNotificationActive(bool active);

  // Requests the tooltip. The presenter shows it after asking all other tooltips to close.
  void ShowLockedTooltip();
  void SetLockedTooltipMessage(std::vector<FormatArgument> arguments);
  void ShowTooltip();
  void CloseIfOpened();

 private:
  enum class Bubble { Closed, Open, Hiding };

  void OnUpdate(float seconds) override;
  void OnDisabled() override;

  void Unlock();
  void OnUnlocked();
  Routine AutoDismiss();
  void OnTooltipHidden();

  std::shared_ptr<views::TransitionAnimationUtility> _lockedTransitions;
  std::shared_ptr<views::TransitionAnimationUtility> _tooltipTransitions;
  RoutineHandle _autoDismissRoutine;
  Bubble _bubble = Bubble::Closed;
};

}  // namespace qs::widgets
