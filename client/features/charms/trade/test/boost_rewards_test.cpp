/*
 * Checks which rewards are announced for boosts and completed missions, and when the counters of
 * coins, gems and orbs follow them. One table test feeds pushes straight to CreateRewards. The
 * others run the service and the multiplier model on a stage with scripted answers, and note
 * announcements as lines of text. Tests that inspect those lines must call Listen or
 * StartWithMultiplier before the event they wait for.
 */
#include <gmock/gmock.h>

#include "client/core/app/server_time_provider.h"
#include "client/core/utils/timing/time.h"
#include "client/features/charms/testing/charms_stage.h"
#include "client/features/charms/trade/charm_boost_rewards_service.h"
#include "client/features/charms/trade/charms_boost_rewards_multiplier_model.h"
#include "client/features/missions/testing/fake_missions_model.h"
#include "client/features/missions/testing/sample_missions.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/wallet/wallet_service.h"

namespace qs::charms {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Lines = std::vector<std::string>;

// "Coins 1,500", with a mark if the reward is shown at once, and the asset of a pack.
Lines Describe(const CharmBoostRewardList& rewards) {
  Lines texts;
  for (const auto& each : rewards) {
    texts.push_back(std::string(EnumName(each.Type)) + " " + each.DisplayText +
                    (each.ShouldShowAfterSpin ? "" : " now") + (each.IsJackpotReward ? " jackpot" : "") +
                    (each.AssetId.empty() ? "" : " " + each.AssetId));
  }
  return texts;
}

TEST(CharmBoostReward, TellsWhatABoostHasEarned) {
  // Base and total differ, so that the text tells the two rules apart: 3,000 is the whole, 2,000
  // just the extra.
  const std::string coins = R"({"type": "coins", "base_value": 1000, "total_value": 3000})";
  // The case without a boost type mixes what is kept and what is dropped: gems with a base but no
  // total vanish, a plain value of 0 stays, and the nested currency reward vanishes.
  const struct {
    std::string Push;
    Lines Rewards;
  } cases[] = {
      {R"("boost_type": "win_multiplier", "multiplier_rewards": [)" + coins + "]", {"Coins 3,000"}},
      {R"("boost_type": "bet_multiplier", "multiplier_rewards": [)" + coins + "]", {"Coins 3,000"}},
      {R"("boost_type": "zero_multiplier", "multiplier_rewards": [)" + coins + "]", {"Coins 2,000"}},
      {R"("boost_type": "spin_to_win_multiplier", "multiplier_rewards": [)" + coins + "]", {"Coins 2,000"}},
      {R"("boost_type": "a new one", "multiplier_rewards": [)" + coins + "]", {"Coins 2,000"}},
      {R"("boost_type": "jackpot_multiplier", "multiplier": 1.3, "multiplier_rewards": [)" + coins +
           R"(, {"type": "gems", "base_value": 1, "total_value": 3}])",
       {"Coins 130% jackpot", "Gems 2"}},
      {R"("multiplier_rewards": [{"type": "gems", "base_value": 5}, {"type": "reward_pack", "value": {"asset_id": "orb"}}],
          "additional_rewards": [{"type": "reward_pack", "value": {"asset_id": "ball"}}, {"type": "gems", "value": 0},
              {"type": "currency", "value": {"type": "diamonds", "value": 3}}])",
       {"RewardPack 1 orb", "RewardPack 1 ball", "Gems 0"}},
      {R"("boost_type": "win_multiplier")", {}},
  };
  for (const auto& each : cases) {
    // The cases leave out the outer braces, which are added here.
    EXPECT_EQ(Describe(CreateRewards(*api::Read<api::charms::CharmSpinBoostPush>("{" + each.Push + "}"))), each.Rewards)
        << each.Push;
  }
}

class BoostRewardsTest : public testing::Test, protected CharmsStage {
 protected:
  BoostRewardsTest() {
    // The fake replaces the missions for the multiplier model alone. It is registered in the
    // constructor, before a test starts the stage.
    Container().Instance(Missions).As<missions::IMissionsModel>().OnlyInto<CharmsBoostRewardsMultiplierModel>();
  }

