/*
 * Tests the installed wallets as a whole: player data and rewards go in as JSON through the
 * router, and the tests read the balances that come out. The server balance follows those
 * messages, while the display balance moves when a test synchronises, increments or decrements it,
 * or when a round or a hold ends. The fixture notes the change events of all six currencies, and
 * Heard returns and empties that record, so an expectation covers only what came since the last
 * call.
 */
#include <gmock/gmock.h>

#include <algorithm>

#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "base/container.h"
#include "base/scope_guard.h"
#include "client/core/analytics/coin_balance_provider.h"
#include "client/core/network/data_router.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/wallet/refresh_wallet_command.h"
#include "client/features/wallet/stored_wallet_balance_model.h"
#include "client/features/wallet/testing/orb_sources.h"
#include "client/features/wallet/wallet_model.h"
#include "client/features/wallet/wallet_service.h"
#include "client/features/wallet/wallets_model.h"
#include "engine/testing/test_clock.h"

namespace qs::wallet {
namespace {

using enum CurrencyType;
using testing::ElementsAre;
using testing::IsEmpty;

class Wallets : public testing::Test {
 protected:
  Wallets() {
    _container->Instance(_router).As<network::IDataRouterService>();
    OrbSources::BindTo(*_container);
    app::BindSlot(*_container, "WalletInstaller");
    Composition::Initialize(*_container);
    All().ServerBalanceChanged += [this](CurrencyType currency, std::int64_t balance) {
      // The map has to hold the new balance already when the event fires.
      EXPECT_EQ(All().ServerBalance(currency), balance);
      _heard.push_back(Format("server {0} {1}", EnumName(currency), balance));
    };
    All().DisplayBalanceChanged += [this](CurrencyType currency, std::int64_t balance) {
      EXPECT_EQ(All().DisplayBalance(currency), balance);
      _heard.push_back(Format("shown {0} {1}", EnumName(currency), balance));
    };
  }

  IWalletsModel& All() { return _container->Get<IWalletsModel>(); }
  IWalletModel& CoinWallet() { return _container->Get<ICoinWalletModel>(); }
  std::vector<std::string> Heard() { return std::exchange(_heard, {}); }

  void Player(const std::string& json) { _router->Publish<api::shared::IPlayer>(api::Read<api::shared::Player>(json)); }
  void Rewards(const std::string& list) {
    _router->Publish<api::shared::IEventActionTriggered>(
        api::Read<api::shared::EventActionTriggered>(R"({"rewards": )" + list + "}"));
  }
  void PlayerWithEverything() {
    // The currencies have different values and are named in reverse, so a mix-up of currency or
    // order would show.
    Player(R"({"currencies": [{"type": "special_shards", "value": 6}, {"type": "normal_shards", "value": 5},
      {"type": "diamonds", "value": 4}, {"type": "zarnel", "value": 3}, {"type": "gems", "value": 2},
      {"type": "coins", "value": 1}]})");
  }
  // Lists the balances in the order of the map, which for the player above gives 1 to 6.
  static std::vector<std::int64_t> Values(const IWalletsModel::Balances& balances) {
    std::vector<std::int64_t> values;
    for (const auto& [currency, balance] : balances) values.push_back(balance);
    return values;
  }

  std::shared_ptr<Container> _container = Make<Container>();
  std::shared_ptr<network::DataRouterService> _router = Make<network::DataRouterService>();
  std::vector<std::string> _heard;
};

TEST_F(Wallets, GiveAnalyticsTheServerBalanceOfCoins) {
  PlayerWithEverything();
  EXPECT_EQ(_container->Get<analytics::ICoinBalanceProvider>().CoinBalance(), 1);
}

TEST_F(Wallets, ShowWhatTheBackendSaysOnlyWhenAsked) {
  PlayerWithEverything();
  EXPECT_THAT(Values(All().ServerBalance()), ElementsAre(1, 2, 3, 4, 5, 6));
  EXPECT_THAT(Values(All().DisplayBalance()), ElementsAre(0, 0, 0, 0, 0, 0));

  Heard();
  // The events follow the order of the list in the call.
  All().SynchroniseDisplayBalance({SpecialShards, NormalShards});
  EXPECT_THAT(Heard(), ElementsAre("shown SpecialShards 6", "shown NormalShards 5"));
  EXPECT_THROW(All().SynchroniseDisplayBalance(Orbs), KeyNotFoundException);

  // Holding comes before synchronising, so these four counters stay at 0 until the command unlocks
  // them and catches up.
  All().SynchroniseDisplayBalance({Coins, Gems, Zarnel, Diamonds}, false);
  EXPECT_THAT(Values(All().DisplayBalance()), ElementsAre(0, 0, 0, 0, 5, 6));
  _container->Resolve<IRefreshWalletCommand>()->Execute();
  EXPECT_THAT(Values(All().DisplayBalance()), ElementsAre(1, 2, 3, 4, 5, 6));
}

