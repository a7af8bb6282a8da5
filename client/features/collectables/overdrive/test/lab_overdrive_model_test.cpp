/*
 * Drives the model with fakes for the account, the flags, the clock, the missions and the rewards,
 * and checks its state after each step. Announce sets up a mission with its waiting rewards and
 * lets the model's task run; Run puts both items into the player's hands with the time they have
 * left. The popups are not involved, so the tests call the model's methods in their place.
 */
#include <gmock/gmock.h>

#include "base/promise_utils.h"
#include "client/core/account/testing/fake_user_service.h"
#include "client/core/app/testing/fake_server_time_provider.h"
#include "client/features/account/testing/fake_user_flags_model.h"
#include "client/features/collectables/overdrive/impl/lab_overdrive_model.h"
#include "client/features/missions/testing/fake_missions_model.h"
#include "client/features/missions/testing/sample_missions.h"
#include "client/features/rewards/allocated_items/testing/fake_allocated_items_model.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/rewards/uncollected/testing/fake_uncollected_rewards_model.h"
#include "engine/testing/stage.h"

namespace qs::collectables {
namespace {

using api::shared::AllocatedItem;

struct Items final : Object, rewards::FakeAllocatedItemsModel {};
struct Missions final : Object, missions::FakeMissionsModel {};
struct Waiting final : rewards::FakeUncollectedRewardsModel {
  // Already fulfilled, so AnnounceEvent does not have to wait for a server.
  std::shared_ptr<IPromise<>> GetUncollectedRewards() override { return FulfilledPromise(); }
};

class LabOverdriveModelTest : public testing::Test {
 protected:
  static constexpr const char* kDuration = "collectables_frenzy";
  static constexpr const char* kMultiplier = "collectables_frenzy_multiplier";

  LabOverdriveModelTest() {
    Container& container = _stage.Container();
    container.Instance(_account).As<account::IUserService>();
    container.Instance(_clock).As<app::IServerTimeProvider>();
    container.Instance(_flags).As<account::IUserFlagsModel>();
    container.Instance(_items).As<rewards::IAllocatedItemsModel>();
    container.Instance(_missions).As<missions::IMissionsModel>();
    container.Instance(_rewards).As<rewards::IUncollectedRewardsModel>();
    _flags->Flags["collectables_set_tutorial_seen"] = true;
    // Comes after the fakes are registered, because the model injects them as it is constructed.
    _model = container.Create<LabOverdriveModel>();
    _model->Initialize();
  }

  AllocatedItem MakeItem(const char* description, double value, int secondsLeft) {
    AllocatedItem item;
    item.Description = description;
    item.Value = value;
    item.Active = true;
    // Both forms of the end are set: the model reads the seconds for an announced event and the
    // time for a running one.
    item.SecondsToExpire = secondsLeft;
    item.ExpireTime = Now() + TimeSpan::FromSeconds(secondsLeft);
    return item;
  }
  void Announce(std::vector<const char*> rewards, int waiting = 2, double secondsLeft = 60) {
    std::vector<std::shared_ptr<rewards::IReward>> items;
    // A value of 1.5 makes the bonus 0.5, shown as "50%".
    for (const char* each : rewards) items.push_back(rewards::samples::Item(MakeItem(each, 1.5, 600)));
    auto mission = missions::MakeMission("frenzy", {missions::MakeObjective("start", 10, items)},
                                         missions::MissionDisplayType::LabOverdrive);
    mission->EndTime = Now() + TimeSpan::FromSeconds(secondsLeft);
    Waiting::List uncollected;
    // Coins will do, since the model counts what is linked to the objective "start" and takes the
    // kinds from the mission.
    for (int i = 0; i < waiting; ++i)
      uncollected.push_back(rewards::samples::Uncollected(rewards::samples::Coins(), "start"));
    _rewards->SetUncollectedRewards(uncollected);
    _missions->All = {mission, missions::MakeMission("bar", {}, missions::MissionDisplayType::PersistentLabOverdrive)};
    _missions->MissionsUpdatedPostprocess();
    // The update only spawns the task; this step lets it run to its end.
    _stage.Step();
  }
  void Run(int secondsLeft) {
    // The multiplier of 2 gives a bonus of 1, while the duration's 0 would show as "-100%" if the
    // two were confused.
    _items->SetItems({std::make_shared<AllocatedItem>(MakeItem(kMultiplier, 2, secondsLeft)),
                      std::make_shared<AllocatedItem>(MakeItem(kDuration, 0, secondsLeft))});
  }
  DateTime Now() { return _clock->Time().Now(); }