  void Listen() {
    // Both events write to the same list, one element per announcement, so a test sees their order
    // and also notices one too many.
    const auto note = [this](const CharmBoostRewardList& rewards) { Announced.push_back(Describe(rewards)); };
    Rewards().CharmBoostRewardsReceived += note;
    Multipliers().BoostRewardsReceived += note;
  }
  void SetBalance(std::int64_t coins) {
    // The version grows with each call, beginning at 101, and so stays above the 8 and 9 that the
    // tests write into their own pushes.
    PushPlayer(Format(R"({{"balance": {0}, "update_version": {1}}})", coins, ++_version));
  }
  // The player has an item that multiplies rewards, a charm whose boost runs, and a frenzy that ends sooner.
  void StartWithMultiplier(const std::string& item) {
    // Neither "old" nor "frenzy" names a type of mission, and both precede "new" in the list. The
    // search must pass over them to find the item that the test describes.
    InitData["allocated_items"] = Json::Parse(R"([{"allocated_item_id": "old", "item_type": "reward_multiplier",
        "expire_time": "2026-03-02T14:00:00Z"}, {"allocated_item_id": "frenzy", "item_type": "reward_multiplier",
        "expire_time": "2026-03-02T15:59:00Z"}, {"allocated_item_id": "new", "item_type": "reward_multiplier",
        "expire_time": "2026-03-02T16:00:00Z", )" +
                                              item + "}]");
    StartWithCharms();
    Await(Charms().SetActiveCharm(3));
    // The completed charge with an expiry time starts the boost. Without it, the model would
    // return no multiplier at all.
    PushProgress(Charge(150, 150, "completed"), {{"boost", JsonObject{{"expire_time", "2026-03-02T16:00:00Z"}}}});
    Listen();
  }
  void Complete(std::vector<std::shared_ptr<missions::Objective>> objectives) {
    Missions->Daily = {missions::MakeMission("daily", {missions::MakeObjective("a"), missions::MakeObjective("b")})};
    Missions->Daily.push_back(missions::MakeMission("premium", {missions::MakeObjective("c")}));
    Missions->Daily.back()->DisplayType = missions::MissionDisplayType::PremiumMission;
    // Raises the event by hand, with the objectives that do carry rewards.
    Missions->ObjectivesCompleted(objectives);
  }

  CharmBoostRewardsService& Rewards() { return Get<CharmBoostRewardsService>(); }
  CharmsBoostRewardsMultiplierModel& Multipliers() { return Get<CharmsBoostRewardsMultiplierModel>(); }

  struct MissionList final : Object, missions::FakeMissionsModel {};
  const std::shared_ptr<MissionList> Missions = Make<MissionList>();
  std::vector<Lines> Announced;

 private:
  int _version = 100;
};

TEST_F(BoostRewardsTest, AnnounceWhatABoostedRoundBrings) {
  StartWithCharms();
  Listen();
  // Checks the balance while the announcement is being made, since a check after the push could
  // not tell which came first.
  Rewards().CharmBoostRewardsReceived +=
      [&](const auto&) { EXPECT_EQ(Coins().ServerBalance().Value(), 12'000) << "the balance comes first"; };
  // With no rewards in it, this push must not reach the listeners.
  PushBoost(
      R"({"boost_type": "win_multiplier", "multiplier_rewards": [], "user": {"balance": 5, "update_version": 8}})");
  EXPECT_THAT(Announced, IsEmpty());
  PushBoost(R"({"boost_type": "win_multiplier", "multiplier_rewards": [{"type": "coins", "total_value": 2000}],
      "user": {"balance": 12000, "update_version": 9}})");
  EXPECT_THAT(Announced, ElementsAre(Lines{"Coins 2,000"}));
}

TEST_F(BoostRewardsTest, AnnounceAPackOnceTheBalancesHaveArrived) {
  StartWithCharms();
  Await(Charms().SetActiveCharm(4));
  Listen();
  // The loose 9 coins must not turn up below, since just the contents of packs are announced.
  const Json pack =
      Json::Parse(R"({"rewarded": [{"item": {"type": "coins", "value": 9}}, {"item": {"type": "reward_pack",
      "value": {"rewards": [{"type": "coins", "value": 500}, {"type": "gems", "value": 2}]}}}]})");
  // The first refresh fails, so the rewards of the first push are never announced.
  Backend().AnswerOnce("POST /api/game_updates", {.Status = 400});
  PushProgress(Charge(150, 150, "completed"), {{"rewards", pack}});
  Wait(1);
  EXPECT_THAT(Announced, IsEmpty());

  // The answer takes 9 frames: after 5 the list must still be empty, and after the wait it must
  // hold the rewards.
  Backend().AnswerOnce("POST /api/game_updates",
                       {.Body = R"({"user": {"balance": 10500, "update_version": 9}})", .Frames = 9});
  PushProgress(Charge(150, 150, "completed"), {{"rewards", pack}});
  Step(5);
  EXPECT_THAT(Announced, IsEmpty());
  Wait(1);
  EXPECT_THAT(Announced, ElementsAre(Lines{"Coins 500 now", "Gems 2 now"}));
  EXPECT_EQ(Coins().ServerBalance().Value(), 10'500);
}

