/*
 * Feeds the view hand-built missions on a test stage and checks its return value, the flag for
 * more rewards and the active icons in its container. Each test reuses one view for several calls,
 * so it also checks that an icon from an earlier call is gone after a later one.
 */
#include "client/features/persistence_missions/persistence_reward_view.h"

#include <gtest/gtest.h>

#include "client/features/rewards/packs/reward_pack_id.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "engine/testing/stage.h"

namespace qs::persistence_missions {
namespace {

using namespace rewards::samples;
using enum missions::MissionObjectiveStatusType;

class PersistenceRewardViewTest : public testing::Test {
 protected:
  using Statuses = std::vector<missions::MissionObjectiveStatusType>;

  static std::shared_ptr<missions::Mission> MakeMission(std::string displayType, const Statuses& statuses) {
    auto mission = std::make_shared<missions::Mission>();
    mission->DisplayType = std::move(displayType);
    for (const auto status : statuses) {
      mission->Objectives.push_back(std::make_shared<missions::Objective>());
      mission->Objectives.back()->Status = status;
    }
    return mission;
  }
  bool Show(const std::shared_ptr<missions::Mission>& mission, bool iconForCompletedMission = false) {
    return _view.SetPersistenceReward(mission, _hasMoreRewards, iconForCompletedMission);
  }
  std::vector<std::string> Icons() {
    std::vector<std::string> names;
    for (const auto& each : _view.Container->Children()) {
      if (each->IsActive()) names.push_back(each->Name());
    }
    return names;
  }

  Stage _stage;
  PersistenceRewardView& _view = _stage.Open<PersistenceRewardView>();
  // Starts as true, so that the first check for false proves that the view writes it.
  bool _hasMoreRewards = true;
};

TEST_F(PersistenceRewardViewTest, ShowsTheMostPreciousRewardOfTheLastObjective) {
  const auto mission = MakeMission("persistent", {Completed, InProgress});
  // The gems are on the first objective and the last one has no reward, so nothing is shown.
  mission->Objectives[0]->Rewards = {Gems()};
  EXPECT_FALSE(Show(mission));
  EXPECT_FALSE(_hasMoreRewards);
  // Of the two rewards the pack wins over the coins, and the flag tells of the one left out.
  mission->Objectives[1]->Rewards = {Coins(), Pack(std::string(rewards::RewardPackId::Gold))};
  EXPECT_TRUE(Show(mission));
  EXPECT_TRUE(_hasMoreRewards);
  ASSERT_EQ(Icons().size(), 1u);
  EXPECT_NE(_view.Container->GetInChildren<rewards::RewardPacksRewardView>(), nullptr);

  EXPECT_FALSE(Show(MakeMission("daily_mission", {InProgress})));
  EXPECT_FALSE(Show(nullptr));
  EXPECT_TRUE(Icons().empty());
}

TEST_F(PersistenceRewardViewTest, ShowsTheFinalRewardOfAMapUntilItIsCompleted) {
  for (const char* type : {"space_map", "cave_map"}) {
    EXPECT_TRUE(Show(MakeMission(type, {Completed, NotStarted})));
    // A map with all objectives completed shows its reward only when Show's second argument is
    // true.
    EXPECT_FALSE(Show(MakeMission(type, {Completed, Completed})));
    EXPECT_TRUE(Icons().empty());
    EXPECT_TRUE(Show(MakeMission(type, {Completed, Completed}), true));
    EXPECT_EQ(Icons().size(), 1u);
  }
  // This type keeps its reward when completed, even without that argument.
  EXPECT_TRUE(Show(MakeMission("persistent_frenzy_missions", {Completed})));
  EXPECT_EQ(Icons().size(), 1u) << "the earlier icon has gone";
  // The lookup has no final reward template for this type, so it throws.
  EXPECT_THROW(_view.Templates->GetFinalRewardTemplate(*MakeMission("persistent", {})), ArgumentException);
}

}  // namespace
}  // namespace qs::persistence_missions
