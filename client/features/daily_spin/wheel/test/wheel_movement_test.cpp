/*
 * Steps a stage through spins of the two wheel movements and compares the Z angle of the wheel's
 * rect with the expected one. The daily wheel comes from a JSON template, is told to spin and gets
 * its target before, during or long after its shortest turn. An action that adds to a counter is
 * handed over with the target, so the tests can tell a landing that was reported once from one
 * that was repeated or dropped.
 */
#include "base/format.h"
#include "client/features/daily_spin/wheel/ui/daily_spin_wheel_movement.h"
#include "client/features/daily_spin/wheel/ui/supreme_spin_wheel_movement.h"
#include "engine/scene/game_object.h"
#include "engine/testing/stage.h"

namespace qs::daily_spin {
namespace {

// Speeds up for half a second, keeps its speed for one, lands within two and bounces for half a second.
constexpr const char* kDailyWheel = R"({"name": "Wheel", "components": [{"type": "DailySpinWheelMovement", "fields": {
    "_rotationSpeed": {0}, "_initialSpinDuration": 0.5, "_keepSpinDuration": 1, "_endSpinDuration": 2,
    "_bounceSpinDuration": 0.5}}]})";

class WheelMovementTest : public testing::Test {
 protected:
  DailySpinWheelMovement& Open(float speed) {
    std::string wheel = kDailyWheel;
    wheel.replace(wheel.find("{0}"), 3, std::to_string(speed));
    _wheel = _stage.Open(wheel).Get<DailySpinWheelMovement>();
    return *_wheel;
  }
  // The whole angle that the wheel has turned in this time, counted over full circles.
  float TurnedWithin(float seconds) {
    float sum = 0;
    for (float i = 0; i < seconds; i += Stage::kFrameSeconds) {
      const float before = Angle();
      _stage.Step();
      // A step across the full circle is counted as the short way: from 358 to 3 the difference is
      // -355 and the remainder 5. This holds while a frame turns the wheel by less than 180
      // degrees.
      sum += std::remainder(Angle() - before, 360.0f);
    }
    return sum;
  }
  float Angle() const { return _wheel->Rect().LocalEuler().Z; }
  // How far the wheel is from a segment's angle.
  float Off(float degrees) const { return std::abs(std::remainder(Angle() - degrees, 360.0f)); }

  Stage _stage;
  Handle<DailySpinWheelMovement> _wheel;
  // Counts over a whole test, so the loops that check it reset it for each wheel.
  int _ended = 0;
  const Action _onEnd = [this] { ++_ended; };
};

TEST_F(WheelMovementTest, LandsOnEachSegmentWheneverItHearsOfIt) {
  for (const float speed : {300.0f, -300.0f}) {
    for (const float secondsToAnswer : {0.0f, 0.25f, 1.0f, 5.0f}) {
      for (const int segment : {0, 9, 17}) {
        SCOPED_TRACE(Format("speed {0}, answer after {1} s, segment {2}", speed, secondsToAnswer, segment));
        DailySpinWheelMovement& wheel = Open(speed);
        _ended = 0;
        wheel.StartSpinning();
        _stage.Wait(secondsToAnswer);
        wheel.SetTargetAngle(static_cast<float>(segment) * 20, _onEnd);
        const float shortest = 0.5f + 1 + 2 + 0.5f;
        // Landing and bounce need 2.5 s once the target is known. An answer after 1 s leaves max(4
        // - 1, 2.5) = 3 s, one after 5 s leaves 2.5 s. The end must fall within 0.2 s of that
        // moment.
        _stage.Wait(std::max(shortest - secondsToAnswer, 2.5f) - 0.2f);
        EXPECT_EQ(_ended, 0);
        _stage.Wait(0.4f);
        EXPECT_EQ(_ended, 1);
        EXPECT_LT(Off(static_cast<float>(segment) * 20), 0.1f);
        const float rest = Angle();
        _stage.Wait(1);
        EXPECT_EQ(Angle(), rest);
      }
    }
  }
}

