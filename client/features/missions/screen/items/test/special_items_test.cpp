/*
 * Tests the mission items with rules of their own: the premium item, the running and expired
 * chase, timed objectives and the persistence item. Each group fills a view model, passes it to
 * the item through its interface and checks which of the alternative layouts, buttons and texts
 * are shown. Clicks end up in the fixture's event record. The timed tests share fake clocks, which
 * they move by hand to cross a limit.
 */
#include "client/core/app/server_time_provider.h"
#include "client/core/app/testing/fake_clocks.h"
#include "client/core/app/time_manager.h"
#include "client/core/utils/timing/time.h"
#include "client/features/missions/screen/items/mission_chase_list_item_view.h"
#include "client/features/missions/screen/items/persistence_mission_list_item_view.h"
#include "client/features/missions/screen/items/premium_mission_list_item_view.h"
#include "client/features/missions/screen/items/test/items_fixture.h"
#include "client/features/missions/screen/mission_view_models.h"
#include "engine/testing/test_clock.h"

namespace qs::missions {
namespace {

using testing::ElementsAre;
using enum MissionObjectiveStatusType;

class PremiumItemTest : public MissionItemsTest {
 protected:
  // Subscribes to the premium events before Initialize and records them in the same list as the
  // fixture's events, so one check covers both kinds and their order.
  PremiumMissionListItemView& Open(bool isLocked, bool hasOffer) {
    auto& item = _stage.Open<PremiumMissionListItemView>();
    Listen(item);
    auto& mission = static_cast<IPremiumMissionListItemView&>(item);
    mission.ShowInfoPopup += [this] { _events.push_back("info"); };
    mission.GetMoreClicked += [this](const std::string& location) { _events.push_back("get more " + location); };
    mission.ShowDiamondConfirmationPopup += [this](wallet::DiamondTradeActionType type) {
      EXPECT_EQ(type, wallet::DiamondTradeActionType::PremiumMission);
      _events.push_back("confirm");
    };
    PremiumMissionViewModel model{.CurrentObjective = MakeObjective("premium_missions", {{4}, {5}}),
                                  .IsLocked = isLocked};
    if (hasOffer) {
      // The user can afford this trade, so pressing the unlock button asks for confirmation
      // instead of leading to more diamonds.
      model.DiamondTradeButtonsViewModel = {.UserIsAbleToPerformTradeAction = true,
                                            .DiamondCost = 5,
                                            .TradeActionType = wallet::DiamondTradeActionType::PremiumMission};
    }
    mission.Initialize(model);
    return item;
  }
};

TEST_F(PremiumItemTest, IsPlayedOrUnlocked) {
  // The model has an offer although the mission is open, and the offer must be ignored: no trade
  // buttons appear.
  auto& open = Open(false, true);
  EXPECT_FALSE(open.DiamondTradeButtons->Owner().IsActive());
  EXPECT_FALSE(open.LockedWithoutOfferButton->IsLive());
  EXPECT_EQ(open.ObjectiveProgress->Progress(), 0.25f);
  open.CallToActionButton->Click();
  open.InfoButton->Click();
  EXPECT_THAT(TakeEvents(), ElementsAre("play 4 mission_play_clicked", "info"));

  // Locked with an offer, the item shows the same progress of 0.25 on the premium bar, and the
  // trade buttons replace both the play and the locked button.
  auto& offered = Open(true, true);
  EXPECT_FALSE(offered.CallToActionButton->IsLive());
  EXPECT_FALSE(offered.LockedWithoutOfferButton->IsLive());
  EXPECT_FALSE(offered.ObjectiveProgress->IsLive());
  EXPECT_EQ(offered.PremiumObjectiveProgress->Progress(), 0.25f);
  offered.DiamondTradeButtons->UnlockButton->Click();
  offered.InfoButton->Click();
  EXPECT_THAT(TakeEvents(), ElementsAre("confirm", "info"));

  // Locked without an offer, only the locked button remains of the three.
  auto& locked = Open(true, false);
  EXPECT_FALSE(locked.CallToActionButton->IsLive());
  EXPECT_TRUE(locked.LockedWithoutOfferButton->IsLive());
  EXPECT_FALSE(locked.DiamondTradeButtons->Owner().IsActive());
}

class TimedItemsTest : public MissionItemsTest {
 protected:
  // Counts from the fake clocks' present time. The result is a fixed moment, so In(120) is only 60
  // minutes away after Pass(60).
  DateTime In(int minutes) { return _clocks->Time().Now() + TimeSpan::FromMinutes(minutes); }
  // The clock moves first and the change is announced second, so that listeners read the new time
  // when they refresh.
  void Pass(int minutes) {
    _stage.Clock().Advance(TimeSpan::FromMinutes(minutes));
    _clocks->TimeChanged(0);
  }
  // Counts the dots for all steps, done or not: progress {2, 5} gives 5.
  static std::size_t CountDots(const MissionChaseProgressView& progress) {
    return progress.ProgressContainer->Children().size();
  }

