/*
 * Tests the game loader from the lobby into a game and back, including the ways an opening can be
 * interrupted. A test scripts the provider, opens a game, and then fails, leaves, restarts or
 * resumes at a chosen point while the stage records the loader's calls and events. Many tests end
 * in ExpectNextGameOpens, which finds state left behind by the scenario before it. TakeCalls
 * empties the record, so its position in a test decides which calls a check sees.
 */
#include <fstream>
#include <functional>

#include "client/core/app/ui_state_model.h"
#include "client/core/device/testing/java_classes.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/lobby/lobby_model.h"
#include "client/features/native_slots/tolvar_assets_download_exception.h"
#include "client/features/slots/exit_game_command.h"
#include "client/features/slots/session/test/session_stage.h"
#include "client/features/slots/unified_player.h"
#include "client/gui/views/root_view_manager.h"
#include "engine/files/folders.h"
#include "engine/input/virtual_screen.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/test_clock.h"

namespace qs::slots {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using views::ViewDefinitions;
using L = ScriptedLoader;

constexpr const char* kGameProblem = "The game has a problem";
// This popup covers too little space before loading, a file error during loading and a reported
// storage error alike.
constexpr const char* kNoRoom = "Your device has no room left";

void SetUsableSpace(SessionStage& stage, std::int64_t bytes) {
  stage.Platform().Java->Answer(device::kDiskUtils, "getUsableSpace", bytes);
}

// Whatever happened before, the next game opens, and after leaving it nothing is left of either.
void ExpectNextGameOpens(SessionStage& stage) {
  // Replaces the script of the scenario, whose waiting or failing steps would otherwise run again
  // for this game.
  stage.Provider->Script = {L::CreatePlayer()};
  stage.TakeCalls();
  // Most scenarios use game 7, so a name left over from it would differ from "beta".
  stage.Loader().OpenGame(8);
  stage.WaitForGame();
  EXPECT_EQ(stage.Session().GameName(), "beta");
  // Exactly one: an earlier opening that comes back to life would add a second.
  EXPECT_EQ(std::ranges::count(stage.TakeCalls(), "shown"), 1);
  stage.Loader().ExitGame();
  stage.WaitForLobby();
  stage.Wait(2);
  EXPECT_THAT(stage.Art->References, IsEmpty());
  EXPECT_FALSE(stage.Get<app::IUIStateModel>().GetActiveStatus(app::UIState::Error));

  const int restarts = stage.Restarts();
  // 601 seconds in the background are enough for the client to restart itself. An opening or exit
  // that never ended properly would show up here as a missing restart.
  stage.Engine().Pause(true);
  stage.Clock().Advance(TimeSpan::FromSeconds(601));
  stage.Engine().Pause(false);
  EXPECT_EQ(stage.Restarts(), restarts + 1) << "the restart after a long time in the background is still blocked";
  stage.WaitForLobby();
}

TEST(SlotGameLoaderTest, OpensReloadsAndLeavesAGame) {
  SessionStage stage;
  stage.StartToLobby();
  EXPECT_EQ(stage.Session().GameId(), -1);
  // The script stops at its last step, so the test can inspect the half loaded game before Resume
  // lets it finish.
  stage.Provider->Script = {L::CreatePlayer(), L::Report(0.5f), L::Wait()};

  stage.Loader().OpenGame(8);
  EXPECT_TRUE(stage.Session().IsActive());
  stage.WaitForProvider();
  EXPECT_TRUE(stage.IsOpen(*ViewDefinitions::GamePreloader));
  // The provider reported 0.5, but its progress is just a share of the whole bar, so the view
  // shows 60%.
  EXPECT_EQ(stage.TextOf("_percentageText"), "60%");
  EXPECT_TRUE(IsPortrait(stage.Screen().Orientation()));
  const GameLoadData data = stage.Provider->Calls.at(0).Data;
  // The set id is 100 + 8. No asset override is given, as the debug console is not enabled in this
  // stage.
  EXPECT_EQ(std::tie(data.GameId, data.SetGameId, data.InternalName, data.IsLandscape, data.OverrideTolvarGameAssetId),
            std::tuple(8, 108, "beta", false, std::nullopt));
  EXPECT_EQ(stage.Around->Jackpots, "stop, poll 8, show 8");

  stage.Provider->Resume();
  stage.WaitForGame();
  // The measurement ends before the game counts as shown, and the prewarm setting is passed on
  // before the tiers are requested.
  EXPECT_THAT(stage.TakeCalls(), ElementsAre("lobby_to_slot", "no prewarm", "tiers", "measured", "shown"));
  EXPECT_EQ(stage.Session().GameSessionId(), "s1");
  EXPECT_EQ(stage.Get<lobby::ILobbyModel>().LastPlayedGameId(), 8);
  EXPECT_EQ(stage.Get<IUnifiedPlayer>().BetConfiguration()->TotalBet(), 200) << "the balance is 300";

  // Keeps the first player reachable, because the reload puts a new one into Provider->Player.
  const auto first = stage.Provider->Player;
  stage.Loader().ReloadGame();
  stage.WaitForProvider();
  // The old player is already gone while the new one still loads, so the two never run side by
  // side from here on.
  EXPECT_TRUE(first->IsDestroyed);
  EXPECT_EQ(stage.Provider->Calls.at(1).Data.GameId, 8);
  stage.Provider->Resume();
  stage.WaitForGame();
  stage.TakeCalls();

  stage.Container().Resolve<IExitGameCommand>()->Execute();
  // Checked without a step in between: leaving raises its events within the command, before the
  // lobby is visible.
  EXPECT_THAT(stage.TakeCalls(), ElementsAre("slot_to_lobby", "left"));
  EXPECT_FALSE(stage.Session().IsActive());
  // The provider can still be read after the session has ended.
  EXPECT_EQ(stage.Session().GameProvider(), ProviderEnum::Dovrel);
  stage.WaitForView(*ViewDefinitions::LobbyPreloader);
  stage.WaitForLobby();
  EXPECT_TRUE(stage.Provider->Player->IsDestroyed);
  // A normal exit leaves the token of a finished loading alone; compare ASoftRestartEndsALongWait,
  // where it is cancelled.
  EXPECT_FALSE(stage.Provider->Calls.at(1).Cancellation.IsCancelled());
  // The screen may turn back later than the lobby opens, so this waits instead of checking at
  // once.
  stage.WaitUntil([&] { return !IsPortrait(stage.Screen().Orientation()); });
  ExpectNextGameOpens(stage);
}

TEST(SlotGameLoaderTest, AFailedOpeningShowsItsErrorAndLeadsToTheLobby) {
  const struct {
    const char* Name;
    // Runs after the start, so it spoils the opening of the game and not the start of the client.
    // The storage case sets 99,999,999 bytes, one below the minimum, which the warning gives as
    // 99MB.
    std::function<void(SessionStage&)> Break;
    const char* Popup;
    const char* Warning;
    // Only the last case sets another id: game 9 is a script game, and the shared answer has no
    // address for it.
    int GameId = 7;
  } cases[] = {
      {"storage", [](SessionStage& s) { SetUsableSpace(s, 99'999'999); }, kNoRoom,
       "Available disc space 99MB is less then a minimum required 100MB"},
      {"request", [](SessionStage& s) { s.Backend().AnswerOnce(kLoadRoute, {.Status = 400}); }, kGameProblem, "400"},
      {"tiers",
       [](SessionStage& s) { s.Around->Tooltip = Task<>::FromFailure(std::make_exception_ptr(Exception("no tiers"))); },
       kGameProblem, "no tiers"},
      {"file", [](SessionStage& s) { s.Provider->Script = {L::CreatePlayer(), L::Fail(IoException("bad sector"))}; },
       kNoRoom, "bad sector"},
      {"download",
       [](SessionStage& s) { s.Provider->Script = {L::Fail(native_slots::TolvarAssetsDownloadException("cut"))}; },
       "Some content could not be loaded", "cut"},
      {"response of another provider", [](SessionStage&) {}, kGameProblem, "no address of the script game", 9},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Name);
    // A fresh stage for each case, so one failure cannot influence the next.
    SessionStage stage;
    stage.StartToLobby();
    each.Break(stage);
    stage.Loader().OpenGame(each.GameId);
    stage.WaitUntil([&] { return stage.Shows(each.Popup); }, 60);
    EXPECT_THAT(stage.Platform().Log->Texts(LogKind::Warning), Contains(HasSubstr(each.Warning)));
    EXPECT_EQ(stage.TakeCalls().back(), "failed");
    // The session outlives the failure. It ends when the popup is closed, which then takes the
    // usual way out to the lobby without a restart.
    EXPECT_TRUE(stage.Session().IsActive());

    stage.Dismiss(each.Popup);
    stage.WaitForLobby();
    EXPECT_THAT(stage.TakeCalls(), ElementsAre("slot_to_lobby", "left"));
    EXPECT_EQ(stage.Restarts(), 0);
    // Exactly the minimum is enough. The space and the tiers have to be repaired here, while the
    // failed request was answered that way once and the script is replaced by the next call.
    SetUsableSpace(stage, 100'000'000);
    stage.Around->Tooltip = Task<>::FromResult();
    ExpectNextGameOpens(stage);
  }
}

