/*
 * Declares the model that watches balance, tier and season and feeds the notification hub. It is
 * driven from outside through Startup and Reset, and its private handlers run only as event
 * callbacks between those two calls.
 */
#pragma once

#include <cstdint>

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/notifications/milestone_notification_model.h"

namespace qs::rewards {
class ITierRewardsModel;
struct RewardMilestone;
}  // namespace qs::rewards
namespace qs::seasons {
class ISeasonModel;
}
namespace qs::wallet {
class IZarnelWalletModel;
}

namespace qs::notifications {

class INotificationsModel;

class MilestoneNotificationModel final : public Model, public IMilestoneNotificationModel {
 public:
  void Reset() override;

  // Hands out the live queue, not a copy: what the caller removes is gone for good, and Reset or a
  // season reset can empty it at any time between two uses.
  std::deque<std::shared_ptr<rewards::RewardTier>>& PendingTierUpgrades() override { return _pendingTierUpgrades; }
  void Startup() override;
  void InvokeNotificationPresented(std::shared_ptr<MilestoneNotification> notification) override;
  void ResetLastCompletedMilestone() override;

 private:
  void OnAmountChanged(std::int64_t amount);
  void QueueBanner(const rewards::RewardMilestone& milestone, bool isFirstOfTrack);
  void OnTierChanged(std::shared_ptr<rewards::RewardTier> tier);

  INotificationsModel& _notificationsModel = Inject<INotificationsModel>();
  rewards::ITierRewardsModel& _tierRewardsModel = Inject<rewards::ITierRewardsModel>();
  wallet::IZarnelWalletModel& _zarnelWalletModel = Inject<wallet::IZarnelWalletModel>();
  seasons::ISeasonModel& _seasonModel = Inject<seasons::ISeasonModel>();
  // Null before Startup, after Reset and when the balance has reached no milestone.
  std::shared_ptr<rewards::RewardMilestone> _lastCompletedMilestone;
  std::deque<std::shared_ptr<rewards::RewardTier>> _pendingTierUpgrades;
};

}  // namespace qs::notifications