TEST_F(WheelMovementTest, TurnsAtFullSpeedUntilItHasATarget) {
  for (const float speed : {300.0f, -300.0f}) {
    DailySpinWheelMovement& wheel = Open(speed);
    wheel.StartSpinning();
    _stage.Wait(0.6f);
    EXPECT_NEAR(TurnedWithin(4), 4 * speed, 1);

    // Landing takes whole turns: one forwards, or two backwards.
    const float start = Angle();
    wheel.SetTargetAngle(340, _onEnd);
    // From a start of 100 the wheel turns 600 degrees forwards or 480 backwards. The 3 s cover the
    // landing and the bounce.
    EXPECT_NEAR(TurnedWithin(3), speed > 0 ? 340 + 360 - start : 340 - 720 - start, 1);
  }
}

TEST_F(WheelMovementTest, SkipsToTheTargetAtAnyMoment) {
  // Speeding up ends at 0.5 s, full speed at 1.5 s, landing at 3.5 s and the bounce at 4 s, so
  // these moments hit each phase.
  for (const float secondsToSkip : {0.0f, 0.3f, 1.0f, 2.0f, 3.7f}) {
    SCOPED_TRACE(secondsToSkip);
    DailySpinWheelMovement& wheel = Open(300);
    _ended = 0;
    wheel.StartSpinning();
    wheel.SetTargetAngle(60, _onEnd);
    _stage.Wait(secondsToSkip);
    wheel.SkipSpin(60);
    // The skip leaves the wheel half a segment, 10 degrees, short; the bounce covers the rest and
    // then reports.
    EXPECT_NEAR(Angle(), 50, 0.1f);
    EXPECT_EQ(_ended, 0);
    _stage.Wait(5);
    EXPECT_EQ(_ended, 1);
    EXPECT_NEAR(Angle(), 60, 0.1f);
  }
}

TEST_F(WheelMovementTest, StopsSilentlyWhenItIsHidden) {
  DailySpinWheelMovement& wheel = Open(300);
  wheel.StartSpinning();
  wheel.SetTargetAngle(60, _onEnd);
  _stage.Wait(2);
  wheel.Owner().SetActive(false);
  const float rest = Angle();
  _stage.Wait(5);
  EXPECT_EQ(Angle(), rest);
  EXPECT_EQ(_ended, 0);

  // But a hidden wheel that gets a target must not keep its caller waiting.
  wheel.StartSpinning();
  wheel.SetTargetAngle(80, _onEnd);
  EXPECT_EQ(_ended, 1);
  EXPECT_NEAR(Angle(), 80, 0.1f);
}

TEST_F(WheelMovementTest, TurnsTheSupremeWheelInOneMovement) {
  auto& wheel = *_stage
                     .Open(R"({"name": "Wheel", "components": [{"type": "SupremeSpinWheelMovement", "fields": {
                         "_rotationDelta": 720, "_spinDuration": 2}}]})")
                     .Get<SupremeSpinWheelMovement>();
  const auto angle = [&] { return wheel.Rect().LocalEuler().Z; };
  wheel.Spin(324, _onEnd);
  _stage.Wait(1.9f);
  EXPECT_EQ(_ended, 0);
  _stage.Wait(0.2f);
  EXPECT_EQ(_ended, 1);
  EXPECT_NEAR(angle(), 324, 0.1f);

  wheel.Spin(36, _onEnd);
  _stage.Wait(0.5f);
  wheel.SkipSpin(36);
  // Unlike the daily wheel, a skip here reports within the call and has no bounce to wait for.
  EXPECT_EQ(_ended, 2);
  EXPECT_NEAR(angle(), 36, 0.1f);
  _stage.Wait(3);
  // The skipped spin would have ended by now; it must not report a second time.
  EXPECT_EQ(_ended, 2);

  wheel.Spin(0, _onEnd);
  _stage.Wait(0.5f);
  wheel.SetEnabled(false);
  _stage.Wait(3);
  EXPECT_EQ(_ended, 2);
}

}  // namespace
}  // namespace qs::daily_spin