TEST(SlotGameLoaderTest, AGameThatIsNotInTheCatalogueRestartsTheClient) {
  SessionStage stage;
  stage.StartToLobby();
  // With no game opened before, there is no session to leave, so closing the popup restarts the
  // client instead of returning to the lobby.
  stage.Loader().ReloadGame();  // of game 0
  EXPECT_FALSE(stage.Session().IsActive());
  stage.Dismiss(kGameProblem);
  stage.WaitUntil([&] { return stage.Restarts() == 1; });
  // The failure comes so early that not even "failed" or the start of a measurement is recorded.
  EXPECT_THAT(stage.TakeCalls(), IsEmpty());
  stage.WaitForLobby();
}

TEST(SlotGameLoaderTest, AProviderThatCancelsEndsTheOpeningSilently) {
  SessionStage stage;
  stage.StartToLobby();
  stage.Provider->Script = {L::CreatePlayer(), L::Fail(OperationCancelledException())};
  stage.Loader().OpenGame(7);
  stage.Wait(10);
  // The record stops after the tiers: no "measured", no "shown" and no "failed" either, since a
  // cancellation is not treated as an error.
  EXPECT_THAT(stage.TakeCalls(), ElementsAre("lobby_to_slot", "no prewarm", "tiers"));
  // Held here because opening the next game replaces the provider's player; the old one must be
  // destroyed by then.
  const auto abandoned = stage.Provider->Player;
  ExpectNextGameOpens(stage);
  EXPECT_TRUE(abandoned->IsDestroyed);
}

