/*
 * Checks when a boosted objective reward puts a banner into the notifications and which numbers it
 * carries. Each case passes a boost and a list of rewards to the extension, with a recording model
 * in place of the real queue.
 */
#include "client/features/missions/missions_notifications_model_extensions.h"

#include <gtest/gtest.h>

#include "client/features/missions/objective.h"
#include "client/features/notifications/notifications.h"
#include "client/features/notifications/testing/recording_notifications_model.h"
#include "client/features/rewards/testing/make_rewards.h"

namespace qs::missions {
namespace {

using rewards::samples::Coins;

TEST(BoostedZarnelNotification, IsQueuedOnlyForABoostedFirstReward) {
  const auto zarnel = rewards::samples::Value(rewards::RewardType::Zarnel, 1000);
  const auto boost = [](std::optional<double> value) {
    const auto item = std::make_shared<api::shared::AllocatedItem>();
    item->Value = value;
    return item;
  };
  // Added is the part that the boost puts on top: 1000 at 1.5 gives 500. A boost without a value
  // still queues a banner, with 0, whereas an empty Added means no banner.
  const struct {
    std::shared_ptr<api::shared::AllocatedItem> Boost;
    std::vector<std::shared_ptr<rewards::IReward>> Rewards;
    std::optional<std::int64_t> Added;
  } cases[] = {{boost(1.5), {zarnel, Coins()}, 500},
               {boost(std::nullopt), {zarnel}, 0},
               {nullptr, {zarnel}, {}},
               {boost(1.5), {Coins(), zarnel}, {}},
               {boost(1.5), {}, {}}};
  for (const auto& [item, rewards, added] : cases) {
    const auto notifications = Make<notifications::RecordingNotificationsModel>();
    Objective objective;
    objective.Rewards = rewards;
    MissionsNotificationsModelExtensions::TryShowZarnelBoostNotificationForObjective(*notifications, item, objective);
    // Stops the test before front() is called on an empty queue.
    ASSERT_EQ(notifications->Queued.size(), added ? 1u : 0u);
    if (!added) continue;
    const auto& banner = dynamic_cast<notifications::BoostedZarnelNotification&>(*notifications->Queued.front());
    EXPECT_EQ(banner.ZarnelAmount, *added);
    // A fraction, not a number out of a hundred: 500 of 1000 is 0.5.
    EXPECT_EQ(banner.Percentage, *added / 1000.0);
  }
}

}  // namespace
}  // namespace qs::missions
