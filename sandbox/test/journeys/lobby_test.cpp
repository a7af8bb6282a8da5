/*
 * Checks the lobby's strip of game tiles through taps, drags and changes to the lobby's models,
 * and looks afterwards at positions, art, logs and scene objects. The strip has tile views only
 * around the place it shows, so its art comes and goes with scrolling, and a tile has to be near
 * before a test can find it. PlayOneSpin() makes the round trip from the lobby to a game and back.
 * Several journeys repeat such trips or restart at awkward moments and compare the scene or the
 * memory with an earlier count.
 */
#include <cmath>
#include <functional>
#include <map>
#include <set>

#include "api/init/game_update_request.h"
#include "api/init/records.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/network/meridial_service.h"
#include "client/features/lobby/game_tiles_asset_loader.h"
#include "client/features/lobby/lobby_model.h"
#include "client/features/lobby/tiles/expanded_game_tile_view.h"
#include "client/features/lobby/tiles/game_tile_view.h"
#include "client/gui/views/view_definitions.h"
#include "engine/graphics/cameras.h"
#include "engine/input/input_system.h"
#include "engine/scene/scene.h"
#include "engine/testing/allocated_bytes.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/net/scripted_push_server.h"
#include "engine/ui/scroll_view.h"
#include "sandbox/backend/asset_bundles.h"
#include "sandbox/backend/crm.h"
#include "sandbox/backend/games.h"
#include "sandbox/backend/missions.h"
#include "sandbox/backend/spin_to_win.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using app::UIState;
using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;

class LobbyJourney : public Journey {
 protected:
  // Ids count from 1 in the order of AllGames(), so game 17 is at index 16.
  static const Game& GameOf(int id) { return AllGames().at(id - 1); }
  static int IdOf(const std::string& name) { return std::ranges::find(AllGames(), name, &Game::Name)->Id; }

  lobby::ILobbyModel& Lobby() { return _stage.Get<lobby::ILobbyModel>(); }
  app::IUIStateModel& States() { return _stage.Get<app::IUIStateModel>(); }
  ScrollView& Strip() { return *_stage.Find("GameTilesContainer/Strip").Get<ScrollView>(); }
  float StripX() { return Strip().Content->AnchoredPosition().X; }
  // From the middle of the screen, in whole units because the strip's width is a fraction.
  float OffsetOf(int gameId) {
    const RectTransform& tile = _stage.Find({Strip(), GameOf(gameId).Name}).Rect();
    // 0 means that the tile is centred. With the strip at -1000, a tile 300 wide at 1450 and a
    // screen 1200 wide: -1000 + 1450 + 150 - 600 = 0.
    return std::round(StripX() + tile.AnchoredPosition().X + tile.Size().X / 2 - Strip().Rect().Size().X / 2);
  }
  bool HoldsArtOf(int gameId) {
    // Art is held under the internal name, while the tile's object bears the plain one.
    return _stage.Get<lobby::IGameTilesAssetLoader>().HasReferences(GameOf(gameId).InternalName());
  }
  int ExpandedGame() {
    const auto& tile = _stage.Find("ExpandedGameTileView").Get<lobby::ExpandedGameTileView>()->GameTile();
    // 0 stands for no open tile, which is free because ids start at 1.
    return tile ? tile->GameTileSettings()->GameId : 0;
  }
  std::size_t CountLogged(const std::string& words) { return _stage.Logged(words).size(); }