TEST(SlotGameLoaderTest, ASoftRestartInAnyFrameLeavesAClientThatOpensTheNextGame) {
  SessionStage stage;
  stage.StartToLobby();
  // With an answer that takes two frames, a restart can also fall between the request and its
  // response.
  stage.Backend().Answer(kLoadRoute, {.Body = kLoadResponse, .Frames = 2});
  for (bool isLeaving : {false, true}) {
    bool hasArrived = false;
    // Each round restarts one frame later than the last, until the target view is already open at
    // that frame. That last round still runs its checks.
    for (int frames = 0; !hasArrived; ++frames) {
      SCOPED_TRACE(Format("{0}, frame {1}", isLeaving ? "leaving" : "opening", frames));
      ASSERT_LT(frames, 100);
      stage.Loader().OpenGame(7);
      // For the way out the game is first opened completely, so the frames are counted from
      // ExitGame.
      if (isLeaving) {
        stage.WaitForGame();
        stage.Loader().ExitGame();
      }
      stage.Step(frames);
      // Has to be read before the restart, which closes the view.
      hasArrived = stage.IsOpen(isLeaving ? *ViewDefinitions::Lobby : *ViewDefinitions::Game);
      // Drops what happened before the restart, so the check below fails on a call that comes from
      // the old opening or exit.
      stage.TakeCalls();
      const std::size_t starts = stage.Backend().Sent("POST /api/init").size();
      stage.Restart();
      stage.WaitForLobby();
      stage.Wait(1);

      // Exactly one more start request: the interrupted loader must not cause a second restart.
      ASSERT_EQ(stage.Backend().Sent("POST /api/init").size(), starts + 1);
      ASSERT_TRUE(stage.IsOpen(*ViewDefinitions::Lobby));
      ASSERT_THAT(stage.TakeCalls(), IsEmpty());
      ASSERT_FALSE(stage.Session().IsActive());
      ASSERT_EQ(stage.Session().GameSessionId(), "");
      // There is no player yet if the restart came before the provider made one. In later rounds
      // the pointer may still hold the previous player, which must be destroyed as well.
      ASSERT_TRUE(!stage.Provider->Player || stage.Provider->Player->IsDestroyed);
      ASSERT_THAT(stage.Art->References, IsEmpty());
    }
  }
  ExpectNextGameOpens(stage);
}

