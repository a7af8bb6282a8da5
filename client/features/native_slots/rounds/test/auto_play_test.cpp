/*
 * Plays rounds against the whole client, with the test in the engine's place, and counts the
 * frames until the client asks for the next spin. The fixture opens a game and drops the calls
 * that this caused, so that a test sees only its own. An unbroken wait of one second takes 32
 * frames.
 */
#include "client/features/native_slots/rounds/test/game_stage.h"

namespace qs::native_slots {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class AutoPlayTest : public testing::Test {
 protected:
  AutoPlayTest() {
    _game.OpenGame();
    _game.TakeCalls();
  }

  // Plays a round to its end, which starts the wait for the next spin.
  void PlayRound() {
    _game.StartRound();
    FinishRound();
  }
  void FinishRound() {
    _game.EndRound();
    // Lets the settlement arrive first, so that the presentation ends the spin at once and the
    // wait starts with no frame passed.
    _game.TakeRequests();
    _game.PresentRound();
    _game.TakeCalls();
  }
  // The frames until the engine is told to spin; -1 if it is not.
  int FramesToSpin() {
    for (int frame = 0; frame < 100; ++frame) {
      if (std::ranges::count(_game.TakeCalls(), "spin") > 0) return frame;
      _game.Step();
    }
    return -1;
  }

  GameStage _game;
};

TEST_F(AutoPlayTest, SpinsAgainAfterASecondInWhichThePlayerCouldPlay) {
  _game.Player->SetIsAutoPlaying(true);
  EXPECT_THAT(_game.TakeCalls(), ElementsAre("notifyAutoPlay [true]", "spin"));
  PlayRound();
  EXPECT_EQ(FramesToSpin(), 32);

  PlayRound();
  _game.Step(30);
  _game.Player->SetInteractable(false);
  EXPECT_EQ(FramesToSpin(), -1);
  _game.Player->SetInteractable(true);
  // After 30 frames the second was nearly over, but the break has set the time to 0. The result is
  // 33 because a new wait counts the frame in which it starts, while this one resumes only with
  // the next frame.
  EXPECT_EQ(FramesToSpin(), 33);

  _game.TakeEvents();
  _game.StartRound();
  _game.Player->SetIsAutoPlaying(false);
  _game.EndRound();
  _game.PresentRound();
  _game.TakeRequests();
  // Auto play that is turned off during a spin lets it finish, so PlayEnded comes after SpinEnded.
  EXPECT_THAT(_game.TakeEvents(),
              ElementsAre("PlayStarted", "SpinStarted 100", "AutoPlay off", "SpinEnded 50", "PlayEnded"));
  EXPECT_EQ(FramesToSpin(), -1);
}

TEST_F(AutoPlayTest, WaitsUntilTheGameCanBePlayed) {
  _game.Player->SetInteractable(false);
  _game.Player->SetIsAutoPlaying(true);
  EXPECT_EQ(FramesToSpin(), -1);
  _game.Player->SetInteractable(true);
  // The routine looks again in the next frame, and the first spin needs no further second.
  EXPECT_EQ(FramesToSpin(), 1);
}

TEST_F(AutoPlayTest, EndsWhileItWaits) {
  _game.Player->SetIsAutoPlaying(true);
  PlayRound();
  EXPECT_TRUE(_game.Player->IsPlaying());
  _game.TakeEvents();
  _game.Player->SetIsAutoPlaying(false);
  EXPECT_THAT(_game.TakeEvents(), ElementsAre("AutoPlay off", "PlayEnded"));
  EXPECT_EQ(FramesToSpin(), -1);
}

TEST_F(AutoPlayTest, StartsToWaitAnewAfterASpinByHand) {
  _game.Player->SetIsAutoPlaying(true);
  PlayRound();
  _game.Step(20);
  _game.StartRound();
  EXPECT_EQ(FramesToSpin(), -1) << "the round is not over";
  FinishRound();
  EXPECT_EQ(FramesToSpin(), 32);
}

TEST_F(AutoPlayTest, IsToggledByTheEngine) {
  _game.Send("autoPlayToggled", "{}");
  EXPECT_TRUE(_game.Player->IsAutoPlaying());
  EXPECT_THAT(_game.TakeCalls(), ElementsAre("notifyAutoPlay [true]", "spin"));
  // The state is the same as before, so the engine is not notified again. Without a value, as
  // below, the state is reversed.
  _game.Send("autoPlayToggled", R"({"enabled":true})");
  EXPECT_THAT(_game.TakeCalls(), IsEmpty());
  _game.Send("autoPlayToggled", "{}");
  EXPECT_FALSE(_game.Player->IsAutoPlaying());
}

// The engine would spin the game that is opened next.
TEST_F(AutoPlayTest, EndsWithTheGame) {
  _game.Player->SetIsAutoPlaying(true);
  PlayRound();
  Spawn(_game.Player->Destroy());
  EXPECT_EQ(FramesToSpin(), -1);
}

}  // namespace
}  // namespace qs::native_slots
