/*
 * Checks which bar a game builds for the type of its mission and the orientation of the screen,
 * and when an open game exchanges that bar for another. Each test puts a mission into the
 * fixture's fake model, opens a game and looks for a bar view beneath the selector.
 */
#include "client/features/persistence_missions/bars/test/bars_fixture.h"

namespace qs::persistence_missions {
namespace {

class BarSelectorTest : public BarsTest {
 protected:
  std::string Shown(GameWithBar& game) {
    // The first view that is found decides. Each search also steps the stage, so a bar that was
    // just replaced is not reported.
    if (FindBar<PersistenceV4BarView>(game)) return "map";
    if (FindBar<PersistenceV3BarView>(game)) return "bar";
    if (FindBar<PersistencePortraitBarView>(game)) return "side bar";
    return "none";
  }
};

TEST_F(BarSelectorTest, BuildsTheBarForTheMissionAndTheOrientation) {
  _labOverdrive->Current = collectables::LabOverdriveState::Active;
  struct {
    const char* Type;
    bool IsPortrait;
    std::string Bar;
  } const cases[] = {
      {"persistent", false, "bar"},
      {"persistent", true, "side bar"},
      {"space_map", false, "map"},
      {"cave_map", true, "map"},
      {"persistent_frenzy_missions", false, "bar"},
      {"persistent_frenzy_missions", true, "side bar"},
      {"daily_mission", false, "none"},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(std::string(each.Type) + (each.IsPortrait ? " in portrait" : ""));
    _stage.Orientation().Portrait = each.IsPortrait;
    SetMission("any", each.Type, {0, 0});
    auto& game = OpenGame();
    EXPECT_EQ(Shown(game), each.Bar);
    // The game must be closed before the next row, because the loop opens a new one each time. The
    // check below also proves that no mission stays current once its game is gone.
    _stage.Views().CloseView(game);
    _stage.Wait(1);
    EXPECT_EQ(Model().CurrentPersistenceMission().Value(), nullptr);
  }
}

TEST_F(BarSelectorTest, RebuildsTheBarOnlyForAnotherKindOfMission) {
  SetMission("first", "space_map", {0});
  auto& game = OpenGame();
  // The handle turns false when the view is destroyed, so the last line of the test shows that the
  // old bar is gone and not merely hidden.
  const Handle first = FindBar<PersistenceV4BarView>(game);
  SetMission("second", "space_map", {0});
  UpdateMissions();
  EXPECT_EQ(FindBar<PersistenceV4BarView>(game), first.Get());
  // An empty list of missions is no reason to remove the bar.
  _missions->All.clear();
  UpdateMissions();
  EXPECT_EQ(FindBar<PersistenceV4BarView>(game), first.Get());
  SetMission("third", "persistent", {0});
  UpdateMissions();
  EXPECT_EQ(Shown(game), "bar");
  EXPECT_FALSE(first);
}

TEST_F(BarSelectorTest, AMissionThatArrivesInTheGameWaitsForTheNextVisit) {
  auto& game = OpenGame();
  SetMission("any", "persistent", {0});
  UpdateMissions();
  EXPECT_EQ(Shown(game), "none");
}

}  // namespace
}  // namespace qs::persistence_missions
