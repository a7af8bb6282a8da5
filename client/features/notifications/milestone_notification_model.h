#pragma once

#include <deque>
#include <memory>

#include "base/event.h"

namespace qs::rewards {
class Reward;
struct RewardTier;
}  // namespace qs::rewards

namespace qs::notifications {

class MilestoneNotification;

// Tells of the milestones that the Zarnel balance shown reaches, and of the tiers that the player moves up to. Unbound
// in a client without tiers, Zarnel wallet or seasons.
class IMilestoneNotificationModel {
 public:
  virtual ~IMilestoneNotificationModel() = default;

  Event<std::shared_ptr<rewards::Reward>> RewardReceived;      // each of a milestone
  Event<std::shared_ptr<rewards::Reward>> LastRewardReceived;  // of a whole tier; none where its end has no rewards
  Event<std::shared_ptr<MilestoneNotification>> NotificationPresented;  // its banner has come in

  // Those not shown yet, the oldest in front. Who shows one takes it out.
  virtual std::deque<std::shared_ptr<rewards::RewardTier>>& PendingTierUpgrades() = 0;

  // Once in every start, when the tiers and the balance are known.
  virtual void Startup() = 0;
  virtual void InvokeNotificationPresented(std::shared_ptr<MilestoneNotification> notification) = 0;
  // What the backend's balance has reached counts as told, and no upgrade waits.
  virtual void ResetLastCompletedMilestone() = 0;
};

}  // namespace qs::notifications
