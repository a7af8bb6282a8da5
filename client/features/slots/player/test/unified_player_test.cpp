/*
 * Checks the facade that stands between the client and whichever slot game is open. The fixture
 * subscribes to the facade's events and writes each one as a short string into one list, which the
 * tests compare in order. Games are ScriptedPlayer objects handed over with SetSpecificPlayer, so
 * a test can drive a round by hand and then see what came through. The cases cover events,
 * forwarded calls, auto play, the state without a game, players that lack optional roles, and
 * closing a game, also from inside an event.
 */
#include <gmock/gmock.h>

#include "client/features/slots/player/test/player_stage.h"
#include "client/features/slots/player/testing/fake_unified_player.h"
#include "client/features/slots/player/testing/scripted_player.h"

namespace qs::slots {
namespace {

using testing::ElementsAre;

// A player without the optional roles, like that of a native game.
class PlainPlayer final : public FakeSlotPlayer<IUltimateSlotPlayer> {
 public:
  bool IsPlaying() const override { return true; }
  // Not a coroutine, so the exception leaves the call itself and is not stored in a returned task.
  Task<> Destroy() override { throw IoException("teardown failed"); }
};

class UnifiedPlayerTest : public testing::Test {
 protected:
  UnifiedPlayerTest() {
    // Builds a listener that records a fixed word. The inner lambda keeps only the pointer, which
    // is enough because the names are string literals.
    const auto note = [this](const char* name) { return [this, name] { heard.push_back(name); }; };
    facade.PlayStarted += note("play");
    facade.PlayEnded += note("stop");
    facade.PlayFeatureStarted += note("feature");
    facade.PlayFeatureEnded += note("feature over");
    facade.BalanceInsufficient += note("poor");
    facade.HomeButtonPressed += note("home");
    facade.SpinStarted += [this](SpinStartedPayload spin) { heard.push_back(Format("bet {0}", spin.CoinsWithdrawn)); };
    facade.SpinEnded += [this](SpinEndedPayload spin) { heard.push_back(Format("win {0}", spin.WinAmount)); };
    facade.GameRulesToggled += [this](bool isShown) { heard.push_back(Format("rules {0}", isShown)); };
    facade.AutoPlayToggled += [this](bool isOn) { heard.push_back(Format("auto {0}", isOn)); };
    // Code is read without a null check, so each error raised in these tests must derive from
    // SlotException.
    facade.ErrorOccured += [this](std::exception_ptr error) {
      heard.push_back(Format("{0} {1}", As<INonFatalSlotException>(error) ? "harmless" : "fatal",
                             As<SlotException>(error)->Code()));
    };
  }

  std::shared_ptr<ScriptedPlayer> OpenGame() {
    const auto bets = stage.Get<IBetConfigurationFactory>().Get(*ReadLoadResponse(LoadResponseJson()));
    // The player gets a plain pointer to the account, so the stage has to outlive the game.
    const auto game = Make<ScriptedPlayer>(bets, true, stage.Account.get());
    facade.SetSpecificPlayer(game);
    return game;
  }
  // Raises each event that the fixture listens to. Spin has to come before FinishSpin, which is
  // silent when no round is running.
  static void RaiseEverything(ScriptedPlayer& game) {
    game.Spin();
    game.StartFeature();
    game.EndFeature();
    game.FinishSpin(40);
    game.BalanceInsufficient();
    game.HomeButtonPressed();
    // Negated because ToggleGameRules raises nothing when the value stays the same. The second
    // pass over a game would otherwise be silent here for the wrong reason.
    game.ToggleGameRules(!game.AreRulesShown);
    // Raises the bare event. SetIsAutoPlaying would also start a round and add its events to the
    // list.
    game.AutoPlayToggled(true);
    game.Fail(ScriptedNonFatalException(17, "hiccup"));
    game.Fail(ScriptedFatalException(18, "crash"));
  }
  std::vector<std::string> TakeHeard() { return std::exchange(heard, {}); }

