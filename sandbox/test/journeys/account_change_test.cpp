/*
 * Plays the change from a guest account to another one in a running client, and checks that
 * nothing of the former account reaches the next: no balance, late response, push event, sale,
 * receipt, repeated request or bearer token. Tests start in the lobby and bring up the choice with
 * MeetConflict. They then set up what should interfere, confirm the other account and return to
 * the lobby, which takes a restart of the client. What the client shows or holds is then compared
 * with the backend.
 */
#include <algorithm>
#include <vector>

#include "client/core/account/current_user_info_model.h"
#include "client/core/network/meridial_service.h"
#include "client/features/account/authentication_service.h"
#include "client/features/jackpots/jackpots_model.h"
#include "client/features/jackpots/top_tier_jackpot_model.h"
#include "client/features/missions/missions_model.h"
#include "client/features/payments/payments_service.h"
#include "client/features/payments/store/store.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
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
    // The outcome of the sign-in is set before the button that starts it is tapped. The method
    // ends with the choice still open, so that a test can prepare its disturbance first.
    GetSignIn().Preset = SocialSignIn::Outcome::SignIn;
    Tap("ProfileButton");
    Tap("_googleConnectButton");
    WaitForWords("Which game do you keep?");
  }
  void KeepTheOther() {
    // Counted before the tap, so that a restart that follows at once is not missed.
    const int restarts = _stage.Restarts();
    Tap({"_otherAccountDetails", "_confirmButton"});
    _stage.WaitUntil([&] { return _stage.Restarts() == restarts + 1; }, 60);
  }

  // Earns and spends in every way that a response reports with the whole player. The backend acts at once, but its
  // responses take some seconds.
  void TradeWithSlowResponses() {
    const std::vector<std::string> slow{"/rewards/collect",  "/trade/actions/perform", "/missions/retry",
                                        "/jackpots/collect", "/game_updates",          "/payments"};
    // serve() runs first, so the backend has acted by the time the answer is held back for 8 more
    // seconds. The list is captured by copy because the interceptor is still in use after this
    // method returns.
    GetBackend().Intercept([slow](const SentRequest& request, const std::function<ScriptedAnswer()>& serve) {
      ScriptedAnswer answer = serve();
      const auto isSlow = [&](const std::string& path) { return request.Path.ends_with(path); };
      if (std::ranges::any_of(slow, isSlow)) answer.Seconds += 8;
      return answer;
    });

    auto& rewards = _stage.Get<rewards::IUncollectedRewardsModel>();
    rewards.CollectReward(rewards.UncollectedRewards().at(0));
    // Spawn does not wait for the task, so the requests are under way side by side.
    Spawn(_stage.Get<wallet::IDiamondTradeModel>().Trade(1));
    Spawn(_stage.Get<missions::IMissionsModel>().RetryMission("chase"));
    auto& jackpots = _stage.Get<jackpots::ITopTierJackpotModel>();
    Spawn(jackpots.Collect(jackpots.LastJackpotWinData().Value()));
    Spawn(_stage.Get<network::IMeridialService>().GameUpdateCall({.User = true}));
    auto& payments = _stage.Get<payments::IPaymentsService>();
    GetStore().Preset = PlayStore::Outcome::Buy;
    Spawn(payments.PurchaseProductAsync(payments.StoreReader().GetProduct("coins_100k"), {}));
    // Returns only when each request has reached the backend. Otherwise the change could begin
    // with nothing in flight, and the test would prove little.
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
  // Taps directly instead of calling KeepTheOther, which would wait for the change to end before
  // the restart could interrupt it.
  Tap({"_otherAccountDetails", "_confirmButton"});
  const int restarts = _stage.Restarts();
  _stage.Restart();
  // One restart is the one forced above; the client has to make the second by itself to finish the
  // change.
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
  // Brings the jackpot win that TradeWithSlowResponses collects.
  AnnounceFile("pushes/after_spin_update.json");
  TradeWithSlowResponses();
  // The backend has already booked all the trades, so this is the guest's final balance although
  // the client has not heard of it yet.
  const std::int64_t guestsCoins = GetPlayer().Balance("coins");

  KeepTheOther();
  ReachLobby();
  // Longer than the delay of 8 seconds, so the late responses have come in before the balances are
  // compared.
  _stage.Wait(10);
  EXPECT_NE(GameAccount(), guest);
  ExpectBackendsBalance();
  const auto& wallets = _stage.Get<wallet::IWalletsModel>();
  EXPECT_EQ(wallets.ServerBalance(wallet::CurrencyType::Diamonds), GetPlayer().Balance("diamonds"));
  // The guest has paid for the coins and got them.
  EXPECT_EQ(GetBackend().PlayerOf(guest).Balance("coins"), guestsCoins);
  // The purchase must also be finished with the store, or it could be resumed under the next
  // account.
  EXPECT_TRUE(GetStore().Unconsumed().empty());
  EXPECT_FALSE(_stage.Get<payments::IPaymentsService>().IsResumptionRequired());
}

