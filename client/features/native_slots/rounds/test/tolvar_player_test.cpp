/*
 * Tests the player of a native game in both directions: what the client asks of it becomes calls
 * into the engine, and the engine's events become the client's events, state and exceptions. The
 * last three tests follow the game's destruction, which ends with a frame rather than at once and
 * after which engine events are no longer delivered. The fixture opens a game for each test, so
 * the calls of the opening are still gathered when a test begins.
 */
#include "client/features/native_slots/bridge/tolvar_exception.h"
#include "client/features/native_slots/rounds/test/game_stage.h"
#include "client/features/slots/player/game_balance_provider.h"
#include "engine/testing/device/fake_native.h"
#include "engine/testing/device/fake_platform.h"

namespace qs::native_slots {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class TolvarPlayerTest : public testing::Test {
 protected:
  TolvarPlayerTest() { _game.OpenGame(); }

  // Empties the gathered calls first, so the result holds only what the action has caused.
  std::vector<std::string> CallsOf(const std::function<void(ITolvarPlayerContext&)>& action) {
    _game.TakeCalls();
    action(*_game.Player);
    return _game.TakeCalls();
  }

  GameStage _game;
};

TEST_F(TolvarPlayerTest, TellsTheEngineWhatTheClientWants) {
  EXPECT_THAT(_game.TakeCalls(), ElementsAre("setEnabled [true]", "setBalance [1000]"));
  using P = ITolvarPlayerContext;
  // The cases run in this order on one player and leave their state behind, which the checks after
  // the loop rely on. Pausing twice calls the engine twice. Amounts become bet levels: 499 becomes
  // level 1, and the limits 150 and 600 become levels 1 and 2.
  const struct {
    std::function<void(P&)> Do;
    std::vector<std::string> Calls;
  } cases[] = {
      {[](P& player) { player.Spin(); }, {"spin"}},
      {[](P& player) { player.SetIsPaused(true); }, {"setPaused [true]"}},
      {[](P& player) { player.SetIsPaused(true); }, {"setPaused [true]"}},
      {[](P& player) { player.SetIsMuted(true); }, {"setMuted [true]"}},
      {[](P& player) { player.SetInteractable(false); }, {"setEnabled [false]"}},
      {[](P& player) { player.SetIsAutoPlaying(false); }, {}},
      {[](P& player) { player.SetBet(499); }, {"setBet [1]"}},
      {[](P& player) { player.SetMinMaxBets(150, 600); },
       {"updateMaxBetLevel [2]", "updateMinBetLevel [1]", "setBet [1]"}},
      {[](P& player) { player.TriggerFeature(7); }, {"trigger [7]"}},
      {[](P& player) { player.SetSpeed(2.5f); }, {"setTimerModifier [2.5]"}},
  };
  for (const auto& each : cases) EXPECT_EQ(CallsOf(each.Do), each.Calls) << &each - cases;
  EXPECT_TRUE(_game.Player->IsPaused() && _game.Player->IsMuted());
  EXPECT_EQ(_game.Player->RenderRect(), (Rectangle{0, 0, 100, 50}));
}

TEST_F(TolvarPlayerTest, PassesOnWhatTheEngineTells) {
  _game.Send("featureStarted");
  EXPECT_TRUE(_game.Player->IsPlayingFeature());
  _game.Send("featureEnded");
  EXPECT_FALSE(_game.Player->IsPlayingFeature());
  _game.Send("balanceInsufficient", R"({"balance":5,"stake":100})");
  _game.Send("requestExitGame");
  _game.Send("notifyGameRulesActive", R"({"activeState":true})");
  EXPECT_THAT(_game.TakeEvents(), ElementsAre("PlayFeatureStarted", "PlayFeatureEnded", "BalanceInsufficient",
                                              "HomeButtonPressed", "GameRules on"));

  std::vector<std::exception_ptr> errors;
  _game.Player->ErrorOccured += [&](const std::exception_ptr& error) { errors.push_back(error); };
  _game.Send("error", R"({"code":17,"message":"reels stuck","fatal":true})");
  // Without the fatal member an error counts as not fatal.
  _game.Send("error", R"({"code":18,"message":"no sound"})");
  ASSERT_EQ(errors.size(), 2u);
  EXPECT_TRUE(As<FatalTolvarException>(errors[0]));
  EXPECT_EQ(MessageOf(errors[0]), "reels stuck");
  // Stops the test here if the cast gives null, since the next line dereferences it.
  ASSERT_TRUE(As<NonFatalTolvarException>(errors[1]));
  EXPECT_EQ(As<NonFatalTolvarException>(errors[1])->Code(), 18);
}

TEST_F(TolvarPlayerTest, DestroysTheGameOnce) {
  _game.StartRound();
  _game.TakeEvents();
  _game.TakeCalls();
  _game.Slot().Render = [](int) {};
  const Task<> destruction = _game.Player->Destroy();
  // The second call joins the destruction under way: both tasks end with the same frame, after a
  // single destroyGame.
  const Task<> again = _game.Player->Destroy();
  EXPECT_FALSE(destruction.IsDone());
  _game.Send("requestExitGame");
  EXPECT_THAT(_game.TakeEvents(), ElementsAre("HomeButtonPressed")) << "delivered until the frame ends";

  _game.Step();
  EXPECT_TRUE(destruction.IsDone() && again.IsDone() && _game.Player->Destroy().IsDone());
  EXPECT_THAT(_game.TakeCalls(), ElementsAre("destroyGame"));
  _game.Send("requestExitGame");
  EXPECT_THAT(_game.TakeRequests(), IsEmpty()) << "the engine resumes the round when the game is opened again";
  EXPECT_THAT(_game.TakeEvents(), IsEmpty());
  EXPECT_EQ(_game.Platform().RenderThread->Events.size(), 1u) << "drawn once more, in the frame of its destruction";
}

// The balance must arrive, but the engine may run the next game by then.
TEST_F(TolvarPlayerTest, SettlesTheLastRoundWithoutTheGame) {
  _game.StartRound();
  _game.EndRound();
  _game.PresentRound();
  Spawn(_game.Player->Destroy());
  _game.Step();
  // Drops the destroyGame call. The answer arrives in TakeRequests below and updates the client's
  // balance, but no setBalance may follow.
  _game.TakeCalls();
  EXPECT_THAT(_game.TakeRequests(), testing::SizeIs(1));
  EXPECT_EQ(_game.Get<slots::IGameBalanceProvider>().Balance().Value(), 950);
  EXPECT_THAT(_game.TakeCalls(), IsEmpty());
}

TEST_F(TolvarPlayerTest, ReportsAFailedDestruction) {
  _game.Slot().Called = [](const std::string& name, const std::string&) {
    if (name == "destroyGame") throw InvalidOperationException("no library");
  };
  // The exception from destroyGame ends up in the task instead of leaving Step, and the game still
  // counts as closed.
  const Task<> destruction = _game.Player->Destroy();
  _game.Step();
  EXPECT_EQ(MessageOf(destruction.Failure()), "no library");
  destruction.Ignore();
  _game.TakeCalls();
  _game.Send("roundPresented");
  EXPECT_THAT(_game.TakeCalls(), IsEmpty()) << "the engine's events are no longer delivered";
}

}  // namespace
}  // namespace qs::native_slots
