/*
 * These tests drive the missions list view through its public setters and check which items it
 * shows, in what order, and which messages, timers, tooltips and scrolling follow. Each test fills
 * a view model by hand, opens a tab through the fixture, hands the model over with SetMissions,
 * and then reads the list back as strings such as "single spin". Timers take the server time
 * provider held by the test class and the time manager resolved from the stage's container. Calls
 * that set the hub flag come before SetMissions, and views are reopened for each row of a table so
 * that one case does not inherit another's state.
 */
#include <limits>

#include "api/shared/records.h"
#include "client/core/app/testing/fake_server_time_provider.h"
#include "client/core/app/time_manager.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/missions/mission_reward_multiplier.h"
#include "client/features/missions/screen/test/screen_fixture.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "engine/input/input_system.h"

namespace qs::missions {
namespace {

using seasons::SeasonsViewState;
using testing::ElementsAre;
using testing::UnorderedElementsAre;

class MissionsViewTest : public ScreenFixture {
 protected:
  // The slot is bound in the constructor because Time() resolves the manager from the container,
  // and the helpers that build timers call it before a view is opened.
  MissionsViewTest() { app::BindSlot(_stage.Container(), "TimeManager"); }

  app::ITimeManager& Time() { return _stage.Container().Get<app::ITimeManager>(); }

  // The id goes into the description, which is the text the fixture reads back from a shown item,
  // so it is also how a test finds the item again. Games stays empty unless the test adds some.
  std::shared_ptr<ActiveObjective> MakeObjective(const std::string& id, const char* type = "daily_mission",
                                                 float progress = 0) {
    const auto active = std::make_shared<ActiveObjective>();
    active->Objective = std::make_shared<Objective>();
    active->Objective->Description = id;
    active->MissionType = type;
    active->Progress = progress;
    return active;
  }
  // Besides returning the objective, this registers a 60-second timer in the given model. The map
  // is keyed by the shared pointer itself, so the model's ActiveObjectives must hold this same
  // pointer and not an equal copy of the objective.
  std::shared_ptr<ActiveObjective> MakeTimed(const std::string& id, MissionsViewModel& missions) {
    const auto active = MakeObjective(id);
    active->IsTimedObjective = true;
    missions.TimedMissionObjectiveViewModels[active] =
        Make<TimedMissionObjectiveTimerViewModel>(Time(), *_clock, std::nullopt, TimeSpan::FromSeconds(60));
    return active;
  }

  // Builds a model with one or more entries for each section, so that a tab's filter shows both in
  // what it lists and in what it leaves out. canRevive feeds the trade buttons of the expired
  // chase, and the listing test uses it to move that item.
  MissionsViewModel Everything(bool canRevive) {
    MissionsViewModel missions{.AreMissionsAvailable = true};
    missions.ActiveObjectives = {MakeTimed("hurry", missions), MakeObjective("spin", "daily_mission", 0.5f)};
    missions.PremiumMission = {.CurrentObjective = MakeObjective("p", "premium_missions")};
    missions.MissionChase = {
        .CurrentObjective = MakeObjective("c", "mission_chase"),
        .TimerViewModel = Make<MissionChaseTimerViewModel>(Time(), *_clock, DateTime(), std::nullopt, TimeSpan())};
    missions.FrenzyMission = {.ActiveObjective = MakeObjective("f", "tiers_frenzy_missions")};
    missions.ExpiredMissionChase = {
        .DiamondTradeButtonsViewModel =
            wallet::DiamondTradeButtonsViewModel{.UserIsAbleToPerformTradeAction = canRevive},
        .TimerViewModel = Make<ExpiredMissionChaseTimerViewModel>(Time(), *_clock, DateTime(), TimeSpan())};
    // The type string doubles as name, display type and description. The listing test expects the
    // first to use the "lab" template and the second the "persistence" one, which gives "lab
    // persistent_frenzy_missions" and "persistence space_map".
    for (const char* type : {"persistent_frenzy_missions", "space_map"}) {
      const auto mission = std::make_shared<Mission>();
      mission->DisplayType = mission->Name = type;
      missions.PersistenceMissions.push_back(
          {.PersistenceMission = mission, .CurrentObjective = MakeObjective(type, type)});
    }
    return missions;
  }

