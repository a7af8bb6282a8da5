/*
 * Drives the piggy bank model through startup, refresh, push messages, failure and a change of
 * player, and the assets model through loading its costumes. The tests compare two things: a text
 * of a bank's previous and current state, and the list of events raised since the last look.
 * Events of the whole collection are recorded from construction on, those of a single bank only
 * after Watch. As the lists are compared in full and in order, an unexpected event fails a test
 * just as a missing one does.
 */
#include "client/features/piggybank/piggy_bank_model.h"

#include "client/features/piggybank/piggy_bank_assets_model.h"
#include "client/features/piggybank/test/piggy_bank_fixture.h"
#include "engine/scene/game_object.h"

namespace qs::piggybank {
namespace {

using api::piggy_banks::ContributionType;
using testing::ElementsAre;
using testing::IsEmpty;

// The two samples differ on purpose: coins has no reset time and isn't full, while gems is full
// and has one. That is why only gems expires in the first test.
constexpr const char* kCoins = R"("contribution_type": "coins", "id": 812, "current_balance": 300, "seed_amount": 50,
                                  "display_level": "piggy_2", "balance_limit_level": 1)";
constexpr const char* kGems = R"("contribution_type": "gems", "id": 5, "current_balance": 9, "piggy_is_full": true,
                                 "display_level": "piggy_full", "reset_time": 77)";

class PiggyBankModelTest : public PiggyBankFixture {
 protected:
  PiggyBankModelTest() {
    Banks().Updated += [this] { _events.push_back("all updated"); };
    Banks().Initialised += [this] { _events.push_back("initialised"); };
    // No test expects this entry, so a push message or a refresh that raised OnReset would show up
    // as a surplus event.
    Banks().OnReset += [this](PiggyBankType type) { _events.push_back(Format("bought {0}", static_cast<int>(type))); };
  }

  // Subscribes to the bank object itself, so the bank must be loaded first. The recorded id is
  // read when the event is raised and thus shows whether the new data was already in place.
  void Watch(ContributionType type) {
    const auto note = [this](const char* event) {
      return [this, event](const IPiggyBank& bank) { _events.push_back(Format("{0} {1}", event, bank.Id())); };
    };
    auto& bank = Bank(type);
    bank.Updated += [this] { _events.push_back("updated"); };
    bank.Upgraded += note("upgraded");
    bank.Progressed += note("progressed");
    bank.MaxBalanceReached += note("full");
    bank.ThresholdReached += note("threshold");
  }
  // Empties the list as it returns it, so each check sees just the events since the one before.
  std::vector<std::string> TakeEvents() { return std::exchange(_events, {}); }

  // "100 at 1 > 300 at 5, full" for the previous and the current balance, each with its level.
  std::string StatesOf(ContributionType type) {
    const auto text = [](const PiggyBankState& state) {
      // The level's enum starts at zero, hence the added one: "piggy_2" has the value 1 and is
      // written as "at 2". A full bank is written as "at 5".
      return Format("{0} at {1}{2}", state.Balance, static_cast<int>(state.DisplayLevelType) + 1,
                    state.IsFull ? ", full" : "");
    };
    return text(Bank(type).PreviousState()) + " > " + text(Bank(type).CurrentState());
  }

 private:
  std::vector<std::string> _events;
};

