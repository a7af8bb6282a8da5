/*
 * Tests the daily, premium and chase panels of the expanded tile and the persistence badge on a
 * running client stage. The helpers build missions whose objectives all stand at 3 of 4, and read
 * back the texts and names of active children only. Each test configures a view, checks what it
 * shows, then changes the same mission object and configures the view again, since the views are
 * expected to pick up changes at that point. The chase tests also let stage time pass to measure
 * how long each half stays visible.
 */
#include <gmock/gmock.h>

#include "api/shared/records.h"
#include "client/boot/testing/client_stage.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/utils/timing/time.h"
#include "client/features/missions/mission.h"
#include "client/features/missions/mission_assets_config.h"
#include "client/features/missions/mission_reward_multiplier.h"
#include "client/features/missions/tiles/game_tile_mission_badges_view.h"
#include "client/features/missions/tiles/game_tile_missions_panel_provider.h"
#include "client/features/missions/tiles/ui/game_tile_mission_chase_view.h"
#include "client/features/missions/tiles/ui/game_tile_mission_panels.h"
#include "client/features/rewards/testing/make_rewards.h"

namespace qs::missions {
namespace {

using namespace rewards::samples;
using enum MissionObjectiveStatusType;
using testing::ElementsAre;
using testing::IsEmpty;

// The status is set apart from the progress, so a completed objective still stands at 3 of 4. That
// is why the tests expect 0.75 in every state.
std::shared_ptr<Objective> MakeObjective(MissionObjectiveStatusType status, std::vector<std::shared_ptr<IReward>> all) {
  auto objective = std::make_shared<Objective>();
  objective->Status = status;
  objective->Rewards = std::move(all);
  const auto target = std::make_shared<ObjectiveTarget>();
  target->Value = 3;
  target->TargetValue = 4;
  objective->Targets = {target};
  return objective;
}

std::shared_ptr<Mission> MakeMission(std::string displayType, std::vector<std::shared_ptr<Objective>> objectives) {
  auto mission = std::make_shared<Mission>();
  mission->DisplayType = std::move(displayType);
  mission->TemplateDescription = "all done";
  mission->Objectives = std::move(objectives);
  // Descriptions count from 1, so the text on a panel tells which objective it picked: index 1 is
  // "objective 2".
  for (std::size_t i = 0; i < mission->Objectives.size(); ++i) {
    mission->Objectives[i]->Description = "objective " + std::to_string(i + 1);
  }
  return mission;
}

// The texts of the rewards in a strip.
std::vector<std::string> RewardsIn(const rewards::RewardsInfiniteScrollView& strip) {
  std::vector<std::string> texts;
  for (const auto& each : strip.RewardsParent->Owner().Children()) {
    // Inactive children are skipped, so items that a strip merely keeps hidden do not count as
    // shown rewards.
    if (each->IsActive()) texts.push_back(each->GetInChildren<Text>()->GetText());
  }
  return texts;
}

// Brings the stage to the lobby and registers two icon templates, "wheel" and "dice". Two are
// needed to see that a new icon replaces the old one instead of joining it.
class GameTileMissionsTest : public testing::Test {
 protected:
  GameTileMissionsTest() {
    _stage.StartToLobby();
    for (const char* name : {"wheel", "dice"}) {
      auto& icon = _assets->Assets.Add();
      icon.Name = name;
      icon.IconTemplate.Set(Make<GameObject>(name));
    }
  }
  static std::vector<std::string> IconsIn(const GameObject& container) {
    std::vector<std::string> names;
    for (const auto& each : container.Children()) {
      // Icons on their way out are hidden first, so only the current one is listed.
      if (each->IsActive()) names.push_back(each->Name());
    }
    return names;
  }