  std::set<int> GamesWithArt() {
    std::set<int> games;
    for (const Game& each : AllGames()) {
      if (HoldsArtOf(each.Id)) games.insert(each.Id);
    }
    return games;
  }
  // Each tile shows the picture of its own game, and no other game's art is held.
  void ExpectArtOfShownTilesOnly() {
    std::set<int> shown;
    for (const auto* each : Strip().Owner().GetAllInChildren<lobby::GameTileView>()) {
      shown.insert(IdOf(each->Name()));
      const auto picture = each->BackgroundImage->GetTexture();
      // ASSERT ends only this helper, not the journey that calls it, and keeps the next line from
      // reading a missing picture.
      ASSERT_TRUE(picture && !picture->IsDestroyed()) << each->Name();
      EXPECT_EQ(picture->Name, GameOf(IdOf(each->Name())).InternalName() + "_bkd_s");
    }
    // Without this, an empty strip that holds no art would pass the comparison below.
    EXPECT_THAT(shown, testing::Not(IsEmpty()));
    EXPECT_EQ(GamesWithArt(), shown);
  }
  // Includes the inactive ones.
  std::map<std::string, int> CountObjectsByName() {
    std::map<std::string, int> counts;
    // A lambda has no name for itself, so it receives itself as an argument. The return type has
    // to be written because the call inside comes before it could be deduced.
    const auto count = [&](const auto& self, const auto& objects) -> void {
      for (const auto& each : objects) {
        ++counts[each->Name()];
        self(self, each->Children());
      }
    };
    count(count, _stage.Engine().GetScene().Roots());
    return counts;
  }

  // From the lobby and back to it, by taps alone.
  void PlayOneSpin(int gameId) {
    OpenGameByTaps(gameId);
    _stage.WaitForView(*ViewDefinitions::Game);
    // Inside a game, the strip must have given up everything: no art, and no tile view, not even
    // an inactive one.
    EXPECT_THAT(GamesWithArt(), IsEmpty());
    EXPECT_THAT(_stage.Engine().GetScene().FindAll<lobby::GameTileView>(Search::All), IsEmpty());

    _stage.Wait(1);
    Tap(GameOf(gameId).IsNative() ? "TolvarNativeView/Spin" : "SpinButton");
    // Waits for the start and then for the end. With the second wait alone, the state before the
    // spin would already count as its end.
    _stage.WaitUntil([&] { return States().GetActiveStatus(UIState::Spinning); });
    _stage.WaitUntil([&] { return !States().GetActiveStatus(UIState::Spinning); });
    TapHomeInGame();
    ReachLobby();
  }
};

// They hang over the edge of their buttons.
TEST_F(LobbyJourney, BadgesTakeTapsForTheirButtons) {
  StartToLobby();
  for (const char* each :
       {"InboxButton/Badge", "DailyWheel/Entry/Open/Diamonds", "LiveOpsEventButton[0]/Body/Waiting"}) {
    // The reason comes as text and is empty if the tap would get through, so a failure prints what
    // was in the way.
    EXPECT_EQ(_stage.WhyNotTap(each), "");
  }
}

TEST_F(LobbyJourney, ShowsEveryGameAndEachGroupBehindItsTiles) {
  StartToLobby();
  std::map<float, int> gamesByPlace;
  // 1/32 is exact as a float, so the 33 steps from 0 to 1 reach the very end of the strip.
  for (float place = 0; place <= 1; place += 1.0f / 32) {
    Strip().SetNormalizedPosition(Axis::Horizontal, place);
    _stage.Step();
    for (const auto* each : Strip().Owner().GetAllInChildren<lobby::GameTileView>()) {
      // Keyed by place, so a tile that is seen at several steps counts once and the ids come out
      // from left to right.
      gamesByPlace[each->Rect().AnchoredPosition().X] = IdOf(each->Name());
    }
  }
  EXPECT_EQ(gamesByPlace.size(), 59u) << "one game is hidden";

  std::map<std::string, std::vector<int>> groups;
  for (const auto& header : Strip().Content->Owner().Children()) {
    if (!header->Name().starts_with("GroupHeader")) continue;
    for (const auto& [x, gameId] : gamesByPlace) {
      const float inside = x - header->Rect().AnchoredPosition().X;
      // A tile belongs to the header whose width covers its left edge. The left end counts and the
      // right one does not, so a tile at the border of two headers falls to one group only.
      if (inside >= 0 && inside < header->Rect().Size().X) groups[_stage.TextOf(*header)].push_back(gameId);
    }
  }
  using testing::Pair;
  EXPECT_THAT(
      groups,
      ElementsAre(Pair("Classics", ElementsAre(30, 31, 32, 33, 34)), Pair("Great to start", ElementsAre(1, 2, 3)),
                  Pair("Jackpots", ElementsAre(5, 6, 7, 8)), Pair("New games", ElementsAre(11, 12, 4))));
  EXPECT_EQ(CountLogged("grouping_pulled_fallback_games"), 1u);
}