TEST_F(PiggyBankModelTest, AnnouncesTheBanksOnceTheyAreLoaded) {
  bool isStarted = false;
  Model().Startup()->Then([&] { isStarted = true; });
  EXPECT_FALSE(Model().IsAvailable());
  AnswerWith({kCoins, kGems});
  EXPECT_TRUE(isStarted && Model().IsAvailable());
  EXPECT_THAT(TakeEvents(), ElementsAre("all updated", "initialised"));
  EXPECT_THAT(Banks().SupportedContributionTypes(), ElementsAre(ContributionType::Coins, ContributionType::Gems));
  EXPECT_EQ(StatesOf(ContributionType::Coins), "0 at 1 > 300 at 2");
  EXPECT_EQ(StatesOf(ContributionType::Gems), "0 at 1 > 9 at 5, full");
  EXPECT_FALSE(Bank(ContributionType::Coins).Expires());
  EXPECT_TRUE(Bank(ContributionType::Gems).Expires());

  // Kept to prove that a refresh updates the same object, so that subscriptions to a bank stay
  // valid.
  const auto coins = Banks().GetPiggyBank(ContributionType::Coins);
  Model().Refresh();
  // The new coins bank has another id, no balance and an unknown level. It reads as 0 at level 1,
  // and the former 300 at 2 doesn't survive as its previous state. The second entry has an unknown
  // type and the third has none.
  AnswerWith({R"("contribution_type": "coins", "id": 813, "display_level": "piggy_9")",
              R"("contribution_type": "tickets", "id": 6)", R"("id": 7)"});
  EXPECT_EQ(Banks().GetPiggyBank(ContributionType::Coins), coins);
  EXPECT_EQ(coins->Id(), 813);
  EXPECT_EQ(StatesOf(ContributionType::Coins), "0 at 1 > 0 at 1");
  EXPECT_EQ(Banks().PiggyBanks().size(), 2u);  // the gems bank stays, and those of a new type are passed over
  // A refresh announces the update but not the initialisation, which belongs to the first load.
  EXPECT_THAT(TakeEvents(), ElementsAre("all updated"));
  // A push for an unknown type is dropped without an event, although it asks to notify the user.
  Push<api::piggy_banks::PiggyBankUpdate>(R"("piggybank_id": 6, "contribution_type": "tickets", "notify_user": true)");
  EXPECT_EQ(Banks().PiggyBanks().size(), 2u);
  EXPECT_THAT(TakeEvents(), IsEmpty());
}

TEST_F(PiggyBankModelTest, FollowsThePushMessages) {
  Start({kCoins});
  Watch(ContributionType::Coins);
  // Drops the events of the startup, which would otherwise appear in the first comparison.
  TakeEvents();

  using namespace api::piggy_banks;
  const auto expect = [&](const char* states, const std::vector<std::string>& events) {
    EXPECT_EQ(StatesOf(ContributionType::Coins), states);
    EXPECT_THAT(TakeEvents(), testing::ElementsAreArray(events));
  };
  Push<PiggyBankUpdate>(R"("piggybank_id": 812, "contribution_type": "coins", "current_balance": 400,
                           "display_level": "piggy_3")");
  expect("300 at 2 > 400 at 3", {"updated", "all updated"});
  // The same kind of message as before, but notify_user now adds the threshold event.
  Push<PiggyBankUpdate>(R"("piggybank_id": 812, "contribution_type": "coins", "current_balance": 500,
                           "display_level": "piggy_4", "notify_user": true)");
  expect("400 at 3 > 500 at 4", {"updated", "threshold 812", "all updated"});
  // With max_balance_reached the full event takes the place of the threshold event, although
  // notify_user is set too.
  Push<PiggyBankUpdate>(R"("piggybank_id": 812, "contribution_type": "coins", "current_balance": 900,
                           "display_level": "piggy_full", "notify_user": true, "max_balance_reached": true)");
  expect("500 at 4 > 900 at 5, full", {"updated", "full 812", "all updated"});
  // The message brings its own previous balance, so 850 replaces the 500 held until now. It names
  // no levels, so both states keep theirs, 4 and 5, and the full mark disappears.
  Push<api::piggy_banks::PiggyBankProgress>(R"("piggybank_id": 812, "contribution_type": "coins",
                                               "previous_balance": 850, "current_balance": 880)");
  expect("850 at 4 > 880 at 5", {"updated", "progressed 812", "all updated"});

  // Left open at the end so that the same reset can be sent with limit level 1 and then 2. The
  // previous state counts as full by its level "piggy_full" alone.
  const std::string reset = R"("piggy_bank_id": 820, "contribution_type": "coins", "previous_balance": 880,
      "current_balance": 60, "previous_display_level": "piggy_full", "current_display_level": "piggy_1",
      "current_balance_limit_level": )";
  // The limit level is still 1, as in the loaded bank, so no upgrade is announced. The next
  // message raises it to 2, and the event already carries the new id 820.
  Push<PiggyBankReset>(reset + "1");
  expect("880 at 5, full > 60 at 1", {"updated", "all updated"});
  Push<PiggyBankReset>(reset + "2");
  expect("880 at 5, full > 60 at 1", {"updated", "upgraded 820", "all updated"});
  EXPECT_EQ(Bank(ContributionType::Coins).BalanceLimitLevel(), 2);

  // A push for a known type without a loaded bank fills that bank's state, yet doesn't add the
  // type to the supported ones.
  Push<PiggyBankUpdate>(R"("piggybank_id": 4, "contribution_type": "zarnel", "current_balance": 3)");
  EXPECT_EQ(StatesOf(ContributionType::Zarnel), "0 at 1 > 3 at 1");
  EXPECT_THAT(Banks().SupportedContributionTypes(), ElementsAre(ContributionType::Coins));
}

