/*
 * Checks that bonuses are paid once and that the countdown and the reminder follow the backend,
 * also after changes made elsewhere. The tests collect through the client's service, by a tap or,
 * with OtherDevice, straight through the API, and then compare the countdown, the reminders and
 * the balances.
 */
#include "api/bonuses/client.h"
#include "client/features/bonuses/bonus_model.h"
#include "client/features/bonuses/bonus_service.h"
#include "client/features/bonuses/scheduled_bonus_extensions.h"
#include "client/features/marketing/testing/recording_notifications_service.h"
#include "client/features/wallet/wallet_model.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class BonusesJourney : public Journey {
 protected:
  bonuses::IBonusService& Service() { return _stage.Get<bonuses::IBonusService>(); }
  // Requests sent through this client bypass the store, like those of the player's other device.
  api::bonuses::IBonusesApi& OtherDevice() { return _stage.Get<api::bonuses::IBonusesApi>(); }

  // 0 means that the bonus is ready. -1 means that the model has none, so that a lost bonus isn't
  // taken for a ready one.
  double SecondsToWait() {
    const auto bonus = _stage.Get<bonuses::IBonusModel>().GetBonus<api::bonuses::ITimeBonus>().Value();
    return bonus ? bonuses::ScheduledBonusExtensions::GetTimeRemaining(*bonus).TotalSeconds() : -1;
  }
};

TEST_F(BonusesJourney, PaysTheTimedBonusOnceAndSkipsItsCooldownForDiamonds) {
  StartToLobby();
  EXPECT_EQ(SecondsToWait(), 0);

  Await(Service().CollectBonus<api::bonuses::ITimeBonus>("general"));
  EXPECT_EQ(ClientCoins(), 2'650'000);
  EXPECT_NEAR(SecondsToWait(), 900, 1);
  EXPECT_TRUE(Service().GetBonus("social_connect_bonus", "general"));
  // The cooldown is still running, so this has to fail and leave the balance in the backend as it
  // was.
  EXPECT_ANY_THROW(Await(Service().CollectBonuses({"time_bonus"})));
  EXPECT_EQ(GetPlayer().Balance("coins"), 2'650'000);

  Await(Service().SkipCooldown("time_bonus"));
  EXPECT_EQ(_stage.Get<wallet::IDiamondWalletModel>().ServerBalance().Value(), 1180);
  EXPECT_EQ(SecondsToWait(), 0);
  Await(Service().CollectBonuses({"time_bonus"}));
  // The second payment adds 150,000 to the 2,650,000 from before.
  EXPECT_EQ(ClientCoins(), 2'800'000);
}

TEST_F(BonusesJourney, RemindsOfTheNextBonusOnADeviceWithNotifications) {
  const auto device = Make<marketing::RecordingNotificationsService>();
  // Has to happen before the client starts, so that it schedules its reminders with this device.
  _stage.Container().Instance(device).As<marketing::INotificationsService>().Override();
  // Gives 0 if no such reminder is scheduled.
  const auto secondsToTheReminder = [&] {
    for (const auto& [id, each] : device->Scheduled) {
      if (each.Title == "Your bonus is ready") return each.SecondsDelay;
    }
    return 0;
  };
  StartToLobby();
  EXPECT_EQ(secondsToTheReminder(), 0);

  Await(Service().CollectBonuses({"time_bonus"}));
  EXPECT_EQ(secondsToTheReminder(), 900);
  const std::size_t reminders = device->Scheduled.size();
  Await(Service().SkipCooldown("time_bonus"));
  EXPECT_EQ(secondsToTheReminder(), 0);
  // One entry fewer shows that the reminder was cancelled and the others stayed.
  EXPECT_EQ(device->Scheduled.size(), reminders - 1);
}

TEST_F(BonusesJourney, IsRightAgainAfterTheBackgroundAndAfterASoftRestart) {
  StartToLobby();
  Await(OtherDevice().Collect({"time_bonus"}, std::nullopt));
  // The client hasn't heard of the other device's request, so its own countdown is still the old
  // one.
  EXPECT_EQ(SecondsToWait(), 0);
  const auto requests = CountRequests("POST /bonuses/status");
  StayInBackground(100);
  _stage.Wait(2);
  // Of the 900 seconds, 100 pass in the background and 2 in the wait. That leaves 798, which the
  // tolerance covers.
  EXPECT_NEAR(SecondsToWait(), 797, 2);
  EXPECT_EQ(CountRequests("POST /bonuses/status"), requests + 1);

  Await(OtherDevice().SkipCooldown({"time_bonus"}));
  SoftRestart();
  EXPECT_EQ(SecondsToWait(), 0);
}

TEST_F(BonusesJourney, PaysAGrantedBonusOnce) {
  StartToLobby();
  AnnounceFile("pushes/manual_bonus.json");
  StayInBackground(60);
  WaitForWords("A gift for you");
  Tap("ClaimButton");
  WaitForWords("2,750,000");
  // The claimed gift must not return with the restart, and a second claim has to fail without
  // changing the balance.
  SoftRestart();
  EXPECT_FALSE(_stage.Shows("A gift for you"));
  EXPECT_ANY_THROW(Await(Service().CollectBonuses({"manual_other_bonus"})));
  EXPECT_EQ(GetPlayer().Balance("coins"), 2'750'000);
}

}  // namespace
}  // namespace qs::sandbox
