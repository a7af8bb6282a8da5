/*
 * Follows the ranks of the star map, from the planets that raise them to the rewards they bring.
 * Most tests buy or grant something on the backend, claim it in the client and then compare the
 * balances of both with WrongBalances(). Coins are read before a claim, so the expected amounts
 * are differences. The parameterised test at the end announces a rank level of its own choice and
 * checks which popup the claim opens.
 */
#include "client/features/account/user_flags_model.h"
#include "client/gui/views/view_definitions.h"
#include "sandbox/backend/battle_passes.h"
#include "sandbox/backend/rewards.h"
#include "sandbox/test/journeys/star_map.h"

namespace qs::sandbox {
namespace {

class StarscapesRanksJourney : public StarMapJourney {
 protected:
  // The badge has to exist in the scene, since Find() throws otherwise. The result only tells
  // whether its animation is active.
  bool IsGiftAnnounced() { return _stage.Find("CaptainBadge/News/_badgeNotificationAnimator").IsActive(); }
};

TEST_F(StarscapesRanksJourney, CompletesAConstellationAndClaimsTheRewardsOfTheRank) {
  StartToLobby();
  const auto coins = GetPlayer().Balance("coins");
  Tap("StarscapesButton");
  WaitForWords("Cadet");
  WaitForWords("40/100");
  OpenFirstConstellation();
  BuyPlanets(2);
  WaitForWords("To the planets");
  BuyPlanets(1);
  WaitForWords("Constellation complete!");
  // The backend holds these coins before the claim is tapped. The claim only makes the client show
  // them.
  EXPECT_EQ(GetPlayer().Balance("coins"), coins + 130000);
  FailOnce("POST /rewards/uncollected");  // the counters follow all the same
  ClaimConstellation();
  WaitForWords("Rank complete!");
  Tap("StarscapesRankLevelUpPopupView/_closeButton");
  WaitForWords("Explored");
  EXPECT_EQ(WrongBalances(), "");

  Tap("StarscapesSectorView/_galaxyButton");
  Tap("PastConstellationIntroPopupView/_closeButton");
  WaitForWords("Navigator");
  Tap("StarscapesRankWidgetView/_ranksButton");
  WaitForWords("Your star ranks");
  Tap("StarscapesRankView[0]/_claimButton");
  // The screen can be closed again once the claim is through. Checking the claim button earlier
  // could find it merely blocked for the moment.
  _stage.WaitUntil([&] { return CanTap("StarscapesRanksView/_closeButton"); });
  EXPECT_FALSE(CanTap("StarscapesRankView[0]/_claimButton"));
  // The 130,000 coins of the constellation and another 50,000 from the rank make 180,000.
  EXPECT_EQ(GetPlayer().Balance("coins"), coins + 180000);
  EXPECT_EQ(WrongBalances(), "");
  // The two claims of this test, for the constellation and for the rank, send one collect request
  // between them.
  EXPECT_EQ(CountRequests("POST /rewards/collect"), 1u);
  FindBackToTheLobby();
}

TEST_F(StarscapesRanksJourney, ReturnsToTheRanksAfterAnOrb) {
  // Advanced before the start, so the client opens with two ranks to claim, at indexes 0 and 1.
  GetFeature<BattlePasses>().Advance("starscapes_currency", 300);
  StartToLobby();
  Tap("StarscapesButton");
  WaitForWords("Captain");
  _stage.WaitUntil([&] { return IsGiftAnnounced(); });
  Tap("StarscapesRankWidgetView/_ranksButton");
  // The second rank is claimed first because it holds an orb. Its reveal covers the ranks, and
  // closing it must lead back to them and not to the map or the lobby.
  Tap("StarscapesRankView[1]/_claimButton");
  _stage.WaitForView(*views::ViewDefinitions::RewardPacksReveal);
  Tap("Choice/Open");
  Tap("Collecting/Collect");
  WaitForWords("Your star ranks");
  EXPECT_FALSE(CanTap("StarscapesRankView[1]/_claimButton"));
  Tap("StarscapesRankView[0]/_claimButton");
  _stage.WaitUntil([&] { return CanTap("StarscapesRanksView/_closeButton"); });
  EXPECT_EQ(WrongBalances(), "");
  // The announcement ends only now that both ranks are claimed.
  EXPECT_FALSE(IsGiftAnnounced());
  Tap("StarscapesRanksView/_closeButton");
  Tap("StarscapesHomeView/_closeButton");
  _stage.WaitUntil([&] { return IsInLobby(); });
}

TEST_F(StarscapesRanksJourney, WelcomesThePlayerToTheMap) {
  GetFeature<Rewards>().Grant("starscapes_onboarding", "",
                              Json::Parse(R"({"id": 1, "type": "coins", "value": 25000})"));
  StartToLobby();
  // The gift is granted but not yet claimed, so the 25,000 coins expected below come from the
  // claim.
  const auto coins = GetPlayer().Balance("coins");
  // Clearing the flag makes the client take the player for one who has not seen the introduction,
  // so it has to happen before the welcome is waited for.
  _stage.Get<account::IUserFlagsModel>().SetFlag("starscapes_nonlinear_onboarding_seen", false);
  WaitForWords("A sky full of rewards");
  Tap("StarscapesOnBoardingIntroView/OnBoardingButton");
  WaitForWords("A gift for your first journey");
  Tap("StarscapesOnBoardingRewardView/_claimButton");
  WaitForWords("Each planet costs gems");
  Tap("StarscapesInfoView/_closeButton");
  EXPECT_EQ(GetPlayer().Balance("coins"), coins + 25000);
  EXPECT_EQ(WrongBalances(), "");
  Tap("StarscapesHomeView/_closeButton");
  ReachLobby();
  EXPECT_TRUE(IsInLobby());
}

TEST_F(StarscapesRanksJourney, ReturnsToTheMapAfterAWelcomeOrb) {
  // Two gifts from the same source, plain coins and an orb with coins inside. One tap on the claim
  // button takes both, and then the orb is opened before the map returns.
  for (const char* each : {R"({"id": 1, "type": "coins", "value": 25000})",
                           R"({"id": 2, "type": "reward_pack", "value": {"reward_pack_id": 1,
                               "asset_id": "reward_pack_gold", "rewards": [{"type": "coins", "value": 5000}]}})"}) {
    GetFeature<Rewards>().Grant("starscapes_onboarding", "", Json::Parse(each));
  }
  StartToLobby();
  Tap("StarscapesButton");
  Tap("StarscapesOnBoardingRewardView/_claimButton");
  Tap("Choice/Open");
  Tap("Collecting/Collect");
  WaitForWords("Harbour of Light");
  _stage.Wait(2);  // the coins are counted when they land
  EXPECT_EQ(WrongBalances(), "");
  Tap("StarscapesHomeView/_closeButton");
  _stage.WaitUntil([&] { return IsInLobby(); });
}

