/*
 * Tests that the rewards of a planet are counted once when the response to its purchase comes
 * late. The fixture prepares the user and the backend's answers, starts the map, loads the
 * constellation and opens the shop. Both tests buy the planet and leave before the answer is
 * there. Then one returns to the shop, and the other claims a gift whose answer overtakes that of
 * the purchase.
 */
#include <gtest/gtest.h>

#include "base/promise_bridge.h"
#include "client/features/bonuses/zarnel_bonus_model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/starscapes/commands/starscapes_commands.h"
#include "client/features/starscapes/models/starscapes_sector_model.h"
#include "client/features/starscapes/testing/starscapes_stage.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/views/view_definitions.h"

namespace qs::starscapes {
namespace {

using views::ViewDefinitions;

// The Crown has one planet left, which brings 100 coins. Whoever completes it gets a hold-and-spin bonus.
class PlanetRewardsTest : public testing::Test {
 protected:
  PlanetRewardsTest() {
    _stage.InitData["user"] = Json::Parse(R"({"balance": 0, "currencies": [{"type": "gems", "value": 200}]})");
    // The stack holds one bonus of at most nine, so there is room for another one to be counted.
    _stage.InitData["bonuses"] = Json::Parse(R"([{"type": "zarnel_bonus", "time_left": 2000,
        "recurrence_interval": 3600, "stack_count": 1, "max_bonus_stack_count": 9}])");
    // Has to be set before LoadConstellation below asks for it.
    _stage.Backend().Answer(StarscapesStage::kConstellation, {.Body = R"({"constellations": [{"admin_id": 20,
        "rewards": [{"type": "extra_zarnel_bonus", "value": 1}], "stars": [{"id": 21, "status": "pending", "planets": [
            {"id": 22, "cost": 40, "status": "pending", "rewards": [{"type": "coins", "value": 100}]}]}]}]})"});
    _stage.StartWithMap();
    _stage.Await(Sectors().LoadSector(2));
    _stage.Await(Sectors().LoadConstellation(20));
    // Comes last, because it reads the current constellation, which has to be loaded by then.
    OpenShop();
  }
  void OpenShop() {
    _stage.Container().Resolve<ShowPlanetShopCommand>()->Execute(Sectors().CurrentConstellation()->Stars()[0],
                                                                 TemporalConstellationType::Regular);
    _stage.WaitForView(*ViewDefinitions::StarscapeNonLinearPlanetShop);
  }
  void BuyAndLeave() {
    // The answer fits the data above: 200 gems less the cost of 40 are 160, and 0 coins plus the
    // reward of 100 are 100. It takes three seconds, so that the player can leave the shop first.
    _stage.Backend().Answer(StarscapesStage::kPurchase, {.Body = R"({"user": {"update_version": 101, "balance": 100,
                                 "currencies": [{"type": "gems", "value": 160}]}})",
                                                         .Seconds = 3});
    _stage.Tap("StarscapesPlanetShopView/PlanetItemView[0]/_purchaseButton");
    _stage.PressBack();
    _stage.WaitUntil([&] { return !_stage.IsOpen(*ViewDefinitions::StarscapeNonLinearPlanetShop); });
  }
  StarscapesSectorModel& Sectors() { return _stage.Get<StarscapesSectorModel>(); }

  StarscapesStage _stage;
};

// The popup that celebrates the constellation would count its bonus too.
TEST_F(PlanetRewardsTest, AreCountedOnceForAPlayerWhoReturnsBeforeTheResponse) {
  auto& bonuses = _stage.Get<bonuses::IZarnelBonusModel>().StackCount();
  // Copied before the purchase, since the model's value changes during the test.
  const std::int64_t before = bonuses.Value();
  BuyAndLeave();
  OpenShop();
  // Longer than the three seconds of the purchase, so its answer arrives while the shop is open
  // again.
  _stage.Wait(4);
  _stage.Tap("StarscapesPlanetShopView/_closeButton");
  _stage.WaitForView(*ViewDefinitions::CompleteConstellationPopup);
  _stage.Tap("CompleteConstellationPopupView/_claimButton");
  _stage.WaitUntil([&] { return !_stage.IsOpen(*ViewDefinitions::CompleteConstellationPopup); });
  // A bonus counted both by the purchase and by the popup would give before + 2.
  EXPECT_EQ(bonuses.Value(), before + 1);
}

// The response to the gift has the newer balance, so the counter shows the planet's coins already.
TEST_F(PlanetRewardsTest, AreCountedOnceIfAGiftIsClaimedBeforeTheResponse) {
  _stage.Backend().Answer("POST /api/rewards/uncollected", {.Body = R"({"uncollected_rewards": [
      {"uncollected_reward_id": 7, "source": "crm", "item": {"id": 1, "type": "coins", "value": 50}}]})"});
  // Version 102 is newer than the purchase's 101, and the balance of 150 holds the planet's 100
  // coins and the gift's 50.
  _stage.Backend().Answer("POST /api/rewards/collect",
                          {.Body = R"({"user": {"update_version": 102, "balance": 150}})"});
  BuyAndLeave();
  auto& gifts = _stage.Get<rewards::IUncollectedRewardsModel>();
  // Collect is given the model's list, so the gifts have to be fetched first.
  _stage.Await(ToTask(gifts.GetUncollectedRewards()));
  const auto collection = _stage.Container().Resolve<rewards::IUncollectedRewardsCollectionHelper>();
  _stage.Await(ToTask(collection->Collect(gifts.UncollectedRewards(), /*skipRewardPackCollection=*/false)));
  auto& coins = _stage.Get<wallet::ICoinWalletModel>().DisplayBalance();
  EXPECT_EQ(coins.Value(), 150);
  // Now the purchase's answer comes in with the older version. It may neither set the counter back
  // to 100 nor add the planet's coins again, which would make 250.
  _stage.Wait(4);
  EXPECT_EQ(coins.Value(), 150);
}

}  // namespace
}  // namespace qs::starscapes
