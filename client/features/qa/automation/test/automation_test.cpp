/*
 * Tests the automation providers, the debug panel, the bot and the command registry against a
 * staged client. Most of the tests replace single dependencies in the stage's container before
 * they create the object under test, then drive the game through the stage and compare values,
 * events or logs. Objects created while a game is open have missed its loading event, which is why
 * several tests leave the game and open it again first.
 */
#include <gmock/gmock.h>

#include <memory>
#include <string>
#include <vector>

#include "api/init/records.h"
#include "base/scope_guard.h"
#include "client/core/debug/debug_command_register.h"
#include "client/features/jackpots/jackpots_model.h"
#include "client/features/qa/automation/automation_providers.h"
#include "client/features/qa/automation/game_debug_panel.h"
#include "client/features/qa/automation/test_bot.h"
#include "client/features/slots/catalogue/testing/empty_game_model.h"
#include "client/features/slots/game_screen/testing/game_stage.h"
#include "client/features/slots/player/game_input_handler.h"
#include "client/features/slots/player/testing/fixed_jackpots.h"
#include "client/features/slots/testing/fake_game_session.h"
#include "engine/log/engine_log.h"
#include "engine/platform.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/device/scripted_random.h"

namespace qs::qa {
namespace {

using testing::Contains;
using testing::Each;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::NotNull;

// A jackpots model whose wins the test fills in by hand, raising UserWinsUpdated itself. The
// lookups find nothing, and asking for the update configuration throws, so a test that came to
// need it would fail visibly.
struct WonJackpots final : Object, jackpots::IJackpotsModel {
  using Game = std::shared_ptr<jackpots::IJackpotGame>;
  using Template = std::shared_ptr<jackpots::IJackpotTemplate>;

  bool JackpotsReady() const override { return true; }
  jackpots::ITickerUpdateConfiguration& UpdateConfiguration() override { throw InvalidOperationException("unused"); }
  const jackpots::JackpotWinList& UncollectedWins() const override { return Wins; }
  std::vector<Template> JackpotTemplates() const override { return {}; }
  Game GetOrCreateJackpotGame(int, const Seq<jackpots::JackpotTemplateInfo>&) override { return nullptr; }
  Game GetJackpotGameByTemplate(const Template&) const override { return nullptr; }
  Game TryGetGame(int) const override { return nullptr; }
  Template TryGetTemplate(int) const override { return nullptr; }