  // Shared by the timers a test creates. As a member with an initialiser it exists before the
  // constructor body and before any helper runs.
  const std::shared_ptr<app::FakeServerTimeProvider> _clock = Make<app::FakeServerTimeProvider>();
};

TEST_F(MissionsViewTest, ListsTheMissionsOfItsTab) {
  // Without the hub, one list holds the premium, chase, expired, single and timed items, while the
  // frenzy and persistence missions stay out. With the hub, the same model is split: Missions
  // keeps "spin", SpecialMissions takes the premium, frenzy, chase, timed and expired items, and
  // BoltOnMissions takes the two persistence missions. In the first row the revivable expired
  // chase stands before "single spin"; in the second, where it cannot be revived, it comes last.
  const struct {
    SeasonsViewState Tab;
    bool HasHub;
    bool CanRevive;
    Names Items;
  } cases[] = {
      {SeasonsViewState::Missions,
       false,
       true,
       {"premium p", "chase c", "expired", "single spin", "timed single hurry"}},
      {SeasonsViewState::BoltOnMissions,
       false,
       false,
       {"premium p", "chase c", "single spin", "timed single hurry", "expired"}},
      {SeasonsViewState::Missions, true, true, {"single spin"}},
      {SeasonsViewState::SpecialMissions,
       true,
       true,
       {"premium p", "frenzy f", "chase c", "timed single hurry", "expired"}},
      {SeasonsViewState::BoltOnMissions, true, true, {"lab persistent_frenzy_missions", "persistence space_map"}},
      {SeasonsViewState::Rewards, true, true, {}},
  };
  for (const auto& each : cases) {
    auto& view = OpenTab(each.Tab);
    view.SetMissionsHubEnabled(each.HasHub);
    view.SetMissions(Everything(each.CanRevive));
    EXPECT_EQ(Shown(view), each.Items);
  }
}

TEST_F(MissionsViewTest, ListsTheOpenGameThenTheMostAdvancedThenWhatCanBePlayed) {
  MissionsViewModel missions;
  // Each ordered comparison with NaN is false, so sorting on the bare progress value would give no
  // consistent order. The expected list puts both NaN objectives after those with a real number.
  const float noProgress = std::numeric_limits<float>::quiet_NaN();
  const auto add = [&](const char* id, float progress, bool isLocked, bool isCurrent = false) {
    // The lambda keeps its own copy of the shared pointer, so later growth of the vector cannot
    // leave it dangling.
    const auto objective = missions.ActiveObjectives.emplace_back(MakeObjective(id, "daily_mission", progress));
    objective->Games.push_back(_stage.Container().Create<GameInfo>());
    objective->Games[0]->IsLocked = isLocked;
    objective->Games[0]->IsCurrentGame = isCurrent;
  };
  // The insertion order differs from the expected one, so an unsorted list fails. "current" leads
  // with just 0.1 because its game is open; "advanced" at 0.9 beats "open" at 0.5 although it is
  // locked; at an equal 0.5, "open" precedes "locked". The lock also decides between the two
  // objectives without progress.
  add("locked", 0.5f, true);
  add("impossible and locked", noProgress, true);
  add("open", 0.5f, false);
  add("current", 0.1f, false, true);
  add("impossible", noProgress, false);
  add("advanced", 0.9f, true);
  auto& view = OpenTab(SeasonsViewState::Missions);
  view.SetMissions(missions);
  EXPECT_THAT(Shown(view), ElementsAre("single current", "single advanced", "single open", "single locked",
                                       "single impossible", "single impossible and locked"));
}

TEST_F(MissionsViewTest, MultipliesTheRewardsOfDailyMissionsOnly) {
  auto boosted = std::make_shared<api::shared::RewardMultiplierItemReward>();
  boosted->Type = rewards::RewardType::Coins;
  MissionsViewModel missions;
  // The multiplier doubles coin rewards and names "daily_mission" as its mission type, so the
  // other two objectives must keep their amounts.
  missions.MultiplierRewardTypes = {
      std::make_shared<const MissionRewardMultiplier>(MissionRewardMultiplier::Types{boosted}, 2.0f, "daily_mission")};
  // The counter lives across the iterations and gives 50, 51 and 52 coins. Only the first is
  // doubled, to 100, and because the amounts differ each expected label can come from just one
  // objective.
  for (int coins = 50; const char* type : {"daily_mission", "other", "space_map"}) {
    missions.ActiveObjectives.push_back(MakeObjective(type, type));
    missions.ActiveObjectives.back()->Objective->Rewards = {rewards::samples::Coins(coins++)};
  }
  auto& view = OpenTab(SeasonsViewState::Missions);
  view.SetMissions(missions);
  _stage.Step(2);
  for (const char* coins : {"100", "51", "52"}) EXPECT_TRUE(_stage.Shows(coins)) << coins;
}

TEST_F(MissionsViewTest, SaysWhyTheListIsEmpty) {
  const MissionsViewModel failed;
  const MissionsViewModel none{.AreMissionsAvailable = true};
  const MissionsViewModel finished{.AreMissionsAvailable = true, .AreAnyMissionsCompleted = true};
  // A finished list reads "finished" without the hub but "none" on the hub's Missions tab. Rows
  // with a full model expect an empty string, meaning that none of the three messages is active.
  const struct {
    SeasonsViewState Tab;
    bool HasHub;
    MissionsViewModel Missions;
    std::string Message;
  } cases[] = {
      {SeasonsViewState::Missions, false, failed, "failed"},
      {SeasonsViewState::Missions, false, none, "none"},
      {SeasonsViewState::Missions, false, finished, "finished"},
      {SeasonsViewState::Missions, false, Everything(true), ""},
      {SeasonsViewState::Missions, true, failed, "failed"},
      {SeasonsViewState::Missions, true, finished, "none"},
      {SeasonsViewState::SpecialMissions, true, none, "none"},
      {SeasonsViewState::BoltOnMissions, true, none, "none"},
      {SeasonsViewState::BoltOnMissions, true, Everything(true), ""},
  };
  for (const auto& each : cases) {
    auto& view = OpenTab(each.Tab);
    // Checked before SetMissions, since a freshly opened view has to show its loading panel and
    // hide the content until a model arrives.
    EXPECT_TRUE(view.LoadingPanel->IsActive() && !view.ContentPanel->IsActive());
    view.SetMissionsHubEnabled(each.HasHub);
    view.SetMissions(each.Missions);
    // The names are appended rather than chosen, so two messages active at once give something
    // like "failednone" and fail the comparison.
    std::string message;
    if (view.GetMissionsFailedMessage->IsActive()) message += "failed";
    if (view.NoActiveMissionsWarning->IsActive()) message += "none";
    if (view.AllMissionsFinishedMessage->IsActive()) message += "finished";
    EXPECT_EQ(message, each.Message) << "tab " << static_cast<int>(each.Tab) << (each.HasHub ? " of the hub" : "");
  }
}

TEST_F(MissionsViewTest, ReplacesItsItems) {
  auto& view = OpenTab(SeasonsViewState::Missions);
  view.SetMissions(Everything(true));
  // The first model put five items on this tab. An exact match on one name proves that the second
  // call removed them instead of adding to them.
  view.SetMissions({.AreMissionsAvailable = true, .ActiveObjectives = {MakeObjective("new")}});
  EXPECT_THAT(Shown(view), ElementsAre("single new"));
}

TEST_F(MissionsViewTest, CountsDownOnlyForATimedObjectiveOfOneGame) {
  MissionsViewModel missions;
  missions.ActiveObjectives = {MakeTimed("one", missions), MakeTimed("many", missions)};
  // Two games turn the second objective into a "timed global" item, while the first, with no games
  // listed, stays "timed single".
  for (int i = 0; i < 2; ++i) missions.ActiveObjectives[1]->Games.push_back(_stage.Container().Create<GameInfo>());
  auto& view = OpenTab(SeasonsViewState::Missions);
  view.SetMissions(missions);
  EXPECT_THAT(Shown(view), UnorderedElementsAre("timed single one", "timed global many"));
  const auto& timers = missions.TimedMissionObjectiveViewModels;
  // The model's map holds pointers, so the test can look at the very timers the view was given. A
  // subscriber on TimeChanged means that the view is counting down for that objective.
  EXPECT_FALSE(timers.at(missions.ActiveObjectives[0])->TimeChanged.IsEmpty());
  EXPECT_TRUE(timers.at(missions.ActiveObjectives[1])->TimeChanged.IsEmpty());
}

TEST_F(MissionsViewTest, PointsAtTheLockedGame) {
  auto& view = OpenTab(SeasonsViewState::SpecialMissions);
  view.SetMissionsHubEnabled(true);
  view.SetMissions(Everything(true));
  auto& button = *Item<FrenzyMissionListItemView>(view, "frenzy f").LockedButton;
  Item<ILockableMissionListItemView>(view, "frenzy f").ShowZarnelLockedTooltip(100, button.Rect());
  // Corners 0 and 2 are taken as opposite ends of a diagonal, so their average is the button's
  // centre, where the tooltip must sit to within 0.1.
  const auto corners = button.Rect().WorldCorners();
  const RectTransform& tooltip = view.ZarnelRequiredTooltip->Rect();
  EXPECT_NEAR(tooltip.Position().X, (corners[0].X + corners[2].X) / 2, 0.1);
  EXPECT_NEAR(tooltip.Position().Y, (corners[0].Y + corners[2].Y) / 2, 0.1);
}

TEST_F(MissionsViewTest, ScrollsToAnItemThatOpensUntilThePlayerTouchesTheScreen) {
  auto& view = OpenTab(SeasonsViewState::Missions);
  view.SetMissionsLoadingInProgress(false);
  view.SetMissions({.AreMissionsAvailable = true, .ActiveObjectives = {MakeObjective("far down")}});
  RectTransform& content = *view.ListScrollView->Content;
  // The geometry is set by hand so the target is known. With pivots at the top, the item's upper
  // edge lies 2000 below that of the content, so scrolling to it means raising the content by
  // 2000. Content of 5000 in a scroll view of 1000 leaves 4000 of travel, so the end of the list
  // does not cut the target short.
  content.SetPivot({0.5f, 1});
  content.SetSize(Axis::Vertical, 5000);
  view.ListScrollView->Rect().SetSize(Axis::Vertical, 1000);
  view.ListScrollView->SetEnabled(false);  // its elasticity is not part of this
  // A nonzero X shows that scrolling changes the vertical position alone; a reset to 0 would fail
  // the later check for 7.
  content.SetAnchoredPosition({7, 0});
  RectTransform& item = Item<MissionListItemView>(view, "single far down").Rect();
  item.SetPivot({0.5f, 1});
  item.SetSize(Axis::Vertical, 100);
  item.SetLocalPosition({0, -2000, 0});

  int expansions = 0;
  view.ExpansionHappened += [&] { ++expansions; };
  // Raises the item's own event, as an opening item would. The view must pass it on exactly once
  // and start scrolling to the given rectangle.
  Item<IDailyMissionListItemView>(view, "single far down").ExpansionHappened(item);
  EXPECT_EQ(expansions, 1);
  _stage.Wait(1);
  // The content has to be past 1500 but short of 2000. Were it already at its target, the check
  // after the press would pass without proving that the press stopped anything.
  const float halfway = content.AnchoredPosition().Y;
  EXPECT_GT(halfway, 1500);
  EXPECT_LT(halfway, 2000);
  EXPECT_EQ(content.AnchoredPosition().X, 7);

  // The step lets the view notice the press before the position is recorded. The comparison after
  // the wait is exact, so even a small leftover movement fails.
  _stage.Engine().Get<InputSystem>().PressPointer(0, {1, 1});
  _stage.Step();
  const float stopped = content.AnchoredPosition().Y;
  _stage.Wait(1);
  EXPECT_EQ(content.AnchoredPosition().Y, stopped);

  view.Owner().SetActive(false);
  EXPECT_EQ(content.AnchoredPosition().Y, 0) << "the tab opens again at its top";
}

}  // namespace
}  // namespace qs::missions