  const std::shared_ptr<app::FakeClocks> _clocks = Make<app::FakeClocks>();
};

TEST_F(TimedItemsTest, ChaseStartsByItselfWhenItsTimeWouldOutlastTheReset) {
  auto& item = _stage.Open<MissionChaseListItemView>();
  Listen(item);
  // The chase has no end time yet, which means it has not started. It would last 60 minutes, and
  // the reset is 120 minutes away.
  const auto timer =
      Make<MissionChaseTimerViewModel>(*_clocks, *_clocks, In(120), std::nullopt, TimeSpan::FromMinutes(60));
  static_cast<IMissionChaseListItemView&>(item).Initialize({.MissionDescription = "Chase",
                                                            .MissionProgress = {2, 5},
                                                            .CurrentObjective = MakeObjective("mission_chase", {{6}}),
                                                            .TimerViewModel = timer});
  EXPECT_TRUE(item.StartSpinningText->IsLive());
  EXPECT_EQ(_stage.TextOf(item.CallToActionButtonDescription), "Start");
  EXPECT_EQ(CountDots(*item.MissionChaseProgress), 5u);
  item.CallToActionButton->Click();
  EXPECT_THAT(TakeEvents(), ElementsAre("play 6 mission_play_clicked"));

  // Now 60 minutes remain until the reset, no more than the chase itself lasts. It therefore
  // counts as started, and the button changes from "Start" to "Play" without a click.
  Pass(60);
  EXPECT_FALSE(item.StartSpinningText->IsLive());
  EXPECT_EQ(_stage.TextOf(item.CallToActionButtonDescription), "Play");
}

TEST_F(TimedItemsTest, ExpiredChaseCanBeRevivedWhileThereIsEnoughTime) {
  auto& item = _stage.Open<ExpiredMissionChaseListItemView>();
  auto& chase = static_cast<IExpiredMissionChaseListItemView&>(item);
  chase.ShowDiamondConfirmationPopup += [&](auto) { _events.push_back("confirm"); };
  chase.GetMoreClicked += [&](const std::string& location) { _events.push_back("get more " + location); };
  // Reviving needs 60 minutes and 300 are left, so the offer is shown at first.
  const auto timer = Make<ExpiredMissionChaseTimerViewModel>(*_clocks, *_clocks, In(300), TimeSpan::FromMinutes(60));
  // The user cannot afford the trade, which is the case where the tooltip leads to more diamonds.
  // The location set here comes back in the event.
  const wallet::DiamondTradeButtonsViewModel offer{.UserIsAbleToPerformTradeAction = false,
                                                   .ActionLocation = "mission_chase"};
  chase.Initialize({.MissionChaseProgress = {1, 3}, .DiamondTradeButtonsViewModel = offer, .TimerViewModel = timer});
  EXPECT_TRUE(item.LayoutWithDiamonds->IsActive());
  EXPECT_FALSE(item.LayoutWithoutDiamonds->IsActive());
  item.DiamondTradeButtons->Tooltip->GetMoreClicked();
  EXPECT_THAT(TakeEvents(), ElementsAre("get more mission_chase"));

  // 300 - 240 leaves 60 minutes, which is no longer enough: the limit itself already counts as too
  // late. The layout without diamonds takes over and still shows all 3 steps.
  Pass(240);
  EXPECT_FALSE(item.LayoutWithDiamonds->IsActive());
  EXPECT_TRUE(item.LayoutWithoutDiamonds->IsActive());
  EXPECT_FALSE(item.DiamondTradeButtons->Owner().IsActive());
  EXPECT_EQ(CountDots(*item.ProgressWithoutDiamonds), 3u);
}

TEST_F(TimedItemsTest, TimedObjectivesTellWhetherTheyHaveStarted) {
  auto& item = _stage.Open<MissionListItemView>();
  // Sets the timer on the same item each time, so the second call also checks that a timer already
  // shown is replaced.
  const auto show = [&](std::optional<DateTime> endTime) {
    static_cast<IMissionListItemView&>(item).InitialiseTimedObjective(
        Make<TimedMissionObjectiveTimerViewModel>(*_clocks, *_clocks, endTime, TimeSpan::FromMinutes(60)));
    return _stage.TextOf(item.CallToActionButtonDescription);
  };
  // No end time means that the objective has not started; an end 30 minutes ahead means that it is
  // running.
  EXPECT_EQ(show(std::nullopt), "Start");
  EXPECT_TRUE(item.TimedMissionObjectiveTimer->MissionNotStartedTimer->IsLive());
  EXPECT_EQ(show(In(30)), "Play");
  EXPECT_TRUE(item.TimedMissionObjectiveTimer->MissionRunningTimer->IsLive());
}

class PersistenceItemTest : public MissionItemsTest {
 protected:
  using Statuses = std::vector<MissionObjectiveStatusType>;

