/*
 * Turns changes of the displayed Zarnel balance and of the server tier into banners, reward events
 * and pending tier upgrades. Startup records the milestone already reached and then subscribes;
 * Reset takes back the same three subscriptions, so a handler added in one must be removed in the
 * other. _lastCompletedMilestone links the handlers: a balance change is reported only if its
 * milestone differs from the recorded one, and a season reset replaces the record.
 */
#include "client/features/notifications/impl/milestone_notification_model.h"

#include "client/features/notifications/notifications.h"
#include "client/features/notifications/notifications_model.h"
#include "client/features/rewards/tiers/tier_rewards_model.h"
#include "client/features/seasons/season_model.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::notifications {
namespace {

// Null for a milestone without rewards. OnAmountChanged passes that null on to LastRewardReceived,
// OnTierChanged does not.
std::shared_ptr<rewards::Reward> LastRewardOf(const rewards::RewardMilestone& milestone) {
  return milestone.Rewards.empty() ? nullptr : milestone.Rewards.back();
}

}  // namespace

void MilestoneNotificationModel::Startup() {
  // Recorded before subscribing, so that the first balance change does not announce a milestone
  // that was already reached at the start.
  _lastCompletedMilestone = _tierRewardsModel.GetMilestoneByAmount(_zarnelWalletModel.DisplayBalance().Value());
  _zarnelWalletModel.DisplayBalance().OnChange += {this, &MilestoneNotificationModel::OnAmountChanged};
  _tierRewardsModel.CurrentServerTier().OnChange += {this, &MilestoneNotificationModel::OnTierChanged};
  _seasonModel.SeasonResetHappened += {this, &MilestoneNotificationModel::ResetLastCompletedMilestone};
}

void MilestoneNotificationModel::Reset() {
  _zarnelWalletModel.DisplayBalance().OnChange -= {this, &MilestoneNotificationModel::OnAmountChanged};
  _tierRewardsModel.CurrentServerTier().OnChange -= {this, &MilestoneNotificationModel::OnTierChanged};
  _seasonModel.SeasonResetHappened -= {this, &MilestoneNotificationModel::ResetLastCompletedMilestone};
  // Banners already queued in _notificationsModel stay there; only ResetLastCompletedMilestone
  // drops them.
  _pendingTierUpgrades.clear();
  _lastCompletedMilestone = nullptr;
}

void MilestoneNotificationModel::InvokeNotificationPresented(std::shared_ptr<MilestoneNotification> notification) {
  NotificationPresented(std::move(notification));
}

void MilestoneNotificationModel::ResetLastCompletedMilestone() {
  _pendingTierUpgrades.clear();
  // Banners for milestones reached before the reset would otherwise still be shown after it.
  _notificationsModel.DropPending<MilestoneNotification>();
  _lastCompletedMilestone = _tierRewardsModel.GetMilestoneByAmount(_zarnelWalletModel.ServerBalance().Value());
}

// In a tier with index 0 and three milestones, the first queues a banner marked as first, the
// second a plain banner, and the third no banner but LastRewardReceived after its rewards. In a
// tier with a single milestone, that milestone is both front and back, so it counts as the end.
void MilestoneNotificationModel::OnAmountChanged(std::int64_t amount) {
  const auto milestone = _tierRewardsModel.GetMilestoneByAmount(amount);
  if (!milestone || milestone == _lastCompletedMilestone) return;

  const auto tier = _tierRewardsModel.GetTierByAmount(milestone->RequiredQSPoints);
  const bool hasMilestones = tier && !tier->Milestones.empty();
  // Compares pointers, not contents, so both lookups must return the same milestone object.
  const bool endsTier = hasMilestones && tier->Milestones.back() == milestone;
  // The end of a tier has a popup instead.
  if (!endsTier) QueueBanner(*milestone, hasMilestones && tier->TierIndex < 1 && tier->Milestones.front() == milestone);
  for (const auto& reward : milestone->Rewards) RewardReceived(reward);
  if (endsTier) LastRewardReceived(LastRewardOf(*milestone));
  // Comes last because QueueBanner reads the previous value to decide whether this is the player's
  // first milestone.
  _lastCompletedMilestone = milestone;
}

void MilestoneNotificationModel::QueueBanner(const rewards::RewardMilestone& milestone, bool isFirstOfTrack) {
  const auto notification = Make<MilestoneNotification>();
  notification->Rewards = milestone.Rewards;
  notification->NotificationType = MilestoneNotificationType::Completed;
  notification->IsFirstMilestone = isFirstOfTrack || !_lastCompletedMilestone;
  _notificationsModel.Queue(notification);
}

// The tier is null if the backend names a tier that the track does not have.
void MilestoneNotificationModel::OnTierChanged(std::shared_ptr<rewards::RewardTier> tier) {
  if (!tier || _tierRewardsModel.IsHeadStartInProgress()) return;
  // The tier with index 0 is where the track begins, so it is no upgrade, but its last reward is
  // still reported below.
  if (tier->TierIndex != 0) _pendingTierUpgrades.push_back(tier);
  if (tier->Milestones.empty()) return;
  if (const auto reward = LastRewardOf(*tier->Milestones.back())) LastRewardReceived(reward);
}

}  // namespace qs::notifications