// The offer lays the strip out again, for the groups that the game update has replaced.
TEST_F(LobbyJourney, ShowsAHeaderThatArrivesAfterAGameUpdateAndAnOffer) {
  GetBackend().Intercept([](const SentRequest& request, const auto& serve) {
    ScriptedAnswer answer = serve();
    // Holds back only the grouping, by 15 seconds, so the update and the offer come first. The
    // wait of 30 at the end leaves room for it.
    if (request.Path.find("/contentgrouping/Android/") != std::string::npos) answer.Seconds += 15;
    return answer;
  });
  Start();
  _stage.WaitForLobby();
  Await(_stage.Get<network::IMeridialService>().GameUpdateCall({.GameCategories = true}, {}));
  AnnounceFile("pushes/crm_tile_gift.json");
  _stage.WaitUntil([&] { return CanTap("CrmTileView/Images"); });
  EXPECT_FALSE(_stage.Shows("Great to start"));
  WaitForWords("Great to start", 30);
}

TEST_F(LobbyJourney, FollowsADragGlidesSpringsBackAndGoesToItsBeginning) {
  StartToLobby();
  _stage.Drag(Strip(), {-800, 0});
  const float released = StripX();
  EXPECT_NEAR(released, -800, 120);
  _stage.Wait(5);
  EXPECT_LT(StripX(), released - 800);
  EXPECT_EQ(Strip().Velocity.X, 0);
  EXPECT_EQ(ExpandedGame(), 0) << "a drag is not a tap";

  _stage.Drag(Strip(), {100, 0});
  Tap("GoToBeginningButton");
  _stage.Wait(0.5f);
  EXPECT_EQ(StripX(), 0);
  EXPECT_FALSE(_stage.CanTap("GoToBeginningButton"));

  _stage.Drag(Strip(), {600, 0});
  // Pulled 600 beyond its beginning, the strip gives way by only a part of that, and then springs
  // back.
  EXPECT_GT(StripX(), 100);
  EXPECT_LT(StripX(), 500);
  _stage.Wait(2);
  EXPECT_NEAR(StripX(), 0, 0.5f);
}

TEST_F(LobbyJourney, LoadsArtAsTilesComeNearAndReleasesItAsTheyLeave) {
  StartToLobby();
  const auto pictureOf = [&](int gameId) {
    return _stage.Find({Strip(), GameOf(gameId).Name}).Get<lobby::GameTileView>()->BackgroundImage->GetTexture();
  };
  const auto downloadsOf = [&](int gameId) {
    return GetFeature<AssetBundles>().Requests("gametiles", "gametile_" + GameOf(gameId).InternalName());
  };
  // Kept so that the old picture can still be asked after the strip has let go of it.
  const auto first = pictureOf(1);
  ASSERT_NE(first, nullptr);
  EXPECT_EQ(downloadsOf(60), 0);

  Strip().SetNormalizedPosition(Axis::Horizontal, 1);
  _stage.Step();
  EXPECT_TRUE(first->IsDestroyed());
  EXPECT_FALSE(HoldsArtOf(1));
  _stage.WaitUntil([&] { return pictureOf(60) != nullptr; });
  // The jump to the end passes game 30 without loading it.
  EXPECT_EQ(downloadsOf(30), 0);

  Strip().SetNormalizedPosition(Axis::Horizontal, 0);
  _stage.Step();
  _stage.WaitUntil([&] { return pictureOf(1) != nullptr; });
  EXPECT_FALSE(pictureOf(1)->IsDestroyed());
  // Still 1 after the art was released and shown again, so the bundle did not have to be requested
  // twice.
  EXPECT_EQ(downloadsOf(1), 1);
  EXPECT_FALSE(HoldsArtOf(60));
}

