/*
 * Checks the strip's view from outside: tests build a list of tiles, open the view on scripted
 * services, move the content and then compare places, names, events and art counts. The fixture
 * turns the view's events into one string, so that a single comparison covers both which events
 * came and in what order. Shown and HeaderPlaces read the live hierarchy, so they tell what is
 * there at that moment. Expected places follow from fixed measures: a padding of 120 at each end,
 * 565 per tile, and 200 on each side of a group.
 */
#include "base/format.h"
#include "base/text.h"
#include "client/features/lobby/strip/test/strip_test.h"
#include "engine/input/input_system.h"
#include "engine/input/virtual_screen.h"
#include "engine/scene/scene.h"
#include "engine/testing/log_lines.h"

namespace qs::lobby {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

class GameTilesViewTest : public StripTest {
 protected:
  void AddUngrouped(int count) {
    for (int i = 0; i < count; ++i) strip->AddGame("G" + std::to_string(i));
  }
  // Listens only after the view is open, so that nothing raised while it opens gets into the
  // string. Each word ends with a space, which the expected strings must have too.
  GameTilesView& OpenAndListen() {
    GameTilesView& view = Open();
    view.AnimationStarted += [this] { events += "started "; };
    view.AnimationEnded += [this] { events += "ended "; };
    view.Maximized += [this](const GameTile&, int index) { events += Format("maximized{0} ", index); };
    view.Minimized += [this] { events += "minimized "; };
    return view;
  }
  // The names of the tiles that have a view, from left to right.
  std::string Shown() const {
    // The map sorts the views by X, whatever their order in the hierarchy. Two views at one X
    // would appear as one name.
    std::map<float, std::string> byPlace;
    for (const auto* each : strip->Container().Owner().GetAllInChildren<GameTileView>()) {
      byPlace[each->Rect().AnchoredPosition().X] = each->Name();
    }
    std::string names;
    for (const auto& [x, name] : byPlace) names += (names.empty() ? "" : " ") + name;
    return names;
  }
  float XOf(const std::string& name) { return stage.Find(name).Rect().AnchoredPosition().X; }
  std::vector<float> HeaderPlaces(Search search = Search::All) const {
    std::vector<float> places;
    for (const auto* each : strip->Container().Owner().GetAllInChildren<GameTileGroupItem>(search)) {
      places.push_back(each->Rect().AnchoredPosition().X);
    }
    std::ranges::sort(places);
    return places;
  }