// Versions belong to an account: 2 is too old after 90 unless the player has another
// game_account_id. In a list of currencies the first entry of a type wins, 17 over 18, and its own
// version goes before the player's, so 7 inside 9 is refused and 8 inside 1 is taken. The type
// "Coins" with a capital does not match, which leaves the plain balance of 21.
TEST_F(Wallets, TakeOnlyNewerBalances) {
  // The steps build on each other, and Coins is the balance expected after each. A version has to
  // be higher than the last one taken. A balance without a version is taken too but leaves the
  // remembered version alone, so 15 with version 5 is still refused after 14. An equal balance
  // does move the version on: after 14 with version 6, 16 with version 6 is refused.
  const struct {
    const char* Player;
    std::int64_t Coins;
  } steps[] = {
      {R"({"balance": 10, "update_version": 0})", 10},
      {R"({"balance": 11, "update_version": 5})", 11},
      {R"({"balance": 12, "update_version": 5})", 11},
      {R"({"balance": 13, "update_version": 4})", 11},
      {R"({"balance": 14})", 14},
      {R"({"balance": 15, "update_version": 5})", 14},
      {R"({"balance": 14, "update_version": 6})", 14},
      {R"({"balance": 16, "update_version": 6})", 14},
      {R"({"update_version": 7, "currencies": [{"type": "coins", "value": 17}, {"type": "coins", "value": 18}]})", 17},
      {R"({"update_version": 9, "currencies": [{"type": "coins", "value": 19, "update_version": 7}]})", 17},
      {R"({"update_version": 1, "currencies": [{"type": "coins", "value": 20, "update_version": 8}]})", 20},
      {R"({"balance": 21, "currencies": [{"type": "Coins", "value": 22}]})", 21},
      {R"({"balance": 23, "update_version": 90, "game_account_id": "1"})", 23},
      {R"({"balance": 24, "update_version": 2})", 23},
      {R"({"balance": 25, "update_version": 2, "game_account_id": "2"})", 25},
      {R"({"balance": 26, "update_version": 1, "game_account_id": "2"})", 25},
  };
  for (const auto& each : steps) {
    Player(each.Player);
    EXPECT_EQ(All().ServerBalance(Coins), each.Coins) << each.Player;
  }
}

TEST_F(Wallets, KeepAVersionEachAndTheirBalanceWhereThePlayerHasNone) {
  Player(R"({"balance": 1, "update_version": 9, "zarnel": {"amount": 30}})");
  // Version 3 is too old for the coins, which have seen 9, but not for the gems, which have seen
  // none.
  Player(R"({"balance": 2, "update_version": 3, "currencies": [{"type": "gems", "value": 20}]})");
  // Names neither zarnel nor gems, so both keep their balance and raise no event.
  Player(R"({"balance": 3, "update_version": 10})");
  EXPECT_THAT(Heard(), ElementsAre("server Coins 1", "server Zarnel 30", "server Gems 20", "server Coins 3"));
}

TEST_F(Wallets, AddAnnouncedRewardsToWhatTheBackendSaid) {
  PlayerWithEverything();
  Heard();
  Rewards(R"([{"type": "coins", "value": 100}, {"type": "gems", "value": 10}, {"type": "coins", "value": 50},
    {"type": "zarnel", "value": 7}, {"type": "energy", "value": 9}, {"type": "calculated_coins", "value": 9},
    {"type": "currency", "value": {"type": "diamonds", "value": 9}}])");
  // The two coin rewards arrive as one change, 1 + 100 + 50 = 151. Energy, calculated_coins and
  // the nested diamonds change no wallet.
  EXPECT_THAT(Heard(), ElementsAre("server Coins 151", "server Zarnel 10", "server Gems 12"));

  // A call would fail the test: rewards that add up to 0, or no list at all, must not be reported
  // as an addition.
  _container->Get<ICoinWalletService>().BalanceAddedCallback += [](std::int64_t) { ADD_FAILURE(); };
  Rewards(R"([{"type": "coins", "value": 5}, {"type": "coins", "value": -5}])");
  Rewards("null");
}

