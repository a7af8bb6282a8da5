/*
 * Drives the trade, orb offer and analytics models from the real container while the test plays
 * the backend. A request stays pending until the test answers it or fails it through _api, which
 * also records what was asked and sold. Tests load actions or set a balance, call a model, and
 * compare its result with those records. Clearing _flags->Enabled turns diamonds off, even after
 * actions have been loaded.
 */
#include "client/features/wallet/trade/diamond_trade_model.h"

#include "client/features/wallet/trade/diamond_trade_analytics_model.h"
#include "client/features/wallet/trade/test/trade_fixture.h"
#include "client/features/wallet/trade/uncollected_orbs_diamond_trade_model.h"

namespace qs::wallet {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class DiamondTradeModelTest : public TradeFixture {
 protected:
  IDiamondTradeModel& Model() { return Get<IDiamondTradeModel>(); }
  // Startup must come before AnswerList, which answers the latest pending request and needs one to
  // exist, so diamonds have to be on. The answer resumes the loading at once, so the task is done
  // without a wait.
  void Load(const std::string& actions) {
    const auto loading = Model().Startup();
    _api->AnswerList(actions);
    EXPECT_TRUE(loading.IsDone());
  }
  // "reward_pack_mythic 1: 50 for orb 7 Mythic Orb".
  std::vector<std::string> Offers() {
    // One string per offer lets a single ElementsAre check the asset, action, cost, orb and
    // affordability together with the order of the offers.
    std::vector<std::string> offers;
    for (const auto& [asset, offer] : Get<IUncollectedOrbsDiamondTradeModel>().GetTradingCostsForOrbs()) {
      offers.push_back(Format("{0} {1}: {2} for orb {3} {4}{5}", asset, offer.ActionId, offer.Cost, offer.OrbId,
                              offer.OrbName, offer.HasEnoughDiamonds ? "" : ", too dear"));
    }
    return offers;
  }