  Stage _stage;
  const std::shared_ptr<account::FakeUserService> _account = Make<account::FakeUserService>();
  const std::shared_ptr<account::FakeUserFlagsModel> _flags = Make<account::FakeUserFlagsModel>();
  const std::shared_ptr<app::FakeServerTimeProvider> _clock = Make<app::FakeServerTimeProvider>();
  const std::shared_ptr<Items> _items = Make<Items>();
  const std::shared_ptr<Missions> _missions = Make<Missions>();
  const std::shared_ptr<Waiting> _rewards = Make<Waiting>();
  std::shared_ptr<LabOverdriveModel> _model;
};

TEST_F(LabOverdriveModelTest, RunsFromItsAnnouncementToItsEnd) {
  Announce({kDuration, kMultiplier});
  EXPECT_EQ(_model->State(), LabOverdriveState::ActivationMissionReceived);
  EXPECT_EQ(_model->LabEventData()->MultiplierDisplayValue(), "50%");
  EXPECT_EQ(_model->PersistentLabOverdriveMission()->InstanceId, "bar");

  _model->LabOverdriveActivationPopupShown();
  _model->Reset();  // the popup was still open
  EXPECT_EQ(_model->State(), LabOverdriveState::ActivationMissionReceived);

  // The items alone make the event Active and replace what was read from the mission: 2 - 1 is
  // shown as "100%", no longer "50%".
  Run(600);
  EXPECT_EQ(_model->State(), LabOverdriveState::Active);
  EXPECT_EQ(_model->LabEventData()->MultiplierDisplayValue(), "100%");
  EXPECT_EQ(_model->OverdriveDuration(), TimeSpan::FromSeconds(600));

  // Items that end right now are no longer running, so Active turns into Expired.
  Run(0);
  EXPECT_EQ(_model->State(), LabOverdriveState::Expired);
  // Shown but not answered: Reset takes EndShown back to Expired, and only the acceptance leads to
  // Inactive.
  _model->LabOverdriveEndPopupShown();
  _model->Reset();
  EXPECT_EQ(_model->State(), LabOverdriveState::Expired);
  _model->LabOverdriveEndAccepted();
  EXPECT_EQ(_model->State(), LabOverdriveState::Inactive);
}

TEST_F(LabOverdriveModelTest, InvitesToNothingThatCanNoLongerStart) {
  const struct {
    const char* What;
    int Waiting;
    double SecondsLeft;
  } cases[] = {{"the items were collected elsewhere", 0, 60}, {"the mission is over", 2, -1}};
  // The first case is withdrawn by AnnounceEvent after its look at the rewards, the second by
  // OnMissionsUpdated before it. Both end Inactive, from where the next pass can announce again.
  for (const auto& each : cases) {
    SCOPED_TRACE(each.What);
    Announce({kDuration, kMultiplier});
    EXPECT_EQ(_model->State(), LabOverdriveState::ActivationMissionReceived);
    Announce({kDuration, kMultiplier}, each.Waiting, each.SecondsLeft);
    EXPECT_EQ(_model->State(), LabOverdriveState::Inactive);
  }
}

// One model goes through all cases, which works because each must leave it Inactive.
TEST_F(LabOverdriveModelTest, IgnoresWhatAnnouncesNoEvent) {
  Announce({kMultiplier, kDuration});
  EXPECT_EQ(_model->State(), LabOverdriveState::Inactive) << "wrong order";
  Announce({kDuration, kMultiplier}, 3);
  EXPECT_EQ(_model->State(), LabOverdriveState::Inactive) << "another reward";
  Announce({kDuration, kMultiplier}, 2, -1);
  EXPECT_EQ(_model->State(), LabOverdriveState::Inactive) << "too late";
  _flags->Flags.clear();
  Announce({kDuration, kMultiplier});
  EXPECT_EQ(_model->State(), LabOverdriveState::Inactive) << "the cards are still unknown to the player";
}

TEST_F(LabOverdriveModelTest, BelongsToOneGameAccount) {
  // No mission is needed for a running event, so this reaches Active without Announce.
  Run(600);
  _account->UserChanged();
  EXPECT_EQ(_model->State(), LabOverdriveState::Inactive);
  EXPECT_FALSE(_model->LabEventData());
}

TEST(LabOverdriveEventDataTest, ShowsTheBonusWithoutRoundingErrors) {
  // As a double, 1.1 - 1 is slightly more than 0.1, whereas 1.125 - 1 is exactly 0.125.
  EXPECT_EQ(LabOverdriveEventData{.Bonus = 1.1 - 1}.MultiplierDisplayValue(), "10%");
  EXPECT_EQ(LabOverdriveEventData{.Bonus = 1.125 - 1}.MultiplierDisplayValue(), "12.5%");
}

}  // namespace
}  // namespace qs::collectables