  app::ClientStage _stage;
  const std::shared_ptr<MissionAssetsConfig> _assets = GrowData<MissionAssetsConfig>();
};

// The current objective is the first one not completed, here the second. Once all are completed,
// the panel falls back to the mission's own description.
TEST_F(GameTileMissionsTest, TheDailyPanelShowsTheCurrentObjective) {
  auto& panel = _stage.Open<GameTileDailyMissionsView>();
  // Hidden on purpose, so that the later check proves that configuring the panel shows it.
  panel.ToggleMissionPanel(false);
  const auto mission =
      MakeMission("daily_mission", {MakeObjective(Completed, {}), MakeObjective(InProgress, {Coins(50)})});
  mission->AssetName = "wheel";
  auto boosted = std::make_shared<api::shared::RewardMultiplierItemReward>();
  boosted->Type = RewardType::Coins;
  // The multiplier covers coins in daily missions, so the 50 coins of the second objective must
  // appear as 50 * 2 = 100.
  const auto twice =
      std::make_shared<const MissionRewardMultiplier>(MissionRewardMultiplier::Types{boosted}, 2.0f, "daily_mission");
  panel.ConfigureDailyMission(mission, _assets.get(), twice);
  EXPECT_TRUE(panel.MissionPanel->IsActive());
  EXPECT_EQ(panel.MissionDescriptionText->Label->GetText(), "objective 2");
  EXPECT_EQ(panel.CurrentObjectiveProgressBar->Progress(), 0.75f);
  EXPECT_THAT(RewardsIn(*panel.RewardsScrollView), ElementsAre("100"));
  EXPECT_THAT(IconsIn(*panel.MissionIconContainer), ElementsAre("wheel"));

  // The strip must drop the 100 from the previous call when the objective has no rewards left.
  mission->Objectives[1]->Rewards.clear();
  panel.ConfigureDailyMission(mission, _assets.get(), nullptr);
  EXPECT_THAT(RewardsIn(*panel.RewardsScrollView), IsEmpty());

  // Now no objective is open. The bar still reads 3 / 4 = 0.75, which comes from the targets and
  // not from the status.
  mission->Objectives[1]->Status = Completed;
  mission->AssetName = "dice";
  panel.ConfigureDailyMission(mission, _assets.get(), nullptr);
  EXPECT_EQ(panel.MissionDescriptionText->Label->GetText(), "all done");
  EXPECT_EQ(panel.CurrentObjectiveProgressBar->Progress(), 0.75f);
  EXPECT_THAT(IconsIn(*panel.MissionIconContainer), ElementsAre("dice"));
}

// The panel counts as locked until the first objective is completed. While locked it previews the
// rewards of all objectives; afterwards it shows those of the current one.
TEST_F(GameTileMissionsTest, TheLockedPremiumPanelShowsWhatAllObjectivesBring) {
  auto& panel = _stage.Open<GameTilePremiumMissionsView>();
  int presses = 0;
  panel.ShowInfoPopUp += [&] { ++presses; };
  // The vault reward of 7 is there to be left out: the strip is expected to hold only the 10 coins
  // and the 20 gems.
  const auto mission = MakeMission(
      "premium_missions",
      {MakeObjective(InProgress, {Coins(10), Value(RewardType::Vault, 7)}), MakeObjective(NotStarted, {Gems(20)})});
  panel.ConfigurePremiumMission(mission);
  EXPECT_TRUE(panel.LockedRewardHeader->IsActive());
  EXPECT_FALSE(panel.CurrentObjectiveProgressBar->IsLive());
  EXPECT_TRUE(panel.PremiumObjectiveProgressBar->IsLive());
  EXPECT_EQ(panel.PremiumObjectiveProgressBar->Progress(), 0.75f);
  EXPECT_THAT(RewardsIn(*panel.RewardsScrollView), ElementsAre("10", "20", "10")) << "the strip repeats the first";

  // Completing the first objective lifts the lock: the two progress bars change places and only
  // the 20 gems of the second objective remain.
  mission->Objectives[0]->Status = Completed;
  panel.ConfigurePremiumMission(mission);
  EXPECT_FALSE(panel.LockedRewardHeader->IsActive());
  EXPECT_TRUE(panel.CurrentObjectiveProgressBar->IsLive());
  EXPECT_FALSE(panel.PremiumObjectiveProgressBar->IsLive());
  EXPECT_THAT(RewardsIn(*panel.RewardsScrollView), ElementsAre("20"));
  _stage.Tap(panel.InfoButton);
  // The panel was configured twice, yet one tap must raise the event once, so configuring must not
  // add a second button handler.
  EXPECT_EQ(presses, 1);
}

// Goes through each reason to hide the badge: no reward, a completed mission and no mission. In
// between, one reward and then two check the backgrounds and the indicator for more.
TEST_F(GameTileMissionsTest, ThePersistenceBadgeShowsOnlyAMissionWithAReward) {
  auto& badges = _stage.Open<GameTileMissionBadgesView>();
  const auto& badge = *badges.PersistenceMissionBadge;
  const auto mission = MakeMission("persistent", {MakeObjective(InProgress, {})});
  // Configures the badge anew on each call, so changes to the mission made between calls take
  // effect.
  const auto isShown = [&](bool hasDaily) {
    badges.ConfigurePersistenceMissionsBadge(hasDaily, mission);
    return badge.PersistenceIconContainer->IsActive();
  };
  EXPECT_FALSE(isShown(false));
  mission->Objectives[0]->Rewards = {Coins()};
  EXPECT_TRUE(isShown(false));
  EXPECT_TRUE(badge.PersistenceIconBackgroundSmall->IsActive());
  EXPECT_FALSE(badge.PersistenceIconBackgroundBig->IsActive() || badge.PersistenceMoreRewardsIndicator->IsActive());
  // Two rewards turn on the indicator for more, and the open daily mission selects the big
  // background.
  mission->Objectives[0]->Rewards = {Coins(), Gems()};
  EXPECT_TRUE(isShown(true));
  EXPECT_FALSE(badge.PersistenceIconBackgroundSmall->IsActive());
  EXPECT_TRUE(badge.PersistenceIconBackgroundBig->IsActive() && badge.PersistenceMoreRewardsIndicator->IsActive());
  mission->Objectives[0]->Status = Completed;
  EXPECT_FALSE(isShown(true));
  badges.ConfigurePersistenceMissionsBadge(false, nullptr);
  EXPECT_FALSE(badge.PersistenceIconContainer->IsActive());
}

// Opens the chase panel with a real countdown and measures its swaps in stage time.
class MissionChasePanelTest : public GameTileMissionsTest {
 protected:
  void Show(std::vector<std::shared_ptr<IReward>> ofMission, std::vector<std::shared_ptr<IReward>> ofObjective) {
    auto& serverTime = _stage.Get<app::IServerTimeProvider>();
    // The chase ends in 70 seconds and the last argument is 60 seconds, so it counts as started
    // once less than 60 remain, about 10 seconds from now.
    _timer = Make<MissionChaseTimerViewModel>(_stage.Get<app::ITimeManager>(), serverTime,
                                              serverTime.Time().Now() + TimeSpan::FromSeconds(70), std::nullopt,
                                              TimeSpan::FromSeconds(60));
    _panel.ConfigureMissionChase({.Description = "Chase",
                                  .Rewards = rewards::WrappedRewardExtension::ToWrappedRewards(ofMission),
                                  .Progress = {1, 3},
                                  .Timer = _timer},
                                 {.Description = "Spin", .Progress = 0.5f, .Rewards = ofObjective});
  }
  // Reads the animator flag that the panel sets at each turn, so a swap is seen at once, whatever
  // the animation looks like.
  bool ShowsMission() { return _panel.MissionChasePanelAnimator->GetBool(GameTileMissionChaseView::IsMissionsView); }
  // Advances time in steps of an eighth of a second until the visible half changes, so the result
  // can be late by about one step. A result of 60 means that no swap came.
  float SecondsToSwap() {
    const bool before = ShowsMission();
    float seconds = 0;
    for (; ShowsMission() == before && seconds < 60; seconds += 0.125f) _stage.Wait(0.125f);
    return seconds;
  }

