/*
 * Plays the trade of shards for charm fragments against a scripted backend. A trade sends up to
 * three requests in turn: kPerform for the summon, kUpgrade to settle the fragments, and kPerform
 * again if a charm at its maximum level has enough fragments to buy uses. The fixture's
 * constructor scripts the usual answers, and their numbers depend on each other, so a change to
 * one string shifts what several tests expect. Tests then change the fixture's fields or answers,
 * sometimes while a trade is still running.
 */
#include <gmock/gmock.h>

#include "client/features/charms/testing/charms_stage.h"
#include "client/features/charms/trade/charms_upgrade_flow_controller.h"
#include "client/features/charms/trade/shards_trade_model.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::charms {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

// Summon 31 grants fragments of Frost, which the player then owns, and of Gale, which is at its maximum level.
class SummonTest : public testing::Test, protected CharmsStage {
 protected:
  SummonTest() {
    // Both kinds of trade use this endpoint, so the body decides: a summon names 31, while a
    // purchase of uses names 41. Bought is read at each request, which lets a test replace it
    // later.
    Backend().Answer(kPerform, [this](const SentRequest& request) {
      const bool isSummon = request.Body.find("31") != std::string::npos;
      return ScriptedAnswer{.Body = isSummon ? Summoned : Bought, .Seconds = 1};
    });
    // Frost comes back at level 1 with 3 fragments and Gale with 23. Id 99 must not get into a
    // summary: the trade test expects two entries, for Frost and Gale.
    Backend().Answer(kUpgrade,
                     {.Body = R"({"charms": [{"id": 2, "user_status": {"current_level": 1, "current_amount": 3}},
            {"id": 99, "user_status": {"current_level": 1}}],
        "max_level_charms": [{"id": 3, "user_status": {"current_level": 2, "usage": {"current_amount": 1, "max_amount": 3}},
            "source": {"data": {"type": "gale_fragment"}}, "source_amount": 23}]})",
                      .Seconds = 1});
  }

  // Doubled braces are literal ones for Format. The type is any currency, so this also builds the
  // shards in Summoned.
  static std::string Fragments(const std::string& type, int amount) {
    return Format(R"({{"type": "currency", "value": {{"type": "{0}", "value": {1}}}}})", type, amount);
  }
  static std::string Use() {
    return R"({"item": {"type": "charm_usage", "value": {"id": 3, "amount": 2, "source": {"data": {"type": "gale_fragment"}}}}})";
  }

  // Holds more than the client may count as fragments: coins, a nested pack and shards within it.
  // Frost comes twice, so that a list of single grants differs from a summary per charm.
  const std::string Summoned =
      R"({"user": {"update_version": 9, "currencies": [{"type": "normal_shards", "value": 150}]}, "rewards": [
          {"item": {"type": "coins", "value": 5}}, {"item": {"type": "reward_pack", "value": {"rewards": [)" +
      Fragments("frost_fragment", 3) + "," + Fragments("normal_shards", 9) + "," + Fragments("frost_fragment", 1) +
      "," + Fragments("gale_fragment", 11) + "]}}}]}";
  // Four purchases, because Gale's 23 fragments pay for four at 5 each. With 2 uses apiece they
  // give 8.
  std::string Bought = R"({"rewards": [)" + Use() + "," + Use() + "," + Use() + "," + Use() + "]}";

  CharmsUpgradeFlowController& Flow() { return Get<CharmsUpgradeFlowController>(); }
  ShardsTradeModel& Shards() { return Get<ShardsTradeModel>(); }
};

TEST_F(SummonTest, AskForNoMoreShardsThanThePlayerHas) {
  StartWithCharms();
  ASSERT_EQ(Shards().TradeActions().size(), 2u);
  EXPECT_EQ(Shards().GetDisplayTradeAction(32).TradeActionData.ShardType, CharmsShardType::Special);
  EXPECT_TRUE(Shards().CanPerformTradeAction(31));
  EXPECT_FALSE(Shards().CanPerformTradeAction(32));
  // An id that no offer has is refused like one that costs too much.
  EXPECT_FALSE(Shards().CanPerformTradeAction(99));
  const auto own = [&](int version, int shards) {
    PushPlayer(Format(R"({{"update_version": {0}, "currencies": [{{"type": "special_shards", "value": {1}}}]}})",
                      version, shards));
  };
  // The two pushes stand on either side of the price: 49 shards are too few, and exactly 50 are
  // enough.
  own(8, 49);
  EXPECT_FALSE(Shards().CanPerformTradeAction(32));
  own(9, 50);
  EXPECT_TRUE(Shards().CanPerformTradeAction(32)) << "before the counter shows them";
}

TEST_F(SummonTest, KeepTheOffersIfNewOnesAreUnusable) {
  StartWithCharms();
  // This offer costs gems, which makes the refresh throw. The refused request below completes
  // without an exception instead, and neither may clear the two offers already held.
  Summons = Json::Parse(R"([{"id": 33, "costs": [{"subtype": "gems"}]}])");
  EXPECT_THROW(Await(Shards().RefreshTradeActions()), ArgumentOutOfRangeException);
  Backend().Answer(kTrades, {.Status = 400});
  Await(Shards().RefreshTradeActions());
  EXPECT_EQ(Shards().TradeActions().size(), 2u);
}

TEST_F(SummonTest, FetchTheOffersUntilTheyArrive) {
  Backend().Answer(kTrades, {.Fault = Mishap::Drop});
  StartToLobby();
  // More than 12 requests show that the client goes on asking after repeated losses.
  WaitUntil([&] { return Backend().Sent(kTrades).size() > 12; }, 120);
  EXPECT_THAT(Shards().TradeActions(), IsEmpty());
  Backend().Answer(kTrades, [this](const SentRequest& request) { return AnswerTrades(request); });
  // The offers alone aren't enough to wait for: the price of 5 fragments per purchase has to reach
  // the charm as well, since buying uses depends on it.
  WaitUntil([&] { return !Shards().TradeActions().empty() && Charm(3)->FragmentsNeededPerUsePurchase() == 5; }, 120);
}

TEST_F(SummonTest, TradeShardsForFragmentsAndTheSurplusForUses) {
  StartWithCharms();
  const auto result = Await(Flow().Trade(31));
  EXPECT_EQ(result.TradeActionId, 31);
  std::vector<std::string> fragments;
  for (const auto& each : result.FragmentsData) {
    fragments.push_back(
        Format("{0} {1}{2}", each->CharmData->Name(), each->FragmentsAmount, each->IsNewCharm ? " new" : ""));
  }
  // One entry per grant, in the order of the answer. Coins and shards are left out, and both Frost
  // grants stay separate, with just the first marked as new.
  EXPECT_THAT(fragments, ElementsAre("Frost 3 new", "Frost 1", "Gale 11"));

  ASSERT_EQ(result.SummaryFragmentsData.size(), 2u);
  const auto& frost = *result.SummaryFragmentsData[0];
  EXPECT_TRUE(frost.IsNewCharm());
  EXPECT_EQ(frost.OldFragmentsAmount, 4);
  // The charm holds the 3 that the upgrade answer reports.
  EXPECT_EQ(frost.CharmData->FragmentsAmount(), 3);
  const auto& gale = *result.SummaryFragmentsData[1];
  EXPECT_EQ(gale.CharmData, Charm(3));
  EXPECT_FALSE(gale.HasNextLevel);
  // The 12 from before and the 11 summoned make the backend's 23. Four purchases take 20 of them
  // and bring 8 uses, which raise the count from 1 to 9, beyond the max_amount of 3.
  EXPECT_EQ(gale.OldFragmentsAmount, 12);
  EXPECT_EQ(gale.NewUsesAmount, 8);
  EXPECT_EQ(gale.FragmentsTradedAmount, 20);
  EXPECT_EQ(Charm(3)->CurrentUses(), 9);

  const auto trades = Backend().Sent(kPerform);
  ASSERT_EQ(trades.size(), 2u);
  // The second request carries all four purchases at once, as four equal actions.
  EXPECT_EQ(Json::Parse(trades[1].Body)["actions_to_perform"].Items(), JsonArray(4, JsonObject{{"id", 41}}));
  // The answer's balance counts as it stands, so the 9 shards among the rewards aren't added to
  // it.
  EXPECT_EQ(Get<wallet::INormalShardsWalletModel>().ServerBalance().Value(), 150);
}

// The backend has done its part before it answers, and anything can make the client fetch the catalogue meanwhile.
TEST_F(SummonTest, CountOnceWhatACatalogueAlreadyTells) {
  StartWithCharms();
  // Replaces the first match only. The old text must occur in the catalogue exactly as ToString()
  // writes it, without spaces, or replace() throws.
  const auto fetch = [&](const std::string& old, const std::string& now) {
    std::string charms = CharmsData.ToString();
    CharmsData = Json::Parse(charms.replace(charms.find(old), old.size(), now));
    Await(Charms().Refresh());
  };
  const auto summon = Flow().Trade(31);
  // The upgrade is sent but not yet answered. The catalogue now shows Frost as owned, and the
  // summary must still call it new.
  WaitUntil([&] { return Backend().Sent(kUpgrade).size() == 1; });
  fetch(R"("current_level":0)", R"("current_level":1)");
  WaitUntil([&] { return Backend().Sent(kPerform).size() == 2; });
  // The catalogue already includes the 8 bought uses: 1 + 8 = 9. Adding the purchase's answer on
  // top would give 17.
  fetch(R"("current_amount":1,"max_amount":3)", R"("current_amount":9,"max_amount":3)");

  const auto result = Await(summon);
  EXPECT_TRUE(result.SummaryFragmentsData[0]->IsNewCharm());
  EXPECT_EQ(result.SummaryFragmentsData[1]->NewUsesAmount, 8);
  EXPECT_EQ(Charm(3)->CurrentUses(), 9);
  EXPECT_TRUE(Charm(2)->IsOwned());
}

TEST_F(SummonTest, SpendShardsOnceForTheSameSummon) {
  StartWithCharms();
  const auto first = Flow().Trade(31);
  // Half a second is less than the answer's one, so the second call meets a trade still under way
  // and shares its requests and result.
  Wait(0.5f);
  const auto second = Flow().Trade(31);
  EXPECT_EQ(Await(first).FragmentsData.size(), 3u);
  EXPECT_EQ(Await(second).FragmentsData.size(), 3u);
  EXPECT_EQ(Backend().Sent(kPerform).size(), 2u) << "the summon and the uses";
  Await(Flow().Trade(31));
  EXPECT_EQ(Backend().Sent(kPerform).size(), 4u) << "a new one";
}

TEST_F(SummonTest, FailWithTheFirstRequestThatFails) {
  StartWithCharms();
  // The first count covers summons and purchases of uses alike, the second the upgrades.
  const auto requests = [&] { return std::pair(Backend().Sent(kPerform).size(), Backend().Sent(kUpgrade).size()); };
  for (const ScriptedAnswer& fault : {ScriptedAnswer{.Status = 400}, ScriptedAnswer{.Fault = Mishap::Drop}}) {
    const auto before = requests();
    Backend().AnswerOnce(kPerform, fault);
    EXPECT_ANY_THROW(Await(Flow().Trade(31)));
    // After a failed summon no upgrade may follow.
    EXPECT_EQ(requests(), std::pair(before.first + 1, before.second));

    Backend().AnswerOnce(kUpgrade, fault);
    EXPECT_ANY_THROW(Await(Flow().Trade(31)));
    // Counted from the start of the round: two summons and one upgrade. A third kPerform would
    // mean that uses were bought although the upgrade had failed.
    EXPECT_EQ(requests(), std::pair(before.first + 2, before.second + 1));
  }
}

// For example because the charm has all that it can have.
TEST_F(SummonTest, KeepFragmentsForWhichTheBackendSellsNoUses) {
  StartWithCharms();
  // From here on the backend sells nothing, until the original answer is put back below.
  const std::string bought = std::exchange(Bought, R"({"rewards": []})");
  EXPECT_THAT(Await(Flow().Upgrade()).SummaryFragmentsData, SizeIs(2)) << "both have more than before";
  // An empty sale and a refused one end alike: the upgrade doesn't throw, and with nothing changed
  // since the last time there is nothing to list.
  for (const ScriptedAnswer& answer : {ScriptedAnswer{.Body = Bought}, ScriptedAnswer{.Status = 400}}) {
    Backend().AnswerOnce(kPerform, answer);
    EXPECT_THAT(Await(Flow().Upgrade()).SummaryFragmentsData, IsEmpty());
  }
  EXPECT_EQ(Charm(3)->FragmentsAmount(), 23);
  Bought = bought;
  // With sales restored, the 23 kept fragments buy the same 8 uses as in a normal trade.
  EXPECT_EQ(Await(Flow().Upgrade()).SummaryFragmentsData.at(0)->NewUsesAmount, 8);
}

TEST_F(SummonTest, ListCharmsAtTheirMaximumLevelIfTheyHaveNews) {
  StartWithCharms();
  const struct {
    int Fragments;
    int Uses;
    bool IsListed;
  } cases[] = {
      {12, 1, true},  // they buy uses
      {4, 1, true},   // not as many as before
      {4, 1, false},  //
      {0, 3, true},   // all uses are there
      {0, 1, false},
  };
  // The order of the rows matters, as each is compared with what the one before left in the charm.
  // So 4 fragments are news after 12, but not a second time.
  for (const auto& each : cases) {
    Backend().Answer(kUpgrade, {.Body = Format(R"({{"charms": [], "max_level_charms": [{{"id": 3, "source_amount": {0},
        "user_status": {{"current_level": 2, "usage": {{"current_amount": {1}, "max_amount": 3}}}}}}]}})",
                                               each.Fragments, each.Uses)});
    EXPECT_EQ(Await(Charms().UpgradeCharms()).size(), each.IsListed ? 1u : 0u) << each.Fragments << " " << each.Uses;
    EXPECT_EQ(Charm(3)->FragmentsAmount(), each.Fragments);
  }
  const auto summoned = std::make_shared<FragmentData>(FragmentData{.CharmData = Charm(1)});
  EXPECT_THAT(Await(Charms().UpgradeCharms({summoned})), IsEmpty()) << "other fragments were summoned";
}

}  // namespace
}  // namespace qs::charms