  // Needs at least one status when the result goes to Open, which reads the last objective.
  // Descriptions are numbered from 1, and each target stands at 999 of 1000, just short of done,
  // to bring out rounding.
  static std::shared_ptr<Mission> MakeMission(std::string type, const Statuses& statuses) {
    auto mission = std::make_shared<Mission>();
    mission->DisplayType = std::move(type);
    mission->Name = "Moon trip";
    for (const auto status : statuses) {
      const auto& objective = mission->Objectives.emplace_back(std::make_shared<Objective>());
      objective->Status = status;
      objective->Description = "Objective " + std::to_string(mission->Objectives.size());
      objective->Targets = {std::make_shared<ObjectiveTarget>(ObjectiveTarget{{}, 999, 1000})};
    }
    return mission;
  }
  PersistenceMissionListItemView& Open(const std::shared_ptr<Mission>& mission, const std::vector<Game>& games,
                                       bool hasRewards = false) {
    auto& item = _stage.Open<PersistenceMissionListItemView>();
    Listen(item);
    const auto objective = MakeObjective(*mission->DisplayType, games);
    // The active objective takes the status of the mission's last one, so it is completed only if
    // the list ends with a completed objective.
    objective->Objective->Status = mission->Objectives.back()->Status;
    // The daily part is filled first and the persistence part goes on top of it. In the other
    // order the daily rewards would replace those of the mission.
    item.Initialize(objective, nullptr, TemplateRef<GameObject>("icon"), false);
    static_cast<IPersistenceMissionListItem&>(item).SetupPersistenceMission(
        {.PersistenceMission = mission, .CurrentObjective = objective, .HasAnyUncollectedRewards = hasRewards});
    return item;
  }
};

TEST_F(PersistenceItemTest, ShowsTheProgressOfTheCurrentObjective) {
  // Three of five are completed, hence "(3/5)", and the first one not completed, number 4, is
  // described. Its 999 of 1000 is 99.9%, which is cut to 99% so that it does not look finished.
  auto& item = Open(MakeMission("persistent", {Completed, Completed, Completed, InProgress, NotStarted}), {{7}});
  EXPECT_EQ(_stage.TextOf(item.ObjectiveNameText), "Moon trip");
  EXPECT_EQ(_stage.TextOf(item.OverallSetProgress), "(3/5)");
  EXPECT_EQ(_stage.TextOf(item.OverallSetDescription), "Objective 4");
  EXPECT_EQ(_stage.TextOf(item.ProgressPercentage), "99%");
  EXPECT_FALSE(item.TimedMissionObjectiveTimer->IsLive());

  // With nothing left to do, the last objective is described. It shows 100% though its target
  // still says 999 of 1000, so the status decides here and not the count.
  auto& finished = Open(MakeMission("persistent", {Completed, Completed}), {{7}}, true);
  EXPECT_EQ(_stage.TextOf(finished.OverallSetDescription), "Objective 2");
  EXPECT_EQ(_stage.TextOf(finished.ProgressPercentage), "100%");
  EXPECT_TRUE(finished.ObjectiveDetailPanel->IsActive());

  // A target of zero gives 0% and must not lead to a division by zero.
  const auto endless = MakeMission("persistent", {InProgress});
  endless->Objectives[0]->Targets[0]->TargetValue = 0;
  EXPECT_EQ(_stage.TextOf(Open(endless, {{7}}).ProgressPercentage), "0%");
}

TEST_F(PersistenceItemTest, ShowsTheRewardsOfAMapsNextMilestone) {
  const auto map = MakeMission("space_map", {Completed, InProgress, NotStarted, NotStarted});
  const auto amounts = [&](const PersistenceMissionListItemView& item) {
    _stage.Step();  // removes the daily item's rewards
    return _stage.TextOf(item.RewardsScrollView->RewardsParent);
  };
  // This map has no milestones yet, so the 500 coins of the fixture's objective are shown.
  auto& item = Open(map, {{7}});
  EXPECT_FALSE(item.BoltOnDescription->IsActive());
  EXPECT_EQ(amounts(item), "500");

  // One objective is completed, so a milestone at 4 is still ahead, and its 30 gems take the place
  // of the 500 coins.
  const auto milestone = std::make_shared<api::missions::ObjectiveCountReward>();
  milestone->Count = 4;
  milestone->Rewards = {rewards::samples::Gems(30)};
  map->ObjectiveCountRewards = {milestone};
  EXPECT_EQ(amounts(Open(map, {{7}})), "30");
}

TEST_F(PersistenceItemTest, PlaysTheGameOrLeadsToItsRewards) {
  const auto mission = MakeMission("persistent", {InProgress});
  // A mission with one game uses the single-game button, and its click reports two sources, the
  // persistence one before the common one.
  auto& single = Open(mission, {{7}});
  EXPECT_FALSE(single.MultiGameCallToAction->IsLive());
  EXPECT_EQ(_stage.TextOf(single.SingleGameCallToAction->CallToActionButtonDescription), "Play");
  single.SingleGameCallToAction->CallToActionButton->Click();
  EXPECT_THAT(TakeEvents(), ElementsAre("play 7 bolt_on_play_clicked mission_play_clicked"));

  // Two games switch to the other button, and uncollected rewards turn it into "Claim" with a
  // badge. The click still selects a game, the open 8 and not the locked 7, but names the claim as
  // its source.
  auto& multi = Open(mission, {{7, 100}, {8}}, true);
  EXPECT_FALSE(multi.SingleGameCallToAction->IsLive());
  EXPECT_TRUE(multi.MultiGameCallToAction->RedBadge->IsActive());
  EXPECT_EQ(_stage.TextOf(multi.MultiGameCallToAction->CallToActionButtonDescription), "Claim");
  multi.MultiGameCallToAction->CallToActionButton->Click();
  EXPECT_THAT(TakeEvents(), ElementsAre("play 8 bolt_on_reward_claimed"));

  // With its only game locked, the item reports the need of 100 instead of playing.
  Open(mission, {{7, 100}}).LockedButton->Click();
  EXPECT_THAT(TakeEvents(), ElementsAre("needs 100 at LockedButton"));
}

}  // namespace
}  // namespace qs::missions
