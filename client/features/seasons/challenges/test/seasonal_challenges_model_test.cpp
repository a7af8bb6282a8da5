/*
 * Checks how the seasonal challenges model derives its availability, counts and rewards from
 * missions and uncollected rewards. The fixture puts a fake missions model, flags and experiments
 * into the container, and the uncollected rewards come from the base fixture. A test sets the
 * missions, raises the missions events by hand and answers the reward list requests itself. It
 * then reads the results from the model right away.
 */
#include <gmock/gmock.h>

#include "client/core/app/testing/fake_ab_test_model.h"
#include "client/core/app/testing/fake_feature_flags_model.h"
#include "client/features/missions/active_objective.h"
#include "client/features/missions/mission_display_type.h"
#include "client/features/missions/testing/fake_missions_model.h"
#include "client/features/missions/testing/sample_missions.h"
#include "client/features/notifications/testing/recording_notifications_model.h"
#include "client/features/rewards/uncollected/testing/collection_fixture.h"
#include "client/features/seasons/challenges/impl/seasonal_challenges_model.h"

namespace qs::seasons {
namespace {

using missions::MakeMission;
using missions::MakeObjective;
using missions::MissionDisplayType;
using rewards::RewardType;
using testing::SizeIs;

struct Missions final : Object, missions::FakeMissionsModel {};

// The real uncollected rewards. The test plays the missions.
class SeasonalChallengesTest : public rewards::CollectionFixture {
 protected:
  // The model is created last because it takes its dependencies from the container. The flag and
  // the experiment are already on by then, so the missions alone decide at first whether the
  // feature is available.
  SeasonalChallengesTest() {
    Container& container = _stage.Container();
    container.Instance(_missions).As<missions::IMissionsModel>();
    container.Instance(Make<notifications::RecordingNotificationsModel>()).As<notifications::INotificationsModel>();
    container.Instance(_flags).As<app::IFeatureFlagsModel>();
    container.Instance(_experiments).As<app::IABTestModel>();
    _flags->Enabled.insert("feature_seasonal_challenges");
    _experiments->Join("seasonal_challenges");
    _model = container.Create<SeasonalChallengesModel>();
    _model->Initialize();
  }

  // The list is replaced before the event is raised, so a handler that reads it sees the new
  // missions.
  void SetMissions(missions::MissionList all) {
    _missions->All = std::move(all);
    _missions->MissionsUpdatedPreprocess();
  }
  // The display type sets the two kinds apart: SeasonalChallengeMission is a challenge with
  // milestones, while Bonus() uses SeasonalChallenge.
  static std::shared_ptr<missions::Mission> Challenge(std::vector<std::shared_ptr<missions::Objective>> milestones) {
    return MakeMission("challenge", std::move(milestones), MissionDisplayType::SeasonalChallengeMission);
  }
  // The 700 points sit on the mission's only objective, and the tests expect them as the total.
  static std::shared_ptr<missions::Mission> Bonus() {
    return MakeMission("bonus", {MakeObjective("start", 0, {rewards::samples::Value(RewardType::Zarnel, 700)})},
                       MissionDisplayType::SeasonalChallenge);
  }