// An answer that was on its way lacks the reward. A later one with the same version shows that the balance had it
// already when the announcement came.
TEST_F(Wallets, CountALateAnnouncementOnce) {
  const auto clock = std::make_shared<TestClock>();
  Clock::Use(clock);
  // The clock is global, so the guard resets it however the test ends.
  const ScopeGuard restore([] { Clock::Use(nullptr); });
  const char* player = R"({"balance": 100, "update_version": 5})";
  Player(player);
  Rewards(R"([{"type": "coins", "value": 50}])");
  // Right after the announcement the repeated version does not undo the reward: 100 + 50 stays.
  Player(player);
  EXPECT_EQ(All().ServerBalance(Coins), 150);
  // Ten seconds later the same answer is believed, and the 50 is taken off again.
  clock->Advance(TimeSpan::FromSeconds(10));
  Player(player);
  EXPECT_EQ(All().ServerBalance(Coins), 100);
}

TEST_F(Wallets, LeaveTheCounterToTheGameDuringARound) {
  IWalletModel& coins = CoinWallet();
  coins.SetIsInRound(true);
  Player(R"({"balance": 100})");
  // Has no effect on the counter during the round. It stays at 0, so the increment leads to 70 and
  // not to 170.
  All().SynchroniseDisplayBalance(Coins, true);
  coins.IncrementDisplayBalance(70);
  EXPECT_EQ(coins.DisplayBalance().Value(), 70);
  // The end of the round lets the counter catch up with the server's 100.
  coins.SetIsInRound(false);
  EXPECT_EQ(coins.DisplayBalance().Value(), 100);
  coins.EndRound(30);
  EXPECT_EQ(coins.DisplayBalance().Value(), 100) << "the counter has shown the win since the cash-out";

  // No round came in between this time, so the win is added: 100 + 30.
  coins.EndRound(30);
  EXPECT_EQ(coins.DisplayBalance().Value(), 130) << "the round has begun before its screen has opened";
}

TEST_F(Wallets, PutOffASynchronisationWhileHeld) {
  IWalletModel& coins = CoinWallet();
  Player(R"({"balance": 100})");
  coins.SetCanSynchronizeDisplayBalance(false);
  // Ending a hold synchronises only if somebody asked for it in the meantime.
  coins.SetCanSynchronizeDisplayBalance(true);
  EXPECT_EQ(coins.DisplayBalance().Value(), 0) << "nobody asked";

  All().SynchroniseDisplayBalance(Coins, false);
  // Increments and decrements pass during a hold, the same currency may come twice, and the
  // counter may fall below zero: 0 + 4 + 6 - 25 = -15.
  All().IncrementDisplayBalances({{Coins, 4}, {Coins, 6}});
  coins.DecrementDisplayBalance(25);
  Player(R"({"balance": 200})");
  EXPECT_EQ(coins.DisplayBalance().Value(), -15);
  EXPECT_TRUE(coins.NeedsToSynchronizeDisplayBalance());

  // The synchronisation that was put off takes the balance of this moment, 200, not the 100 of the
  // time of asking.
  coins.SetCanSynchronizeDisplayBalance(true);
  EXPECT_EQ(coins.DisplayBalance().Value(), 200);
  EXPECT_FALSE(coins.NeedsToSynchronizeDisplayBalance());
}

TEST_F(Wallets, CountAFlyingRewardOnceWhenACounterCatchesUpMeanwhile) {
  IWalletModel& coins = CoinWallet();
  coins.SynchronizeDisplayBalance();
  Player(R"({"balance": 100})");
  const Action landing = coins.DeferIncrement(100);
  const Action late = coins.DeferIncrement(100);
  coins.SetCanSynchronizeDisplayBalance(false);
  coins.SynchronizeDisplayBalance();  // deferred
  // A landing counts even during a hold: 0 + 100.
  landing();
  EXPECT_EQ(coins.DisplayBalance().Value(), 100);

  // The synchronisation that was put off happens here and covers the reward, so the late landing
  // must not lead to 200.
  coins.SetCanSynchronizeDisplayBalance(true);
  late();
  EXPECT_EQ(coins.DisplayBalance().Value(), 100);
  coins.DeferIncrement(100)();  // the counter shows all that the backend has
  EXPECT_EQ(coins.DisplayBalance().Value(), 100);
}

