/*
 * Plays rounds in a landscape and a portrait game and leaves them in many ways: by the home
 * button, in mid-spin, after a reload, an error or a restart. The fixture starts the client to the
 * lobby, opens games through the loader or by taps, and compares the coins that the client shows
 * with those of the backend. The backend settles a round as soon as the spin is requested, while
 * the client shows the win later, so the tests watch that nothing is lost or counted twice in
 * between. Tests of a disturbance end with another game that must still play.
 */
#include "client/core/app/ui_state_model.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/lobby/lobby_model.h"
#include "client/features/slots/current_game_session.h"
#include "client/features/slots/slot_game_debug_model.h"
#include "client/features/slots/slot_game_loader.h"
#include "client/features/slots/unified_player.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/views/view_definitions.h"
#include "engine/input/virtual_screen.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_files.h"
#include "engine/ui/canvas_group.h"
#include "sandbox/backend/games.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

class SlotSessionJourney : public Journey {
 protected:
  static constexpr const char* kSpinRoute = "POST {host}/script_games/process_spin";
  static constexpr int kLandscapeGame = 1;  // has the top-tier jackpot
  static constexpr int kPortraitGame = 4;

  SlotSessionJourney() { StartToLobby(); }

  slots::ISlotGameLoader& Loader() { return _stage.Get<slots::ISlotGameLoader>(); }
  const std::string& SessionId() { return _stage.Get<slots::ICurrentGameSession>().GameSessionId(); }
  bool IsSpinning() { return _stage.Get<app::IUIStateModel>().GetActiveStatus(app::UIState::Spinning); }
  std::int64_t ShownCoins() { return _stage.Get<wallet::ICoinWalletModel>().DisplayBalance().Value(); }
  std::int64_t Orbs() { return _stage.Get<wallet::IUncollectedOrbWalletModel>().ServerBalance().Value(); }

  void OpenGame(int gameId) {
    Loader().OpenGame(gameId);
    _stage.WaitForView(*ViewDefinitions::GamePreloader);
    _stage.WaitForView(*ViewDefinitions::Game);
    EXPECT_FALSE(_stage.Get<app::IUIStateModel>().GetActiveStatus(app::UIState::Error));
    // Game ids start at 1 and the list at 0, so game 4 is at index 3. The screen has to be upright
    // exactly when the game is a portrait one.
    EXPECT_EQ(_stage.Screen().Width() < _stage.Screen().Height(), AllGames().at(gameId - 1).IsPortrait());
    _stage.Wait(1);
  }
  void StartSpin() {
    Tap("SpinButton");
    // Returns only once the client is spinning. Otherwise the wait in FinishSpin could succeed
    // before the round has begun.
    _stage.WaitUntil([&] { return IsSpinning(); });
  }
  void FinishSpin() {
    _stage.WaitUntil([&] { return !IsSpinning(); });
    _stage.Wait(2);
  }
  // Checks that nothing of the game is left behind: no spin goes on, the root layer is the lobby,
  // the screen is in landscape again and the shown coins match the backend's.
  void ExpectLobby() {
    ReachLobby();
    EXPECT_FALSE(IsSpinning());
    EXPECT_EQ(_stage.Get<app::IUIStateModel>().GetLocationOfLayer(app::UILayer::Root), app::UIState::Lobby);
    EXPECT_GT(_stage.Screen().Width(), _stage.Screen().Height());
    EXPECT_EQ(ShownCoins(), GetPlayer().Balance("coins"));
  }
  void GoHome() {
    TapHomeInGame();
    ExpectLobby();
  }
  // Proves that the trouble before has left the client usable. One tap must send exactly one spin
  // request, so a leftover session that spins along would be noticed.
  void ExpectNextGamePlays() {
    OpenGame(kPortraitGame);
    const std::size_t spins = CountRequests(kSpinRoute);
    StartSpin();
    FinishSpin();
    EXPECT_EQ(CountRequests(kSpinRoute), spins + 1);
    EXPECT_EQ(ShownCoins(), GetPlayer().Balance("coins"));
    GoHome();
  }
};