  // The rewards are JSON objects joined by commas, without brackets. The default empty string
  // yields an action with an empty reward list.
  static std::string Action(int id, const std::string& displayType, int cost, const std::string& rewards = "") {
    return HeldTradeApi::Action(id, displayType, cost, rewards);
  }
  static std::string Orb(int packId, const std::string& assetId, const std::string& name = "") {
    return HeldTradeApi::Orb(packId, assetId, name);
  }
};

TEST_F(DiamondTradeModelTest, AsksForNothingWhileDiamondsAreOff) {
  // The fixture turns diamonds on, so this has to come before Startup, which then finishes without
  // sending a request.
  _flags->Enabled.clear();
  EXPECT_TRUE(Model().Startup().IsDone());
  EXPECT_THAT(_api->Asked, IsEmpty());
  EXPECT_FALSE(Model().GetActionData("premium_mission"));
}

TEST_F(DiamondTradeModelTest, OffersTheFirstActionThatHasACost) {
  // Action 1 has no costs, so neither its id nor its type finds it. Looking up the type gives
  // action 2 at 50 although action 3 costs 10: the order of the list decides, not the price.
  Load(R"({"id": 1, "display_type": "premium_mission"},)" + Action(2, "premium_mission", 50) + "," +
       Action(3, "premium_mission", 10));
  EXPECT_THAT(_api->Asked, ElementsAre(ElementsAre("premium_mission", "urv_reward_pack")));
  EXPECT_FALSE(Model().GetActionData(1));
  EXPECT_FALSE(Model().GetActionData(4));
  EXPECT_EQ(Model().GetActionData(3)->Cost, 10);

  // 49 and 50 lie on either side of the cost of 50. The offer comes back in both cases and just
  // its HasEnoughDiamonds differs; an exact balance is enough.
  for (const int diamonds : {49, 50}) {
    GiveDiamonds(diamonds);
    const auto offer = Model().GetActionData("premium_mission");
    ASSERT_TRUE(offer);
    EXPECT_EQ(offer->ActionId, 2);
    EXPECT_EQ(offer->Cost, 50);
    EXPECT_EQ(offer->ActionName, "premium_mission");
    EXPECT_EQ(offer->HasEnoughDiamonds, diamonds == 50);
  }
}

TEST_F(DiamondTradeModelTest, KeepsItsActionsWhenTheyCannotBeLoadedAgain) {
  Load(Action(2, "premium_mission", 50));
  const auto loading = Model().Startup();
  // The first request has been answered, so back() is the one from the second Startup. Its failure
  // ends the loading normally and leaves the earlier actions in place.
  _api->Lists.back().TrySetException(std::make_exception_ptr(Exception("no connection")));
  EXPECT_TRUE(loading.IsDone() && !loading.IsFailed());
  EXPECT_TRUE(Model().GetActionData(2));
}

TEST_F(DiamondTradeModelTest, TakesTheBalancesFromTheBackendsAnswer) {
  GiveDiamonds(80);
  // Nothing was loaded beforehand: Trade sends the id it is given, whether or not the model knows
  // the action.
  const auto trade = Model().Trade(2);
  EXPECT_FALSE(trade.IsDone());
  _api->AnswerTrade(R"({"user": )" + PlayerWith(30) + "}");
  EXPECT_TRUE(trade.IsDone());
  EXPECT_EQ(Get<IWalletsModel>().ServerBalance(CurrencyType::Diamonds), 30);

  const auto silent = Model().Trade(3);
  // An answer without a user still completes the trade. The balance stays at 30, as the last
  // balance check shows.
  _api->AnswerTrade("{}");
  EXPECT_TRUE(silent.IsDone() && !silent.IsFailed());
  const auto refused = Model().Trade(4);
  refused.Ignore();
  _api->Trades.back().TrySetException(std::make_exception_ptr(Exception("too few diamonds")));
  EXPECT_EQ(MessageOf(refused.Failure()), "too few diamonds");
  EXPECT_EQ(Get<IWalletsModel>().ServerBalance(CurrencyType::Diamonds), 30);
  // The refused trade 4 is listed too, because an id is recorded when the request is sent, not
  // when it succeeds.
  EXPECT_THAT(_api->Sold, ElementsAre(2, 3, 4));
}

TEST_F(DiamondTradeModelTest, PaysOnceWhileTheBackendIsSlow) {
  // The third call repeats id 2 while the first is pending. It sends nothing and shares the first
  // call's outcome, whereas id 3 gets a request of its own.
  const Task<> trades[] = {Model().Trade(2), Model().Trade(3), Model().Trade(2)};
  EXPECT_THAT(_api->Sold, ElementsAre(2, 3));
  _api->Trades.front().TrySetException(std::make_exception_ptr(Exception("no connection")));
  EXPECT_TRUE(trades[0].IsFailed() && trades[2].IsFailed() && !trades[1].IsDone());
  for (const auto& each : trades) each.Ignore();
  // Once the first request has failed, id 2 is no longer pending, so a new call reaches the
  // backend again.
  Model().Trade(2).Ignore();
  EXPECT_THAT(_api->Sold, ElementsAre(2, 3, 2));
}

TEST_F(DiamondTradeModelTest, BelongsToOneGameAccount) {
  Load(Action(2, "premium_mission", 50));
  // This trade is left unanswered on purpose. If the reset kept pending trades, the later Trade(2)
  // would join this one and Sold would hold a single 2.
  const auto former = Model().Trade(2);
  Composition::Reset(_stage.Container());
  EXPECT_FALSE(Model().GetActionData(2));
  Model().Trade(2).Ignore();
  EXPECT_THAT(_api->Sold, ElementsAre(2, 2));
}

TEST_F(DiamondTradeModelTest, SellsOnlyRareOrbs) {
  const std::string coins = R"({"type": "coins", "value": 5})";
  GiveDiamonds(50);
  // Each action tests one rule. 1 has another display type, 2 sells a gold pack, 3 sells no orb
  // and 4 has no cost, so none of them is offered. 5 is offered although its orb comes after
  // coins. 6 sells the same asset as 5 and loses to it despite costing 5 instead of 50, since the
  // first one wins. 7 costs 51 against a balance of 50, so it is offered but marked as too dear.
  Load(Action(1, "premium_mission", 5, Orb(1, "reward_pack_mythic")) + "," +
       Action(2, "urv_reward_pack", 5, Orb(2, "reward_pack_gold")) + "," +  //
       Action(3, "urv_reward_pack", 5, coins) + "," + R"({"id": 4, "display_type": "urv_reward_pack", "rewards": [)" +
       Orb(4, "reward_pack_mythic") + "]}," +
       Action(5, "urv_reward_pack", 50, coins + "," + Orb(7, "reward_pack_mythic", "Mythic Orb")) + "," +
       Action(6, "urv_reward_pack", 5, Orb(8, "reward_pack_mythic")) + "," +
       Action(7, "urv_reward_pack", 51, Orb(9, "reward_pack_purple", "Epic Orb")));
  EXPECT_THAT(Offers(), ElementsAre("reward_pack_mythic 5: 50 for orb 7 Mythic Orb",
                                    "reward_pack_purple 7: 51 for orb 9 Epic Orb, too dear"));
  // The actions are still loaded here, so the flag must be checked when the offers are read, not
  // just at startup.
  _flags->Enabled.clear();
  EXPECT_THAT(Offers(), IsEmpty());
}

TEST_F(DiamondTradeModelTest, LogsWhereThePlayerAskedForMoreDiamonds) {
  GiveDiamonds(12);
  _analytics->SetLocation("lobby");
  Get<IDiamondTradeAnalyticsModel>().LogGetMoreClicked("hold_and_spin");
  Get<IDiamondTradeAnalyticsModel>().LogGetMoreClickedFromUrv("reward_pack_mythic");
  ASSERT_EQ(_analytics->Events.size(), 2u);
  // The event carries the place passed to the call, not the current "lobby", and the balance of 12
  // as its new value.
  const auto& event = _analytics->Events[0];
  EXPECT_EQ(event.ActionType, "get_more_button_clicked");
  EXPECT_EQ(event.Location, "hold_and_spin");
  EXPECT_EQ(event.ArgumentType, "diamonds_balance");
  EXPECT_EQ(event.ArgumentNewValue, 12);
  EXPECT_EQ(_analytics->Events[1].Location, "urv_reward_pack_mythic");
  // Logging with another place must leave the current location as it was, or later events would be
  // logged in the wrong place.
  EXPECT_EQ(_analytics->Location(), "lobby");
}

}  // namespace
}  // namespace qs::wallet