TEST_F(Wallets, CountAFlyingRewardWhenItLandsAlthoughTheNextRoundBegins) {
  IWalletModel& coins = CoinWallet();
  Player(R"({"balance": 100})");
  coins.SynchronizeDisplayBalance();
  Player(R"({"balance": 150})");
  const Action landing = coins.DeferIncrement(50);
  // Leaves out the 50 still in flight, so the counter stays at 100. The decrement then gives 90,
  // and the landing 140.
  coins.SynchronizeDisplayBalance();
  coins.DecrementDisplayBalance(10);
  coins.SetIsInRound(true);
  EXPECT_EQ(coins.DisplayBalance().Value(), 90);
  landing();
  EXPECT_EQ(coins.DisplayBalance().Value(), 140);
}

TEST_F(Wallets, NeverShowMoreThanThereIsWhenARewardIsAnnouncedLate) {
  IWalletModel& coins = CoinWallet();
  Player(R"({"balance": 160})");  // with a reward of 60
  coins.SynchronizeDisplayBalance();
  Player(R"({"balance": 260})");
  const Action purchase = coins.DeferIncrement(100);
  const Action reward = coins.DeferIncrement(60);
  // Keeps the highest value shown, because the final 260 would not reveal a jump beyond it that
  // was corrected afterwards.
  std::int64_t most = 0;
  coins.DisplayBalance().OnChange += [&most](std::int64_t balance) { most = std::max(most, balance); };
  purchase();
  // The 60 was part of the 160 already. Adding it would show 320, more than the server's 260.
  reward();
  EXPECT_EQ(coins.DisplayBalance().Value(), 260);
  EXPECT_EQ(most, 260);
}

TEST_F(Wallets, CountARewardOnceThatIsAnnouncedOnlyDuringTheNextRound) {
  IWalletModel& coins = CoinWallet();
  const auto startRound = [&] {
    // Has to come before the round begins, since a synchronisation during a round is put off.
    coins.SynchronizeDisplayBalance();
    coins.DecrementDisplayBalance(10);
    coins.SetIsInRound(true);
  };
  Player(R"({"balance": 100})");  // with a reward of 20
  startRound();
  Player(R"({"balance": 120})");
  // The 100 held these 20 already. The counter goes from 90 to 120 with the win of 30; counting
  // the 20 again would give 140.
  coins.DeferIncrement(20)();
  coins.EndRound(30);
  EXPECT_EQ(coins.DisplayBalance().Value(), 120);

  startRound();
  Player(R"({"balance": 110})");
  const Action landing = coins.DeferIncrement(20);
  coins.EndRound(0);
  // Lands after the round. The counter shows 120 - 10 = 110, all that the server has, so nothing
  // is added.
  landing();
  EXPECT_EQ(coins.DisplayBalance().Value(), 110);
}

TEST_F(Wallets, LeaveOutWhatThePlayerHasYetToBeShown) {
  IWalletModel& coins = CoinWallet();
  const auto shown = [&] {
    coins.SynchronizeDisplayBalance();
    return coins.DisplayBalance().Value();
  };
  Player(R"({"balance": 200})");  // 100 of which are about to land, 60 are in an orb, and 10 in another
  // An amount stays off the counter as long as its handle lives: 200 - 60 - 10 = 130.
  std::shared_ptr<void> orb = coins.Withhold(60);
  std::shared_ptr<void> other = coins.Withhold(10);
  EXPECT_EQ(shown(), 130);
  coins.DeferIncrement(100)();  // the counter shows them already
  EXPECT_EQ(coins.DisplayBalance().Value(), 130);
  // Dropping the handle frees its 60, and the next synchronisation shows them: 130 + 60 = 190.
  orb = nullptr;
  EXPECT_EQ(shown(), 190);

  EXPECT_EQ(coins.Withhold(50), nullptr) << "what the counter shows already cannot be taken back";
  // The reset ends the withholding although `other` is still held, and dropping that handle later
  // changes nothing.
  Composition::Reset(*_container);
  Player(R"({"balance": 70})");
  EXPECT_EQ(shown(), 70) << "the next player lacks what the former one has not claimed";
  other = nullptr;
  EXPECT_EQ(shown(), 70);
}

