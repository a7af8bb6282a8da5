#include <algorithm>
#include <vector>

#include "client/core/account/current_user_info_model.h"
#include "client/core/network/meridial_service.h"
#include "client/features/jackpots/top_tier_jackpot_model.h"
#include "client/features/missions/missions_model.h"
#include "client/features/payments/payments_service.h"
#include "client/features/payments/store/store.h"
#include "client/features/rewards/uncollected_rewards_model.h"
#include "client/features/wallet/trade/diamond_trade_model.h"
#include "client/features/wallet/wallets_model.h"
#include "sandbox/backend/web_store.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class AccountChangeJourney : public Journey {
 protected:
  std::string GameAccount() { return _stage.Get<account::ICurrentUserInfoModel>().GameAccountId(); }

  void MeetConflict() {
    GetSignIn().Preset = SocialSignIn::Outcome::SignIn;
    Tap("ProfileButton");
    Tap("_googleConnectButton");
    WaitForWords("Which game do you keep?");
  }
  void ChooseTheOtherAccount() {
    Tap({"_otherAccountDetails", "_confirmButton"});
    _stage.WaitUntil([&] { return _stage.Restarts() == 1; });
    ReachLobby();
  }

  // Earns and spends in every way that a response reports with the whole player. The backend acts at once, but its
  // responses take some seconds.
  void TradeWithSlowResponses() {
    const std::vector<std::string> slow{"/rewards/collect",  "/trade/actions/perform", "/missions/retry",
                                        "/jackpots/collect", "/game_updates",          "/payments"};
    GetBackend().Intercept([slow](const SentRequest& request, const std::function<ScriptedAnswer()>& serve) {
      ScriptedAnswer answer = serve();
      const auto isSlow = [&](const std::string& path) { return request.Path.ends_with(path); };
      if (std::ranges::any_of(slow, isSlow)) answer.Seconds += 8;
      return answer;
    });

    auto& rewards = _stage.Get<rewards::IUncollectedRewardsModel>();
    rewards.CollectReward(rewards.UncollectedRewards().at(0));
    Spawn(_stage.Get<wallet::IDiamondTradeModel>().Trade(1));
    Spawn(_stage.Get<missions::IMissionsModel>().RetryMission("chase"));
    auto& jackpots = _stage.Get<jackpots::ITopTierJackpotModel>();
    Spawn(jackpots.Collect(jackpots.LastJackpotWinData().Value()));
    Spawn(_stage.Get<network::IMeridialService>().GameUpdateCall({.User = true}));
    auto& payments = _stage.Get<payments::IPaymentsService>();
    GetStore().Preset = PlayStore::Outcome::Buy;
    Spawn(payments.PurchaseProductAsync(payments.StoreReader().GetProduct("coins_100k"), {}));
    for (const std::string& each : slow) {
      _stage.WaitUntil([&] { return CountRequests("POST " + each) > 0; });
    }
  }
};

// For example after an error popup. The backend has changed the account by then, so the client must load it too.
TEST_F(AccountChangeJourney, LoadsTheChosenAccountAlthoughARestartInterruptsTheChange) {
  StartToLobby();
  const std::string guest = GameAccount();
  MeetConflict();
  Tap({"_otherAccountDetails", "_confirmButton"});
  const int restarts = _stage.Restarts();
  _stage.Restart();
  _stage.WaitUntil([&] { return _stage.Restarts() == restarts + 2; });
  ReachLobby();
  _stage.Wait(1);
  EXPECT_NE(GameAccount(), guest);
  ExpectBackendsBalance();
}

TEST_F(AccountChangeJourney, KeepsTheResponsesToTheFormerAccountOutOfTheNextOne) {
  StartToLobby();
  const std::string guest = GameAccount();
  MeetConflict();
  AnnounceFile("pushes/after_spin_update.json");
  TradeWithSlowResponses();
  const std::int64_t guestsCoins = GetPlayer().Balance("coins");

  ChooseTheOtherAccount();
  _stage.Wait(10);
  EXPECT_NE(GameAccount(), guest);
  ExpectBackendsBalance();
  const auto& wallets = _stage.Get<wallet::IWalletsModel>();
  EXPECT_EQ(wallets.ServerBalance(wallet::CurrencyType::Diamonds), GetPlayer().Balance("diamonds"));
  // The guest has paid for the coins and got them.
  EXPECT_EQ(GetBackend().PlayerOf(guest).Balance("coins"), guestsCoins);
  EXPECT_TRUE(GetStore().Unconsumed().empty());
  EXPECT_FALSE(_stage.Get<payments::IPaymentsService>().IsResumptionRequired());
}

TEST_F(AccountChangeJourney, AdvertisesNoSaleOfTheFormerAccount) {
  StartToLobby();
  EXPECT_TRUE(CanTap("BuyButtonSale"));
  MeetConflict();
  GetBackend().Intercept([](const SentRequest& request, const std::function<ScriptedAnswer()>& serve) {
    const ScriptedAnswer answer = serve();
    if (!request.Path.ends_with("/payments/catalogs")) return answer;
    JsonObject catalogs = Json::Parse(answer.Body).Members();
    catalogs["sales"] = JsonArray();
    return Success(std::move(catalogs));
  });
  ChooseTheOtherAccount();
  EXPECT_TRUE(CanTap("BuyButtonDefault"));
  EXPECT_EQ(CountRequests("POST /payments/catalogs"), 2u);
}

// It came while the player was choosing an account, so the client had not shown it yet.
TEST_F(AccountChangeJourney, ShowsNoReceiptOfTheFormerAccount) {
  StartToLobby();
  MeetConflict();
  GetFeature<WebStore>().Sell();
  _stage.Wait(2);
  GetBackend().Intercept([](const SentRequest& request, const std::function<ScriptedAnswer()>& serve) {
    ScriptedAnswer answer = serve();
    if (request.Path.ends_with("/payments/unseen_payments")) answer.Seconds += 3;
    return answer;
  });
  ChooseTheOtherAccount();
  _stage.Wait(5);
  EXPECT_FALSE(_stage.Shows("Paid 4.90 EUR"));
}

}  // namespace
}  // namespace qs::sandbox
