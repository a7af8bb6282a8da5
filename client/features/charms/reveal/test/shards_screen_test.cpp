/*
 * Covers the choice of summons to offer and the shards screen that shows them. A test sets Summons
 * and has them read either by starting the game or by refreshing the model. The balance of 250
 * then decides which button is marked and whether a tap performs a summon or offers more shards.
 */
#include "client/core/network/data_router.h"
#include "client/features/charms/parts/show_charms_view_commands.h"
#include "client/features/charms/reveal/impl/summon_offers.h"
#include "client/features/charms/reveal/test/charms_reveal_fixture.h"
#include "client/features/charms/trade/shards_trade_model.h"

namespace qs::charms {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class ShardsScreenTest : public CharmsRevealFixture {
 protected:
  // Starts the game as well, so a test that needs its own Summons must set them before the call.
  ShardsView& OpenShards() {
    StartWithCharms();
    Get<ShowShardsViewCommand>().Execute("lobby");
    return Shards();
  }
  // The amount is text that goes into internal_name, and offers with the same text count as one.
  static Json Summon(int id, const char* amount, int cost, const char* shards = "normal_shards") {
    return JsonObject{
        {"id", id}, {"internal_name", amount}, {"costs", JsonArray{JsonObject{{"subtype", shards}, {"amount", cost}}}}};
  }
};

// The player has 250 normal shards.
TEST_F(ShardsScreenTest, MarksTheDearestSummonThatThePlayerCanPay) {
  const struct {
    const char* What;
    JsonArray Summons;
    std::vector<int> Shown;
    int Marked;  // 0 if none is
  } cases[] = {
      {"all of the balance is enough", {Summon(1, "1", 100), Summon(2, "10", 250), Summon(3, "20", 251)}, {1, 2, 3}, 2},
      {"the first of two equals", {Summon(1, "1", 100), Summon(2, "2", 100)}, {1, 2}, 1},
      {"one for each amount", {Summon(1, "1", 100), Summon(2, "1", 200), Summon(3, "2", 50)}, {1, 3}, 1},
      {"too dear", {Summon(1, "1", 300)}, {1}, 0},
      {"the other shards", {Summon(1, "1", 10, "special_shards")}, {}, 0},
  };
  StartWithCharms();
  auto& shards = Get<ShardsTradeModel>();
  for (const auto& each : cases) {
    SCOPED_TRACE(each.What);
    Summons = each.Summons;
    Await(shards.RefreshTradeActions());
    std::vector<int> shown;
    int marked = 0;
    for (const auto& offer : GetSummonOffers(shards.TradeActions(), CharmsShardType::Normal, shards)) {
      shown.push_back(offer.TradeActionData.Id);
      // Adding up the IDs exposes a second mark: with 1 and 2 both marked, the sum would be 3.
      if (offer.CanBePerformed) marked += offer.TradeActionData.Id;
    }
    EXPECT_EQ(shown, each.Shown);
    EXPECT_EQ(marked, each.Marked);
  }
}

TEST_F(ShardsScreenTest, ShowsTheOffersOfTheChosenShards) {
  // The balance of 250 covers 100 but not 260, so the first button gets the badge. Summon 32 takes
  // other shards and appears after the toggle.
  Summons = JsonArray{Summon(31, "1", 100), Summon(33, "10", 260), Summon(32, "5", 50, "special_shards")};
  auto& view = OpenShards();
  EXPECT_THAT(std::vector({view.SummonButtons[0]->TradeActionId(), view.SummonButtons[1]->TradeActionId()}),
              ElementsAre(31, 33));
  EXPECT_EQ(view.SummonButtons[1]->Cost->GetText(), "260");
  EXPECT_TRUE(view.SummonButtons[0]->NotificationBadge->IsActive());

  // 300 shards cover the 260 too, so the badge moves to the dearer summon.
  auto user = Json::Parse(R"({"update_version": 5, "currencies": [{"type": "normal_shards", "value": 300}]})");
  PushPlayer(user.ToString());
  Get<wallet::INormalShardsWalletModel>().SynchronizeDisplayBalance();
  EXPECT_FALSE(view.SummonButtons[0]->NotificationBadge->IsActive());
  EXPECT_TRUE(view.SummonButtons[1]->NotificationBadge->IsActive()) << "the shop has sold the player shards";

  Tap(view.AdvancedToggle->Control);
  EXPECT_EQ(view.SummonButtons[0]->TradeActionId(), 32);
  EXPECT_EQ(Get<ShardsTradeModel>().CurrentShardType().Value(), CharmsShardType::Special);
  PressBack();
  WaitUntil([&] { return !IsOpen(*ViewDefinitions::CharmsShardsView); });
}

TEST_F(ShardsScreenTest, ShowsOffersThatArriveWhileItIsOpen) {
  // Takes the offers away before the start but keeps them, so the screen opens with buttons that
  // have no action yet.
  const Json offers = std::exchange(Summons, JsonArray());
  auto& view = OpenShards();
  EXPECT_FALSE(view.SummonButtons[0]->TradeActionId());
  Summons = offers;
  Await(Get<ShardsTradeModel>().RefreshTradeActions());
  Tap(view.SummonButtons[0]->Control);
  Reveal();
}

TEST_F(ShardsScreenTest, OffersShardsToAPlayerWhoLacksThem) {
  // The first summon costs more than the player has, so tapping its button brings up the tooltip.
  Summons = JsonArray{Summon(31, "1", 300), Summon(33, "10", 100)};
  auto& view = OpenShards();
  const auto isShown = [&] { return view.SummonTooltip->Owner().IsActive(); };
  Tap(view.SummonButtons[0]->Control);
  Wait(2);
  Tap(view.SummonButtons[0]->Control);
  Wait(2);
  EXPECT_TRUE(isShown()) << "the second tap has begun its time again";
  EXPECT_EQ(view.SummonTooltip->Owner().Parent(), &view.SummonButtons[0]->Owner());
  // The tooltip is still up 2 seconds after the second tap and gone after 3.2. Had the first tap's
  // time run on, it would have vanished before the check at 4 seconds.
  Wait(1.2f);
  EXPECT_FALSE(isShown());

  Tap(view.SummonButtons[0]->Control);
  Tap(view.BasicToggle->Control);
  EXPECT_FALSE(isShown()) << "the player has touched something else";

  Tap(view.SummonButtons[0]->Control);
  Tap(view.SummonTooltip->BuyButton);
  WaitForView(*ViewDefinitions::ShopView);
  EXPECT_EQ(CountSummons(), 0u);
}

TEST_F(ShardsScreenTest, PerformsTheFirstSummonHoweverFastThePlayerTaps) {
  Summons = JsonArray{Summon(31, "1", 100), Summon(33, "3", 200)};
  auto& view = OpenShards();
  // Clicks the buttons within one frame. 100 and 200 are each payable from 250, so the balance is
  // not what stops the second.
  for (const auto& each : view.SummonButtons) each->Control->Click();
  EXPECT_FALSE(CanTap(view.AdvancedToggle->Control));
  EXPECT_FALSE(CanTap(view.CloseButton));
  // Going back must have no effect either: the reveal still opens.
  PressBack();
  Reveal();
  // Gives a second request time to show up before they are counted.
  Wait(5);
  ASSERT_EQ(CountSummons(), 1u);
  EXPECT_EQ(Json::Parse(Backend().Sent(kPerform)[0].Body)["actions_to_perform"][0]["id"], 31);
  EXPECT_THAT(TakeErrors(), IsEmpty());
}

}  // namespace
}  // namespace qs::charms