  PlayerStage stage;
  // Initialised from the stage, so it must stay declared after it.
  IUnifiedPlayer& facade = stage.Player();
  std::vector<std::string> heard;
};

TEST_F(UnifiedPlayerTest, ListenersHearEachGameOnceAndNoClosedOne) {
  // The second round opens a new game through the same facade. A subscription made twice would
  // show up as repeated entries.
  for (int round = 0; round < 2; ++round) {
    const auto game = OpenGame();
    RaiseEverything(*game);
    EXPECT_THAT(TakeHeard(), ElementsAre("play", "bet 100", "feature", "feature over", "win 40", "stop", "poor", "home",
                                         "rules True", "auto True", "harmless 17", "fatal 18"));
    EXPECT_TRUE(facade.Destroy().IsDone());
    // The flag is reset because FinishSpin skips PlayEnded on a destroyed player. The closed game
    // then raises the full series, and the silence comes from the facade alone.
    EXPECT_TRUE(std::exchange(game->IsDestroyed, false));
    RaiseEverything(*game);
    EXPECT_THAT(TakeHeard(), ElementsAre());
  }
}

TEST_F(UnifiedPlayerTest, ForwardsToTheOpenGame) {
  const auto game = OpenGame();
  game->Area = {1, 2, 3, 4};
  EXPECT_EQ(facade.RenderRect(), game->Area);
  EXPECT_EQ(facade.TryGetSlotBottomBar(), game->Bar);

  facade.SetIsPaused(true);
  EXPECT_TRUE(game->IsPaused() && facade.IsPaused() && !facade.IsMuted());
  facade.SetIsMuted(true);
  EXPECT_TRUE(game->IsMuted() && facade.IsMuted() && facade.Interactable());
  facade.SetInteractable(false);
  EXPECT_FALSE(game->Interactable() || facade.Interactable());
  // The player ignores Spin while it takes no input, so the round below needs this.
  facade.SetInteractable(true);

  // 600 is matched to the closest bet of the ladder, and one step down from there gives 200.
  facade.SetBet(600);
  facade.DecreaseBet();
  EXPECT_EQ(facade.BetConfiguration()->TotalBet(), 200);
  facade.ToggleGameRules(true);
  facade.CancelKeyboardInput();
  facade.TriggerFeature(12);
  facade.SetSpeed(2);
  EXPECT_TRUE(game->AreRulesShown);
  EXPECT_EQ(game->KeyboardCancellations, 1);
  EXPECT_THAT(game->TriggeredFeatures, ElementsAre(12));
  EXPECT_EQ(game->Speed, 2);

  facade.Spin();
  EXPECT_TRUE(facade.IsPlaying() && !facade.IsPlayingFeature() && !facade.IsAutoPlaying());
  game->StartFeature();
  EXPECT_TRUE(facade.IsPlayingFeature());
}

TEST_F(UnifiedPlayerTest, AutoPlayRunsUntilTheCoinsRunOut) {
  const auto game = OpenGame();
  facade.SetIsAutoPlaying(true);
  EXPECT_TRUE(facade.IsAutoPlaying());
  game->FinishSpin(5);
  // One coin less than the bet of 100. The player is bound to the balance, so its bar changes
  // without a call to the game.
  stage.Account->Coins.Set(99);
  EXPECT_FALSE(game->Bar->HasBalanceForCurrentBet.Value());
  game->FinishSpin(0);
  // "play" and "stop" frame the whole series, while each round has its own "bet" and "win". The
  // third round is refused at 99 coins, which switches auto play off before "poor" and "stop".
  EXPECT_THAT(heard,
              ElementsAre("auto True", "play", "bet 100", "win 5", "bet 100", "win 0", "auto False", "poor", "stop"));
}

TEST_F(UnifiedPlayerTest, WithoutAGameOnlySpinningAndTheTestCallsFail) {
  // The setters run first, so the checks below also show that nothing is remembered for a later
  // game.
  facade.SetIsAutoPlaying(true);
  facade.SetInteractable(true);
  facade.SetIsPaused(true);
  facade.SetIsMuted(true);
  facade.SetBet(1000);
  facade.SetMinMaxBets(1, 2);
  facade.IncreaseBet();
  facade.CancelKeyboardInput();
  EXPECT_FALSE(facade.IsAutoPlaying() || facade.IsPlaying() || facade.IsPlayingFeature() || facade.Interactable() ||
               facade.IsPaused() || facade.IsMuted());
  EXPECT_FALSE(facade.BetConfiguration() || facade.FreeSpinEligibilityProvider() || facade.TryGetSlotBottomBar());
  EXPECT_EQ(facade.RenderRect(), Rectangle());
  EXPECT_TRUE(facade.Destroy().IsDone());
  EXPECT_THROW(facade.Spin(), InvalidOperationException);
  EXPECT_THROW(facade.SetSpeed(2), InvalidOperationException);
  EXPECT_THROW(facade.TriggerFeature(1), InvalidOperationException);
}

TEST_F(UnifiedPlayerTest, SkipsTheRolesThatAPlayerLacksAndOutlivesAFailedTeardown) {
  facade.SetSpecificPlayer(std::make_shared<PlainPlayer>());
  EXPECT_EQ(facade.TryGetSlotBottomBar(), nullptr);
  facade.IncreaseBet();
  facade.CancelKeyboardInput();
  EXPECT_TRUE(facade.IsPlaying());

  EXPECT_FALSE(facade.Destroy().IsFailed()) << "the lobby would not open";
  // PlainPlayer reports that it is playing at all times, so false means that the facade has let it
  // go despite the exception.
  EXPECT_FALSE(facade.IsPlaying());
}

TEST_F(UnifiedPlayerTest, KeepsAClosingGameUntilItsTeardownEnds) {
  // Held weakly, so that expired tells whether anything else still owns the game.
  const std::weak_ptr<ScriptedPlayer> game = OpenGame();
  const CompletionSource<> teardown;
  game.lock()->Destruction = teardown;

  const Task<> destroyed = facade.Destroy();
  // The facade already answers as if no game were open, although the teardown is still pending.
  EXPECT_EQ(facade.BetConfiguration(), nullptr);
  EXPECT_FALSE(destroyed.IsDone() || game.expired());
  teardown.TrySetResult();
  EXPECT_TRUE(destroyed.IsDone() && game.expired());
}

TEST_F(UnifiedPlayerTest, AListenerMayCloseTheGameDuringACall) {
  const std::weak_ptr<ScriptedPlayer> game = OpenGame();
  // Closes the game while its SetIsAutoPlaying is still running. The game then goes on to start a
  // round, but its PlayStarted and SpinStarted no longer reach the listeners.
  facade.AutoPlayToggled += [this](bool) { Spawn(facade.Destroy()); };
  facade.SetIsAutoPlaying(true);
  EXPECT_TRUE(game.expired());
  EXPECT_THAT(heard, ElementsAre("auto True"));
}

}  // namespace
}  // namespace qs::slots
