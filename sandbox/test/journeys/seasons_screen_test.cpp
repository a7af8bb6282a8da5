/*
 * Checks the mission hub: what its tabs list, which tab each way into it opens, and where the
 * player lands after closing it. The tests tap their way through the views, but read the open tab
 * from the client's season model, which has to say None once the hub is closed. Changes of view
 * take time, so most steps wait for a view or a state before the next tap.
 */
#include "client/core/debug/testing/console_commands.h"
#include "client/features/missions/screen/items/base_mission_list_item_view.h"
#include "client/features/seasons/season_model.h"
#include "client/gui/views/view_definitions.h"
#include "engine/scene/scene.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using seasons::SeasonsViewState;
using views::ViewDefinitions;

class SeasonsScreenJourney : public Journey {
 protected:
  void TapTab(const std::string& name) {
    Tap("SeasonView_MissionHub/" + name + "/Button");
    _stage.Wait(1);
  }
  SeasonsViewState OpenTab() { return _stage.Get<seasons::ISeasonModel>().CurrentStateActive().Value(); }
  // The mission in the open tab whose item shows these words.
  Part Item(const std::string& words) {
    // Searches the whole scene and returns the first match. The result is the item's owner, so a
    // test can name a button inside it, as in Tap({Item("Spin 20 times"), "Choose"}).
    for (const auto* each : _stage.Engine().GetScene().FindAll<missions::BaseMissionListItemView>()) {
      // An item without an objective text is passed over. The words must match in full, not just
      // in part.
      if (each->ObjectiveNameText && each->ObjectiveNameText->GetText() == words) return each->Owner();
    }
    // Ends the test here with the missing words, rather than at a later tap on nothing.
    throw Exception("No mission says " + words);
  }
};

TEST_F(SeasonsScreenJourney, ListsTheMissionsAndOpensTheirGames) {
  StartToLobby();
  Tap("MissionsButton");
  _stage.WaitForView(*ViewDefinitions::SeasonViewMissionHub);
  WaitForWords("Season of Voyages");
  WaitForWords("Bet 1,000,000 coins");
  Tap({Item("Spin 20 times"), "Choose"});  // several games
  _stage.Wait(1);
  EXPECT_TRUE(CanTap("MissionGame/Play[0]"));

  TapTab("Special");
  for (const char* each : {"Buy coins to unlock", "Comet chase", "Spin 10 times"})
    EXPECT_TRUE(_stage.Shows(each)) << each;
  TapTab("BoltOn");
  WaitForWords("Comet trail");
  Tap("SeasonView_MissionHub/Info");
  Tap("MissionHubInfoPopupView/Panel/Ok");

  TapTab("Missions");
  Tap({Item("Bet 1,000,000 coins"), "Play"});
  _stage.WaitForView(*ViewDefinitions::Game);
  EXPECT_EQ(OpenTab(), SeasonsViewState::None);
}

TEST_F(SeasonsScreenJourney, ShowsTheTabThatQaWants) {
  StartToLobby();
  const debug::ConsoleCommands commands(_stage.Container(), "SeasonDebugCommand");
  for (const auto& [command, tab] : {std::pair{"OpenWidgetLeaderboardTab", SeasonsViewState::Leaderboard},
                                     {"OpenWidgetRewardsTab", SeasonsViewState::Rewards},
                                     {"OpenWidgetDailyTab", SeasonsViewState::Missions},
                                     {"OpenWidgetSeasonalChallengesTab", SeasonsViewState::SeasonalChallenges}}) {
    commands.Run(command);
    // Waits for the model to report the tab, as the command need not have taken effect when Run
    // returns.
    _stage.WaitUntil([&] { return OpenTab() == tab; });
  }
}

TEST_F(SeasonsScreenJourney, OpensOnTheTabOfEachWayThere) {
  // Adds the difference, which is negative for a richer player, so that the balance is exactly 240
  // whatever the player starts with. The 20 added below then make 260.
  GetPlayer().Add("zarnel", 240 - GetPlayer().Balance("zarnel"));
  StartToLobby();
  // Way holds the taps that lead to the hub, in order. ScreenBefore is a part that can be tapped
  // again once the hub is closed: the lobby's profile button, unless the way starts from another
  // view.
  const struct {
    std::vector<const char*> Way;
    SeasonsViewState Tab;
    const char* ScreenBefore = "LobbyView/ProfileButton";
  } cases[] = {{{"MilestoneBanner/Panel/Open"}, SeasonsViewState::Rewards},
               {{"TopBar/MissionsButton"}, SeasonsViewState::Missions},
               {{"TopBar/RewardsButton"}, SeasonsViewState::Rewards},
               {{"MissionsHubButton"}, SeasonsViewState::Missions},
               {{"OrbsButton", "Currencies/Zarnel"}, SeasonsViewState::Rewards, "UncollectedOrbsView/Panel/Close"}};
  GetPlayer().Add("zarnel", 20);
  StayInBackground(60);
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Way[0]);
    for (const char* part : each.Way) Tap(part);
    _stage.WaitForView(*ViewDefinitions::SeasonViewMissionHub);
    _stage.WaitUntil([&] { return OpenTab() == each.Tab; });
    Tap("SeasonView_MissionHub/Close");
    _stage.WaitUntil([&] { return CanTap(each.ScreenBefore); });
    EXPECT_EQ(OpenTab(), SeasonsViewState::None);
  }
}

TEST_F(SeasonsScreenJourney, ReturnsToTheStarMap) {
  StartToLobby();
  Tap("StarscapesButton");
  _stage.WaitForView(*ViewDefinitions::StarscapesHome);
  Tap("StarscapesNonLinear_Home/Rewards");
  _stage.WaitForView(*ViewDefinitions::SeasonViewMissionHub);
  // Without this wait, the one after closing the hub could be met by the home view that had not
  // closed yet, and would prove no return.
  _stage.WaitUntil([this] { return !_stage.IsOpen(*ViewDefinitions::StarscapesHome); });
  Tap("SeasonView_MissionHub/Close");
  _stage.WaitForView(*ViewDefinitions::StarscapesHome);

  Tap("StarscapesSectorItem[0]");
  Tap("StarscapesNonLinearSectorView/Rewards");
  _stage.WaitForView(*ViewDefinitions::SeasonViewMissionHub);
  _stage.WaitUntil([this] { return !_stage.IsOpen(*ViewDefinitions::StarscapesSectorView); });
  Tap("SeasonView_MissionHub/Close");
  WaitForWords("Harbour of Light");
  Tap("StarscapesNonLinearSectorView/Close");
  _stage.WaitUntil([this] { return IsInLobby(); });
}

}  // namespace
}  // namespace qs::sandbox
