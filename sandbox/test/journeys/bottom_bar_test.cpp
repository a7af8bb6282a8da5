/*
 * Plays the lobby's bottom bar: which buttons it shows in its header and its overflow menu, how
 * its parts lie side by side, and what it leaves uncovered. TitlesIn reads the titles from the
 * scene, so the tests compare what a player would see, in the order of the scene. The tests that
 * name features put fakes into the stage's container before the client starts, so that the lobby
 * comes up with them.
 */
#include <algorithm>

#include "client/features/lobby/bottom_bar/testing/fake_bar_features.h"
#include "client/gui/views/view_definitions.h"
#include "engine/input/virtual_screen.h"
#include "engine/scene/scene.h"
#include "engine/ui/hit_test.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using testing::ElementsAre;

class BottomBarJourney : public Journey {
 protected:
  // The titles of the buttons that are shown in a part of the bar.
  std::vector<std::string> TitlesIn(const std::string& part) {
    std::vector<std::string> titles;
    for (const auto& each : _stage.Find("BottomBar/" + part + "/Buttons").Children()) {
      // Hidden buttons stay among the children, so without this check a closed menu would not
      // count as empty.
      if (each->IsActiveInHierarchy()) titles.push_back(_stage.TextOf(*each));
    }
    return titles;
  }
};

TEST_F(BottomBarJourney, ShowsTheBackendsFeaturesWithAnOverflowMenu) {
  lobby::FakeBarFeatures features(_stage.Container(), {.CrashGame = true, .Strikes = true});
  StartToLobby();
  EXPECT_THAT(TitlesIn("Header"), ElementsAre("Missions", "Collectables", "Strikes", "Starscapes", "Charms"));
  EXPECT_THAT(TitlesIn("Menu"), testing::IsEmpty());

  Tap("ExpandButton");
  _stage.Wait(1);
  EXPECT_THAT(TitlesIn("Menu"), ElementsAre("Crash", "Tower"));
  Tap("CharmsButton");
  _stage.Wait(1);
  EXPECT_THAT(TitlesIn("Menu"), testing::IsEmpty());
  // The tap on a header button has closed the open menu and has reached the fake just once.
  EXPECT_THAT(features.TakeCalls(), ElementsAre("charms HUB from lobby"));
  // Opening and closing the menu must not fetch the features again.
  EXPECT_EQ(CountRequests("GET /lobby_modules"), 1u);

  // The button of the crash game is in the menu, so the menu has to be opened before it can be
  // tapped.
  Tap("ExpandButton");
  Tap("CrashGameButton");
  _stage.WaitForView(*views::ViewDefinitions::Game);
  EXPECT_TRUE(_stage.CanTap("PlaceBet"));
}

TEST_F(BottomBarJourney, KeepsItsPartsApartInEveryShapeOfTheWindow) {
  const lobby::FakeBarFeatures features(_stage.Container(), {.CrashGame = true, .Strikes = true});
  StartToLobby();
  // The first shape comes back at the end, so that anything the upright layout leaves behind would
  // show.
  for (const auto& [width, height] : {std::pair(1680, 1050), {1050, 1680}, {1680, 1050}}) {
    SCOPED_TRACE(width);
    _stage.Screen().Reshape(width, height);
    _stage.Wait(1);
    std::vector<float> edges;  // from left to right
    for (const char* part : {"BottomBar/BonusArea", "Header/Plate", "BottomBar/ExpandButton"}) {
      const auto corners = _stage.Find(part).Rect().WorldCorners();
      // Opposite corners give the left and the right edge. Parts at 0 to 300 and 250 to 600 would
      // give 0, 300, 250, 600, which is not sorted. Parts that merely touch pass.
      edges.insert(edges.end(), {corners[0].X, corners[2].X});
    }
    EXPECT_TRUE(std::ranges::is_sorted(edges)) << testing::PrintToString(edges);
  }
}

TEST_F(BottomBarJourney, ShowsTheBuiltInFeaturesUntilARequestSucceeds) {
  const lobby::FakeBarFeatures features(_stage.Container(), {.CrashGame = true, .Strikes = true});
  // Just one request fails, so the next way to the lobby gets the backend's list.
  FailOnce("GET /lobby_modules");
  Start();
  _stage.WaitForLobby();
  EXPECT_THAT(TitlesIn("Header"), ElementsAre("Starscapes", "Collectables", "Strikes"));
  EXPECT_FALSE(_stage.CanTap("ExpandButton"));
  EXPECT_TRUE(_stage.CanTap("StarscapesButton")) << "no error popup covers it";

  ReachLobby();
  EXPECT_THAT(TitlesIn("Header"), ElementsAre("Missions", "Collectables", "Strikes", "Starscapes", "Charms"));
}

TEST_F(BottomBarJourney, LeavesTheMiddleOfTheScreenToTheTiles) {
  StartToLobby();
  const GameObject& lobby = _stage.Find("LobbyView");
  const Vector2 screen(static_cast<float>(_stage.Screen().Width()), static_cast<float>(_stage.Screen().Height()));
  for (float x = 0.2f; x < 0.8f; x += 0.02f) {
    for (float y = 0.2f; y < 0.8f; y += 0.02f) {  // the events and offers are beside the heading above them
      // The fractions run over about 30 by 30 points, and the product turns each into pixels.
      // Hitting nothing, or something outside the lobby's view, is fine.
      const GameObject* hit = FindUnderPointer(_stage.Engine().GetScene(), screen * Vector2(x, y)).Object;
      ASSERT_FALSE(hit && hit->IsBelow(lobby)) << PathOf(*hit);
    }
  }
  EXPECT_TRUE(_stage.CanTap("BuyButtonSale"));
}

}  // namespace
}  // namespace qs::sandbox