// The backend's balance includes the win as soon as the round begins. The game adds it when the reels stop.
TEST_F(BoostRewardsTest, CountTheWinOfARoundOnlyOnce) {
  const CharmBoostRewardList coins{CharmBoostReward::CreateCurrencyReward(rewards::RewardType::Coins, 2'000)};
  bool isShownBeforeTheGameCounts = false;
  Provider->PlayerCreated += [&](slots::ScriptedPlayer& player, const auto&) {
    player.SpinEnded += [&](auto) {
      // The exchange clears the flag, so this happens in one round only.
      if (std::exchange(isShownBeforeTheGameCounts, false)) Rewards().SynchroniseRewards(coins);
    };
  };
  StartToGame();
  std::vector<std::int64_t> shown;
  Coins().DisplayBalance().OnChange += [&](std::int64_t balance) { shown.push_back(balance); };

  Player().SetIsAutoPlaying(true);
  // The round has cost 500 of 10,000. The backend now has 9,500 plus a win of 1,000 plus 2,000
  // from the boost, which makes 12,500.
  SetBalance(12'500);
  Rewards().SynchroniseRewards(coins);
  Player().FinishSpin(1'000);
  // The game first adds the win to reach 10,500, and then the counter follows the backend to
  // 12,500. Had it followed during the round, the win would have been added on top of 12,500.
  EXPECT_THAT(std::exchange(shown, {}), ElementsAre(9'500, 10'500, 12'500, 12'000)) << "the next round costs 500";

  // Again a win of 1,000 and a boost of 2,000, now on top of 12,000.
  SetBalance(15'000);
  isShownBeforeTheGameCounts = true;
  Player().SetIsAutoPlaying(false);
  // The rewards are synchronised from a handler of the round's end. The game's own win must still
  // come first, so 13,000 precedes 15,000.
  Player().FinishSpin(1'000);
  EXPECT_THAT(std::exchange(shown, {}), ElementsAre(13'000, 15'000));

  SetBalance(16'000);
  Rewards().SynchroniseRewards(coins);
  EXPECT_THAT(std::exchange(shown, {}), ElementsAre(16'000)) << "no round runs";

  Player().Spin();
  Rewards().SynchroniseRewards(coins);
  // Leaves in the middle of the round, so its end never comes. The later call must still bring the
  // counter to 17,000.
  LeaveGame();
  SetBalance(17'000);
  Rewards().SynchroniseRewards(coins);
  EXPECT_EQ(Coins().DisplayBalance().Value(), 17'000);
}

TEST_F(BoostRewardsTest, CountOrbsAndOtherCurrenciesAtOnce) {
  StartToGame();
  auto& orbs = Get<wallet::IUncollectedOrbWalletModel>();
  auto& gems = Get<wallet::IGemWalletModel>();
  Listen();
  Player().Spin();
  PushBoost(
      R"({"additional_rewards": [{"type": "reward_pack", "value": {"asset_id": "orb"}}, {"type": "gems", "value": 3}],
      "user": {"update_version": 9, "currencies": [{"type": "gems", "value": 3}]}})");
  // Keeps gems from following on their own, so that a change below can only come from a forced
  // synchronisation.
  gems.SetCanSynchronizeDisplayBalance(false);
  // An empty list must move neither counter, although an orb and 3 gems are waiting.
  Rewards().SynchroniseRewards({});
  EXPECT_EQ(orbs.DisplayBalance().Value() + gems.DisplayBalance().Value(), 0);
  // Only the orb is named, so the gems stay at 0 although they came in the same push.
  Rewards().SynchroniseRewards({CharmBoostReward::CreateRewardPackReward("orb")});
  EXPECT_EQ(orbs.DisplayBalance().Value(), 1);
  EXPECT_EQ(gems.DisplayBalance().Value(), 0);
  Rewards().SynchroniseRewards({CharmBoostReward::CreateCurrencyReward(rewards::RewardType::Gems, 3)});
  EXPECT_EQ(gems.DisplayBalance().Value(), 3);

  // Two rounds whose rewards are shown together.
  for (int i = 0; i < 2; ++i) PushBoost(R"({"additional_rewards": [{"type": "reward_pack", "value": {}}]})");
  // The list names one pack, but two announcements are queued, so the counter goes from 1 to 3.
  Rewards().SynchroniseRewards({CharmBoostReward::CreateRewardPackReward("orb")});
  EXPECT_EQ(orbs.DisplayBalance().Value(), 3);

  // The round's own orb still flies.
  Get<wallet::IUncollectedOrbWalletService>().BalanceAddedCallback(1);
  PushBoost(R"({"additional_rewards": [{"type": "reward_pack", "value": {}}]})");
  Rewards().SynchroniseRewards({CharmBoostReward::CreateRewardPackReward("orb")});
  // The boost's orb takes the counter from 3 to 4. A result of 5 would mean that the orb still
  // flying had been counted too early.
  EXPECT_EQ(orbs.DisplayBalance().Value(), 4);
}

TEST_F(BoostRewardsTest, MultiplyMissionsWhileTheBoostRuns) {
  StartWithMultiplier(R"("value": 1, "mission_display_type": ["daily_mission"])");
  const auto find = [&](const char* type, bool ignoresOne) {
    return Multipliers().GetMissionAllocatedItemRewardMultiplier(type, ignoresOne) != nullptr;
  };
  EXPECT_TRUE(find("daily_mission", false));
  EXPECT_FALSE(find("daily_mission", true)) << "it multiplies by 1";
  // The type is compared with its exact case.
  EXPECT_FALSE(find("Daily_mission", false));
  // Ends the boost through the socket. The push says nothing about the item, so the model must
  // look at the charm's status as well.
  PushProgress(Charge(0, 150, "not_started"));
  EXPECT_FALSE(find("daily_mission", false));
}

TEST_F(BoostRewardsTest, AnnounceWhatTheMultiplierAddsToADailyMission) {
  using missions::MakeObjective;
  using rewards::samples::Coins;
  using rewards::samples::Gems;
  StartWithMultiplier(R"("value": 2.5, "mission_display_type": ["daily_mission"], "reward_type": [{"type": "coins"}],
      "rewards": [{"type": "gems", "value": 7}])");
  // "other" is in no mission, and "c" is in a premium one that the item does not name, so neither
  // is announced.
  Complete({MakeObjective("other", 10, {Coins(1'000)}), MakeObjective("c", 10, {Coins(1'000)}),
            MakeObjective("a", 10, {Coins(1'000), Gems(4)}), MakeObjective("b", 10, {Gems(4)})});
  // For "a", the item's own 7 gems come first, then (2.5 - 1) x 1,000 coins. The 4 gems are not
  // multiplied, as the item lists just coins, so "b" brings only the 7 gems.
  EXPECT_THAT(Announced, ElementsAre(Lines{"Gems 7", "Coins 1,500"}, Lines{"Gems 7"}));
}

TEST_F(BoostRewardsTest, TruncateWhatTheMultiplierAdds) {
  StartWithMultiplier(R"("value": 1.2, "mission_display_type": ["daily_mission"], "reward_type": [{"type": "coins"}])");
  Complete({missions::MakeObjective("a", 10, {rewards::samples::Coins(1'000), rewards::samples::Coins(0)})});
  // 1.2 - 1 is slightly less than 0.2 as a double, so the product falls just short of 200 and is
  // cut to 199. The reward of 0 coins adds no line.
  EXPECT_THAT(Announced, ElementsAre(Lines{"Coins 199"}));
}

}  // namespace
}  // namespace qs::charms
