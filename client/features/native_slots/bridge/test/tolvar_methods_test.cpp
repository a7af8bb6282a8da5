/*
 * Pins down the calls into the slot engine: the name each method sends, how its arguments become a
 * JSON array or object, and what reaches the log. The real methods object runs on a fake engine
 * that records each call, and the tests read that record back with TakeCalls. Drawing takes
 * another path: the engine supplies a render function, which goes to the fake platform's render
 * thread as an event.
 */
#include "client/features/native_slots/bridge/tolvar_methods.h"

#include <gmock/gmock.h>

#include <limits>

#include "base/exception.h"
#include "client/features/native_slots/bridge/testing/fake_tolvar_platform.h"
#include "engine/testing/device/fake_native.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"

namespace qs::native_slots {
namespace {

using testing::ElementsAre;

class TolvarMethodsTest : public testing::Test {
 protected:
  FakePlatform _platform;
  const std::shared_ptr<FakeTolvarPlatform> _engine = std::make_shared<FakeTolvarPlatform>();
  const std::shared_ptr<ITolvarMethods> _methods = MakeTolvarMethods(_engine, Make<slots::SlotGameLogger>());
};

TEST_F(TolvarMethodsTest, SendsEachCallByItsNameWithItsParametersAsJson) {
  // The largest 64-bit integer must arrive digit for digit, which a detour through a double would
  // not allow.
  _methods->SetBalance(std::numeric_limits<std::int64_t>::max());
  _methods->SetMuted(true);
  // Has to be written as 0.1. Widened to a double first, the same float would print as about
  // 0.10000000149.
  _methods->SetVolume(0.1f);
  _methods->SetEnabled(false);
  _methods->SetBetIndex(4);
  _methods->SetOptionalAssetsAvailable(true);
  _methods->SetPaused(false);
  // TakeCalls empties the record, so each list in this test holds only the calls made since the
  // one before. Some names differ from the method's: SetBetIndex sends setBet.
  EXPECT_THAT(_engine->TakeCalls(), ElementsAre("setBalance [9223372036854775807]", "setMuted [true]",
                                                "setVolume [0.1]", "setEnabled [false]", "setBet [4]",
                                                "setOptionalAssetsAvailable [true]", "setPaused [false]"));

  _methods->IncrementBet();
  _methods->DecrementBet();
  _methods->MaxBet();
  _methods->Spin();
  _methods->ClearRecoveryData();
  _methods->RecoverySaved();
  _methods->DestroyGame();
  EXPECT_THAT(_engine->TakeCalls(), ElementsAre("incrementBet", "decrementBet", "maxBet", "spin", "clearRecoveryData",
                                                "recoverySaved", "destroyGame"));

  _methods->NotifyAutoPlay(true);
  _methods->TriggerFeature(-3);
  // The parameter is a float, so even a whole number is sent with a fraction, as 2.0.
  _methods->SetTimerModifier(2);
  // Tiers count from 0 here but from 1 in the engine, so position 0 is sent as 1.
  _methods->JackpotWinAvailable({.WinId = 12, .TierPosition = 0, .WinAmount = 5000});
  _methods->UpdateJackpots({{100, 2000000000000}});
  // No tiers still send an empty array, unlike calls such as spin, which have no parameters at
  // all.
  _methods->UpdateJackpots({});
  _methods->UpdateMinBetLevel(1);
  _methods->UpdateMaxBetLevel(9);
  EXPECT_THAT(_engine->TakeCalls(),
              ElementsAre("notifyAutoPlay [true]", "trigger [-3]", "setTimerModifier [2.0]",
                          "jackpotWinAvailable [12,1,5000]", "updateJackpotLevels [100,2000000000000]",
                          "updateJackpotLevels []", "updateMinBetLevel [1]", "updateMaxBetLevel [9]"));
}

TEST_F(TolvarMethodsTest, SendsATouchByItsPhase) {
  // Five phases lead to three calls, because Stationary and Canceled send nothing.
  for (const TouchPhase phase :
       {TouchPhase::Began, TouchPhase::Moved, TouchPhase::Stationary, TouchPhase::Ended, TouchPhase::Canceled}) {
    _methods->ProcessTouch({.Id = 1, .X = 0.5f, .Y = -1000, .Phase = phase});
  }
  // A value outside the enum throws instead of being skipped like those two, and leaves no call in
  // the record.
  EXPECT_THROW(_methods->ProcessTouch({.Phase = static_cast<TouchPhase>(5)}), ArgumentOutOfRangeException);
  // These calls ignore the phase: each touch here has the default phase Began, yet the move and
  // end calls go out under their own names.
  _methods->GameCoordinateTouchStart({});
  _methods->GameCoordinateTouchMove({});
  _methods->GameCoordinateTouchEnd({});
  EXPECT_THAT(
      _engine->TakeCalls(),
      ElementsAre(R"(startTouch {"id":1,"x":0.5,"y":-1000.0})", R"(moveTouch {"id":1,"x":0.5,"y":-1000.0})",
                  R"(endTouch {"id":1,"x":0.5,"y":-1000.0})", R"(startGameCoordinateTouch {"id":0,"x":0.0,"y":0.0})",
                  R"(moveGameCoordinateTouch {"id":0,"x":0.0,"y":0.0})",
                  R"(endGameCoordinateTouch {"id":0,"x":0.0,"y":0.0})"));
}

TEST_F(TolvarMethodsTest, LogsCallsButNoTouches) {
  // This touch must leave no line, so the log below starts with setMuted.
  _methods->TouchStart({});
  _methods->SetMuted(true);
  _methods->Spin();
  EXPECT_THAT(_platform.Log->Texts(LogKind::Log),
              ElementsAre("[Debug]TolvarMethods:Publish: setMuted, [true]", "[Debug]TolvarMethods:Publish: spin, "));
}

TEST_F(TolvarMethodsTest, DrawsOnTheRenderThread) {
  _methods->Render();
  EXPECT_EQ(_platform.RenderThread->InvalidationCount, 0) << "there is nothing to draw";

  // Set only after a first Render found nothing, so the function must be asked for again and a
  // null result must not be remembered.
  _engine->Render = [](int) {};
  _methods->Render();
  EXPECT_THAT(_platform.RenderThread->Events, ElementsAre(std::pair(_engine->Render, 1)));
  EXPECT_EQ(_platform.RenderThread->InvalidationCount, 1);

  // Destroying the game invalidates the render thread once more without a call to Render, which
  // takes the count from 1 to 2.
  _methods->DestroyGame();
  EXPECT_EQ(_platform.RenderThread->InvalidationCount, 2);
}

}  // namespace
}  // namespace qs::native_slots
