/*
 * Tests the expanded tile from opening to release, and the mission panels and badges it shares
 * with the small tile. The fixtures open the views on a test stage, and the tests advance its time
 * and frames to drive animations, loading and timers. Tiles and missions are changed through the
 * model, and the results are read back from the views or from test panels that record what they
 * were told. Closing takes two stages: Hide starts the animation, and the handler of its
 * completion resets the view.
 */
#include "base/format.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/utils/timing/time.h"
#include "client/features/lobby/tiles/expanded_game_tile_view.h"
#include "client/features/lobby/tiles/game_tile_view.h"
#include "client/features/lobby/tiles/template_pool.h"
#include "client/features/lobby/tiles/test/tiles_fixture.h"
#include "client/features/missions/mission.h"
#include "client/features/missions/tiles/game_tile_mission_view_models.h"
#include "client/gui/views/presenter.h"

namespace qs::lobby {
namespace {

using missions::Mission;
using Status = missions::MissionObjectiveStatusType;

// Stands in for the owner of the expanded view: it resets the view when hiding is complete and
// logs the name of the closed tile, so a test can check both the order and the number of closings.
class ExpandedTileTest : public TilesFixture {
 protected:
  ExpandedTileTest() {
    stage.Get<views::PresenterBinder>().CreatePresenter(view);
    view.OnHideAnimationComplete += [this] {
      // The name is read before Reset, which leaves the view without a tile.
      closed.push_back(view.GameTile()->GameTileSettings()->DisplayName);
      view.Reset();
    };
  }
  ~ExpandedTileTest() override { view.Dispose(); }

  void Open(std::shared_ptr<GameTile> tile) { view.Open(std::move(tile), Loader(), Bundles()); }