  const SubcategoryPtr g = ScriptedStrip::MakeGroup(1, "g");
  const SubcategoryPtr h = ScriptedStrip::MakeGroup(2, "h");
  std::string events;
};

TEST_F(GameTilesViewTest, LeavesAGapAroundAGroupAndItsFillers) {
  strip->AddGame("A");
  strip->AddGame("B", g);
  strip->AddGame("C");
  strip->AddGame("D");
  // The key is C's tile id, its position in the list. C has no group of its own and joins that of
  // B only through this entry.
  strip->Fillers[2] = g;
  Open();
  ScrollTo(-400);

  // B comes after one tile and a gap, at 120 + 565 + 200 = 885. C follows without a gap at 885 +
  // 565 = 1450, and D after the closing gap at 1450 + 565 + 200 = 2215.
  EXPECT_THAT((std::vector{XOf("A"), XOf("B"), XOf("C"), XOf("D")}), ElementsAre(120, 885, 1450, 2215));
  // D ends at 2215 + 565 = 2780, and the padding at the end makes it 2900.
  EXPECT_EQ(strip->Container().Content().Size().X, 2900);
  EXPECT_THAT(HeaderPlaces(), ElementsAre(885));
  EXPECT_LT(stage.Find("GameTileGroupItem").SiblingIndex(), stage.Find("A").SiblingIndex()) << "behind the tiles";
}

TEST_F(GameTilesViewTest, GroupsWithOneAssetIdAreTwoGapsApartAndShareOneHeader) {
  strip->AddGame("A", g);
  strip->AddGame("B", ScriptedStrip::MakeGroup(3, "g"));
  Open();
  // The groups are different objects, so one closing and one opening gap lie between them, though
  // their equal asset ids give them a common header.
  EXPECT_EQ(XOf("B") - XOf("A"), 565 + 400);
  EXPECT_THAT(HeaderPlaces(), ElementsAre(320));
}

TEST_F(GameTilesViewTest, OnlyTilesStrictlyInsideTheMarginsHaveAViewAndArt) {
  AddUngrouped(20);
  GameTilesView& view = Open();
  // The margin is 100 on each side, and its edge is outside. G4 starts at 120 + 4 * 565 = 2380,
  // which is 2020 on screen at -360 and 2019 at -361. G0 ends at 685, which is -99 at -784 and
  // -100 at -785. The later rows jump and go back, so views must also return after they were given
  // up.
  const std::pair<float, std::string> cases[] = {{0, "G0 G1 G2 G3"},
                                                 {-360, "G0 G1 G2 G3"},
                                                 {-361, "G0 G1 G2 G3 G4"},
                                                 {-784, "G0 G1 G2 G3 G4"},
                                                 {-785, "G1 G2 G3 G4"},
                                                 {-9500, "G16 G17 G18 G19"},
                                                 {-9000, "G15 G16 G17 G18 G19"},
                                                 {0, "G0 G1 G2 G3"},
                                                 {5000, ""}};
  for (const auto& [x, expected] : cases) {
    strip->SetContentX(x);
    view.RefreshStrip();
    EXPECT_EQ(Shown(), expected) << x;
    // Each visible tile holds its art once, and a tile that has left holds none, so the maps must
    // be equal and not merely overlap.
    std::map<std::string, int> art;
    for (const std::string& name : Split(expected, ' ')) {
      if (!name.empty()) art[name] = 1;
    }
    EXPECT_EQ(strip->ArtReferences, art) << x;
  }
}

TEST_F(GameTilesViewTest, AThousandTilesNeedAsManyViewsAsFifty) {
  const auto viewsAfterScrollingThrough = [&](int tiles) {
    strip->Tiles.clear();
    strip->AddGames(tiles);
    GameTilesView& view = Open();
    // Steps of 450 are shorter than a tile, so no tile is skipped. The viewport with its margins
    // is 2120 wide, and a tile of 565 touches it while its left edge is within a range of 2685,
    // which holds at most five tiles.
    for (float x = 0; x > -strip->Container().Content().Size().X; x -= 450) {
      strip->SetContentX(x);
      view.RefreshStrip();
    }
    const int views = strip->CountTileViews();
    strip->Close();
    return views;
  };
  EXPECT_EQ(viewsAfterScrollingThrough(50), 5);
  EXPECT_EQ(viewsAfterScrollingThrough(1000), 5);
}

TEST_F(GameTilesViewTest, AHeaderIsActiveOnlyNearTheViewport) {
  strip->AddGames(30);  // headers at 320 and 9195, each 1000 wide
  Open();
  // Headers have a margin of 200. The first ends at 1320, which is -199 at -1519 and -200 at
  // -1520. The second starts at 9195, which is 2120 at -7075, just outside, and 2119 at -7076.
  for (const auto& [x, active] : std::vector<std::pair<float, std::vector<float>>>{
           {0, {320}}, {-1519, {320}}, {-1520, {}}, {-7075, {}}, {-7076, {9195}}}) {
    ScrollTo(x);
    EXPECT_EQ(HeaderPlaces(Search::Active), active) << x;
  }
}

TEST_F(GameTilesViewTest, ANewLayoutMovesTheHeadersEvenWhileTheyLoad) {
  strip->GroupsLoaded.emplace();
  strip->AddGame("A");
  strip->AddGame("B", g);
  GameTilesView& view = Open();
  // B is now the first tile, so its group starts at 120 + 200 = 320. The group's configuration is
  // still awaited, and the header must use this layout and not the one in which the load began.
  view.CreateTiles({strip->Tiles[1]});
  strip->GroupsLoaded->TrySetResult();
  EXPECT_THAT(HeaderPlaces(), ElementsAre(320));
  EXPECT_THAT(strip->ArtReferences, ElementsAre(Pair("B", 1)));

  view.CreateTiles(strip->Tiles);
  EXPECT_THAT(HeaderPlaces(), ElementsAre(885));
}

TEST_F(GameTilesViewTest, OffersThatComeOrGoMoveNoGameThatThePlayerSees) {
  strip->AddCrmTile("offers", 5);
  AddUngrouped(40);
  const LobbyTileList withOffers = strip->Tiles;
  const LobbyTileList games(withOffers.begin() + 1, withOffers.end());
  GameTilesView& view = OpenAndListen();
  InputSystem& input = stage.Engine().Get<InputSystem>();

  // The player drags the strip and lets it glide. Returns where he sees a game in each frame.
  const auto watch = [&](const std::map<int, const LobbyTileList*>& changes) {
    std::vector<float> places;
    view.CreateTiles(games);
    strip->Container().StopScrolling();
    ScrollTo(-2000);
    for (int frame = 0; frame < 20; ++frame) {
      // The finger goes left by 30 a frame and is lifted in frame 8, so the changes in frames 4
      // and 6 fall into the drag and those in 12 and 15 into the glide.
      const Vector2 finger{900.0f - 30 * frame, 500};
      if (frame == 0) input.PressPointer(1, finger);
      if (frame < 8) input.MovePointer(1, finger);
      if (frame == 8) input.ReleasePointer(1, finger);
      if (changes.contains(frame)) view.CreateTiles(*changes.at(frame));
      stage.Step();
      // A place in the content plus the content's own offset is the place on screen. Both change
      // when the offers come, and only their sum must not.
      places.push_back(XOf("G6") + strip->ContentX());
    }
    return places;
  };
  const std::vector<float> undisturbed = watch({});
  EXPECT_LT(undisturbed[19], undisturbed[9]) << "it glides";
  EXPECT_THAT(watch({{4, &withOffers}, {6, &games}, {12, &withOffers}, {15, &games}}),
              testing::Pointwise(testing::FloatNear(0.5f), undisturbed));

  view.CreateTiles(games);
  ScrollTo(-2000);
  input.PressPointer(1, {700, 500});
  stage.Step();
  // The list changes between press and release. The finger is at 700 + 2000 = 2700 in the content,
  // which is G4 at 2380 to 2945. The offers move G4 from place 4 to 5, which is the number in the
  // event.
  view.CreateTiles(withOffers);
  input.ReleasePointer(1, {700, 500});
  stage.Step();
  EXPECT_EQ(events, "maximized5 ") << "G4, on which the finger lies";
  EXPECT_THAT(strip->ArtReferences, testing::Contains(Pair("G5", 1)));
}

TEST_F(GameTilesViewTest, OffersGlideInAndOutAtTheStart) {
  strip->AddCrmTile("offers", 5);
  AddUngrouped(10);
  const LobbyTileList withOffers = strip->Tiles;
  const LobbyTileList games(withOffers.begin() + 1, withOffers.end());
  GameTilesView& view = Open();
  view.CreateTiles(games);
  for (const LobbyTileList* each : {&withOffers, &games}) {
    const float before = XOf("G0") + strip->ContentX();
    view.CreateTiles(*each);
    // No frame has passed yet, so the offset must already make up for the tile that came or went.
    // Only afterwards does the strip glide to its start.
    EXPECT_EQ(XOf("G0") + strip->ContentX(), before);
    stage.Wait(2);
    EXPECT_NEAR(strip->ContentX(), 0, 1);
  }

  view.CreateTiles(withOffers);
  stage.Wait(0.2f);
  const float gliding = XOf("G0") + strip->ContentX();
  view.CreateTiles(games);
  stage.Step();
  EXPECT_NEAR(XOf("G0") + strip->ContentX(), gliding, 60) << "offers that go while they glide in";
  stage.Wait(2);
  EXPECT_NEAR(strip->ContentX(), 0, 1);

  view.CreateTiles(withOffers);
  stage.Step(3);
  stage.Drag("Strip", {-300, 0});
  stage.Wait(2);
  // The glide would end at 0. The offset starts about one tile to the left because the offers were
  // put in front, and the drag takes it further, so a glide that went on would show here.
  EXPECT_LT(strip->ContentX(), -565) << "the player's own drag counts";
}

TEST_F(GameTilesViewTest, ASkinReplacesTheHeaderOnlyIfItIsOne) {
  strip->AddGame("A", g);
  strip->AddGame("B", h);
  strip->SkinnedHeader = Make<GameObject>("Winter");
  // The skin has no GameTileGroupItem yet, so the groups of A and B must take the plain header. It
  // gets the component before the group of C arrives, which then takes the skin, while the first
  // two headers stay as they are.
  GameTilesView& view = strip->Open(stage.Canvas());
  strip->SkinnedHeader->Add<GameTileGroupItem>();
  strip->AddGame("C", ScriptedStrip::MakeGroup(3, "i"));
  view.CreateTiles(strip->Tiles);

  std::vector<std::string> names;
  for (const auto* each : stage.Engine().GetScene().FindAll<GameTileGroupItem>(Search::All))
    names.push_back(each->Name());
  EXPECT_THAT(names, testing::UnorderedElementsAre(testing::StartsWith("Header"), testing::StartsWith("Header"),
                                                   testing::StartsWith("Winter")));
}

TEST_F(GameTilesViewTest, GroupSettingsReachOnlyViewsThatStillShowTheirTile) {
  strip->GroupsLoaded.emplace();
  strip->GroupConfiguration->GameTileBorderOverride = Sprite::Of(Texture::White());
  strip->Header->Get<GameTileGroupItem>()->SharedJackpotBar = &strip->Header->AddChild("Bar").Add<JackpotBarView>();
  strip->AddGames(12);
  Open();
  ScrollTo(-2000);  // ungrouped tiles get the views of G0 and G1
  strip->GroupsLoaded->TrySetResult();

  ASSERT_EQ(Shown(), "G2 G3 G4 G5 G6");
  // Idle views are searched too. They have no tile and so count as ungrouped, which means they
  // must not keep a border or a jackpot bar.
  for (const auto* each : strip->Container().Owner().GetAllInChildren<GameTileView>(Search::All)) {
    const bool isGrouped = each->GameTile() && each->GameTile()->GameTileGroupSubcategory();
    EXPECT_EQ(each->BorderOverride->Owner().IsActive(), isGrouped) << each->Name();
    EXPECT_EQ(each->JackpotBar() != nullptr, isGrouped) << each->Name();
  }
}

TEST_F(GameTilesViewTest, AGroupThatFailsToLoadIsLoggedAndItsTilesStay) {
  const LogLines warnings(LogLevel::Warn);
  // The exception is set before the view opens, so awaiting the configuration throws it at once.
  strip->GroupsLoaded.emplace().TrySetException(std::make_exception_ptr(IoException("offline")));
  strip->AddGame("A", g);
  Open();
  EXPECT_THAT(
      warnings(),
      testing::Contains(testing::HasSubstr("Failed to load game tile group configuration for group g : offline")));
  EXPECT_EQ(Shown(), "A");
  EXPECT_THAT(HeaderPlaces(), IsEmpty());
}

TEST_F(GameTilesViewTest, FindsAGameAtOnceOrByAnAnimationThatEndsInItsExpandedTile) {
  AddUngrouped(40);
  GameTilesView& view = OpenAndListen();
  // Game ids start at 100, so 7 belongs to no tile, and neither call may move the strip or raise
  // an event.
  view.FocusOnGameTile(7);
  view.FocusOnGameTileAndExpand(7);
  EXPECT_EQ(strip->ContentX(), 0);

  view.FocusOnGameTile(110);
  // Half the viewport less half a tile is 677.5, the left edge of a centred tile. G10 lies at
  // 5770, so the content goes to -5092.5.
  EXPECT_EQ(strip->ContentX(), 960 - 282.5f - (120 + 10 * 565));
  EXPECT_EQ(events, "");

  view.FocusOnGameTileAndExpand(120);  // ten tiles take a tenth of a second
  stage.Step(3);
  EXPECT_EQ(events, "started ");
  stage.Step();
  EXPECT_EQ(events, "started maximized20 ended ");
  EXPECT_EQ(strip->ContentX(), 960 - 282.5f - (120 + 20 * 565));
  EXPECT_EQ(Shown(), "G18 G19 G20 G21 G22") << "in the frame of the move";
}

TEST_F(GameTilesViewTest, AStoppedAnimationEndsOnceAndExpandsNothing) {
  AddUngrouped(40);
  GameTilesView& view = OpenAndListen();
  view.FocusOnGameTileAndExpand(130);
  view.FocusOnGameTileAndExpand(120);
  stage.Wait(1);
  // The second request raises its start before the first one's end. The first target, G30, is not
  // expanded, and each start has one end.
  EXPECT_EQ(std::exchange(events, ""), "started started ended maximized20 ended ");

  view.FocusOnGameTileAndExpand(101);
  Tween::KillAll();  // as a soft restart does
  strip->Close();
  stage.Wait(1);
  // The killed animation reports its end but no maximized1. The minimized belongs to G20, which
  // was still open from before.
  EXPECT_EQ(events, "started ended minimized ");
}

TEST_F(GameTilesViewTest, ATileOpenedWhileAnotherClosesStaysOpenAndNoArtLeaks) {
  AddUngrouped(4);
  GameTilesView& view = OpenAndListen();
  stage.Tap("G0", "bgButton");
  view.RequestMinimization();
  // The click comes before any frame has passed since the request, so G0 is still closing when G1
  // opens.
  stage.Find("G1").Get<GameTileView>()->Body->BackgroundButton->Click();
  stage.Wait(1);
  EXPECT_EQ(events, "maximized0 minimized maximized1 ");
  // An open tile holds its art twice, once for the tile and once for the expanded part. G0 must be
  // back at one.
  EXPECT_THAT(strip->ArtReferences, ElementsAre(Pair("G0", 1), Pair("G1", 2), Pair("G2", 1), Pair("G3", 1)));
}

TEST_F(GameTilesViewTest, ARequestedGameReplacesTheOpenTileWithoutMinimising) {
  AddUngrouped(4);
  GameTilesView& view = OpenAndListen();
  stage.Tap("G0", "bgButton");
  view.FocusOnGameTileAndExpand(101);
  stage.Wait(1);
  EXPECT_THAT(strip->ArtReferences, testing::IsSupersetOf({Pair("G0", 1), Pair("G1", 2)}));
  view.RequestMinimization();
  stage.Wait(1);
  // The only minimized comes from the request at the end. Going from G0 to G1 raises none.
  EXPECT_EQ(events, "maximized0 started maximized1 ended minimized ");
}

TEST_F(GameTilesViewTest, TheGoToBeginningButtonShowsForFiveSecondsAfterAFlingTowardsTheStart) {
  AddUngrouped(40);
  Open();
  const auto isShown = [&] { return stage.Find("GoToBeginningButton").IsActiveInHierarchy(); };
  ScrollTo(-12000);
  stage.Drag("Strip", {-300, 0});
  EXPECT_FALSE(isShown());

  stage.Drag("Strip", {300, 0});
  stage.Wait(4.9f);
  EXPECT_TRUE(isShown());
  // That makes 5.5 seconds since the drag, past the five for which the button shows.
  stage.Wait(0.6f);
  EXPECT_FALSE(isShown());

  ScrollTo(-600);
  stage.Drag("Strip", {400, 0});
  EXPECT_TRUE(isShown());
  stage.Wait(1.5f);
  EXPECT_FALSE(isShown()) << "the strip has reached its start";
}

TEST_F(GameTilesViewTest, FollowsTheSizeOfTheScreen) {
  AddUngrouped(10);
  OpenAndListen();
  // The scale is the smaller of 1500 / 1920 and 540 / 1080, which is 0.5, so the viewport becomes
  // 3000 units wide. G5 at 2945 is within 3100, and G6 at 3510 is not.
  stage.Screen().Resize(1500, 540);
  stage.Step(3);
  EXPECT_EQ(stage.Find("Picture").Get<Graphic>()->MainTexture()->Width(), 1500);
  EXPECT_EQ(Shown(), "G0 G1 G2 G3 G4 G5");
  // Pixel 1300 is unit 2600, which lies in G4, from 2380 to 2945.
  stage.TapAt({1300, 270});
  EXPECT_EQ(events, "maximized4 ");
}

TEST_F(GameTilesViewTest, ClosingLeavesNothingBehindEvenIfAGroupArrivesLater) {
  strip->GroupsLoaded.emplace();
  strip->AddCrmTile("offers", 5);
  strip->AddGames(10);
  Open();
  stage.Tap("G0", "bgButton");
  strip->Close();
  // The wait for the group ends only after the view is destroyed. What resumes then must create no
  // header and take no art.
  strip->GroupsLoaded->TrySetResult();
  stage.Wait(1);
  EXPECT_THAT(strip->ArtReferences, IsEmpty());
  EXPECT_EQ(stage.Engine().GetScene().Roots().size(), 1u);
  EXPECT_EQ(stage.Canvas().ChildCount(), 0);
}

}  // namespace
}  // namespace qs::lobby