TEST_F(SlotSessionJourney, PlaysAGameInEachOrientation) {
  OpenGameByTaps(kLandscapeGame);
  WaitForWords("Any row wins");
  WaitForWords("Tip: ");
  WaitForWords("20%");
  _stage.WaitForView(*ViewDefinitions::Game);
  EXPECT_EQ(_stage.TextOf("BetValue"), "10,000");
  const std::string jackpot = _stage.TextOf("JackpotValue");

  _stage.Wait(2);
  const CanvasGroup& tooltip = *_stage.Find("BetUpTooltip").Get<CanvasGroup>();
  EXPECT_EQ(tooltip.Alpha(), 0);
  Tap("IncreaseBetButton");
  StartSpin();
  _stage.Wait(1);
  EXPECT_EQ(tooltip.Alpha(), 1);
  // The backend has booked the win already. The client shows the balance less the bet, 2,475,000,
  // and adds the 75,000 of the win when the reels stop, which makes the same 2,550,000.
  EXPECT_EQ(GetPlayer().Balance("coins"), 2'550'000);
  EXPECT_EQ(_stage.TextOf("MoneyBalanceText"), "2,475,000") << "the win shows when the reels stop";
  FinishSpin();
  EXPECT_EQ(_stage.TextOf("WinValue"), "75,000");
  EXPECT_EQ(_stage.TextOf("MoneyBalanceText"), "2,550,000");
  EXPECT_NE(_stage.TextOf("JackpotValue"), jackpot);
  GoHome();
  EXPECT_EQ(CountRequests("GET /games"), 2u);

  OpenGame(kPortraitGame);
  EXPECT_FALSE(_stage.Shows("Jackpot"));
  // The two values are counted from opposite edges of the screen, hence the subtraction from its
  // height. A difference of one unit is allowed for rounding.
  EXPECT_NEAR(_stage.Find("TopBarContainer/Bar").Rect().WorldCorners()[0].Y,
              _stage.Screen().Height() - _stage.Get<slots::IUnifiedPlayer>().RenderRect().Y, 1)
      << "the top bar moves down to the game";
  Tap("MaxBetButton");
  WaitForWords("A high bet");
  Tap("_okButton");
  StartSpin();
  FinishSpin();
  EXPECT_EQ(_stage.TextOf("MoneyBalanceText"), "2,500,000");
  _stage.PressBack();
  ExpectLobby();
}

TEST_F(SlotSessionJourney, LeavesInMidSpin) {
  for (const int gameId : {kLandscapeGame, kPortraitGame}) {
    OpenGame(gameId);
    StartSpin();
    GoHome();
  }
  // A round that the player leaves still counts in full, so this balance contains the results of
  // both.
  EXPECT_EQ(ShownCoins(), 2'510'000);

  OpenGame(kLandscapeGame);
  StartSpin();  // the application quits during this round
}

// The lobby asked for it, or the client on its return from the background.
TEST_F(SlotSessionJourney, CountsAWinOnceIfTheBalanceArrivesDuringTheSpin) {
  double delay = 0;  // of the next balance
  // Holds back one balance only: the exchange takes the delay and leaves zero for the requests
  // after it. The lambda refers to the local variable, so each pass of the loop can set a new
  // delay.
  GetBackend().Intercept([&delay](const SentRequest& request, const auto& serve) {
    ScriptedAnswer answer = serve();
    if (request.Path.ends_with("/game_updates")) answer.Seconds += std::exchange(delay, 0);
    return answer;
  });
  for (const bool comesFromLobby : {true, false}) {
    SCOPED_TRACE(comesFromLobby);
    OpenGame(kLandscapeGame);
    // The balance asked for by the lobby has to stay under way while the game loads again, so it
    // needs the longer delay. After the background the spin follows at once, and 1.5 seconds are
    // enough.
    delay = comesFromLobby ? 7 : 1.5;
    if (comesFromLobby) {
      TapHomeInGame();
      _stage.WaitForLobby();
      OpenGame(kLandscapeGame);
    } else {
      StayInBackground(30);
    }
    // Zero means that the delayed request has been made before the spin. Without this check the
    // test could pass although no balance arrived during the round.
    EXPECT_EQ(delay, 0);
    StartSpin();
    FinishSpin();
    EXPECT_EQ(ShownCoins(), GetPlayer().Balance("coins"));
    GoHome();
  }
}

TEST_F(SlotSessionJourney, LeavesOnceIfAskedTwice) {
  OpenGame(kLandscapeGame);
  Loader().ExitGame();
  // The second call comes while the first is still leaving the game.
  Loader().ExitGame();
  ExpectLobby();
}

TEST_F(SlotSessionJourney, OpensTheNextGameAfterAReload) {
  OpenGame(kLandscapeGame);
  StartSpin();
  Loader().ReloadGame();
  // The old game is still open when the reload begins. Waiting for the preloader first keeps the
  // next line from accepting the old view.
  _stage.WaitForView(*ViewDefinitions::GamePreloader);
  _stage.WaitForView(*ViewDefinitions::Game);
  EXPECT_EQ(SessionId(), "session-2");
  EXPECT_FALSE(IsSpinning());
  GoHome();
  ExpectNextGamePlays();
}