  // The container and the test share these fakes, so a test can change them after the model has
  // been created.
  const std::shared_ptr<Missions> _missions = Make<Missions>();
  const std::shared_ptr<app::FakeFeatureFlagsModel> _flags = Make<app::FakeFeatureFlagsModel>();
  const std::shared_ptr<app::FakeABTestModel> _experiments = Make<app::FakeABTestModel>();
  std::shared_ptr<SeasonalChallengesModel> _model;
};

// Needs a bonus and a challenge with at least one milestone, and also the experiment and the flag.
// Each part is taken away on its own.
TEST_F(SeasonalChallengesTest, AreAvailableOnlyWithAllTheirParts) {
  const auto none = [this] { SetMissions({}); };
  const auto withoutBonus = [this] { SetMissions({Challenge({MakeObjective("a")})}); };
  const auto withoutMilestones = [this] { SetMissions({Challenge({}), Bonus()}); };
  const auto complete = [this] { SetMissions({Challenge({MakeObjective("a")}), Bonus()}); };
  // Each lambda has a type of its own. The first element names std::function to fix the element
  // type of the list, and the braces convert the other two.
  for (const std::function<void()>& each : {std::function<void()>(none), {withoutBonus}, {withoutMilestones}}) {
    each();
    EXPECT_FALSE(_model->IsFeatureAvailable());
  }
  complete();
  EXPECT_TRUE(_model->IsFeatureAvailable());
  EXPECT_EQ(_model->TotalZarnelRewardsAmount(), 700);
  _experiments->Join("seasonal_challenges", "disabled");
  EXPECT_FALSE(_model->IsFeatureAvailable());
  // Joined again so that the next failure can only come from the cleared flag.
  _experiments->Join("seasonal_challenges");
  _flags->Enabled.clear();
  EXPECT_FALSE(_model->IsFeatureAvailable());
}

TEST_F(SeasonalChallengesTest, CountAMilestoneAsDoneOnceItsRewardIsCollected) {
  const auto last = MakeObjective("b", 10);
  // The value overshoots its target of 10. The expected progress of 10 shows that it is capped,
  // and also that the values of the two milestones aren't added up.
  last->Targets.front()->Value = 15;
  SetMissions({Bonus(), Challenge({MakeObjective("a", 10), last})});
  ASSERT_THAT(_model->SeasonalChallenges(), SizeIs(1));
  EXPECT_EQ(_model->SeasonalChallenges().front()->CurrentProgressAmount, 10) << "never above the target";
  EXPECT_EQ(_model->CurrentCompletedChallengeAmount(), 1);

  // The backend grants the rewards of a completed milestone, so the list is fetched again.
  const std::size_t fetches = _api->Lists.size();
  _missions->ObjectivesCompleted({MakeObjective("of another mission", 10)});
  EXPECT_EQ(_api->Lists.size(), fetches);
  // This is a new object with the same id as the milestone, so the model has to match by id and
  // not by pointer.
  _missions->ObjectivesCompleted({MakeObjective("b", 10)});
  ASSERT_EQ(_api->Lists.size(), fetches + 1);
  const auto coins = rewards::samples::Coins();
  const auto points = rewards::samples::Value(RewardType::Zarnel, 700);
  // Only the first entry is a waiting milestone reward. The third one names milestone "a" too, but
  // its source is another, so the unclaimed count is 1 and not 2. The second is the bonus, which
  // is reported apart.
  AnswerList({Entry(1, coins, Source::SeasonalChallengeMissionObjective, "b"),
              Entry(2, points, Source::SeasonalChallengeObjective), Entry(3, coins, Source::Crm, "a")});
  EXPECT_EQ(_model->TotalUnclaimedMilestonesAmount(), 1);
  EXPECT_TRUE(_model->HasUncollectedRewards().Value());
  // Both milestones are still reached, but the reward of "b" waits, so the completed count falls
  // from 1 to 0.
  EXPECT_EQ(_model->CurrentCompletedChallengeAmount(), 0);
  ASSERT_TRUE(_model->UncollectedBonusReward());
  EXPECT_EQ(_model->UncollectedBonusReward()->UncollectedRewardId, 2);

  // An empty list means that nothing waits any more, and the challenge counts as completed again.
  Load({});
  EXPECT_FALSE(_model->HasUncollectedRewards().Value());
  EXPECT_EQ(_model->CurrentCompletedChallengeAmount(), 1);
  EXPECT_FALSE(_model->UncollectedBonusReward());

  // Losing the missions clears the challenges but not the bonus amount. Only Reset clears that.
  SetMissions({});
  EXPECT_EQ(_model->TotalChallengeAmount(), 0);
  EXPECT_EQ(_model->TotalZarnelRewardsAmount(), 700) << "the new-season screen still shows it";
  _model->Reset();
  EXPECT_EQ(_model->TotalZarnelRewardsAmount(), 0);
}

}  // namespace
}  // namespace qs::seasons