TEST_F(LobbyJourney, ATapExpandsATileAndItsPlayButtonLoadsTheGame) {
  StartToLobby();
  ExpandTile(2);
  EXPECT_EQ(ExpandedGame(), 2);
  EXPECT_TRUE(Lobby().IsInMaximisedState().Value());
  EXPECT_TRUE(States().GetActiveStatus(UIState::LobbyMaximised));
  EXPECT_EQ(CountLogged("cabinet_clicked"), 1u);
  _stage.PressBack();
  _stage.Wait(1);
  EXPECT_EQ(ExpandedGame(), 0);
  EXPECT_FALSE(Lobby().IsInMaximisedState().Value());

  OpenGameByTaps(17);
  _stage.WaitUntil([&] { return CountRequests("POST /games/load/117") == 1; });
  EXPECT_FALSE(States().GetActiveStatus(UIState::LobbyMaximised));
  EXPECT_FALSE(HoldsArtOf(16));

  SoftRestart();
  EXPECT_EQ(OffsetOf(17), 0) << "the last played game";
  EXPECT_FALSE(HoldsArtOf(1));
  EXPECT_EQ(_stage.Engine().Get<Cameras>().InOrder().size(), 1u);
}

TEST_F(LobbyJourney, PlaysTwoGamesByTapsAndReturnsToTheTileOfEach) {
  StartToLobby();
  std::size_t spins = 0;
  for (const int gameId : {17, 28}) {  // the second turns the screen upright
    SCOPED_TRACE(GameOf(gameId).Name);
    const std::int64_t coins = ClientCoins();
    PlayOneSpin(gameId);
    EXPECT_EQ(CountRequests("POST /games/load/" + std::to_string(GameOf(gameId).SetGameId())), 1u);
    // The count runs over both games, so the second one must add exactly one request.
    EXPECT_EQ(CountRequests("POST {host}/script_games/process_spin"), ++spins);
    EXPECT_NE(ClientCoins(), coins);
    EXPECT_EQ(ClientCoins(), GetPlayer().Balance("coins"));
    EXPECT_EQ(OffsetOf(gameId), 0);
    EXPECT_EQ(ExpandedGame(), 0);
    ExpectArtOfShownTilesOnly();
  }
}

TEST_F(LobbyJourney, JackpotBarsTickOnTheTiles) {
  const auto expectTicking = [&] {
    _stage.Wait(12);  // until the second values have arrived
    for (const int gameId : {1, 2}) {
      std::set<std::string> values;
      for (int frame = 0; frame < 10; ++frame) {
        _stage.Step();
        values.insert(_stage.TextOf({Strip(), GameOf(gameId).Name}, "Ticker0"));
      }
      // Ten frames must give ten different texts, so a bar that skips a frame or stands still
      // fails.
      EXPECT_EQ(values.size(), 10u) << "game " << gameId;
    }
  };
  StartToLobby();
  expectTicking();

  for (const float place : {0.1f, 0.3f, 0.0f}) {  // other tiles use the views and the bars meanwhile
    Strip().SetNormalizedPosition(Axis::Horizontal, place);
    _stage.Wait(2);
  }
  expectTicking();

  PlayOneSpin(2);
  expectTicking();
  SoftRestart();
  expectTicking();
}

