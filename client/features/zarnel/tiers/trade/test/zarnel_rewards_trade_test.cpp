/*
 * Checks the trade model together with its real service, API client and data router; the backend,
 * the feature flags and the wallets are fakes. The backend holds a request open until the test
 * calls Answer or Fail, so a test can look at the model in between. The fixture binds the fakes
 * and the router next to the installer's slot and switches the trade on; a test that needs it off
 * clears the flags.
 */
#include <gmock/gmock.h>

#include "api/shared/records.h"
#include "client/core/app/feature_flags.h"
#include "client/core/app/testing/fake_feature_flags_model.h"
#include "client/core/network/data_router.h"
#include "client/core/wiring/model.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/bonuses/testing/held_bonus_backend.h"
#include "client/features/wallet/testing/fake_wallets_model.h"
#include "client/features/zarnel/tiers/trade/zarnel_rewards_trade_model.h"
#include "engine/testing/stage.h"

namespace qs::zarnel {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class ZarnelRewardsTrade : public testing::Test {
 protected:
  ZarnelRewardsTrade() {
    Container& container = _stage.Container();
    container.Instance(_backend).As<api::IHttpClient, api::IReadableHttpClientConfiguration>();
    container.Instance(_flags).As<app::IFeatureFlagsModel>();
    container.Instance(_wallets).As<wallet::IWalletsModel>();
    container.Bind<network::DataRouterService>().As<network::IDataRouterService>();
    app::BindSlot(container, "ZarnelRewardsTradeInstaller");
    _flags->Enabled.insert(std::string(app::FeatureFlags::ShowDiamonds));
  }

  IZarnelRewardsTradeModel& Model() { return _stage.Container().Get<IZarnelRewardsTradeModel>(); }

  Stage _stage;
  const std::shared_ptr<bonuses::HeldBonusBackend> _backend = Make<bonuses::HeldBonusBackend>();
  const std::shared_ptr<app::FakeFeatureFlagsModel> _flags = Make<app::FakeFeatureFlagsModel>();
  const std::shared_ptr<wallet::FakeWalletsModel> _wallets = Make<wallet::FakeWalletsModel>();
};

TEST_F(ZarnelRewardsTrade, TakesThePriceInDiamonds) {
  _wallets->IncrementDisplayBalance(wallet::CurrencyType::Diamonds, 20);
  struct {
    const char* Costs;
    std::int64_t Cost;
    bool HasEnough;
  } const cases[] = {
      {R"({"type": "currency", "subtype": "coins", "amount": 500},
          {"type": "currency", "subtype": "diamonds", "amount": 20},
          {"type": "currency", "subtype": "diamonds", "amount": 30})",
       20, true},
      {R"({"type": "currency", "subtype": "diamonds", "amount": 21})", 21, false},
      {R"({"type": "currency", "subtype": "diamonds", "amount": 0})", 0, true},
      {R"({"type": "free", "amount": 5})", 0, true},
      {"", 0, true},
  };
  // The wallet holds 20 diamonds throughout, so a price of 20 is just affordable and 21 is not. A
  // price of 0 counts as affordable too, since 20 >= 0; that is why the tier ladder also asks for
  // a cost of at least 1 before it offers the trade.
  for (const auto& each : cases) {
    const auto refresh = Model().RefreshZarnelRewardCost();
    _backend->Answer(std::string(R"({"costs": [)") + each.Costs + "]}");
    EXPECT_EQ(refresh.Result(), each.Cost);
    EXPECT_EQ(Model().TradeCost(), each.Cost);
    EXPECT_EQ(Model().HasEnoughDiamondsToUnlock(), each.HasEnough);
  }
  EXPECT_EQ(_backend->Sent.front(), "GET /api/zarnel_rewards/milestone_costs api_token=t");
}

TEST_F(ZarnelRewardsTrade, OffersNoOldPrice) {
  const auto refresh = [&] { Model().RefreshZarnelRewardCost().Ignore(); };
  refresh();
  _backend->Answer(R"({"costs": [{"subtype": "diamonds", "amount": 7}]})");
  refresh();
  // The second refresh has cleared the 7 before its answer is there, and the failure after it must
  // not bring the 7 back.
  EXPECT_EQ(Model().TradeCost(), 0);
  _backend->Fail();
  EXPECT_EQ(Model().TradeCost(), 0);
}

TEST_F(ZarnelRewardsTrade, AsksForNoPriceWhileItIsOff) {
  auto refresh = Model().RefreshZarnelRewardCost();
  _backend->Answer(R"({"costs": [{"subtype": "diamonds", "amount": 7}]})");
  // The first refresh ran with the trade on and left a price of 7. With the trade off, the model
  // returns 0 before it clears the price or sends anything, so the 7 stays and one request is
  // counted.
  _flags->Enabled.clear();
  refresh = Model().RefreshZarnelRewardCost();
  EXPECT_EQ(refresh.Result(), 0);
  EXPECT_EQ(Model().TradeCost(), 7);
  EXPECT_EQ(_backend->Sent.size(), 1u);

  // Goes through IResettable because the trade's interface has no Reset.
  for (const auto& each : _stage.Container().All<IResettable>()) each->Reset();
  EXPECT_EQ(Model().TradeCost(), 0) << "the price was another player's";
}

TEST_F(ZarnelRewardsTrade, UnlocksOneMilestoneAtATime) {
  std::vector<std::string> players;
  const Callback<const std::shared_ptr<api::shared::IPlayer>&> onPlayer = [&](const auto& player) {
    players.push_back(player->GameAccountId.value_or(""));
  };
  _stage.Container().Get<network::IDataRouterService>().Subscribe<api::shared::IPlayer>(onPlayer);
  const auto first = Model().UnlockZarnelMilestone();
  const auto joined = Model().UnlockZarnelMilestone();
  // The second call finds the first unlock unfinished and gets the same task, so there is one
  // request, and one answer ends both.
  EXPECT_THAT(_backend->Sent, ElementsAre("POST /api/zarnel_rewards/unlock_milestone api_token=t"));
  _backend->Answer(R"({"user": {"game_account_id": "me"}})");
  EXPECT_TRUE(first.IsDone() && joined.IsDone());
  // Empties the list, so that the check below sees only players published after this point.
  EXPECT_THAT(std::exchange(players, {}), ElementsAre("me"));

  // The first unlock is done, so this one sends a new request. An answer without a user must still
  // end well, and the subscriber hears of no player.
  const auto second = Model().UnlockZarnelMilestone();
  _backend->Answer("{}");
  EXPECT_TRUE(second.IsDone() && !second.IsFailed());
  EXPECT_THAT(players, IsEmpty());

  const auto third = Model().UnlockZarnelMilestone();
  _backend->Fail();
  // A timeout of the backend reaches the caller through the task.
  EXPECT_THROW(third.Result(), TimeoutException);
}

}  // namespace
}  // namespace qs::zarnel
