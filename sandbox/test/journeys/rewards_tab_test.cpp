/*
 * Drives the client through the season's rewards tab against the sandbox backend and compares what
 * the screen shows with what the backend holds. A test prepares the backend's player, rewards,
 * bonuses or missions, then taps through the views and waits on the client's models. Points mostly
 * change in the backend first and reach the client through a pause, a push or a claim. The
 * expected sums rest on the sandbox player's opening balances, among them 340 zarnel and 2,500,000
 * coins, so a change to those changes the numbers here.
 */
#include "sandbox/test/journeys/rewards_tab.h"

#include "client/features/bonuses/zarnel_bonus_model.h"
#include "client/features/rewards/tiers/tier_rewards_model.h"
#include "client/features/wallet/wallets_model.h"
#include "client/features/zarnel/extra_tiers_v2_model.h"
#include "client/gui/views/view_definitions.h"
#include "sandbox/backend/bonuses.h"
#include "sandbox/backend/missions.h"
#include "sandbox/backend/rewards.h"

namespace qs::sandbox {
namespace {

using wallet::CurrencyType;

class RewardsTab : public RewardsTabJourney {
 protected:
  // The points go straight to the backend's player, without a push. The client catches up on its
  // return from the background, and that is where a reached milestone or tier first shows.
  void Earn(std::int64_t points) {
    GetPlayer().Add("zarnel", points);
    StayInBackground(60);
  }
  void CloseUpgradePopup(const std::string& content) {
    Tap(content + "/Close");
    _stage.WaitUntil([&] { return IsInLobby(); });
  }
  void OpenTab(const std::string& name) {
    Tap("SeasonView_MissionHub/" + name + "/Button");
    _stage.Wait(2);
  }
  // Reads the balance on display, which may lag behind the backend's while a reward is on its way.
  // Tests poll it to see a payment reach the screen, and ask GetPlayer() for the backend's side.
  std::int64_t Shown(CurrencyType currency) { return _stage.Get<wallet::IWalletsModel>().DisplayBalance(currency); }
};

TEST_F(RewardsTab, PresentsANewTierAndCollectsItsMilestones) {
  // Clears what the sandbox player may already have waiting, so that the counts below come from
  // the milestones alone.
  GetFeature<Rewards>().RemoveAll();
  GetFeature<Bonuses>().Offer("zarnel_bonus", {{"stack_count", 0}});
  StartToLobby();
  // 340 and 700 make 1,040, which passes the milestones at 500 and 750 and the start of the next
  // tier at 1,000.
  Earn(700);  // two milestones and the next tier
  _stage.WaitForView(*views::ViewDefinitions::TierUpgradeView);
  WaitForWords("You have reached Silver");
  WaitForWords("Better missions");
  CloseUpgradePopup("TierUpgradeContent");
  EXPECT_EQ(_stage.Get<rewards::ITierRewardsModel>().CurrentTier().Value()->Name, "Silver");
  // The bonus was offered with a stack of 0, so a 1 here comes from the points earned since.
  _stage.WaitUntil([this] { return _stage.Get<bonuses::IZarnelBonusModel>().StackCount().Value() == 1; });

  OpenRewardsTab();
  Tap({Row("750"), "Collect"});
  _stage.WaitUntil([&] { return Shown(CurrencyType::Coins) == 2'750'000; });
  // The row took its own 250,000 coins and left the milestone at 500, whose gems CollectAll
  // fetches next.
  EXPECT_EQ(GetFeature<Rewards>().Uncollected().size(), 1u);
  EXPECT_FALSE(CanTap({Row("750"), "Collect"}));

  Tap("CollectAll");
  _stage.WaitUntil([&] { return Shown(CurrencyType::Gems) == 85; });
  EXPECT_TRUE(GetFeature<Rewards>().Uncollected().empty());
  EXPECT_FALSE(CanTap("CollectAll"));
}

// A slow response must not open the reveal over what the player does meanwhile, such as a round.
TEST_F(RewardsTab, CountsAnOrbWhosePlayerHasLeft) {
  GetFeature<Rewards>().RemoveAll();
  GetFeature<Bonuses>().Offer("zarnel_bonus", {{"stack_count", 0}});
  StartToLobby();
  const JsonObject content{{"id", 1}, {"type", "coins"}, {"value", 1000}};
  const JsonObject orb{{"asset_id", "reward_pack_gold"}, {"amount", 1}, {"rewards", JsonArray{content}}};
  // The orb carries the source and linked id of the milestone at 500, so it waits beside that
  // milestone's ordinary reward and CollectAll has to take both.
  GetFeature<Rewards>().Grant("zarnel_milestone", "500",
                              JsonObject{{"id", 2}, {"type", "reward_pack"}, {"value", orb}});
  Earn(700);
  WaitForWords("You have reached Silver");
  WaitForWords("Better missions");
  CloseUpgradePopup("TierUpgradeContent");
  OpenRewardsTab();
  DelayAnswers("/rewards/collect", 5);
  Tap("CollectAll");
  // One tap sends two requests. Both have to be under way before the view closes, or the test
  // would not cover answers that arrive after the player has left.
  _stage.WaitUntil([&] { return CountRequests("POST /rewards/collect") == 2; });
  _stage.Get<views::IQuellstarViewManager>().CloseCurrentViewOnLayer(
      views::ViewDefinitions::SeasonViewMissionHub->LayerId);
  // Twenty seconds outlast the delay of 5 even if the two answers came one after the other, at 10.
  // Looking every second also catches a reveal that opens for a while and closes again.
  for (int second = 0; second < 20; ++second) {
    _stage.Wait(1);
    ASSERT_FALSE(_stage.IsOpen(*views::ViewDefinitions::RewardPacksReveal));
  }
  // 2,500,000 coins at the start, 250,000 from the milestone at 750 and 1,000 out of the orb.
  EXPECT_EQ(GetPlayer().Balance("coins"), 2'751'000);
  EXPECT_EQ(WrongBalances(), "");
}

TEST_F(RewardsTab, UnlocksTheNextMilestoneForDiamondsOnce) {
  StartToLobby();
  OpenRewardsTab();
  EXPECT_EQ(_stage.TextOf(Row("500"), "Trade/Buy"), "40");
  Tap({Row("500"), "Trade/Buy"});
  Tap("DiamondsConfirmationPopup/_confirmButton");
  // 1,200 diamonds less the price of 40. The purchase lifts zarnel from 340 to exactly 500, and
  // 500 of the tier's 1,000 points read as 50%.
  _stage.WaitUntil([&] { return Shown(CurrencyType::Diamonds) == 1160; });
  EXPECT_EQ(Shown(CurrencyType::Zarnel), 500);
  EXPECT_EQ(_stage.TextOf("SeasonView_MissionHub/Tier/Progress/Percent"), "50%");
  EXPECT_EQ(GetPlayer().Balance("diamonds"), 1160);
  EXPECT_EQ(CountRequests("POST /zarnel_rewards/unlock_milestone"), 1u);
  Tap({Row("500"), "Collect"});
  _stage.WaitUntil([&] { return Shown(CurrencyType::Gems) == 85; });
}

TEST_F(RewardsTab, OffersAMilestoneThatAClaimHasJustReached) {
  GetFeature<Rewards>().RemoveAll();
  StartToLobby();
  GetFeature<Missions>().Advance({{"total_spins", 10}}, 1);
  // Advancing the mission has produced a reward of its own. It is taken out and granted again with
  // the same source and linked id but with 200 zarnel, so that claiming the challenge moves the
  // player from 340 to 540, past the milestone at 500.
  const Json claim = GetFeature<Rewards>().Take("seasonal_challenge_mission_objective").at(0);
  GetFeature<Rewards>().Grant(claim["source"].As<std::string>(), claim["linked_id"].As<std::string>(),
                              JsonObject{{"id", 601}, {"type", "zarnel"}, {"value", 200}});
  OpenRewardsTab();
  OpenTab("Challenges");
  Tap("SeasonalChallengeItem[0]/Open/Claims/0");
  _stage.WaitUntil([this] { return GetPlayer().Balance("zarnel") == 540; });
  _stage.Wait(5);
  OpenTab("Rewards");
  Tap({Row("500"), "Collect"});
  _stage.WaitUntil([&] { return Shown(CurrencyType::Gems) == 85; });
}

TEST_F(RewardsTab, KnowsWhatThePlayerHasEarnedUnderAnotherTab) {
  GetFeature<Rewards>().RemoveAll();
  GetPlayer().Add("zarnel", -240);  // to 100
  StartToLobby();
  OpenRewardsTab();
  // The first pair gives the list its element type, from which the second braces are built. At 200
  // points a turn the player goes from 100 to 300 and then to 500, which reaches the milestones at
  // 250 and 500 and shows 30% and 50%.
  for (const auto& [tab, milestone] : {std::pair("Missions", "250"), {"Leaderboard", "500"}}) {
    OpenTab(tab);
    Announce(
        {{"event", "event_action_triggered"}, {"rewards", JsonArray{JsonObject{{"type", "zarnel"}, {"value", 200}}}}});
    OpenTab("Rewards");
    EXPECT_FALSE(GetFeature<Rewards>().Uncollected().empty());
    EXPECT_EQ(_stage.TextOf("SeasonView_MissionHub/Tier/Progress/Percent"),
              Format("{0}%", GetPlayer().Balance("zarnel") / 10));
    Tap({Row(milestone), "Collect"});
    _stage.Wait(5);
    EXPECT_TRUE(GetFeature<Rewards>().Uncollected().empty()) << tab;
  }
  CloseRewardsTab();
  for (int second = 0; second < 5; ++second) {
    _stage.Wait(1);
    EXPECT_FALSE(_stage.Shows("You reached your next reward!")) << "he has collected it";
  }
}

TEST_F(RewardsTab, FetchesNothingWhenThePlayerLeaves) {
  StartToLobby();
  // Quitting comes second because the client has to be running for the other turn.
  for (const bool isQuitting : {false, true}) {
    SCOPED_TRACE(isQuitting ? "by quitting" : "for the lobby");
    Tap("MissionsButton");
    OpenTab("Rewards");
    // Counted with the tab already open, so that a request made for opening it is not blamed on
    // leaving.
    const std::size_t before = CountRequests("POST /rewards/uncollected");
    if (isQuitting) {
      _stage.Quit();
    } else {
      CloseRewardsTab();
      _stage.Wait(3);
    }
    EXPECT_EQ(CountRequests("POST /rewards/uncollected"), before);
  }
}

// He has collected all that the ladder had for him.
TEST_F(RewardsTab, OffersNoMilestoneAgainWhileAMissionsOrbWaits) {
  GetPlayer().Add("zarnel", 8'000);
  // The 8,000 points make 8,340 and bring rewards for the milestones passed. Clearing them
  // afterwards stands for having collected them, and the missions advance later so that their
  // rewards survive.
  GetFeature<Rewards>().RemoveAll();
  GetFeature<Missions>().Advance({{"coins_bought", 100}});
  GetFeature<Missions>().CountRound(1, 1'000, 2'000'000);
  StartToLobby();
  OpenRewardsTab();
  EXPECT_FALSE(CanTap({Row("3,500"), "Collect"}));
  EXPECT_FALSE(CanTap({Row("7,500"), "Collect"})) << "5,000,000 coins and 100 gems that he has had";
}

TEST_F(RewardsTab, HasASecondForm) {
  // The flag has to be in the answer before the client starts, since the start is when it asks for
  // its settings.
  GetBackend().AddTo("/init", [](const Request&) {
    const JsonObject flag{{"name", "zarnel_extra_tiers_v2"}, {"value", "enabled"}};
    return JsonObject{{"settings", JsonObject{{"feature_flags", JsonArray{flag}}}}};
  });
  StartToLobby();
  OpenRewardsTab();
  EXPECT_TRUE(_stage.Get<zarnel::IExtraTiersV2Model>().IsIntroAnimationViewed());
  _stage.Wait(12);  // the intro scrolls through the whole ladder
  Tap("TierLadderTierV2/Header/Info");
  Tap("ExtraTiers_Navigation_InfoPopup_V2/Panel/Ok");
  CloseRewardsTab();

  Earn(700);
  DoubleTap("TierUpgradeContentV2/Next", 3);
  WaitForWords("Missions with better rewards");
  CloseUpgradePopup("TierUpgradeContentV2");
}

}  // namespace
}  // namespace qs::sandbox
