/*
 * Runs the game screen in a GameStage with a scripted player and checks what the presenter does to
 * the rest of the client: coin counter, UI states, back key, sound, analytics, tutorials and error
 * reports. A test starts the game, triggers an event through the player or the stage and reads the
 * outcome. A service that a test replaces for the presenter has to be registered before
 * StartToGame creates the screen.
 */
#include "client/features/slots/game_screen/ui/game_view_presenter.h"

#include "client/core/analytics/qs_analytics_model.h"
#include "client/core/app/restart_manager.h"
#include "client/core/audio/audio_config.h"
#include "client/core/audio/audio_manager.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/network/api_exception.h"
#include "client/features/crash/game_player_audio.h"
#include "client/features/slots/game_screen/testing/game_stage.h"
#include "client/features/slots/testing/fake_game_session.h"
#include "client/features/tutorials/testing/fake_tutorial_models.h"

namespace qs::slots {
namespace {

using app::UIState;

TEST(GameViewPresenter, MovesTheCoinCounterAndTheUiStatesWithARound) {
  GameStage stage;
  stage.StartToGame();
  EXPECT_TRUE(stage.Is(UIState::Game));
  EXPECT_FALSE(stage.Is(UIState::Preloader));
  // Puts the counter out of step with the wallet: 10,000 - 77 = 9,923.
  stage.Coins().SetCanSynchronizeDisplayBalance(false);
  stage.Coins().DecrementDisplayBalance(77);

  stage.Player().Spin();
  // The spin brings the counter back to the balance and takes the bet of 500: 10,000 - 500, not
  // 9,923 - 500.
  EXPECT_EQ(stage.Coins().DisplayBalance().Value(), 9'500);
  EXPECT_TRUE(stage.Is(UIState::IsPlaying) && stage.Is(UIState::Spinning));

  stage.Player().FinishSpin(2'000);
  EXPECT_EQ(stage.Coins().DisplayBalance().Value(), 11'500);
  EXPECT_FALSE(stage.Is(UIState::IsPlaying) || stage.Is(UIState::Spinning));
}

TEST(GameViewPresenter, LeavesNothingOfARoundThatThePlayerLeft) {
  GameStage stage;
  stage.StartToGame();
  stage.Player().Spin();
  // Left blocked, the counter would stay at 9,500; leaving has to make it show the balance again.
  stage.Coins().SetCanSynchronizeDisplayBalance(false);

  stage.LeaveGame();

  EXPECT_FALSE(stage.Is(UIState::Game) || stage.Is(UIState::IsPlaying) || stage.Is(UIState::Spinning));
  EXPECT_EQ(stage.Coins().DisplayBalance().Value(), 10'000);

  stage.OpenGame();
  stage.Player().Spin();
  stage.Player().FinishSpin(100);
  EXPECT_EQ(stage.Coins().DisplayBalance().Value(), 9'600) << "only the new screen counts the round";
}

TEST(GameViewPresenter, LeavesOnTheBackKeyBetweenRoundsOrIfOneDoesNotEnd) {
  GameStage stage;
  stage.StartToGame();
  stage.Player().Spin();
  // Ignored, because the round is still running.
  stage.PressBack();
  stage.Wait(1);
  EXPECT_TRUE(stage.IsOpen(*views::ViewDefinitions::Game));

  stage.Player().FinishSpin();
  stage.Player().ToggleGameRules(true);
  stage.PressBack();
  stage.Wait(1);
  EXPECT_FALSE(stage.Player().AreRulesShown);
  EXPECT_TRUE(stage.IsOpen(*views::ViewDefinitions::Game)) << "the key closes only the rules";
  stage.PressBack();
  stage.WaitForLobby();

  stage.OpenGame();
  stage.Player().Spin();
  // A round that has run for over a minute no longer holds the player back.
  stage.Wait(61);
  stage.PressBack();
  stage.WaitForLobby();
}

TEST(GameViewPresenter, PassesMuteAndPauseToTheGameAndLogsOpenedRules) {
  struct CountingAnalytics final : Object, analytics::IQsAnalyticsModel {
    void LogSlotInfoShown() override { ++RulesShown; }
    int RulesShown = 0;
  };
  GameStage stage;
  const auto analytics = Make<CountingAnalytics>();
  stage.Container().Instance(analytics).As<analytics::IQsAnalyticsModel>().OnlyInto<GameViewPresenter>();
  stage.StartToGame();

  for (const bool isOn : {true, false}) {
    stage.Engine().Pause(isOn);
    EXPECT_EQ(stage.Player().IsPaused(), isOn);
    stage.Player().ToggleGameRules(isOn);
    // Still 1 in the second pass: opening the rules is logged, closing them is not.
    EXPECT_EQ(analytics->RulesShown, 1);
  }
  for (const bool isOn : {true, false}) {
    stage.Get<audio::IAudioManager>().SetMuteAll(isOn, audio::MuteReason::PermanentMute);
    EXPECT_EQ(stage.Player().IsMuted(), isOn);
  }

  stage.LeaveGame();
  // No game is open now, so the next player gets no event for this change; the presenter has to
  // pass on the present state when the game opens.
  stage.Get<audio::IAudioManager>().SetMuteAll(true, audio::MuteReason::PermanentMute);
  stage.OpenGame();
  EXPECT_TRUE(stage.Player().IsMuted());
}

TEST(GameViewPresenter, CountsEachVisitForTheTutorials) {
  struct CountingTutorials final : Object, tutorials::FakeTutorialModel {
    void IncrementSlotPlayCount() override { ++Visits; }
    int Visits = 0;
  };
  GameStage stage;
  const auto model = Make<CountingTutorials>();
  stage.Container().Instance(model).As<tutorials::ITutorialModel>().OnlyInto<GameViewPresenter>();
  stage.StartToGame();
  stage.LeaveGame();
  stage.OpenGame();
  // One count for each opening of the screen, not for each round: nothing is played here.
  EXPECT_EQ(model->Visits, 2);
}

TEST(GameViewPresenter, StopsTheLobbysMusicOnceNothingCoversTheGame) {
  const auto music = GrowData<audio::AudioConfig>();
  music->AudioClip = Make<AudioClip>("tune", 1, 64, std::vector(640, 0.5f));
  // Without the loop the tune could end by itself during the waits and pass for stopped.
  music->Loop = true;
  music->GroupId = "lobby";
  GameStage stage;
  // Has to match the music's GroupId, and has to be set before the screen is made from the
  // template.
  stage.Template().IdleMusicStop->StopMusicGroupId = "lobby";
  stage.StartToGame();
  auto& sounds = stage.Get<audio::IAudioManager>();
  sounds.Play(music);

  for (const bool isCovered : {true, false}) {
    stage.Get<app::IUIStateModel>().UpdateState(UIState::Popup, isCovered);
    // Gives a stop time to take effect, and in the covered pass time to show that none comes.
    stage.Wait(3);
    EXPECT_EQ(sounds.IsPlaying(music->PlayingPath()), isCovered);
  }
}

TEST(GameViewPresenter, StartsTheCrashGamesMusicOnceNothingCoversItAndStopsItOnLeaving) {
  const auto session = std::make_shared<FakeGameSession>(7);
  // For this provider ShouldStopAudio is false, and the presenter raises the crash game's music
  // events instead.
  session->Provider = ProviderEnum::CrashGame;
  GameStage stage;
  stage.Container().Instance(session).As<ICurrentGameSession>().OnlyInto<GameViewPresenter>();
  stage.StartToGame();
  // Shared with the handlers, because the stage outlives this variable and may still raise the
  // events while it is torn down.
  const auto isPlaying = std::make_shared<bool>(false);
  stage.Get<crash::GamePlayerAudio>().PlayGameBackgroundMusic += [isPlaying] { *isPlaying = true; };
  stage.Get<crash::GamePlayerAudio>().StopGameBackgroundMusic += [isPlaying] { *isPlaying = false; };

  stage.Get<app::IUIStateModel>().UpdateState(UIState::Popup, true);
  EXPECT_FALSE(*isPlaying);
  stage.Get<app::IUIStateModel>().UpdateState(UIState::Popup, false);
  EXPECT_TRUE(*isPlaying);
  stage.LeaveGame();
  EXPECT_FALSE(*isPlaying);
}

TEST(GameViewPresenter, AnswersEachKindOfError) {
  using network::ApiException;
  using std::make_exception_ptr;
  // Ignored means no report. The other two report the error and differ in the callback: it reopens
  // the game, or it is the restart action.
  enum Outcome { Ignored, Reloads, Restarts };
  const std::string pet =
      "Error: PetLevelBannerScene.TimelineScenery: The following unloaded sceneries are holding up loading: "
      "PetLevelBannerScene.TimelineScenery.";
  // Code 11 marks a removed game; the cases use it both bare and as the cause of another error.
  const auto removed = make_exception_ptr(ApiException(11, "gone"));
  // The order of the presenter's checks shows here. A pet error reloads although it is non-fatal,
  // and another non-fatal error is ignored although its cause is a removed game. Of the rest, a
  // removed game restarts even inside a slot error, other slot errors reload, and the remaining
  // failures restart.
  const struct {
    const char* Name;
    std::exception_ptr Failure;
    Outcome Expected;
    const char* Shown = "ERROR_GAME_UNHANDLED";
    const char* FlaggedGames = "quillbrook";
  } cases[] = {
      {"non-fatal", make_exception_ptr(ScriptedNonFatalException(1, "slow", removed)), Ignored},
      {"removed", removed, Restarts, "ERROR_GAME_REMOVED"},
      {"removed, wrapped", make_exception_ptr(SlotException(1, "bet", removed)), Restarts, "ERROR_GAME_REMOVED"},
      {"other refusal", make_exception_ptr(ApiException(12, "no")), Restarts},
      {"slot error", make_exception_ptr(ScriptedFatalException(1, "stuck")), Reloads},
      {"pet error", make_exception_ptr(ScriptedNonFatalException(1, pet)), Reloads, "Feed the pet"},
      {"pet text in another error", make_exception_ptr(Exception(pet)), Restarts},
      {"pet error, flag lists two games", make_exception_ptr(ScriptedNonFatalException(1, pet)), Ignored, "",
       "quillbrook,alpha"},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Name);
    GameStage stage;
    const auto parameter = [](const char* name, const char* value) {
      return JsonObject{{"type", "string"}, {"name", name}, {"value", value}};
    };
    const JsonArray parameters{parameter("game_names", each.FlaggedGames), parameter("message", "Feed the pet")};
    stage.Settings["feature_flags"] =
        JsonArray{JsonObject{{"name", "slot_error_restart"}, {"value", "enabled"}, {"parameters", parameters}}};
    const auto reporter = Make<errors::RecordingErrorReporter>();
    stage.Container().Instance(reporter).As<errors::IErrorReporter>().OnlyInto<GameViewPresenter>();
    // The loader reports the same errors by its own rules.
    stage.Container()
        .Instance(Make<errors::RecordingErrorReporter>())
        .As<errors::IErrorReporter>()
        .OnlyInto<SlotGameLoader>();
    stage.StartToGame();

    stage.Player().ErrorOccured(each.Failure);

    ASSERT_EQ(reporter->Reports.size(), each.Expected == Ignored ? 0u : 1u);
    if (each.Expected == Ignored) continue;
    const auto& report = reporter->Reports[0];
    EXPECT_EQ(report.Reported.Description, each.Shown);
    EXPECT_EQ(report.Reported.Exception(), each.Failure);
    // Compares two truths: the callback is the restart action exactly if the case expects a
    // restart.
    EXPECT_EQ(report.Callback == stage.Get<app::IRestartManager>().RestartAction(), each.Expected == Restarts);
    if (each.Expected == Restarts) continue;
    report.Callback();
    // The start made the first call to the provider; the callback has to bring a second.
    stage.WaitUntil([&] { return stage.Provider->Calls.size() == 2; });
  }
}

// Here the loader's popup and the presenter's meet in the real queue.
TEST(GameViewPresenter, EndsInTheLobbyAfterAFatalErrorAndRestartsForARemovedGame) {
  GameStage stage;
  const auto dismiss = [&] {
    stage.Wait(2);
    stage.Tap("Popup_Error/_button");
  };
  stage.StartToGame();
  stage.Player().Fail(ScriptedFatalException(1, "stuck"));
  // One tap has to be enough, even though loader and presenter both react to the error.
  dismiss();
  stage.WaitForLobby();
  EXPECT_FALSE(stage.Is(UIState::Error));
  EXPECT_EQ(stage.Get<app::IUIStateModel>().GetLocationOfLayer(app::UILayer::Root), UIState::Lobby);
  EXPECT_EQ(stage.Restarts(), 0);

  stage.OpenGame();
  // The cause outranks the fatal kind: code 11 within it leads to a restart instead of a plain
  // return to the lobby.
  stage.Player().Fail(ScriptedFatalException(1, "bet", std::make_exception_ptr(network::ApiException(11, "gone"))));
  dismiss();
  stage.WaitForLobby();
  EXPECT_EQ(stage.Restarts(), 1);
}

}  // namespace
}  // namespace qs::slots
