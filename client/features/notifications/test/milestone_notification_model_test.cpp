/*
 * Checks which rewards and banners are told of as the displayed balance changes, and how tiers,
 * seasons and restarts affect that. The fixture writes the model's events and the delivered
 * banners into one string, so a single comparison covers both content and order. Show moves the
 * balance and returns what was told since the last reading. Nothing is told until Startup has been
 * called.
 */
#include "client/features/notifications/milestone_notification_model.h"

#include <gmock/gmock.h>

#include "base/format.h"
#include "client/core/device/testing/java_classes.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/notifications/notifications.h"
#include "client/features/notifications/notifications_model.h"
#include "client/features/notifications/test/zarnel_track.h"
#include "engine/testing/device/fake_platform.h"

namespace qs::notifications {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class MilestoneNotificationModelTest : public testing::Test {
 protected:
  MilestoneNotificationModelTest() {
    device::AddDeviceFacts(*_platform.Java);
    track->BindTo(*container);
    Composition::Initialize(*container);
    track->SendTiers();
    Milestones().RewardReceived += [this](auto reward) { _told += Format("{0} ", reward->Id); };
    // The last reward may be null, which is written as 0.
    Milestones().LastRewardReceived += [this](auto reward) { _told += Format("last {0} ", reward ? reward->Id : 0); };
    container->Get<INotificationsModel>().Subscribe<MilestoneNotification>([this](auto banner) {
      EXPECT_EQ(banner->NotificationType, MilestoneNotificationType::Completed);
      _told += Format(banner->IsFirstMilestone ? "first banner {0} " : "banner {0} ", banner->Rewards.at(0)->Id);
    });
  }

  IMilestoneNotificationModel& Milestones() { return container->Get<IMilestoneNotificationModel>(); }
  // Delivers the pending banners first and then empties the string. Banners therefore stand after
  // the reward events, and each reading starts afresh.
  std::string Told() {
    container->Get<INotificationsModel>().ProcessPending<MilestoneNotification>();
    return std::exchange(_told, "");
  }
  std::string Show(std::int64_t points) {
    track->Show(points);
    return Told();
  }

  const FakePlatform _platform;
  const std::shared_ptr<Container> container = Make<Container>();
  const std::shared_ptr<ZarnelTrack> track = Make<ZarnelTrack>();

 private:
  std::string _told;
};

TEST_F(MilestoneNotificationModelTest, TellsOfEachMilestoneThatTheBalanceShownComesTo) {
  Milestones().Startup();
  EXPECT_EQ(Show(99), "");
  EXPECT_EQ(Show(100), "100 101 first banner 100 ");
  EXPECT_EQ(Show(199), "");
  EXPECT_EQ(Show(200), "200 201 banner 200 ");
  // A last reward is told of here in place of a banner.
  EXPECT_EQ(Show(300), "300 301 last 301 ");
  EXPECT_EQ(Show(550), "500 501 banner 500 ");  // only the highest milestone is reported
  // A falling balance is told of too: from 550 down to 400.
  EXPECT_EQ(Show(400), "400 401 banner 400 ");
  EXPECT_EQ(Show(100), "100 101 first banner 100 ");
  track->MilestoneAt(600).Rewards.clear();
  // With its rewards removed, the milestone has no last reward to name, hence the 0.
  EXPECT_EQ(Show(600), "last 0 ");
}

TEST_F(MilestoneNotificationModelTest, BeginsToWatchWhileTheClientLoads) {
  EXPECT_EQ(Show(100), "");
  const auto* slot = preloader::LoadingOrder::OfAllFeatures().StartupModels.Find("MilestoneNotificationModel");
  ASSERT_TRUE(slot && slot->IsFilled);
  // Starts the model through its entry in the loading order instead of calling Startup directly.
  slot->Value(*container, {}).Ignore();
  EXPECT_EQ(Show(150), "");
  // Not called the first, unlike in the next test, because 100 was already shown before the watch
  // began.
  EXPECT_EQ(Show(200), "200 201 banner 200 ");
}

TEST_F(MilestoneNotificationModelTest, CallsTheFirstThatItTellsOfTheFirst) {
  Milestones().Startup();
  EXPECT_EQ(Show(200), "200 201 first banner 200 ");
}

TEST_F(MilestoneNotificationModelTest, CollectsTheTiersThatThePlayerMovesUpTo) {
  Milestones().Startup();
  for (const int id : {1, 7, 2}) track->SendTier(id);  // the track has no seventh tier
  track->Tiers().SetIsHeadStartInProgress(true);
  for (const int id : {1, 2}) track->SendTier(id);
  // Five tiers are sent, but just two last rewards are told of: the unknown tier and the repeated
  // ones add nothing.
  EXPECT_EQ(Told(), "last 301 last 601 ");
  EXPECT_THAT(Milestones().PendingTierUpgrades(), ElementsAre(track->Tiers().GetTierByAmount(600)));
}

TEST_F(MilestoneNotificationModelTest, BeginsAnewWithASeasonAndAfterARestart) {
  track->Show(400);
  Milestones().Startup();
  EXPECT_EQ(Show(410), "");
  // Null serves as a marker: any entry is enough to show that the list is cleared.
  Milestones().PendingTierUpgrades().push_back(nullptr);
  // Uses the track directly, because Show would deliver the banner that has to be still waiting
  // when the season is reset.
  track->Show(500);
  // The new season begins at 200 points, so showing 200 below tells of nothing new.
  track->SendPoints(200);
  track->SeasonResetHappened();
  EXPECT_THAT(Milestones().PendingTierUpgrades(), IsEmpty());
  EXPECT_EQ(Show(200), "500 501 ") << "a banner that still waits would name a reward of the former season";

  Milestones().PendingTierUpgrades().push_back(nullptr);
  Composition::Reset(*container);
  track->SendTiers();
  track->SendTier(2);
  // After the reset the model is silent until Startup is called again, and the 400 shown meanwhile
  // is not made up for later.
  EXPECT_EQ(Show(400), "");
  EXPECT_THAT(Milestones().PendingTierUpgrades(), IsEmpty());
  Milestones().Startup();
  EXPECT_EQ(Show(500), "500 501 banner 500 ");
}

}  // namespace
}  // namespace qs::notifications