TEST_F(LobbyJourney, LateArtNeverLandsOnAnotherGamesTile) {
  StartToLobby();
  for (int frames = 1; frames <= 8; ++frames) {
    // Leaves each place after 1 to 8 frames, for example 0.3 after three, so that art can still be
    // loading when its view moves on to another game. The wait then lets the late art arrive
    // before the check.
    for (const float place : {0.1f * static_cast<float>(frames), 1.0f}) {
      Strip().SetNormalizedPosition(Axis::Horizontal, place);
      _stage.Step(frames);
    }
    _stage.Wait(2);
    ExpectArtOfShownTilesOnly();
  }
}

TEST_F(LobbyJourney, ASoftRestartLeavesNothingOfTheStripBehind) {
  StartToLobby();
  const auto objects = CountObjectsByName();
  // Each entry brings the strip into a state in which something is still under way or held, and
  // the loop restarts two frames later. They run on one client in turn, so leftovers of one could
  // also show in the next.
  const std::pair<const char*, std::function<void()>> moments[] = {
      {"art loads", [&] { Strip().SetNormalizedPosition(Axis::Horizontal, 0.5f); }},
      {"the strip glides", [&] { _stage.Drag(Strip(), {-800, 0}); }},
      {"the strip moves to a game", [&] { Lobby().RequestedGameId().Set(60); }},
      {"a tile is open", [&] { ExpandTile(2); }},
      {"a tile closes",
       [&] {
         ExpandTile(2);
         _stage.PressBack();
       }},
      {"the strip is covered", [&] { States().UpdateState(UIState::CharmsHub, true); }}};
  for (const auto& [moment, reach] : moments) {
    SCOPED_TRACE(std::string("while ") + moment);
    reach();
    _stage.Step(2);
    // A bare restart and one frame show the state right after the teardown, before the strip loads
    // anything for the new lobby. SoftRestart() would already be past that moment.
    _stage.Restart();
    _stage.Step();
    EXPECT_THAT(GamesWithArt(), IsEmpty());
    ReachLobby();
    EXPECT_EQ(CountObjectsByName(), objects);
    EXPECT_FALSE(Lobby().IsInMaximisedState().Value());
    ExpectArtOfShownTilesOnly();
    EXPECT_EQ(_stage.WhyNotTap({Strip(), GameOf(1).Name + "/bgButton"}), "");
  }

  ExpandTile(31);  // its art was loading at the first restart
  ExpectArtOfShownTilesOnly();
}