TEST(SlotGameLoaderTest, ASoftRestartEndsALongWait) {
  // Three places where an opening can stand still: in the provider, in a running recovery, and
  // after a failed recovery, whose popup nobody closes here.
  const std::vector<L::Step> scripts[] = {
      {L::CreatePlayer(), L::Wait()},
      {L::CreatePlayer(), L::StartRecovery()},
      {L::CreatePlayer(), L::StartRecovery(), L::FinishRecovery(RecoveryResult::GetFailedResult(nullptr))},
  };
  SessionStage stage;
  stage.StartToLobby();
  for (const auto& script : scripts) {
    stage.Provider->Script = script;
    stage.Loader().OpenGame(7);
    stage.Wait(10);
    stage.Restart();
    // Calls.back() is the opening just interrupted, as ExpectNextGameOpens adds its own call only
    // afterwards.
    EXPECT_TRUE(stage.Provider->Calls.back().Cancellation.IsCancelled());
    EXPECT_TRUE(stage.Provider->Player->IsDestroyed);
    stage.WaitForLobby();
    EXPECT_THAT(stage.TakeCalls(), Not(Contains("shown")));
    ExpectNextGameOpens(stage);
  }
}

// The sanitizers fail this test if a suspended task touches the destroyed client.
TEST(SlotGameLoaderTest, TheClientCanBeDestroyedWhileAGameOpensOrCloses) {
  for (const bool isLeaving : {false, true}) {
    // The plain client stage keeps the real neighbours of the loader instead of the fakes.
    app::ClientStage stage;
    stage.AddGame(Json::Parse(R"({"provider_data": {"game_id": 7, "provider": "tolvar", "spritesheet_name": "art"}})"));
    stage.StartToLobby();
    auto& loader = stage.Get<ISlotGameLoader>();
    // No frame is stepped after this, so the stage is destroyed at the end of the round with the
    // operation still under way. The way out is started without an open game.
    isLeaving ? Spawn(loader.ExitGameAndOpenLobby()) : loader.OpenGame(7);
  }
}

TEST(SlotGameLoaderTest, ShowsTheGameOnlyAfterARecovery) {
  SessionStage stage;
  stage.StartToLobby();
  // The script serves both rounds; the recovery then stays open until the test finishes it.
  stage.Provider->Script = {L::CreatePlayer(), L::StartRecovery()};
  for (const bool succeeds : {true, false}) {
    stage.Loader().OpenGame(7);
    stage.WaitForView(*ViewDefinitions::GameRecoveryPopup);
    stage.Wait(5);
    // Also discards the calls of the opening so far, which is why just "measured" and "shown"
    // remain at the end of the round.
    EXPECT_THAT(stage.TakeCalls(), Not(Contains("shown")));

    stage.Provider->RecoveryFinished({succeeds, nullptr});
    // A failed recovery does not end the opening. The recovery popup gives way to an error, and
    // the game is shown once that is closed.
    if (!succeeds) {
      stage.Wait(5);
      EXPECT_FALSE(stage.IsOpen(*ViewDefinitions::GameRecoveryPopup));
      EXPECT_THAT(stage.TakeCalls(), IsEmpty());
      stage.Dismiss("Your last round could not be restored");
    }
    stage.WaitForGame();
    stage.Wait(2);
    EXPECT_FALSE(stage.IsOpen(*ViewDefinitions::GameRecoveryPopup));
    EXPECT_THAT(stage.TakeCalls(), ElementsAre("measured", "shown"));
  }
}

