/*
 * Plays whole sessions of the client against the scripted backend and checks that both sides agree
 * about the piggy banks and their stamp card. InClient and InBackend write the banks in one common
 * format, so a test can compare the two sides as strings. Buy runs a purchase through the models
 * without the popup, brings stamps and banks up to date and returns the coins gained; CountStamps
 * then checks the card. The models come from the running client, so a test reaches the lobby
 * before it uses them.
 */
#include "sandbox/backend/piggy_banks.h"
#include "engine/ui/image.h"

#include <set>

#include "api/piggy_banks/records.h"
#include "base/format.h"
#include "base/promise_bridge.h"
#include "base/text.h"
#include "client/core/app/topbar_model.h"
#include "client/features/notifications/notifications_model.h"
#include "client/features/piggybank/piggy_bank_contribution_progress_model.h"
#include "client/features/piggybank/piggy_bank_notifications.h"
#include "client/features/piggybank/piggy_bank_stamps_model.h"
#include "client/features/piggybank/piggy_bank_store_model.h"
#include "client/features/slots/unified_player.h"
#include "client/features/store/store_transaction_processor.h"
#include "client/gui/views/view_definitions.h"
#include "engine/ui/image.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using namespace piggybank;
using api::piggy_banks::ContributionType;

class PiggyBanksJourney : public Journey {
 protected:
  IPiggyBankModel& Banks() { return _stage.Get<IPiggyBankModel>(); }
  IPiggyBankStampsModel& Stamps() { return _stage.Get<IPiggyBankStampsModel>(); }

  // The text follows the order of the model's list. InBackend has to keep the same format, since
  // the strings are compared as a whole, and banks in a different order would fail too.
  std::string InClient() {
    std::string banks;
    for (const auto& each : Banks().PiggyBankData().PiggyBanks()) {
      banks += Format("{0} {1} ", each->CurrentBalance(), each->IsFull());
    }
    return banks;
  }
  // Asks anew at each call, so the text tells the backend's state at that moment.
  std::string InBackend() {
    std::string banks;
    const Json answer = Json::Parse(GetBackend().Ask("GET", "/piggybanks").Body);
    for (const Json& each : answer["piggy_banks"].Items()) {
      banks += Format("{0} {1} ", each["current_balance"].As<std::int64_t>(), each["piggy_is_full"].As<bool>());
    }
    return banks;
  }
  void Spin() {
    const auto& player = _stage.Get<slots::IUnifiedPlayer>();
    Tap("SpinButton");
    // The round may not have begun right after the tap. Without this wait, the next one could end
    // before the round has even started.
    _stage.WaitUntil([&] { return player.IsPlaying(); });
    _stage.WaitUntil([&] { return !player.IsPlaying(); });
  }

  // Does what the popup of the banks does at a tap on a price, and after the claim. Returns the coins that it paid.
  std::int64_t Buy(const char* productType) {
    const std::int64_t before = GetPlayer().Balance("coins");
    auto& store = _stage.Get<IPiggyBankStoreModel>();
    Await(ToTask(store.LoadStoreProducts()));
    const auto purchase = store.GetStoreTransactionProcessor(productType);
    // Set by a success only, so the wait below cannot be met by a purchase that was cancelled or
    // failed.
    bool isBought = false;
    purchase->OnSuccess += [&](const auto&) { isBought = true; };
    GetStore().Preset = PlayStore::Outcome::Buy;
    purchase->ProcessPayment();
    _stage.WaitUntil([&] { return isBought; });
    Stamps().UpdateCollectedStamps(false);
    Await(ToTask(Banks().Refresh()));
    EXPECT_EQ(InClient(), InBackend());
    return GetPlayer().Balance("coins") - before;
  }
  // Reads the client's own count first and refreshes afterwards. In the other order, the refreshed
  // count would be compared with itself.
  int CountStamps() {
    const int counted = Stamps().PiggyBankStampsData().CurrentCollectedStamps();
    Await(ToTask(Stamps().Refresh()));
    EXPECT_EQ(Stamps().PiggyBankStampsData().CurrentCollectedStamps(), counted);
    return counted;
  }
};