TEST_F(LobbyJourney, IsTheSameAfterTwelveGamesAsAfterFour) {
  _stage.Config["debugConsoleEnabled"] = "false";  // it keeps the last messages, which differ in length
  StartToLobby();
  // Complete the games' missions, because each round would change them.
  for (const Missions::Deed& each : std::initializer_list<Missions::Deed>{
           {"total_spins", 20}, {"win_amount", 500'000}, {"total_big_wins", 2}, {"bet_amount", 200'000}}) {
    GetFeature<Missions>().Advance({each}, 2);
  }
  // The third spin then wins the first orb, whose flight loads what the later ones use again.
  for (int i = 0; i < 3; ++i) GetFeature<SpinToWin>().CountRound(10'000);
  std::map<std::string, int> objects;
  std::vector<std::size_t> bytes;
  // Reserved ahead, so that storing a measurement does not itself allocate between two
  // measurements.
  bytes.reserve(6);
  for (int round = 1; round <= 6; ++round) {
    for (const int gameId : {2, 4}) PlayOneSpin(gameId);
    // After round 2 four games have been played, after round 6 twelve. The map is filled before
    // this round's measurement, so its own memory is in both figures that are compared.
    if (round == 2) objects = CountObjectsByName();
    // Clear what the stage has recorded, so that only the client's memory is measured.
    _stage.Backend().TakeSent();
    _stage.PushServer().ForgetTexts();
    _stage.Platform().Log->Clear();
    bytes.push_back(AllocatedBytes());
  }
  ExpectArtOfShownTilesOnly();
  EXPECT_EQ(CountObjectsByName(), objects);
  // The catalog, which the client loads again now and then, leaves up to 9 KB of difference.
  EXPECT_LE(bytes[5], bytes[1] + 16'384) << testing::PrintToString(bytes);
}

TEST_F(LobbyJourney, TheBackKeyClosesTheTileBeforeItOffersToQuit) {
  GetBackend().AddTo("/init", [](const Request&) {
    const JsonObject flag{{"name", "feature_app_quit"}, {"value", "enabled"}};
    return JsonObject{{"settings", JsonObject{{"feature_flags", JsonArray{flag}}}}};
  });
  StartToLobby();
  ExpandTile(2);
  // The first press only closes the tile. The question may come with the second, when nothing else
  // is open.
  for (const bool asks : {false, true}) {
    _stage.PressBack();
    _stage.Wait(1);
    EXPECT_EQ(ExpandedGame(), 0);
    EXPECT_EQ(_stage.Shows("Leaving already?"), asks);
  }
}

TEST_F(LobbyJourney, ADoubleTapOpensAMenuAndTheBackKeyClosesIt) {
  const auto tryMenu = [this](const char* button, const char* content) {
    SCOPED_TRACE(button);
    // Chosen before the menu opens, since it is the screen that the back key must leave open when
    // it closes the menu.
    const auto& screen = IsInLobby() ? *views::ViewDefinitions::Lobby : *views::ViewDefinitions::Game;
    DoubleTap(button);
    _stage.Wait(1);
    EXPECT_TRUE(CanTap(content));
    _stage.PressBack();
    _stage.Wait(1);
    EXPECT_FALSE(CanTap(content));
    EXPECT_TRUE(_stage.IsOpen(screen));
  };
  StartToLobby();
  for (const char* each : {"catalog", "product"}) AnnounceFile(std::string("pushes/crm_banner_") + each + ".json");
  WaitForWords("Special offer");  // the menu opens once by itself
  _stage.WaitUntil([&] { return !_stage.Shows("Special offer"); });
  tryMenu("DealsMenuButton/Button", "Window/Offers/DealsMenuItem[0]");
  tryMenu("ExpandButton", "CrashGameButton");

  constexpr int kPortraitGame = 8;
  OpenGameByTaps(kPortraitGame);
  _stage.WaitForView(*views::ViewDefinitions::Game);
  _stage.Wait(2);
  _stage.TapAt({5, 5});  // folds the events
  _stage.Wait(1);
  tryMenu("Fold/More", "LiveOpsEventButton[0]/Body");
  tryMenu("CharmsInGameWidget/Empty", "QuickPanel/Activate");
}

// The tile is still growing at the second tap, and a tap beside it closes it. That can happen near its edges.
TEST_F(LobbyJourney, ADoubleTapOpensAGamesTileWhereverItIs) {
  StartToLobby();
  auto& strip = *_stage.Find("GameTilesContainer/Strip").Get<ScrollView>();
  _stage.Engine().Get<InputSystem>().AllowSecondTaps(false);
  for (const float x : {400.0f, 410.0f, 420.0f, 1500.0f, 1510.0f, 1520.0f}) {
    strip.SetNormalizedPosition(Axis::Horizontal, 0.2f);
    // The taps go to fixed places on the screen, so the strip has to stand still at the same spot
    // in each pass.
    strip.StopMovement();
    _stage.Wait(1);
    _stage.TapAt({x, 492});
    _stage.Wait(0.1f);
    _stage.TapAt({x, 492});
    _stage.Wait(2);
    EXPECT_TRUE(CanTap("ExpandedGameTileView/playButton")) << "tapped at " << x;
    _stage.PressBack();
    _stage.Wait(1.5f);
  }
}

TEST_F(LobbyJourney, FindsARequestedGameOnceNothingCoversTheLobby) {
  Start();
  // Requested before the lobby is there, so the request has to wait until the way is clear.
  Lobby().RequestedGameId().Set(40);
  ReachLobby();
  EXPECT_EQ(ExpandedGame(), 40);
  EXPECT_EQ(OffsetOf(40), 0);

  States().UpdateState(UIState::CharmsHub, true);  // a full-screen view
  EXPECT_EQ(ExpandedGame(), 0);
  EXPECT_THAT(_stage.Engine().Get<Cameras>().InOrder(), IsEmpty());
  // The request waits while the lobby is covered: no tile opens yet, but it does once the view has
  // gone.
  Lobby().RequestedGameId().Set(9);
  _stage.Wait(1);
  EXPECT_EQ(ExpandedGame(), 0);

  States().UpdateState(UIState::CharmsHub, false);
  EXPECT_TRUE(States().GetActiveStatus(UIState::ShowingInvisibleInputBlocker));
  _stage.Wait(1);
  EXPECT_FALSE(States().GetActiveStatus(UIState::ShowingInvisibleInputBlocker));
  EXPECT_EQ(ExpandedGame(), 9);
  EXPECT_EQ(OffsetOf(9), 0);
  // A request is used up when it is met, so a later return to the lobby does not jump again.
  EXPECT_EQ(Lobby().RequestedGameId().Value(), std::nullopt);

  const std::size_t selections = CountLogged("cabinet_clicked");
  Lobby().RequestedGameId().Set(20);
  _stage.Wait(1);
  EXPECT_EQ(ExpandedGame(), 20);
  EXPECT_EQ(CountLogged("cabinet_clicked"), selections) << "a tile was open already";

  _stage.Tap("ExpandedGameTileView/playButton");
  _stage.WaitForView(*ViewDefinitions::Game);
  Lobby().RequestedGameId().Set(30);  // leaves the game
  ReachLobby();
  EXPECT_EQ(ExpandedGame(), 30);
  EXPECT_EQ(OffsetOf(30), 0);
}

TEST_F(LobbyJourney, ShowsTheCrmTileWhileItHasOffers) {
  constexpr const char* kTile = "CrmTileView/Images";
  const auto offer = [this](const char* id) {
    Announce(Merged(GetBackend().File("pushes/crm_tile_gift.json"), JsonObject{{"offer_id", id}}).Members());
  };
  // Looks at the newest report only, and back() needs at least one, so ask only about offers that
  // the tile has shown.
  const auto isClicked = [this](const char* id) { return GetFeature<Crms>().ReportsOn(id).back() == "tile_clicked"; };
  StartToLobby();
  const float alone = OffsetOf(1);

  offer("spring");
  // The new tile stands before the games and moves them 565 to the right.
  EXPECT_EQ(OffsetOf(1), alone + 565);
  offer("summer");
  EXPECT_EQ(CountLogged("grouping_pulled_fallback_games"), 2u) << "only the first offer needs a new layout";
  _stage.Wait(6);  // the tile moves on by itself
  Tap(kTile);
  _stage.WaitUntil([&] { return IsInLobby(); });
  // The tile has moved on from spring to summer, and a click uses up only the offer in view.
  EXPECT_TRUE(isClicked("summer"));

  offer("autumn");
  _stage.Drag(kTile, {-150, 0});
  _stage.Wait(1);
  // Counts the drag alone, although the tile has also moved on by itself.
  EXPECT_EQ(CountLogged("crm_tile_change"), 1u);
  Tap(kTile);
  _stage.WaitUntil([&] { return IsInLobby(); });
  EXPECT_TRUE(isClicked("autumn"));
  EXPECT_FALSE(isClicked("spring"));

  Tap(kTile);
  // Spring is the last offer, so its click takes the tile away and the strip closes the gap.
  _stage.WaitUntil([&] { return !CanTap(kTile) && IsInLobby(); });
  _stage.Wait(1);  // until the strip has moved back to its start
  EXPECT_NEAR(OffsetOf(1), alone, 1);
}

}  // namespace
}  // namespace qs::sandbox