TEST_F(AccountChangeJourney, AdvertisesNoSaleOfTheFormerAccount) {
  StartToLobby();
  EXPECT_TRUE(CanTap("BuyButtonSale"));
  MeetConflict();
  // Set up after the guest has seen the sale, so only catalogs requested from here on come without
  // one. Other requests pass unchanged.
  GetBackend().Intercept([](const SentRequest& request, const std::function<ScriptedAnswer()>& serve) {
    const ScriptedAnswer answer = serve();
    if (!request.Path.ends_with("/payments/catalogs")) return answer;
    JsonObject catalogs = Json::Parse(answer.Body).Members();
    catalogs["sales"] = JsonArray();
    return Success(std::move(catalogs));
  });
  KeepTheOther();
  Tap("ClaimButton");  // of the bonus for connecting
  ReachLobby();
  EXPECT_TRUE(CanTap("BuyButtonDefault"));
  // One request for each account shows that the catalogs were loaded anew and not kept.
  EXPECT_EQ(CountRequests("POST /payments/catalogs"), 2u);
}

// It came while the player was choosing an account, so the client had not shown it yet.
TEST_F(AccountChangeJourney, ShowsNoReceiptOfTheFormerAccount) {
  StartToLobby();
  MeetConflict();
  GetFeature<WebStore>().Sell();
  _stage.Wait(2);
  // Set before the change, so a request for unseen payments sent from here on is answered only 10
  // seconds later, when the account may be another one.
  DelayAnswers("/payments/unseen_payments", 10);
  KeepTheOther();
  Tap("ClaimButton");  // of the bonus for connecting
  ReachLobby();
  _stage.Wait(5);
  EXPECT_FALSE(_stage.Shows("Paid 4.90 EUR"));
}

// The backend knows a reward by its number, and both accounts have the same token.
TEST_F(AccountChangeJourney, RepeatsNoRequestInTheNameOfTheNextAccount) {
  StartToLobby();
  MeetConflict();
  FailOnce("POST /rewards/collect", {.Status = 503});
  auto& rewards = _stage.Get<rewards::IUncollectedRewardsModel>();
  rewards.CollectReward(rewards.UncollectedRewards().at(0));
  // The first attempt has to fail before the change, so that a repetition is pending while the
  // account changes.
  _stage.WaitUntil([&] { return CountRequests("POST /rewards/collect") == 1; });
  GetBackend().DelayAnswers([] { return 3.0; });  // the repetition is due before the client knows the next account
  KeepTheOther();
  ReachLobby();
  // Leaves time for a repetition to be sent; the count must still be one.
  _stage.Wait(10);
  EXPECT_EQ(CountRequests("POST /rewards/collect"), 1u);
}

// The former account's channel stays open until the response to /init.
TEST_F(AccountChangeJourney, KeepsPushEventsForTheFormerAccountOutOfTheNextOne) {
  StartToLobby();
  MeetConflict();
  // Taken before the change, while the backend's player is still the guest. Merged into the push,
  // it would give the client the guest's balance if the event were accepted.
  const JsonObject guest{{"user", GetPlayer().ToJson()}};
  const Json progress = Merged(GetBackend().File("pushes/missions_progress.json"), guest);
  const Json win = GetBackend().File("pushes/after_spin_update.json");
  KeepTheOther();
  GetBackend().DelayAnswers([] { return 3.0; });
  // Half of the 3 seconds that answers now take, so the events arrive before the response to
  // /init.
  _stage.Wait(1.5f);
  // If nobody listened any more, the events would be lost and the checks below would pass without
  // proving anything.
  ASSERT_TRUE(GetBackend().Push().IsHeard(PushChannel::kPlayer));
  GetBackend().Push().Publish(progress);
  GetBackend().Push().Publish(win, "jackpots_player");
  ReachLobby();
  ExpectBackendsBalance();
  EXPECT_EQ(ClientCoins(), GetPlayer().Balance("coins"));
  EXPECT_EQ(_stage.Get<jackpots::ITopTierJackpotModel>().LastJackpotWinData().Value(), nullptr);
  EXPECT_THAT(_stage.Get<jackpots::IJackpotsModel>().UncollectedWins(), testing::IsEmpty());
}

TEST_F(AccountChangeJourney, DropsTheBearerTokenAlthoughEveryResponseToTheChangeIsLost) {
  StartToLobby();
  const std::string guest = GameAccount();
  auto& authentication = _stage.Get<account::IAuthenticationService>();
  // Gives the client a token of the guest, so that there is one to drop.
  Await(authentication.GetToken(CancellationToken()));
  MeetConflict();
  // Only the answers are lost. The backend still changes the account, as the check of the account
  // below shows.
  LoseAnswers("/social_networks/migrate");
  const std::size_t before = CountRequests("GET /auth");
  Tap({"_otherAccountDetails", "_confirmButton"});
  Tap("Popup_Error/Panel/Ok");
  _stage.WaitUntil([&] { return _stage.Restarts() == 1; });
  ReachLobby();
  EXPECT_NE(GameAccount(), guest);
  Await(authentication.GetToken(CancellationToken()));
  // A further request for a token shows that the one fetched for the guest was not used again.
  EXPECT_GT(CountRequests("GET /auth"), before);
}

}  // namespace
}  // namespace qs::sandbox