  // Member initialisers run before the constructor's body, so the view is already open when the
  // presenter and the handler are attached to it.
  ExpandedGameTileView& view = stage.Open<ExpandedGameTileView>();
  std::vector<std::string> closed;
};

TEST_F(ExpandedTileTest, GrowsShowsItsArtAndBarAndReleasesThemAfterHiding) {
  Open(TileOf("moon"));
  EXPECT_TRUE(view.Model().IsPlayingMaximizeAnimation);
  stage.Wait(2);
  EXPECT_FALSE(view.Model().IsPlayingMaximizeAnimation);
  EXPECT_EQ(ArtOn(view.BackgroundImage), "moon_bkd_e");
  EXPECT_FLOAT_EQ(view.SlotMetaParent->Child(0).Rect().LocalScale().X, 1.2f);
  // The value changes after opening, so the text proves that a single frame carries the current
  // ticker value to the bar.
  grand.Ticker = 1001;
  stage.Step();
  EXPECT_EQ(stage.TextOf(view.HeaderParent), "1,001");

  view.Hide();
  // The two waits bracket the hide animation: at 0.25 seconds it is under way and the tile is not
  // yet closed, at 0.4 seconds it has ended.
  stage.Wait(0.25f);
  EXPECT_LT(view.Model().TotalMaximizationProgress(), 1);
  EXPECT_THAT(closed, testing::IsEmpty());
  stage.Wait(0.15f);
  EXPECT_THAT(closed, testing::ElementsAre("moon"));
  EXPECT_FALSE(view.Owner().IsActive());
  EXPECT_EQ(view.HeaderParent->ChildCount() + view.FooterParent->ChildCount() + view.SlotMetaParent->ChildCount(), 0);
  // Hiding and resetting a closed view must be harmless; the release is checked after both calls.
  view.Hide();
  view.Reset();
  ExpectReleased("moon");
}

TEST_F(ExpandedTileTest, OpeningAnotherTileFinishesThePendingCloseAndDropsItsLateArt) {
  Open(TileOf("slow"));
  // A second request for the same art tells the test when the late result has arrived. It holds a
  // reference of its own, which has to be removed before the release is checked.
  const auto smallTile = Loader().LoadGameTileTexture("slow");
  view.Hide();
  // 0.1 seconds falls within the hide animation, so the next Open meets a close that is still
  // pending.
  stage.Wait(0.1f);
  Open(TileOf("sun"));
  stage.WaitUntil([&] { return smallTile.IsDone(); });
  // By now the late art has arrived, yet the background is that of the new tile, and a single bar
  // is left in the header.
  EXPECT_THAT(closed, testing::ElementsAre("slow"));
  EXPECT_EQ(ArtOn(view.BackgroundImage), "sun_bkd_e");
  EXPECT_EQ(view.HeaderParent->ChildCount(), 1);

  // The animation cannot run on under an inactive canvas, so the close must be complete at once,
  // without a wait or a call to Hide.
  stage.Canvas().SetActive(false);  // as under a full-screen view
  EXPECT_THAT(closed, testing::ElementsAre("slow", "sun"));
  Loader().RemoveReference("slow");
  ExpectReleased("slow");
  ExpectReleased("sun");
}

TEST_F(ExpandedTileTest, ALockedGameShowsWhatItNeedsEvenWithoutArt) {
  Open(TileOf("gone", With([](auto& settings) { settings.ZarnelRequired = 20'000; })));
  stage.WaitUntil([&] { return view.Body->MissingAssetErrorContainer->IsActive(); }, 60);
  // Compares just the end of the text: the number with its thousands separator, right after the
  // closing bracket of what precedes it.
  EXPECT_THAT(view.ExtraPanels->ZarnelsRequiredText->GetText(), testing::EndsWith(">20,000"));
  EXPECT_TRUE(view.Body->LockPanel->IsActive() && !view.Body->PlayPanel->IsActive());
  EXPECT_FALSE(view.Body->PlayButton->IsInteractable());
  view.Hide();
  EXPECT_FALSE(view.ExtraPanels->ZarnelsRequiredText->IsLive());

  // Opens the next tile while the locked one is still hiding. This tile has no such requirement,
  // so the old text and the disabled button must not carry over.
  Open(TileOf("moon"));
  EXPECT_EQ(view.ExtraPanels->ZarnelsRequiredText->GetText(), "");
  EXPECT_TRUE(view.Body->PlayButton->IsInteractable());
  ExpectReleased("gone");
}

// A common base without any panel interface, so that one search finds all three kinds of test
// panel and reads them alike.
struct PanelState {
  std::string Shown;  // empty while hidden
  bool IsAnimated = false;
  std::shared_ptr<missions::IMissionTimerViewModel> Timer;
};

template <class Interface>
struct TestPanel : Component, Interface, PanelState {
  void ConfigureTimedObjective(const missions::GameTileTimedObjectiveViewModel& objective) override {
    Timer = objective.TimedMissionObjectiveTimerViewModel;
  }
  // Clears the text whichever way the panel is toggled. Shown is therefore filled only if a
  // configuring call came after the last toggle, which is the order the view has to keep.
  void ToggleMissionPanel(bool) override { Shown.clear(); }
  void Dispose() override {}
};

struct TestDailyPanel final : TestPanel<missions::IGameTileDailyMissionsView> {
  void ResetRewardAnimation() override { IsAnimated = false; }
  void PlayRewardAnimation() override { IsAnimated = true; }
  void ConfigureDailyMission(const std::shared_ptr<Mission>& mission, const missions::MissionAssetsConfig*,
                             const std::shared_ptr<const missions::MissionRewardMultiplier>&) override {
    Shown = "daily " + mission->Name;
  }
};

struct TestPremiumPanel final : TestPanel<missions::IGameTilePremiumMissionsView> {
  void ResetRewardAnimation() override { IsAnimated = false; }
  void PlayRewardAnimation() override { IsAnimated = true; }
  void ConfigurePremiumMission(const std::shared_ptr<Mission>& mission) override { Shown = "premium " + mission->Name; }
};

// Maps the swap animation to the same flag as the reward animation of the other two panels, so the
// tests need not tell the kinds apart.
struct TestChasePanel final : TestPanel<missions::IGameTileMissionChaseView> {
  void StartPanelSwapAnimation() override { IsAnimated = true; }
  void StopPanelSwapAnimation() override { IsAnimated = false; }
  void ConfigureMissionChase(const missions::GameTileMissionChaseMissionViewModel& mission,
                             const missions::GameTileMissionChaseObjectiveViewModel& objective) override {
    // A mission with id 3, one of two objectives completed and the other in progress gives "chase
    // 3 1/2 spin".
    Shown = Format("chase {0} {1}/{2} {3}", mission.Description, mission.Progress.CompletedObjectiveCount,
                   mission.Progress.TotalObjectiveCount, objective.Description);
    // The chase panel gets its timer with the mission; the timer of a timed objective comes
    // through ConfigureTimedObjective.
    Timer = mission.Timer;
  }
};

// Gives both tile views a known mission icon and the expanded view recording panels. The icon's
// name "wheel" must equal the AssetName set in MissionOf, as the badge finds its template by it.
class TileMissionsTest : public ExpandedTileTest {
 protected:
  TileMissionsTest() {
    for (const auto& templates : {view.TemplateConfiguration, small.TemplateConfiguration}) {
      auto& icon = templates->MissionAssetsConfig->Assets.Add();
      icon.Name = "wheel";
      icon.IconTemplate.Set(Make<GameObject>("WheelIcon"));
    }
    // A timed mission takes its panels from a provider of its own, so both providers need the test
    // panels.
    for (const auto& provider : {view.MissionsPanelProvider, view.TimedMissionsPanelProvider}) {
      provider->DailyMissionsPanel.Set(GrowTemplate<TestDailyPanel>());
      provider->PremiumMissionsPanel.Set(GrowTemplate<TestPremiumPanel>());
      provider->MissionChasePanel.Set(GrowTemplate<TestChasePanel>());
    }
  }

  // The first of its two objectives is completed.
  static std::shared_ptr<Mission> MissionOf(int id, const char* displayType, Status second = Status::InProgress) {
    const auto mission = std::make_shared<Mission>();
    mission->Id = id;
    mission->Name = std::to_string(id);
    mission->DisplayType = displayType;
    mission->AssetName = "wheel";
    // Passing Completed for the second objective makes the whole mission completed, which the
    // tests use for a mission that must no longer be shown.
    for (const Status status : {Status::Completed, second}) {
      const auto& objective = mission->Objectives.emplace_back(std::make_shared<missions::Objective>());
      objective->Status = status;
      objective->Description = status == Status::Completed ? "won" : "spin";
    }
    return mission;
  }

  std::vector<PanelState*> Panels() { return view.MissionsPanelParent->GetAllInChildren<PanelState>(Search::All); }
  std::string ShownPanels() {
    std::string shown;
    // Joins the texts of all panels, so a second panel shown by mistake spoils the comparison as
    // well.
    for (const PanelState* each : Panels()) shown += each->Shown;
    return shown;
  }
  // Names the badge of the daily mission by its kind or icon.
  static std::string DailyBadge(const missions::GameTileMissionBadgesView& badges) {
    if (badges.PremiumMissionBadge->IsActive()) return "premium";
    if (badges.MissionChaseBadge->IsActive()) return "chase";
    if (!badges.DailyMissionBadge->DailyMissionBadge->IsActive()) return "";
    // The icon is the last child of its container and carries the name of its template. An active
    // daily badge must have a child here, since back() on an empty list is undefined.
    return badges.DailyMissionBadge->DailyMissionBadgeIconContainer->Children().back()->Name();
  }
  static bool HasPersistenceBadge(const missions::GameTileMissionBadgesView& badges) {
    return badges.PersistenceMissionBadge->PersistenceIconContainer->IsActive();
  }
  DateTime Now() { return stage.Get<app::IServerTimeProvider>().Time().Now(); }

  GameTileView& small = stage.Open<GameTileView>();
  const std::shared_ptr<GameTile> tile = TileOf("moon");
};

TEST_F(TileMissionsTest, ShowsOnePanelAndBadgeForTheCurrentMission) {
  // The cases run in order on one open view, so each also checks that the previous panel and badge
  // are gone. An unknown display type counts as a daily mission, and a completed chase leaves
  // nothing to show, like a null mission.
  const struct {
    std::shared_ptr<Mission> Daily;
    const char *Panel, *Badge;
  } cases[] = {{MissionOf(1, "unheard_of"), "daily 1", "WheelIcon"},
               {MissionOf(2, "premium_missions"), "premium 2", "premium"},
               {MissionOf(3, "mission_chase"), "chase 3 1/2 spin", "chase"},
               {MissionOf(3, "mission_chase", Status::Completed), "", ""},
               {MissionOf(4, "daily_mission"), "daily 4", "WheelIcon"},
               {nullptr, "", ""}};
  Open(tile);
  for (const auto& each : cases) {
    // The view is not opened again: the change has to reach it through the tile's update event.
    tile->SetDailyMission(each.Daily);
    EXPECT_EQ(ShownPanels(), each.Panel);
    for (const PanelState* panel : Panels()) EXPECT_TRUE(panel->IsAnimated || panel->Shown.empty());
    EXPECT_EQ(DailyBadge(*view.MissionBadges), each.Badge);
  }
  tile->SetPersistenceMission(MissionOf(5, "space_map"));
  EXPECT_TRUE(HasPersistenceBadge(*view.MissionBadges));

  // The loop above changed missions on an open view; this one sets the mission first and opens the
  // view afterwards, which must lead to the same panel.
  for (const std::size_t kind : {0, 1, 2}) {
    view.Reset();
    // Reset must drop the subscriptions to the tile, which outlives the view's use of it. The next
    // mission is then set while nobody listens.
    EXPECT_TRUE(tile->DailyMissionUpdated.IsEmpty() && tile->PersistenceMissionUpdated.IsEmpty());
    tile->SetDailyMission(cases[kind].Daily);
    Open(tile);
    EXPECT_EQ(ShownPanels(), cases[kind].Panel);
    // Guards the indexing below, which relies on the panels coming in the order daily, premium,
    // chase, the same as the first three cases.
    ASSERT_EQ(Panels().size(), 3u);
    EXPECT_TRUE(Panels()[kind]->IsAnimated);
    view.Hide();
    // The animation stops as soon as hiding starts, not when it ends.
    EXPECT_FALSE(Panels()[kind]->IsAnimated);
  }
}

TEST_F(TileMissionsTest, ThePanelsTellWhatToDo) {
  // Replaces the fixture's recording panels, so the texts are looked for on the stage itself.
  view.MissionsPanelProvider = GrowData<missions::GameTileMissionsPanelProvider>();
  for (const char* type : {"daily_mission", "premium_missions", "mission_chase"}) {
    tile->SetDailyMission(MissionOf(1, type));
    Open(tile);
    EXPECT_TRUE(stage.Shows("spin")) << type;
    view.Hide();
    // Long enough for the hide animation to end and the handler to reset the view before the next
    // mission is opened.
    stage.Wait(0.4f);
    EXPECT_FALSE(stage.Shows("spin")) << type;
  }
}

TEST_F(TileMissionsTest, TheSmallTileShowsTheBadgesOfItsCurrentMissions) {
  const auto pool = Make<TemplatePool>();
  // This mission is set before the tile is given to the view, so its badge has to come from the
  // setup calls; the later ones come from the tile's events.
  tile->SetDailyMission(MissionOf(1, "mission_chase"));
  small.Initialise(*pool, Bundles());
  small.SetGameTile(tile, false);
  small.Configure(0);
  EXPECT_EQ(DailyBadge(*small.MissionBadges), "chase");

  tile->SetPersistenceMission(MissionOf(2, "space_map"));
  EXPECT_TRUE(HasPersistenceBadge(*small.MissionBadges));
  tile->SetDailyMission(MissionOf(1, "mission_chase", Status::Completed));
  EXPECT_EQ(DailyBadge(*small.MissionBadges), "");
}

TEST_F(TileMissionsTest, ATimedObjectiveCountsDownUntilItExpiresOrTheTileCloses) {
  const auto mission = MissionOf(1, "daily_mission");
  const auto window = std::make_shared<missions::MissionObjectiveCompletionTime>();
  // A duration without an end time is an objective that has not started: its timer shows the full
  // 60 seconds.
  window->Duration = 60;
  mission->HasTimedObjectives = true;
  mission->Objectives[1]->MissionCompletionTime = window;
  tile->SetDailyMission(mission);
  Open(tile);
  // The shared pointer keeps this timer alive after the panel has received another, so the test
  // would notice if it went on reporting.
  const auto waiting = Panels().at(0)->Timer;
  std::vector<double> shown;
  waiting->TimeChanged += [&](TimeSpan time) { shown.push_back(time.TotalSeconds()); };
  stage.Step();

  // The same mission is set again with an end time, which replaces the waiting timer by a running
  // one. Of its 2 seconds about 1 is left after the first wait, and the second wait goes past the
  // end.
  window->EndTs = Now() + TimeSpan::FromSeconds(2);
  tile->SetDailyMission(mission);
  // A cast to a reference throws if the timer is of another type, which fails the test here.
  auto& running = dynamic_cast<missions::TimedMissionObjectiveTimerViewModel&>(*Panels()[0]->Timer);
  int expiries = 0;
  running.ObjectiveExpired += [&] { ++expiries; };
  stage.Wait(1);
  EXPECT_NEAR(running.RemainingTime().TotalSeconds(), 1, 0.1);
  stage.Wait(2);
  // The last wait runs about a second beyond the end, so this also shows that expiry is reported
  // once and not on every later frame.
  EXPECT_EQ(expiries, 1);

  // Setting a mission whose window has passed must give a timer that does not run.
  tile->SetDailyMission(mission);
  EXPECT_FALSE(Panels()[0]->Timer->TimerRunning());
  Panels()[0]->Timer->TimeChanged += [&](TimeSpan time) { shown.push_back(time.TotalSeconds()); };
  view.Reset();
  stage.Step();
  // The single 60 comes from the first step. Neither the replaced timer nor the one dropped by
  // Reset has added a value since.
  EXPECT_THAT(shown, testing::ElementsAre(60));
}

TEST_F(TileMissionsTest, ThePremiumInfoLocksOutsideTapsUntilItIsClosed) {
  // Disconnects the presenter, which would open the popup.
  view.ShowPremiumMissionInfoPopUp.Clear();
  int requests = 0;
  view.ShowPremiumMissionInfoPopUp += [&] { ++requests; };
  tile->SetDailyMission(MissionOf(1, "premium_missions"));
  Open(tile);
  // Opening the same tile twice must not connect the panel twice, or the one call below would
  // count as two requests.
  Open(tile);
  view.Owner().GetInChildren<TestPremiumPanel>()->ShowInfoPopUp();
  EXPECT_EQ(requests, 1);
  stage.TapAt({1, 1});
  // A tap that closed the tile would have finished its hide animation within this second, so a
  // tile that is still set proves the lock.
  stage.Wait(1);
  EXPECT_NE(view.GameTile(), nullptr);

  view.UnlockBackgroundClickReceiver();
  stage.Step();
  stage.TapAt({1, 1});
  stage.Wait(1);
  // The tap now starts hiding, and the fixture's handler has reset the view by the end of the
  // wait.
  EXPECT_EQ(view.GameTile(), nullptr);
}

}  // namespace
}  // namespace qs::lobby