TEST_F(Wallets, ShowTheRestOfWhatWasWithheldOnceThePlayerSpendsIt) {
  IWalletModel& coins = CoinWallet();
  for (const bool isBet : {false, true}) {
    Player(R"({"balance": 20})");
    coins.SynchronizeDisplayBalance();
    Player(R"({"balance": 520})");
    // The handle dies at the end of each pass, so the second pass begins with nothing withheld.
    const auto orb = coins.Withhold(500);
    coins.SynchronizeDisplayBalance();
    EXPECT_EQ(coins.DisplayBalance().Value(), 20);
    if (isBet) {
      // Spends more than the 20 on the counter, so the withheld amount has to show: 520 - 50 = 470
      // instead of -30.
      coins.DecrementDisplayBalance(50);
    } else {
      // The same spending, reported by the backend. Still hiding 500 of 470 would give -30.
      Player(R"({"balance": 470})");
      coins.SynchronizeDisplayBalance();
    }
    EXPECT_EQ(coins.DisplayBalance().Value(), 470);
  }
}

TEST_F(Wallets, BeginAnewAfterASoftRestart) {
  Player(R"({"balance": 100, "update_version": 9})");
  All().SynchroniseDisplayBalance(Coins);
  // Leaves the wallet held with a synchronisation put off, so that the checks below show the reset
  // clearing both.
  All().SynchroniseDisplayBalance(Coins, false);
  Heard();

  Composition::Reset(*_container);
  EXPECT_THAT(Heard(), ElementsAre("server Coins 0", "shown Coins 0"));
  EXPECT_TRUE(CoinWallet().CanSynchronizeDisplayBalance());
  EXPECT_FALSE(CoinWallet().NeedsToSynchronizeDisplayBalance());
  // Version 3 is taken after 9 only because the reset has forgotten the old version.
  Player(R"({"balance": 50, "update_version": 3})");
  EXPECT_THAT(Heard(), ElementsAre("server Coins 50"));
}

TEST_F(Wallets, RememberWhatEachScreenShowed) {
  using Values = StoredWalletBalanceValues;
  constexpr auto kScreen = StoredWalletBalanceViewType::Seasons;
  auto& stored = _container->Get<IStoredWalletBalanceModel>();
  EXPECT_EQ(stored.GetStoredBalanceValues(kScreen), Values());
  All().IncrementDisplayBalance(Coins, 1);
  // Had the earlier question stored its zeros, the gain would be 1 coin here.
  EXPECT_EQ(stored.GetStoredAndCurrentBalanceValuesDifferences(kScreen), Values()) << "asking stored nothing";

  stored.StoreBalanceValues(kScreen);
  All().IncrementDisplayBalances({{Gems, 2}, {Zarnel, 3}, {Diamonds, 4}, {NormalShards, 5}, {SpecialShards, 50}});
  // Replaces the first snapshot, so the differences below count only what came after this one.
  stored.StoreBalanceValues(kScreen);
  All().IncrementDisplayBalances({{Coins, -1}, {NormalShards, 3}, {SpecialShards, 20}});
  EXPECT_EQ(stored.GetStoredAndCurrentBalanceValuesDifferences(kScreen), (Values{-1, 0, 0, 0, 3, 20}));
  // This screen has no snapshot and gets what is displayed: 1 - 1 = 0 coins, 5 + 3 = 8 normal and
  // 50 + 20 = 70 special shards.
  EXPECT_EQ(stored.GetStoredBalanceValues(StoredWalletBalanceViewType::Starscapes), (Values{0, 2, 3, 4, 8, 70}));

  stored.ResetStoredBalanceValues(kScreen);
  EXPECT_EQ(stored.GetStoredBalanceValues(kScreen), (Values{0, 2, 3, 4, 8, 70}));
  // Gives the reset a snapshot to drop; if it survived, the last check would find 8 normal shards
  // instead of 0.
  stored.StoreBalanceValues(kScreen);
  Composition::Reset(*_container);
  EXPECT_EQ(stored.GetStoredBalanceValues(kScreen), Values());
}

}  // namespace
}  // namespace qs::wallet