  jackpots::JackpotWinList Wins;
};

TEST(AutomationProviders, FollowTheOpenGame) {
  slots::GameStage stage;
  stage.StartToGame();
  const auto tiers = Make<slots::FixedJackpots>();
  const auto jackpots = Make<WonJackpots>();
  // The replacements must be in the container before Create, because the provider injects its
  // references while it is constructed. OnlyInto limits them to this provider.
  stage.Container().Instance(tiers).As<slots::IInGameJackpotsStorageReader>().OnlyInto<AutomationGameProvider>();
  stage.Container().Instance(jackpots).As<jackpots::IJackpotsModel>().OnlyInto<AutomationGameProvider>();
  const auto provider = stage.Container().Create<AutomationGameProvider>();
  const AutomationGameProvider::Game& game = provider->Current();
  // HasGame is set only by a loading event, and the provider was created after the first one. The
  // pause without a game also shows that the total bet falls back to 0.
  stage.LeaveGame();
  EXPECT_EQ(provider->TotalBet(), 0);
  stage.OpenGame();
  EXPECT_TRUE(game.HasGame);

  // Raises the storage's event by hand, as a change of the jackpots would.
  tiers->Updated()();
  EXPECT_TRUE(game.HasJackpot);
  EXPECT_THAT(game.JackpotValues, ElementsAre(5'000, 7));
  stage.Player().Spin();
  // The win arrives after the spin has started, since the start of a round clears JackpotWin.
  // Reported before Spin, the 900 would be lost.
  jackpots->Wins.push_back(std::make_shared<jackpots::JackpotWin>(jackpots::JackpotWin{.Id = 1, .Value = 900}));
  jackpots->UserWinsUpdated();
  stage.Player().FinishSpin(2'000);
  EXPECT_EQ(game.GameTotalWin, 2'000);
  EXPECT_EQ(game.JackpotWin, 900);
  stage.Player().Spin();
  // Checked before the second round ends: the 2,000 and the 900 must both be gone by the time it
  // starts.
  EXPECT_EQ(game.GameTotalWin + game.JackpotWin, 0);
  // Leaves a win of 100 in the snapshot, so that the 0 expected after leaving proves a reset.
  stage.Player().FinishSpin(100);

  stage.LeaveGame();
  EXPECT_FALSE(game.HasGame || game.HasJackpot);
  EXPECT_EQ(game.GameTotalWin, 0);
  EXPECT_THAT(game.JackpotValues, IsEmpty());
  // The type is the one field that outlives the game.
  EXPECT_EQ(game.JackpotType, "SAP");
}

TEST(AutomationProviders, TellOfThePlayerTheLogAndTheScene) {
  slots::GameStage stage;
  stage.StartToLobby();
  const auto user = stage.Container().Create<AutomationUserProvider>();
  // The expected balance, level and experience come from the stage's own player data; nothing in
  // this test sets them.
  EXPECT_EQ(user->UserBalance(), 10'000);
  EXPECT_EQ(user->UserLevel(), 3);
  EXPECT_EQ(user->UserExperience(), 120);
  EXPECT_THAT(AutomationViewProvider::GetRootSceneObjects(), Each(NotNull()));

  Platform::Get<IEngineLog>().SetMinimum(LogKind::Log);  // the client logs less outside of debug builds
  // Created only now, so the messages of the client's start are not among those collected.
  const auto logs = stage.Container().Create<AutomationLogsProvider>();
  Platform::Get<IEngineLog>().Info("one");
  Platform::Get<IEngineLog>().Warning("two");
  EXPECT_THAT(logs->GetLogs(), ElementsAre("one", "two"));
  // The first call handed the messages over and left the list empty.
  EXPECT_THAT(logs->GetLogs(), IsEmpty());
}

TEST(GameDebugPanel, PlaysTheGameBetweenRounds) {
  slots::GameStage stage;
  stage.UseSandboxContent();
  stage.StartToGame();
  // The creator comes after the first game has opened, so that the next line can check a toggle
  // without a panel. Leaving and reopening the game then adds one.
  const auto creator = stage.Container().Create<DebugConsoleCreator>();
  creator->ToggleGameDebugPanel();  // the game opened earlier, and has no panel
  stage.LeaveGame();
  stage.OpenGame();
  auto& panel = stage.Shown<GameDebugPanel>();
  const auto bet = [&] { return stage.Player().BetConfiguration()->TotalBet(); };

  stage.Tap(panel.IncreaseBet);
  EXPECT_EQ(bet(), 1'000);
  // At the maximum of 5,000 a further step up changes nothing. The step down goes to the
  // neighbouring entry of the list, which is 4,999 here.
  stage.Tap(panel.MaxBet);
  stage.Tap(panel.IncreaseBet);
  EXPECT_EQ(bet(), 5'000);
  stage.Tap(panel.DecreaseBet);
  EXPECT_EQ(bet(), 4'999);
  stage.Type(panel.FeatureInput, "12");
  stage.Tap(panel.TriggerFeature);
  // An empty field must still trigger a feature, namely 0, which is the second number expected
  // below.
  stage.Type(panel.FeatureInput, "");
  stage.Tap(panel.TriggerFeature);
  EXPECT_THAT(stage.Player().TriggeredFeatures, ElementsAre(12, 0));

  stage.Tap(panel.Spin);
  // The panel disables its buttons in its update and not on the tap, so the stage has to step
  // before they are checked.
  stage.Step();
  EXPECT_TRUE(stage.Player().IsPlaying());
  EXPECT_FALSE(stage.CanTap(panel.IncreaseBet) || stage.CanTap(panel.Spin));
  stage.Player().FinishSpin();
  creator->ToggleGameDebugPanel();
  EXPECT_FALSE(panel.Owner().IsActive());
  // The panel must be visible again before its Exit button can be tapped.
  creator->ToggleGameDebugPanel();
  stage.Tap(panel.Exit);
  stage.WaitForLobby();
}

// A command class with one command that takes no parameter and one that does. Runs and Alarm are
// static, so the test can reach them without holding the instance that executes the commands.
class BotDebugCommand final : public debug::DebugCommand {
 public:
  void Describe(debug::CommandList& commands) override {
    commands.Add("Rest", this, &BotDebugCommand::Rest);
    commands.Add("SetApiToken", this, &BotDebugCommand::SetApiToken, {.Parameters = {{"token"}}});
  }

  static inline std::vector<std::string> Runs;
  static inline Event<> Alarm;

 private:
  void Rest() {
    Runs.push_back("rest");
    // The handler belongs to this instance, so "wake up" is recorded only if the instance is kept
    // alive after the command has returned.
    Alarm += {this, [] { Runs.push_back("wake up"); }};
  }
  void SetApiToken(const std::string& token) { Runs.push_back(token); }
};

// Records touches instead of sending them to a game. Screen points pass through unchanged, so they
// can be compared directly with the scripted random numbers.
class RecordingInput final : public slots::GameInputHandler {
 public:
  std::vector<std::pair<TouchPhase, Vector2>> Touches;

 private:
  Vector2 ToGame(Vector2 screenPoint) const override { return screenPoint; }
  void Send(int, Vector2 gamePoint, TouchPhase phase) override { Touches.emplace_back(phase, gamePoint); }
};

struct OneGame final : Object, slots::EmptyGameModel {
  std::vector<Game> Games() const override {
    const auto game = std::make_shared<api::init::GameTileConfiguration>();
    game->InternalName = "alpha";
    return {game};
  }
};

// Starts the client up to an open game and installs the bot on top. The replacements come before
// Install, because the installer creates the bot's controller at once and its providers take their
// dependencies then.
class TestBotTest : public testing::Test {
 protected:
  TestBotTest() {
    stage.StartToGame();
    stage.Container()
        .Instance(std::make_shared<slots::FakeGameSession>(7))  // of a native game
        .As<slots::ICurrentGameSession>()
        .OnlyInto<ZavuzAziGameProvider>();
    stage.Container().Instance(Make<OneGame>()).As<slots::IGameModel>().OnlyInto<ZavuzAziGameProvider>();
    Install<ZavuzAziInstaller>(stage.Container());
  }

  ZavuzAziController& Bot() {
    // Relies on the controller being the class registered last. If another one followed it, the
    // cast to a reference would throw.
    return dynamic_cast<ZavuzAziController&>(*debug::DebugCommandRegister::CommandClasses().back());
  }

  slots::GameStage stage;
};

TEST_F(TestBotTest, PlaysAGame) {
  ZavuzAziGameProvider& game = Bot().Game;
  std::vector<std::string> events;
  const auto record = [&](const char* event) { return [&events, event] { events.push_back(event); }; };
  game.GameLoaded += [&](bool isLoaded) { events.push_back(isLoaded ? "loaded" : "failed"); };
  game.GameDestroyed += [&](bool) { events.push_back("left"); };
  game.GameRoundStarted += record("started");
  game.GameRoundEnded += record("ended");
  int updates = 0;
  Bot().Lobby.Updated += [&] { ++updates; };
  // The listeners are attached while the first game is open, so its exit is the first "left" in
  // the list of events below.
  stage.LeaveGame();
  EXPECT_EQ(Bot().Lobby.GetCurrentVisualState(), views::ViewDefinitions::Lobby->ViewId);
  EXPECT_GT(updates, 0);
  // Must return without spinning: a spin here would add a "started" before "loaded" to the events.
  game.ClickRandomXYGame();  // without a game
  stage.OpenGame();
  EXPECT_EQ(Bot().Lobby.GetCurrentVisualState(), views::ViewDefinitions::Game->ViewId);
  EXPECT_THAT(game.GameInternalNames(), ElementsAre("alpha"));

  ASSERT_TRUE(game.CanSpin());
  game.GameSpin();
  // A running round is enough to refuse the next spin.
  EXPECT_FALSE(game.CanSpin());
  stage.Player().FinishSpin();
  stage.LeaveGame();
  EXPECT_FALSE(game.HasGame());
  EXPECT_THAT(events, ElementsAre("left", "loaded", "started", "ended", "left"));
}

TEST_F(TestBotTest, TapsANativeGameAnywhere) {
  // The bot was installed after the first game had loaded and doesn't know of it. Without
  // reopening, ClickRandomXYGame would return at once.
  stage.LeaveGame();
  stage.OpenGame();
  auto& input = stage.Canvas().AddChild("Game").Add<RecordingInput>();
  // The bot draws the horizontal position first, so 300 becomes X and 200 becomes Y.
  stage.Platform().Random->Integers = {300, 200};
  Bot().Game.ClickRandomXYGame();
  EXPECT_THAT(input.Touches, ElementsAre(std::pair(TouchPhase::Began, Vector2(300, 200)),
                                         std::pair(TouchPhase::Ended, Vector2(300, 200))));
  // The spin is requested in addition to the tap, and just once.
  EXPECT_EQ(stage.Player().SpinRequests, 1);
}

TEST_F(TestBotTest, RunsCommandsByNameAndLogsNoToken) {
  std::vector<debug::DebugCommandCatalogue::Entry> all;
  // Empties the global catalogue, so that only the class registered below can be found. The guard
  // puts the entries back even if an assertion throws, and "own" is destroyed before that because
  // it is declared later.
  all.swap(debug::DebugCommandCatalogue::Entries());
  const ScopeGuard restore([&] { all.swap(debug::DebugCommandCatalogue::Entries()); });
  const debug::DebugCommandClass<BotDebugCommand> own;
  // Runs is static and would otherwise carry over entries from an earlier use in the same process.
  BotDebugCommand::Runs.clear();

  Platform::Get<IEngineLog>().SetMinimum(LogKind::Log);
  ZavuzAziCustomCommands& commands = Bot().Commands;
  // The name matches in any case. Rest takes no parameter, so the argument is logged but not
  // passed on.
  EXPECT_TRUE(commands.Execute("REST", "ignored").IsDone());
  // Raised after Execute has returned, to show that the command's instance is still there.
  BotDebugCommand::Alarm();
  EXPECT_TRUE(commands.Execute("setApiToken...", "T0k3n").IsDone());
  EXPECT_THAT(BotDebugCommand::Runs, ElementsAre("rest", "wake up", "T0k3n"));
  // An unknown name gives a failed task, whose exception appears when the result is read.
  EXPECT_THROW(commands.Execute("Sleep", "").Result(), Exception);
  const auto log = stage.Platform().Log->Texts(LogKind::Log);
  EXPECT_THAT(log, Contains("Execute rest, args: $ignored"));
  EXPECT_THAT(log, Not(Contains(testing::HasSubstr("T0k3n"))));
}

TEST(CommandRegistry, ShowsTheCommandsOfLibrariesOnTheConsole) {
  const auto commands = Make<BotDebugCommand>();
  // The library registers its commands before the client starts, and they must still reach the
  // console's register.
  debug::ExternalDebugCommandsRegistry::RegisterCommands(commands, "Library");
  app::ClientStage stage;
  stage.Config["debugConsoleEnabled"] = "true";
  stage.Start();
  EXPECT_THAT(debug::DebugCommandRegister::CommandClasses(), Contains(commands));
}

}  // namespace
}  // namespace qs::qa