TEST_F(SlotSessionJourney, OpensTheNextGameAfterTooLittleStorage) {
  // Has to be set before the game opens, because the space is checked when its artwork is to be
  // downloaded.
  _stage.Platform().Files->FixedSpace = DiskSpace{.Total = 1'000'000'000, .Free = 99'000'000, .Usable = 99'000'000};
  Loader().OpenGame(kPortraitGame);
  _stage.ExpectError("Not enough space to download asset bundle");  // for the artwork of the loading screen
  WaitForWords("Your device has no room left");
  Tap("Popup_Error/_button");
  ExpectLobby();
  _stage.Platform().Files->FixedSpace.reset();
  ExpectNextGamePlays();
}

TEST_F(SlotSessionJourney, OpensTheNextGameAfterAFailedLoadOrSpin) {
  for (const char* route : {"POST /games/load/{id}", "GET /event_tiers", kSpinRoute}) {
    SCOPED_TRACE(route);
    FailOnce(route);
    Loader().OpenGame(kPortraitGame);
    // Compares pointers and not texts, which works because the list holds kSpinRoute itself. The
    // other two routes fail while the game loads, so there is no spin to start.
    if (route == kSpinRoute) StartSpin();
    WaitForWords("The game has a problem");
    Tap("Popup_Error/_button");
    ExpectLobby();
    ExpectNextGamePlays();
  }
}

TEST_F(SlotSessionJourney, OpensTheNextGameAfterARestartWhileLoadingOrSpinning) {
  Loader().OpenGame(3);
  WaitForWords("20%");
  SoftRestart();

  OpenGame(kPortraitGame);
  // The load that the restart cut off has used up the first session, so this game gets the second.
  EXPECT_EQ(SessionId(), "session-2");
  StartSpin();
  SoftRestart();
  ExpectLobby();
  ExpectNextGamePlays();
}

TEST_F(SlotSessionJourney, RunsTheGamesPopupHandlers) {
  OpenGame(kLandscapeGame);
  // Changes the player in the backend only. The client learns of the new level through the next
  // round, so the spin has to come before the tap on the highest bet.
  GetPlayer().Set("experience", JsonObject{{"xp", 250}, {"level", 4}});
  StartSpin();
  FinishSpin();
  Tap("MaxBetButton");
  WaitForWords("A high bet");
  EXPECT_EQ(_stage.TextOf("BetValue"), "250,000") << "the new level unlocks bets";
  Tap("_okButton");

  AnnounceFile("pushes/manual_bonus.json");
  StartSpin();
  // The gift arrives during the round, and even a stay in the background must not bring its popup
  // up before the round is over.
  StayInBackground(60);
  EXPECT_FALSE(_stage.Shows("A gift for you"));
  FinishSpin();
  WaitForWords("A gift for you");
  Tap("ClaimButton");
  _stage.Wait(5);
  ExpectBackendsBalance();

  // Asking for another game while one is open leads to the lobby here.
  _stage.Get<lobby::ILobbyModel>().RequestedGameId().Set(2);
  ExpectLobby();
}

TEST_F(SlotSessionJourney, ShowsTheDebugPanelOnlyWhenSwitchedOn) {
  for (const int gameId : {kLandscapeGame, kPortraitGame}) {
    OpenGame(gameId);
    EXPECT_FALSE(_stage.Shows("Playing: "));
    _stage.Get<slots::SlotGameDebugModel>().SetDebugPanelEnabled(true);
    _stage.Type("FeatureIdField", "3");
    Tap("TriggerFeatureButton");
    StartSpin();
    WaitForWords("Playing: True");
    // Switched off again before the next game opens, because the loop starts by checking that the
    // panel is hidden.
    _stage.Get<slots::SlotGameDebugModel>().SetDebugPanelEnabled(false);
    GoHome();
  }
}

TEST_F(SlotSessionJourney, FliesAWonOrbToTheTopBar) {
  const auto isFlying = [&] { return _stage.Get<effects::ICollectionAnimationModel>().HasActiveCollectionAnimation(); };
  const Json won = GetBackend().File("pushes/orb_won.json");
  const std::int64_t before = Orbs();
  OpenGame(kLandscapeGame);
  const std::size_t refreshes = CountRequests("POST /rewards/uncollected");

  GetBackend().Announce(won);
  _stage.WaitUntil(isFlying);
  // While the orb flies, the balance stays as it was. It grows by one on landing, with a single
  // further request for the uncollected rewards.
  EXPECT_EQ(Orbs(), before);
  _stage.Wait(5);
  EXPECT_EQ(Orbs(), before + 1);
  EXPECT_EQ(CountRequests("POST /rewards/uncollected"), refreshes + 1);

  GetBackend().Announce(won);
  _stage.WaitUntil(isFlying);
  TapHomeInGame();
  // Checks the balance as soon as the game has closed, before the lobby could correct it. The
  // first orb has landed and the second counts without landing, hence two.
  _stage.WaitUntil([&] { return !_stage.IsOpen(*ViewDefinitions::Game); });
  EXPECT_EQ(Orbs(), before + 2) << "an orb that is still flying counts at once";
  ExpectLobby();
}

}  // namespace
}  // namespace qs::sandbox