TEST(SlotGameLoaderTest, OnlyAFatalErrorOfThePlayerEndsTheGame) {
  SessionStage stage;
  stage.StartToLobby();
  // The second opening replaces a game that was never left. If the loader still listened to the
  // first player's errors in a way that counts twice, "failed" would not be the single call below.
  for (int round = 0; round < 2; ++round) {
    stage.Loader().OpenGame(7);
    stage.WaitForGame();
  }
  stage.Wait(5);
  stage.TakeCalls();
  stage.Provider->Player->Fail(ScriptedNonFatalException(1, "a sound is missing"));
  // A non-fatal error leaves no trace in the record, and the game stays open for the fatal one.
  EXPECT_THAT(stage.TakeCalls(), IsEmpty());
  stage.Provider->Player->Fail(ScriptedFatalException(2, "the reels are stuck"));
  EXPECT_THAT(stage.TakeCalls(), ElementsAre("failed"));
  stage.Dismiss(kGameProblem);
  stage.WaitForLobby();
  EXPECT_TRUE(stage.Provider->Player->IsDestroyed);
}

TEST(SlotGameLoaderTest, AnotherErrorDoesNotKeepThePlayerInAFailedGame) {
  SessionStage stage;
  stage.StartToLobby();
  // Raises two errors in a row: the fatal one of the game, then a storage error with a callback
  // chosen by the test. Their popups are closed in that order, and the record is emptied between
  // them, so later checks see only what follows the first.
  const auto failWith = [&](Action callbackOfTheNextError) {
    stage.Loader().OpenGame(7);
    stage.WaitForGame();
    stage.Provider->Player->Fail(ScriptedFatalException(2, "the reels are stuck"));
    stage.Get<errors::IErrorReporter>().Report(errors::AssetError::DeviceStorageFull(),
                                               std::move(callbackOfTheNextError));
    stage.Dismiss(kGameProblem);
    stage.TakeCalls();
    stage.Dismiss(kNoRoom);
    stage.Wait(5);
  };
  // The second error asks for nothing, so the exit caused by the first one brings the player to
  // the lobby.
  failWith([] {});
  EXPECT_TRUE(stage.IsOpen(*ViewDefinitions::Lobby));
  // Here the second error's callback reloads the game. The reload prevails: the game is open at
  // the end, and no exit was completed after the first popup closed.
  failWith([&] { stage.Loader().ReloadGame(); });
  EXPECT_TRUE(stage.IsOpen(*ViewDefinitions::Game));
  EXPECT_THAT(stage.TakeCalls(), Not(Contains("left")));
}

TEST(SlotGameLoaderTest, AGameThatIsLeftWhileItLoadsIsNotShownLater) {
  SessionStage stage;
  stage.StartToLobby();
  stage.Provider->Script = {L::CreatePlayer(), L::Wait()};
  stage.Loader().OpenGame(7);
  stage.WaitForProvider();
  // The player exists before the waiting step, so it can fail while its game is still loading.
  stage.Provider->Player->Fail(ScriptedFatalException(2, "the reels are stuck"));
  stage.Dismiss(kGameProblem);
  stage.WaitForLobby();
  // Lets the abandoned loading continue after the lobby is open; it must end without switching the
  // root view.
  stage.Provider->Resume();
  stage.Wait(5);
  EXPECT_EQ(stage.Get<views::IRootViewManager>().CurrentState(), views::RootViewState::Lobby);
  ExpectNextGameOpens(stage);
}

TEST(SlotGameLoaderTest, TheBackKeyChangesNothingWhenThePlayerIsAlreadyLeaving) {
  SessionStage stage;
  stage.StartToLobby();
  stage.Loader().OpenGame(7);
  stage.WaitForGame();
  // Spawned and not awaited, so the exit is still running when the next line asks for another one.
  Spawn(stage.Loader().ExitGameAndOpenLobby());
  stage.Loader().ExitGame();
  // The second request does not switch the view on its own; the exit under way does that later.
  EXPECT_EQ(stage.Get<views::IRootViewManager>().CurrentState(), views::RootViewState::Game);
  stage.WaitForLobby();
  ExpectNextGameOpens(stage);
}

