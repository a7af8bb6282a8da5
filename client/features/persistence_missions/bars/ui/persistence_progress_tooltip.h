#pragma once

#include <memory>

#include "client/features/persistence_missions/bars/ui/persistence_notification_tooltip_view.h"

namespace qs::persistence_missions {

// Shows over the fill what the current objective pays, while the notification is collapsed. The last objective has a
// picture of its own at the end of the bar.
class PersistenceProgressTooltip final : public Component {
 public:
  Ref<GameObject> RewardsContainer{"_rewardsContainer"};
  Ref<GameObject> NonRewardsContainer{"_nonRewardsContainer"};
  Ref<GameObject> LockedContainer{"_lockedContainer"};
  Ref<PersistenceRewardListView> RewardsView{"_rewardsView"};
  Ref<GameObject> PlatformParent{"_platformParent"};
  // The tooltip takes the height of the second one while the bar is shown.
  Ref<RectTransform> InitialPosition{"_initialPositionTransform"};
  Ref<RectTransform> ProgressBarPosition{"_progressBarPositionTransform"};
  Ref<GameObject> ProgressBar{"_progressBar"};
  Ref<PersistenceNotificationTooltipView> NotificationTooltip{"_notificationTooltip"};

  void SetActive(bool isActive) { Owner().SetActive(isActive && !_isFinalObjective); }
  void SetIsFinalObjective(bool isFinal);
  void SetQualifyForBet(bool qualifies);
  void SetRewards(std::shared_ptr<const rewards::RewardList> rewards);
  void SetPlatformTemplate(const TemplateRef<GameObject>& platform);

 private:
  void OnCreated() override;
  void OnUpdate(float) override { UpdatePosition(); }
  void UpdatePosition();
  void UpdateTooltip();

  std::shared_ptr<const rewards::RewardList> _rewards;
  Handle<GameObject> _platform;
  bool _qualifiesForBet = false;
  bool _isFinalObjective = false;
};

}  // namespace qs::persistence_missions
