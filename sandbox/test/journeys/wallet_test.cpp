/*
 * Checks that the client's balance follows the backend's when gifts, wins and claims overlap or
 * arrive late. Several tests change the player's balance in the backend, then send the client to
 * the background and wait until it shows the new sum. Without a gift they start from 2,500,000
 * coins: 400,000 spent leaves 2,100,000. The last test calls the trade interfaces directly and
 * checks what a trade costs and brings.
 */
#include "api/shared/records.h"
#include "api/trade/client.h"
#include "client/core/app/catch_up.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/slots/unified_player.h"
#include "client/gui/views/view_definitions.h"
#include "engine/testing/net/scripted_backend.h"
#include "sandbox/backend/rewards.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class WalletJourney : public Journey {};

TEST_F(WalletJourney, CountsAGiftOnceEvenIfItWasAnnouncedBeforeTheStart) {
  AnnounceFile("pushes/coin_gift.json");
  StartToLobby();
  EXPECT_EQ(ClientCoins(), 3'000'000);
  EXPECT_EQ(GetPlayer().Balance("coins"), 3'000'000);

  // A second start must not add the announced gift again.
  SoftRestart();
  EXPECT_TRUE(_stage.Shows("3,000,000"));
}

// The balance with the gift arrives first. To fetch it again brings the same version.
TEST_F(WalletJourney, CountsAGiftOnceIfItsAnnouncementIsLate) {
  StartToLobby();
  GetPlayer().Add("coins", 500'000);
  StayInBackground(60);
  WaitForWords("3,000,000");
  GetBackend().Publish(GetBackend().File("pushes/coin_gift.json"));
  _stage.Wait(5);
  _stage.Get<app::ICatchUp>().FetchEverything();
  _stage.Wait(10);
  EXPECT_EQ(WrongBalances(), "");
}

// The backend's balance already includes the round's win. In a native game, it lacks the bet until the round ends.
TEST_F(WalletJourney, CountsAWinOnceIfCollectedCoinsLandDuringTheRound) {
  GetFeature<Rewards>().RemoveAll();
  StartToLobby();
  const auto& flights = _stage.Get<effects::ICollectionAnimationModel>();
  const auto& game = _stage.Get<slots::IUnifiedPlayer>();
  for (const int gameId : {7, 2}) {
    OpenGameByTaps(gameId);
    _stage.WaitForView(*views::ViewDefinitions::Game);
    _stage.Wait(1);
    GetFeature<Rewards>().Grant("crm", "", JsonObject{{"type", "coins"}, {"value", 250'000}});
    const auto helper = _stage.Container().Resolve<rewards::IUncollectedRewardsCollectionHelper>();
    // Ignore lets the test go on while the collection runs, since the spin has to start before the
    // coins have landed.
    helper->RefreshAndCollectRewards(rewards::RewardSourceType::Crm, {120, -80}, nullptr, {}, false).Ignore();
    _stage.WaitUntil([&] { return flights.HasActiveCollectionAnimation(); });
    Tap(gameId == 2 ? "TolvarNativeView/Spin" : "SpinButton");
    _stage.WaitUntil([&] { return game.IsPlaying(); });
    // Without coins still in flight the round would not test the overlap.
    ASSERT_TRUE(flights.HasActiveCollectionAnimation());
    _stage.WaitUntil([&] { return !game.IsPlaying(); });
    _stage.Wait(5);
    EXPECT_EQ(WrongBalances(), "") << "game " << gameId;
    TapHomeInGame();
    ReachLobby();
  }
}

TEST_F(WalletJourney, FollowsTheBackendsBalanceAfterAReturnFromTheBackground) {
  StartToLobby();
  ASSERT_TRUE(GetPlayer().Spend("coins", 400'000));
  StayInBackground(60);
  WaitForWords("2,100,000");
  // One /init means that the balance came with the game update and not with a new start.
  EXPECT_EQ(CountRequests("/init"), 1u);
  const Request update(_stage.Backend().Sent("POST /api/game_updates").at(0));
  EXPECT_EQ(update.Text("user_info"), "true");

  // The second change happens with the profile open, and 2,100,000 + 500,000 has to show once it
  // is closed.
  Tap("ProfileButton");
  _stage.Wait(5);
  GetPlayer().Add("coins", 500'000);
  StayInBackground(60);
  _stage.PressBack();
  WaitForWords("2,600,000");
}

TEST_F(WalletJourney, FollowsTheBackendsBalanceAlsoWhileAClaimIsSlow) {
  GetFeature<Rewards>().RemoveAll();
  StartToLobby();
  // A stalled claim does not get to serve, so the backend does not act on it. Other requests are
  // answered as usual, and 2,500,000 + 500,000 has to show within the limit of 5 below.
  GetBackend().Intercept([](const SentRequest& request, const auto& serve) {
    const bool isClaim = request.Path.find("/inbox/item/") != std::string::npos;
    return isClaim ? ScriptedAnswer{.Fault = Mishap::Stall} : serve();
  });
  Tap("InboxButton");
  Tap("Collect");
  _stage.Wait(2);
  Tap("CRMInboxView/Close");
  GetPlayer().Add("coins", 500'000);
  StayInBackground(60);
  WaitForWords("3,000,000", 5);
}

TEST_F(WalletJourney, TradesDiamondsForARewardWhileTheyLast) {
  using namespace api::trade;
  // Leaves 80 diamonds, enough for one trade at 50 but not for two: the first leaves 30, and the
  // second throws.
  ASSERT_TRUE(GetPlayer().Spend("diamonds", 1120));
  GetFeature<Rewards>().RemoveAll();
  StartToLobby();
  auto& trades = _stage.Get<ITradeActionsApi>();
  // The first name alone offers nothing; the action comes with the second one.
  EXPECT_THAT(Await(trades.TradeActionsGet({"zarnel_wheel"}))->Actions, testing::IsEmpty());
  const auto action = Await(trades.TradeActionsGet({"zarnel_wheel", "urv_reward_pack"}))->Actions.at(0);
  EXPECT_EQ(action->Costs.at(0)->Amount, 50);

  const auto item = std::make_shared<TradeActionPerformRequestItem>(TradeActionPerformRequestItem{.Id = action->Id});
  const auto trade = [&] {
    return Await(_stage.Get<ITradeActionsPerformApi>().TradeActionsPerformPost({.ActionsToPerform = {{item}}}, {}));
  };
  const auto response = trade();
  EXPECT_TRUE(response->User);
  EXPECT_EQ(response->Rewards.at(0)->Source, api::shared::RewardSourceType::TradeActionUrvDiamonds);
  EXPECT_ANY_THROW(trade());
  EXPECT_EQ(GetPlayer().Balance("diamonds"), 30);
  // The refused trade adds no reward.
  EXPECT_EQ(GetFeature<Rewards>().Uncollected().size(), 1u);
}

}  // namespace
}  // namespace qs::sandbox
