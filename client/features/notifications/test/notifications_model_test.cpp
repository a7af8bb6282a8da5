/*
 * Checks how the notifications model stores what is queued and when it hands it over. A policy for
 * each type decides how many notifications are kept, and nothing reaches a subscriber until a test
 * asks for processing, either of one type or of all. Handlers write what they receive into
 * `heard`, so the tests can compare both the content and the order of deliveries. The other tests
 * cover what empties the queues without delivery: a change of user, a full queue, a lack of
 * subscribers, a failing handler and UnsubscribeAll.
 */
#include "client/features/notifications/notifications_model.h"

#include <gmock/gmock.h>

#include "client/core/account/testing/fake_user_service.h"
#include "client/core/wiring/model.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/missions/mission_notifications.h"
#include "client/features/notifications/notification_policy.h"
#include "client/features/notifications/notifications.h"
#include "client/features/piggybank/piggy_bank_notifications.h"
#include "client/features/tutorials/ftue_next_gen_mission_notification.h"
#include "engine/testing/log_lines.h"
#include "engine/testing/stage.h"

namespace qs::notifications {
namespace {

using testing::ElementsAre;
using testing::EndsWith;
using testing::IsEmpty;

// Has no policy until a test adds one. The derived type shows that a policy counts for the exact
// type only and not for types derived from it.
class Stranger : public INotification {};
class DerivedStranger final : public Stranger {};

// Fills the constructor argument of the piggy bank notifications. Its values are neutral, since
// the tests look only at the types of those notifications.
struct Bank final : piggybank::IPiggyBank {
  int Id() const override { return 0; }
  api::piggy_banks::ContributionType ContributionType() const override { return {}; }
  piggybank::PiggyBankState PreviousState() const override { return {}; }
  piggybank::PiggyBankState CurrentState() const override { return {}; }
  int BalanceLimitLevel() const override { return 0; }
  bool Expires() const override { return false; }
};

class NotificationsModelTest : public testing::Test {
 protected:
  // Runs as the initializer of `hub`. The user service has to be registered before the model is
  // resolved, so that the model works with the same `user` whose change a test raises.
  INotificationsModel& Bound() {
    stage.Container().Instance(user).As<account::IUserService>();
    app::BindSlot(stage.Container(), "NotificationsModel");
    return stage.Container().Get<INotificationsModel>();
  }
  void QueueBoost(std::int64_t amount) {
    const auto boost = Make<BoostedZarnelNotification>();
    boost->ZarnelAmount = amount;
    hub.Queue(boost);
  }
  // Writes the name and the amount as one word, so "a2" means that listener a got the boost of 2.
  NotificationHandler<BoostedZarnelNotification> Listener(std::string name) {
    return [this, name](auto boost) { heard.push_back(name + std::to_string(boost->ZarnelAmount)); };
  }
  // Queues two notifications and records which of them are delivered.
  template <class T, class... Args>
  void QueueTwo(const Args&... args) {
    // If the first notification arrives, the handler writes "all", and the second one completes
    // that entry to "all X". If the policy kept only the newer one, the entry is "latest X".
    // Should the first arrive alone, the entry stays a bare "all" and the comparison fails.
    const auto first = Make<T>(args...);
    hub.Subscribe<T>([this, first](auto each) {
      if (each == first) return heard.push_back("all");
      // A finished entry such as "all X" is no longer equal to "all", so the next type starts an
      // entry of its own.
      if (heard.empty() || heard.back() != "all") return heard.push_back("latest " + each->Type().Name());
      heard.back() += " " + each->Type().Name();
    });
    hub.Queue(first);
    hub.Queue(Make<T>(args...));
  }