  // The stage belongs to the base class and is therefore ready before this member opens the view
  // on it.
  GameTileMissionChaseView& _panel = _stage.Open<GameTileMissionChaseView>();
  std::shared_ptr<MissionChaseTimerViewModel> _timer;
};

// A half with several rewards stays until its strip has gone through them; a half with one or none
// stays for a fixed delay. Both cases are timed, and then the stop on hiding.
TEST_F(MissionChasePanelTest, ItsHalvesTakeTurnsOnceTheyHaveShownTheirRewards) {
  Show({Coins(), Gems()}, {Coins()});
  _panel.StartPanelSwapAnimation();
  EXPECT_TRUE(ShowsMission());
  // Two rewards give 2 + 2 * 2.5 = 7 seconds. The tolerance leaves room for the steps of the
  // measurement.
  EXPECT_NEAR(SecondsToSwap(), 2 + 2 * (1 + 1.5f), 0.5f);  // the strip's first wait, then each reward
  // The objective has a single reward, so its strip does not scroll and the fixed delay of 3
  // seconds applies.
  EXPECT_NEAR(SecondsToSwap(), 3, 0.25f);
  EXPECT_TRUE(ShowsMission());

  Show({Coins(1), Coins(2)}, {});  // the strip adds them up, and shows one item
  EXPECT_THAT(RewardsIn(*_panel.GameTileObjectiveView->RewardsScrollView), IsEmpty());
  _panel.StartPanelSwapAnimation();
  // Coins of 1 and 2 merge into one item, so this time the mission half gets the fixed delay as
  // well.
  EXPECT_NEAR(SecondsToSwap(), 3, 0.25f);
  // Hiding the panel must end the turns and go back to the mission half. The 60 below is the limit
  // of the measurement, so no further swap happened.
  _panel.ToggleMissionPanel(false);
  EXPECT_TRUE(ShowsMission());
  EXPECT_EQ(SecondsToSwap(), 60);
}

TEST_F(MissionChasePanelTest, AsksThePlayerToSpinUntilTheChaseStarts) {
  Show({Coins()}, {Coins()});
  EXPECT_TRUE(_stage.Shows("Chase") && _stage.Shows("Spin"));
  // One of three objectives is completed, and the container holds a child for each of the three.
  EXPECT_EQ(_panel.GameTileMissionView->MissionChaseProgressView->ProgressContainer->ChildCount(), 3);
  EXPECT_TRUE(_panel.GameTileMissionView->SpinToStartText->IsActive());
  // Eleven seconds pass the start at about 10, and the text must vanish without the panel being
  // configured again.
  _stage.Wait(11);
  EXPECT_FALSE(_panel.GameTileMissionView->SpinToStartText->IsActive());
}

}  // namespace
}  // namespace qs::missions