TEST_F(PiggyBanksJourney, FillWithEachRound) {
  StartToLobby();
  const std::string atTheStart = InClient();
  // A set, because the test asks which kinds of contribution came, not how often.
  std::set<ContributionType> moved;
  _stage.Get<IPiggyBankContributionProgressModel>().ProgressAdded += [&](ContributionType each) { moved.insert(each); };
  EXPECT_EQ(atTheStart, InBackend());
  OpenGameByTaps(1);
  _stage.WaitForView(*views::ViewDefinitions::Game);
  Spin();
  _stage.Wait(1);
  EXPECT_NE(InClient(), atTheStart);
  EXPECT_EQ(InClient(), InBackend());
  EXPECT_TRUE(moved.contains(ContributionType::Coins) && moved.contains(ContributionType::Gems));
}

TEST_F(PiggyBanksJourney, PayWhatTheyHoldWhenBought) {
  StartToLobby();
  EXPECT_EQ(Buy("piggy_bank"), 180'000);
  EXPECT_EQ(CountStamps(), 1);
  EXPECT_EQ(Buy("piggy_bank_gems"), 0);
  // Buy counts coins only and returns 0 for this bank, so the gems are checked here: 75 + 12 = 87.
  EXPECT_EQ(GetPlayer().Balance("gems"), 75 + 12);
  EXPECT_EQ(Buy("bundle"), 50'000);
  EXPECT_EQ(CountStamps(), PiggyBanks::kStamps);
  EXPECT_TRUE(Stamps().PiggyBankStampsData().IsReadyToCollect());
  EXPECT_EQ(Stamps().PiggyBankStampsData().PurchaseMultiplier(), 2);
  // The full card doubles this purchase, 2 * 50,000 = 100,000, and is used up by it. The same
  // purchase puts the first stamp on the next card, so the count is 1 again.
  EXPECT_EQ(Buy("piggy_bank"), 2 * 50'000);
  EXPECT_FALSE(Stamps().PiggyBankStampsData().IsReadyToCollect());
  EXPECT_EQ(CountStamps(), 1);
}

TEST_F(PiggyBanksJourney, TellThePlayerWhenTheyAreFullOrHoldMore) {
  StartToLobby();
  auto& news = _stage.Get<notifications::INotificationsModel>();
  // Both kinds of news go into one string, so that their order and number are checked as well.
  std::string told;
  news.Subscribe<PiggyBankContributionTypeSpecificFullNotification>(
      [&](const auto& banner) { told += Format("full with {0} ", banner->CurrentBalance); });
  news.Subscribe<PiggyBankUpgradedNotification>([&](const auto&) { told += "upgraded "; });
  AnnounceFile("pushes/piggy_bank_full.json");
  AnnounceFile("pushes/piggy_bank_upgraded.json");
  _stage.WaitUntil([&] { return !news.AreAnyNotificationsPending(); });
  EXPECT_EQ(told, "full with 400000 upgraded ");
  EXPECT_EQ(InClient(), InBackend());
}

// No screen has a picture for such a bank.
TEST_F(PiggyBanksJourney, PassOverATypeThatIsNewerThanTheClient) {
  // Has to be in place before the start, so that the client's first list of banks already holds
  // the unknown type.
  GetBackend().Intercept([](const SentRequest& request, const auto& serve) {
    ScriptedAnswer answer = serve();
    if (request.Path.ends_with("/piggybanks")) answer.Body = ReplaceAll(answer.Body, "\"zarnel\"", "\"tickets\"");
    return answer;
  });
  StartToLobby();
  // The unknown type also comes by a push, which reaches the client by another way than the list.
  GetBackend().Publish(JsonObject{{"event", "piggy_bank_update"},
                                  {"piggybank_id", 3},
                                  {"contribution_type", "tickets"},
                                  {"current_balance", 80},
                                  {"notify_user", true}});
  _stage.Wait(4);
  EXPECT_TRUE(IsInLobby());
}

TEST_F(PiggyBanksJourney, StayInTheirButtonWhileTheTopBarIsOff) {
  StartToLobby();
  _stage.Get<app::ITopbarModel>().StartBlockingOperation();
  EXPECT_FALSE(CanTap("PiggyBanksButton"));
  for (const char* bank : {"Coins", "Gems", "Zarnel"}) {
    // The button refuses taps, but the pictures of the banks in it must keep their full alpha.
    EXPECT_EQ(_stage.Find(std::string("PiggyBanksButton/") + bank).Get<Image>()->Tint->A, 1) << bank;
  }
}

}  // namespace
}  // namespace qs::sandbox