  Stage stage;
  const std::shared_ptr<account::FakeUserService> user = Make<account::FakeUserService>();
  // Must stay below `stage` and `user`: members are initialized in the order of their declaration,
  // and Bound() uses both.
  INotificationsModel& hub = Bound();
  std::vector<std::string> heard;
};

TEST_F(NotificationsModelTest, KeepsEachTypeByItsPolicyAndHandsThemOverInTheirOrder) {
  // The types are queued in another order than the one expected below, where this first one comes
  // last. The delivery order therefore has to come from the model and not from the order of
  // arrival.
  QueueTwo<tutorials::FtueNextGenMissionNotification>(tutorials::FtueNextGenMissionNotificationType::FirstMission);
  QueueTwo<missions::PremiumMissionNotification>(missions::PremiumMissionNotificationType::Unlocked);
  QueueTwo<missions::PremiumMissionAvailableNotification>();
  QueueTwo<missions::FrenzyMissionCompletedNotification>();
  QueueTwo<missions::MissionChaseCompletedNotification>();
  QueueTwo<missions::SeasonalChallengeProgressNotification>();
  QueueTwo<piggybank::PiggyBankBonusNotification>();
  QueueTwo<piggybank::PiggyBankContributionTypeSpecificFullNotification>(Bank());
  QueueTwo<piggybank::PiggyBankContributionTypeThresholdNotification>(Bank());
  QueueTwo<piggybank::PiggyBankGenericFullNotification>();
  QueueTwo<piggybank::PiggyBankUpgradedNotification>();
  QueueTwo<BoostedZarnelNotification>();
  QueueTwo<CrashGameWinNotification>();
  QueueTwo<JackpotWinNotification>(std::make_shared<jackpots::WinInfoNotification>(), nullptr);
  QueueTwo<MilestoneNotification>();
  QueueTwo<ZarnelEarnedNotification>();
  QueueTwo<ZarnelStrikesMissionCompletedNotification>(nullptr);
  QueueTwo<ZarnelStrikesObjectiveCompletedNotification>();
  Composition::Reset(stage.Container());  // a soft restart loses nothing
  // Queueing alone delivers nothing, even to types that have a subscriber already.
  EXPECT_THAT(heard, IsEmpty());

  hub.ProcessAllPendingNotifications();
  EXPECT_THAT(
      heard,
      ElementsAre("latest ZarnelEarnedNotification", "latest CrashGameWinNotification", "all JackpotWinNotification",
                  "all MilestoneNotification", "all BoostedZarnelNotification", "all MissionChaseCompletedNotification",
                  "all SeasonalChallengeProgressNotification", "all FrenzyMissionCompletedNotification",
                  "latest ZarnelStrikesMissionCompletedNotification",
                  "latest ZarnelStrikesObjectiveCompletedNotification", "latest PiggyBankUpgradedNotification",
                  "latest PiggyBankBonusNotification", "all PiggyBankContributionTypeSpecificFullNotification",
                  "latest PiggyBankGenericFullNotification", "all PiggyBankContributionTypeThresholdNotification",
                  "latest PremiumMissionAvailableNotification", "all PremiumMissionNotification",
                  "all FtueNextGenMissionNotification"));
  EXPECT_FALSE(hub.AreAnyNotificationsPending());
}

TEST_F(NotificationsModelTest, DropsThoseOfAFormerAccount) {
  QueueBoost(1);
  user->UserChanged();
  EXPECT_FALSE(hub.AreAnyNotificationsPending());
}

TEST_F(NotificationsModelTest, DropsTheOldestOfAFullQueue) {
  // The present policy has to go first, because AddPolicy keeps a policy that is already there and
  // only logs a warning.
  hub.RemovePolicy<BoostedZarnelNotification>();
  hub.AddPolicy<BoostedZarnelNotification>(std::make_shared<QueuedNotificationPolicy>(3));
  hub.Subscribe(Listener("a"));
  // Four boosts for three places: the fourth pushes out boost 1, and 2, 3 and 4 remain in their
  // order.
  for (int i = 1; i <= 4; ++i) QueueBoost(i);
  hub.ProcessPending<BoostedZarnelNotification>();
  EXPECT_THAT(heard, ElementsAre("a2", "a3", "a4"));
}

TEST_F(NotificationsModelTest, RemovesOnlyTheHandlerThatLeaves) {
  // Kept in variables because Unsubscribe needs the handler that was subscribed to find the one to
  // remove.
  const auto game = Listener("game"), lobby = Listener("lobby");
  hub.Subscribe(game);
  hub.Subscribe(lobby);
  QueueBoost(1);
  QueueBoost(2);
  hub.ProcessPending<BoostedZarnelNotification>();
  hub.Unsubscribe(game);
  QueueBoost(3);
  hub.ProcessPending<BoostedZarnelNotification>();
  // Each notification goes to all subscribers, in the order of their subscription, before the next
  // one is taken. After game has left, only lobby hears of boost 3.
  EXPECT_THAT(heard, ElementsAre("game1", "lobby1", "game2", "lobby2", "lobby3"));

  // Without subscribers, notifications are lost only when their type is processed explicitly.
  hub.Unsubscribe(lobby);
  QueueBoost(4);
  hub.ProcessAllPendingNotifications();
  EXPECT_TRUE(hub.AreNotificationsPending<BoostedZarnelNotification>());
  hub.ProcessPending<BoostedZarnelNotification>();
  EXPECT_FALSE(hub.AreNotificationsPending<BoostedZarnelNotification>());
  // Still the five entries from above: boost 4 was discarded without reaching a handler.
  EXPECT_EQ(heard.size(), 5u);
}

TEST_F(NotificationsModelTest, LetsTheFailureOfAHandlerReachWhoAsked) {
  hub.Subscribe<BoostedZarnelNotification>([](auto) { throw FormatException("no"); });
  hub.Subscribe(Listener("a"));
  QueueBoost(1);
  QueueBoost(2);
  // The exception ends the whole run. The second subscriber hears nothing, not even of boost 2,
  // and both boosts are gone, so a failed run cannot be repeated.
  EXPECT_THROW(hub.ProcessPending<BoostedZarnelNotification>(), FormatException);
  EXPECT_THAT(heard, IsEmpty());
  EXPECT_FALSE(hub.AreAnyNotificationsPending());
}

TEST_F(NotificationsModelTest, WarnsOfPoliciesThatAreMissingOrThereAlready) {
  const LogLines warnings(LogLevel::Warn);
  const auto first = std::make_shared<UniqueNotificationPolicy>();
  hub.AddPolicy<Stranger>(first);
  hub.AddPolicy<Stranger>(std::make_shared<QueuedNotificationPolicy>());
  // Refused with a warning although its base type has a policy, and nothing is stored.
  hub.Queue(Make<DerivedStranger>());
  EXPECT_FALSE(hub.AreAnyNotificationsPending());
  hub.Queue(Make<Stranger>());
  // The notification is in the first policy, so the second AddPolicy has replaced nothing.
  EXPECT_TRUE(first->HasNotifications());
  // Removes the policies along with the subscribers, which is why RemovePolicy finds none below
  // and logs the third warning.
  hub.UnsubscribeAll();
  EXPECT_FALSE(hub.AreNotificationsPending<Stranger>());
  hub.RemovePolicy<Stranger>();
  EXPECT_THAT(
      warnings(),
      ElementsAre(EndsWith("Warning: A policy is already added to notification type Stranger!"),
                  EndsWith("Warning: Attempted to add notification DerivedStranger however policy is not added."),
                  EndsWith("Warning: Attempted to remove a non existing policy for type Stranger!")));
}

}  // namespace
}  // namespace qs::notifications