// Popup is a reference, so the view definition must outlive the list of test parameters. The
// entries below name members of ViewDefinitions and no temporaries.
struct SpecialRank {
  int Level;
  const views::CataloguedView& Popup;
};

class SpecialRankJourney : public StarscapesRanksJourney, public testing::WithParamInterface<SpecialRank> {};

TEST_P(SpecialRankJourney, HasAPopupOfItsOwn) {
  StartToLobby();
  Tap("StarscapesButton");
  OpenFirstConstellation();
  BuyPlanets(2);
  BuyPlanets(1);
  WaitForWords("Constellation complete!");
  const JsonObject free{{"id", 31}, {"status", "unlocked"}, {"previous_status", "locked"}, {"display_name", "Free"}};
  // The source is read from the backend's own data, so that the announced pass keeps matching the
  // one the client knows. Only the level comes from the test parameter.
  const JsonObject pass{{"id", 7},
                        {"source", GetBackend().File("data/battle_passes.json")["battle_passes"][0]["source"]},
                        {"current_level", GetParam().Level},
                        {"tiers", JsonArray{free}}};
  // Has to arrive before the claim, because the rank popup opens after it and depends on the level
  // known by then.
  Announce({{"event", "battle_passes_progress"}, {"battle_passes", JsonArray{pass}}});
  ClaimConstellation();
  _stage.WaitForView(*GetParam().Popup);
  FindBackToTheLobby();
}

// GoogleTest needs a distinct name for each parameter, made of letters, digits and underscores.
// Here they become Level1 and Level4.
INSTANTIATE_TEST_SUITE_P(All, SpecialRankJourney,
                         testing::Values(SpecialRank{1, views::ViewDefinitions::StarscapesFirstRankLevelUpPopup},
                                         SpecialRank{4, views::ViewDefinitions::StarscapesFinalRankLevelUpPopup}),
                         [](const auto& each) { return "Level" + std::to_string(each.param.Level); });

}  // namespace
}  // namespace qs::sandbox