TEST_F(PiggyBankModelTest, StaysUnavailableWithoutABank) {
  int outcomes = 0;
  const auto startup = Model().Startup();
  startup->Finally([&] { ++outcomes; });
  AnswerWith({});
  EXPECT_THAT(TakeEvents(), ElementsAre("all updated"));
  // An empty answer leaves the startup pending: it neither succeeds nor fails, and the model stays
  // unavailable.
  EXPECT_EQ(outcomes, 0);

  std::string failure;
  Model().Startup()->Fail([&](std::exception_ptr reason) { failure = MessageOf(reason); });
  bankApi->Held.TrySetException(std::make_exception_ptr(Exception("no connection")));
  EXPECT_EQ(failure, "no connection");
  EXPECT_FALSE(Model().IsAvailable());
  // Neither the empty answer nor the failed request blocks a later startup.
  Start({kCoins});
  EXPECT_TRUE(Model().IsAvailable());
}

TEST_F(PiggyBankModelTest, ForgetsTheBanksOfTheFormerPlayer) {
  Start({kCoins, kGems});
  TakeEvents();
  Composition::Reset(stage.Container());
  EXPECT_FALSE(Model().IsAvailable());
  EXPECT_THAT(Banks().PiggyBanks(), IsEmpty());
  EXPECT_THAT(Banks().SupportedContributionTypes(), IsEmpty());
  // The reset is silent: listeners get no event although the banks are gone.
  EXPECT_THAT(TakeEvents(), IsEmpty());
  // The former gems bank held 9 at level 5. The new one starts from 0 at 1, and the initialisation
  // is announced again as on a first load.
  Start({R"("contribution_type": "gems", "id": 6)"});
  EXPECT_EQ(StatesOf(ContributionType::Gems), "0 at 1 > 0 at 1");
  EXPECT_THAT(TakeEvents(), ElementsAre("all updated", "initialised"));
}

TEST_F(PiggyBankModelTest, DressesTheZarnelBankForTheSeason) {
  auto& assets = Get<IPiggyBankAssetsModel>();
  const auto load = assets.LoadAssets();
  load.Ignore();  // the test looks at the failure itself
  EXPECT_EQ(assets.ZarnelPiggyBankPopupCostumeTemplate(), nullptr);
  // The failure comes first, to show that it doesn't keep the other costume from being stored when
  // that arrives later. The load as a whole still reports "damaged", and the popup's template
  // stays null.
  costumes->Held["Big"].TrySetException(std::make_exception_ptr(Exception("damaged")));
  const auto small = Make<GameObject>("Small");
  costumes->Held["Small"].TrySetResult(small);
  EXPECT_EQ(MessageOf(load.Failure()), "damaged");
  EXPECT_EQ(assets.ZarnelPiggyBankPopupCostumeTemplate(), nullptr);
  EXPECT_EQ(assets.ZarnelPiggyBankNotificationCostumeTemplate(), small);
}

}  // namespace
}  // namespace qs::piggybank
