#pragma once

#include <deque>

#include "client/features/zarnel/spin_to_win/ui/spin_to_win_next_gen_reward_notification_items.h"
#include "client/gui/views/sub_view.h"
#include "engine/scene/rect_transform.h"

namespace qs::zarnel {

// The banners of a game about what its spins have won, one after another.
class SpinToWinNextGenRewardNotificationWidget final : public views::SubView {
 public:
  Event<SpinToWinRewardNotificationData> NotificationDisplayed;

  Asset<SpinToWinNextGenRewardNotificationItemConfig> RewardNotificationConfig{"_rewardNotificationConfig"};
  Ref<GameObject> RewardNotificationContainer{"_rewardNotificationParentContainer"};
  Ref<RectTransform> RewardCollectionStart{"_rewardCollectionStartingLocation"};
  Setting<float> DisplaySeconds{"_rewardNofificationDisplayTime", 1};
  Setting<float> SecondsBetween{"_rewardNotificationDestroyDelayTime", 0.5f};

  // Does nothing if there is no banner for this kind of event.
  void ShowSpinToWinRewardNotification(SpinToWinRewardNotificationData notification);
  Vector3 GetRewardCollectionStartingLocation() const { return RewardCollectionStart->Position(); }

 private:
  Routine ShowAll();
  GameObject* ShowBanner(const SpinToWinRewardNotificationData& notification);

  std::deque<SpinToWinRewardNotificationData> _waiting;
  bool _isShowing = false;
};

}  // namespace qs::zarnel
