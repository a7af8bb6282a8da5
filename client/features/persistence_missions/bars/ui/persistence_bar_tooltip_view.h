#pragma once

#include <optional>

#include "base/container.h"
#include "client/features/persistence_missions/bars/ui/persistence_milestone_bar.h"
#include "client/features/persistence_missions/persistence_timer_anim.h"
#include "client/gui/widgets/rect_tween.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"

namespace qs::localisation {
class ILocalizationManager;
}

namespace qs::persistence_missions {

// Tells the player what the current milestone asks for. Otherwise it is collapsed into a small mark at the milestone,
// which shows the reward.
class PersistenceBarTooltipView final : public views::TemplateBehaviour {
 public:
  static constexpr const char* LocalisedMinBetKey = "PERSISTENCE:MINBET";
  static constexpr AnimatorHash Locked = "Locked";
  static constexpr AnimatorHash Milestone = "Milestone";  // true collapses the tooltip
  static constexpr AnimatorHash RegularMilestone = "RegularMilestone";
  static constexpr AnimatorHash OnMilestoneToggled = "OnMilestoneToggled";
  static constexpr AnimatorHash OnCloseAnimationFinished = "OnCloseAnimationFinished";

  Event<> NotificationToToolTipCompleted;  // the tooltip has collapsed

  Ref<Image> RewardImage{"RewardImage", Presence::Optional};
  Ref<Image> LiveOpsImage{"LiveOpsImage", Presence::Optional};
  Ref<rewards::RewardsListView> RewardsView{"RewardsView"};
  Ref<GameObject> MoreRewardsIndicator{"MoreRewardsIndicator"};
  Ref<Text> DescriptionText{"DescriptionText"};
  Ref<Text> LockedDescriptionText{"LockedDescriptionText"};
  Ref<widgets::VerboseTimer> TimerText{"TimerText"};
  Ref<Button> DismissButton{"DismissButton"};
  Ref<Button> CollectBarButton{"CollectBarButton"};  // its clicks are the bar's
  Ref<Animator> NotificationViewAnimator{"NotificationViewAnimator"};
  Ref<widgets::RectTween> TransitionToolTip{"TransitionToolTip"};
  Ref<widgets::RectTween> TransitionLocked{"TransitionLocked"};
  Ref<PersistenceTimerAnim> PersistenceTimer{"PersistenceTimer"};

  void Initialise();

  void AnimateNotificationToolTip(bool toToolTip) { NotificationViewAnimator->SetBool(Milestone, toToolTip); }
  void DismissNotification() { AnimateNotificationToolTip(true); }
  // Shows the milestone and its top reward, also in the milestone's own item. The tooltip opens by itself only when the
  // bet begins or ceases to qualify.
  void SetNotificationToolTip(const PersistenceMilestoneBar& milestone, bool qualifiesForBet);
  void SetTime(TimeSpan timeLeft, bool shouldHide) { PersistenceTimer->SetTime(timeLeft, shouldHide, *TimerText); }
  void Reset();

 private:
  void OnNotificationToToolTipCompleted();

  localisation::ILocalizationManager& _localisation = Inject<localisation::ILocalizationManager>();
  std::optional<bool> _qualifiesForBet;  // empty until the first milestone is shown
};

}  // namespace qs::persistence_missions
