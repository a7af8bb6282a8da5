/*
 * Turns a boost's multiplier and an objective's first reward into a banner that tells how many
 * points the boost adds.
 */
#include "client/features/missions/missions_notifications_model_extensions.h"

#include <algorithm>

#include "api/shared/records.h"
#include "client/features/missions/objective.h"
#include "client/features/notifications/notifications.h"
#include "client/features/notifications/notifications_model.h"
#include "client/features/rewards/reward_extensions.h"

namespace qs::missions {

void MissionsNotificationsModelExtensions::TryShowZarnelBoostNotificationForObjective(
    notifications::INotificationsModel& notifications, const std::shared_ptr<const rewards::IAllocatedItem>& boost,
    const Objective& objective) {
  if (!boost || objective.Rewards.empty()) return;
  const auto& reward = objective.Rewards.front();
  if (rewards::TypeOf(reward) != rewards::RewardType::Zarnel) return;

  constexpr double kHighest = 9e18;  // converting a number beyond the integers' range is undefined
  const auto notification = Make<notifications::BoostedZarnelNotification>();
  // The value multiplies the whole reward, so 1 is taken off to leave the boost's own share: 1.5
  // on a reward of 200 gives 0.5 and 100 added points. A boost without a value counts as 1 and
  // adds 0.
  notification->Percentage = boost->GetValue().value_or(1) - 1;
  const double added = static_cast<double>(rewards::RewardExtensions::GetAmount(reward)) * notification->Percentage;
  notification->ZarnelAmount = static_cast<std::int64_t>(std::clamp(added, -kHighest, kHighest));
  notifications.Queue(notification);
}

}  // namespace qs::missions
