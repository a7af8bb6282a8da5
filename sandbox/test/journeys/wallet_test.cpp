#include "api/shared/records.h"
#include "api/trade/client.h"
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

  SoftRestart();
  EXPECT_TRUE(_stage.Shows("3,000,000"));
}

TEST_F(WalletJourney, FollowsTheBackendsBalanceAfterAReturnFromTheBackground) {
  StartToLobby();
  ASSERT_TRUE(GetPlayer().Spend("coins", 400'000));
  StayInBackground(60);
  WaitForWords("2,100,000");
  EXPECT_EQ(CountRequests("/init"), 1u);
  const Request update(_stage.Backend().Sent("POST /api/game_updates").at(0));
  EXPECT_EQ(update.Text("user_info"), "true");

  Tap("ProfileButton");
  _stage.Wait(5);
  GetPlayer().Add("coins", 500'000);
  StayInBackground(60);
  _stage.PressBack();
  WaitForWords("2,600,000");
}

TEST_F(WalletJourney, TradesDiamondsForARewardWhileTheyLast) {
  using namespace api::trade;
  ASSERT_TRUE(GetPlayer().Spend("diamonds", 1120));
  GetFeature<Rewards>().RemoveAll();
  StartToLobby();
  auto& trades = _stage.Get<ITradeActionsApi>();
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
  EXPECT_EQ(GetFeature<Rewards>().Uncollected().size(), 1u);
}

}  // namespace
}  // namespace qs::sandbox
