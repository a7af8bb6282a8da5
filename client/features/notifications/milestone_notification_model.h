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

// Reports the milestones that the displayed Zarnel balance reaches, and the player's tier upgrades.
class IMilestoneNotificationModel {
 public:
  virtual ~IMilestoneNotificationModel() = default;

  Event<std::shared_ptr<rewards::Reward>> RewardReceived;               // for each reward of a milestone
  Event<std::shared_ptr<rewards::Reward>> LastRewardReceived;           // of a tier that ends (may be null) or begins
  Event<std::shared_ptr<MilestoneNotification>> NotificationPresented;  // its banner has slid in

  // The upgrades not shown yet, oldest first. The caller that shows an upgrade removes it.
  virtual std::deque<std::shared_ptr<rewards::RewardTier>>& PendingTierUpgrades() = 0;

  // Call once per start, when the tiers and the balance are known.
  virtual void Startup() = 0;
  virtual void InvokeNotificationPresented(std::shared_ptr<MilestoneNotification> notification) = 0;
  // Treats the milestone that the server balance has reached as reported, and clears the pending upgrades.
  virtual void ResetLastCompletedMilestone() = 0;
};

}  // namespace qs::notifications