TEST(SlotGameLoaderTest, TheBackKeyLeavesAGameInAnyFrameOfItsLoading) {
  SessionStage stage;
  stage.StartToLobby();
  int timesLeft = 0;
  // Presses the key one frame later in each round. The loop has no condition of its own and ends
  // when the game is open after the given number of frames.
  for (int frames = 0;; ++frames) {
    SCOPED_TRACE(frames);
    stage.Loader().OpenGame(8);
    stage.WaitForView(*ViewDefinitions::GamePreloader);
    stage.Step(frames);
    // Must come before the key press, which in an open game would no longer test the loading.
    if (stage.IsOpen(*ViewDefinitions::Game)) break;
    stage.PressBack();
    // The session tells whether the key had an effect. If it is still active, the opening goes on,
    // and the test has to leave the finished game itself to begin the next round in the lobby.
    if (stage.Session().IsActive()) {  // the game itself does not load yet
      stage.WaitForGame();
      stage.Loader().ExitGame();
    } else {
      ++timesLeft;
    }
    stage.WaitForLobby();
    stage.Wait(1);
    ASSERT_EQ(stage.Get<views::IRootViewManager>().CurrentState(), views::RootViewState::Lobby);
    ASSERT_FALSE(stage.Session().IsActive());
    ASSERT_TRUE(stage.Provider->Player->IsDestroyed);
    ASSERT_THAT(stage.Art->References, IsEmpty());
  }
  // Without this the test would also pass if the key were ignored in each frame.
  EXPECT_GT(timesLeft, 0);
  // The loop ended with an open game, which has to be left first.
  stage.Loader().ExitGame();
  stage.WaitForLobby();
  ExpectNextGameOpens(stage);
}

TEST(SlotGameLoaderTest, SpinToWinReplacesTheTiersAndCannotStopTheOpening) {
  SessionStage stage;
  // Set before the start; it turns the recorded "no prewarm" of the other tests into "prewarm".
  stage.Settings["feature_flags"] =
      Json::Parse(R"([{"name": "feature_tolvar_libraries_prewarm", "value": "enabled"}])");
  stage.StartToLobby();
  stage.Around->HasSpinToWin = true;
  // Neither an error nor a cancellation of this request stops the game, whereas failing tiers end
  // the opening with a popup. The second round opens the game again without leaving it.
  for (const auto& failure :
       {std::make_exception_ptr(Exception("no tooltip")), std::make_exception_ptr(OperationCancelledException())}) {
    stage.Around->Tooltip = Task<>::FromFailure(failure);
    stage.Loader().OpenGame(7);
    stage.Wait(10);
    EXPECT_THAT(stage.TakeCalls(), ElementsAre("lobby_to_slot", "prewarm", "spin to win 7", "measured", "shown"));
  }
}

TEST(SlotGameLoaderTest, AsksForTheDebugAssetPackOnlyIfItsFileNamesOne) {
  // A broken file counts as no pack, and the game still opens.
  const std::pair<const char*, std::optional<std::string>> cases[] = {{R"({"gamepackVersion": "pack7"})", "pack7"},
                                                                      {"{broken", std::nullopt}};
  for (const auto& [file, pack] : cases) {
    SessionStage stage;
    stage.Config["debugConsoleEnabled"] = "true";
    // The file is written and closed before the client starts, and the setting above enables the
    // debug console that the override depends on.
    std::ofstream(stage.Platform().Folders->StreamingAssets + "/gamepack.json") << file;
    stage.StartToLobby();
    stage.Loader().OpenGame(7);
    stage.WaitForGame();
    EXPECT_EQ(stage.Provider->Calls.at(0).Data.OverrideTolvarGameAssetId, pack) << file;
  }
}

TEST(SlotGameLoaderTest, FromAnotherLoaderItFirstWaitsForTheArtwork) {
  SessionStage stage;
  stage.StartToLobby();
  // Keeps the artwork pending, so the wait below shows that neither the session nor the preloader
  // begins without it. OpenGame, in contrast, activates the session at once.
  stage.Art->Download.emplace();
  stage.Loader().OpenGameFromAnotherLoader(7);
  stage.Wait(5);
  EXPECT_FALSE(stage.Session().IsActive());
  EXPECT_TRUE(stage.IsOpen(*ViewDefinitions::Lobby));
  stage.Art->Download->TrySetResult();
  stage.WaitForGame();
}

}  // namespace
}  // namespace qs::slots
