/*
 * Spins a prize wheel through its phases and checks its angle, its events, the segment it lands on
 * and the pulse that follows. The fixture surrounds the container with eight segments, and its
 * handlers append a word to _heard for each event, so one string shows which phases began and in
 * what order. Some tests wait for the landing through SpinAndLand, others for fixed times that cut
 * into a phase.
 */
#include <cmath>

#include "client/gui/effects/components/test/effect_test.h"
#include "client/gui/effects/components/ui_wheel.h"
#include "engine/ui/grid_layout_group.h"

namespace qs::effects {

namespace {

class Wheel : public EffectTest {
 protected:
  Wheel() {
    _wheel.OnConstantSpeedStarted += [this] { _heard += "constant "; };
    _wheel.OnSlowingDownStarted += [this] { _heard += "slowing "; };
    _wheel.OnWheelLanded += [this] { _heard += "landed "; };
    AddSegments(8);
  }

  // The segments are named by their index and placed clockwise from the top.
  void AddSegments(int count) {
    for (int i = 0; i < count; ++i) {
      // Negative angles turn clockwise: with 8 segments, number 2 sits at -90 degrees, on the
      // right.
      const float degrees = -360.0f * static_cast<float>(i) / static_cast<float>(count);
      _container.AddChild(std::to_string(i)).Rect().SetLocalPosition(Quaternion::Euler({0, 0, degrees}) * kPointer);
    }
  }

  // The child order reveals which segment has been moved to the end.
  std::string Order() const {
    std::string names;
    for (const auto& each : _container.Children()) names += each->Name();
    return names;
  }

  float DegreesFrom(float expected) const {
    // The remainder picks the shortest way round, so an angle read as 270 is 0 degrees from -90.
    return std::abs(std::remainder(_container.Rect().LocalEuler().Z - expected, 360.0f));
  }

  void SpinAndLand(int segment) {
    // Without this, the word from an earlier landing would end the wait at once.
    _heard.clear();
    _wheel.Spin(segment);
    _stage.WaitUntil([&] { return _heard.ends_with("landed "); }, 20);
  }

  static constexpr Vector3 kPointer{0, 100};
  // _container is initialised from _wheel, so _wheel must be declared first.
  UIWheel& _wheel = _stage.Open<UIWheel>();
  GameObject& _container = _wheel.ContainerSegments->Owner();
  std::string _heard;
};

TEST_F(Wheel, LandsWithTheChosenSegmentUnderThePointer) {
  // The wheel turns by the segments left to a full round, rounded up to whole degrees, at 0.35
  // seconds each. Segment 3 of 7 leaves 4: 4 * 360 / 7 = 205.7 gives -206, and 4 * 0.35 = 1.4.
  const struct {
    int Count, Segment;
    float EndRotation, Seconds;
  } cases[] = {{8, 0, -360, 2.8f}, {8, 2, -270, 2.1f}, {8, 7, -45, 0.35f},  {1, 0, -360, 0.35f},
               {7, 3, -206, 1.4f}, {7, 6, -52, 0.35f}, {16, 1, -338, 5.25f}};
  for (const auto& each : cases) {
    SCOPED_TRACE(std::to_string(each.Segment) + " of " + std::to_string(each.Count));
    const auto landing = UIWheel::LandingOn(each.Segment, each.Count);
    EXPECT_EQ(landing.EndRotation, each.EndRotation);
    EXPECT_FLOAT_EQ(landing.Seconds, each.Seconds);

    _wheel.Empty();
    AddSegments(each.Count);
    const RectTransform& segment = _container.Child(each.Segment).Rect();
    SpinAndLand(each.Segment);
    EXPECT_LT(DegreesFrom(each.EndRotation), 0.01f);
    // One degree at radius 100 is about 1.745 units, which leaves room for the rounding up.
    EXPECT_LT((segment.Position() - _container.Rect().Position() - kPointer).Length(), 1.75f) << "one degree";
  }
}

TEST_F(Wheel, WindsBackSpinsAndSlowsDown) {
  _wheel.Spin(4);  // 1.4 seconds of slow-down, to -180
  // The wind-back to 30 takes one second and eases out: 30 * (1 - 0.5^3) = 26.25 at half time.
  // Then 4 seconds at 4 loops cover 16 * 360 + 30 = 5790 degrees, so 1/32 of that is done at
  // 1.125. The slow-down begins at 5 and ends at 6.4, between the last two moments.
  const struct {
    float Time, Angle;
    const char* Heard;
  } moments[] = {{0.5f, 26.25f, ""},
                 {1, 30, "constant "},
                 {1.125f, 30 - 5790 / 32.0f, "constant "},
                 {3, 30 - 5790 / 2.0f, "constant "},
                 {5, 0, "constant slowing "},
                 {5.5f, -149.258f, "constant slowing "},
                 {6.375f, -180, "constant slowing "},
                 {6.5f, -180, "constant slowing landed "}};
  float now = 0;
  for (const auto& each : moments) {
    // The times count from the spin, so only the difference to the previous moment is waited.
    _stage.Wait(each.Time - std::exchange(now, each.Time));
    EXPECT_LT(DegreesFrom(each.Angle), 0.01f) << each.Time;
    EXPECT_EQ(_heard, each.Heard) << each.Time;
  }
}

TEST_F(Wheel, PulsesTheSegmentOnTopAndPutsItBack) {
  auto& layout = _container.Add<GridLayoutGroup>();
  const RectTransform& segment = _container.Child(2).Rect();
  SpinAndLand(2);
  EXPECT_FALSE(layout.IsEnabled());
  EXPECT_EQ(Order(), "01345672");
  _stage.Step(2);
  EXPECT_GT(segment.LocalScale().X, 1.05f);
  _stage.Wait(1);
  EXPECT_EQ(Order(), "01234567");
  EXPECT_TRUE(IsAt(segment.LocalScale(), Vector3(1, 1, 1)));
}

TEST_F(Wheel, ASpinDuringThePulseStillFindsItsSegment) {
  SpinAndLand(2);
  // The pulse has left segment 2 at the end, where index 5 would be the segment named 6. The old
  // order must return before the new segment is looked up.
  SpinAndLand(5);
  EXPECT_EQ(Order(), "01234675");
}

TEST_F(Wheel, ASpinReplacesTheIdleSpinAndAnEarlierSpin) {
  _wheel.StartIdleSpin();
  _stage.Wait(2);
  // Idling at 0.1 loops a second makes 36 degrees a second. The next spin winds back 30 from
  // there, to -42.
  EXPECT_LT(DegreesFrom(-72), 0.01f);
  _wheel.Spin(1);
  _stage.Wait(1);
  EXPECT_LT(DegreesFrom(-42), 0.01f);
  SpinAndLand(7);
  // Long enough for the replaced spin to have landed too, had it kept running; its events would
  // show in _heard.
  _stage.Wait(5);
  EXPECT_EQ(_heard, "constant slowing landed ");
  EXPECT_LT(DegreesFrom(-45), 0.01f);
}

TEST_F(Wheel, StopsWithoutLanding) {
  _wheel.Spin(3);
  _stage.Wait(2);
  _wheel.StopSpin();
  // The spin would have landed 6.75 seconds after its start, well within this wait.
  _stage.Wait(10);
  EXPECT_EQ(_heard, "constant ");
  EXPECT_EQ(DegreesFrom(0), 0);

  _wheel.StartIdleSpin();
  _stage.Wait(1);
  _wheel.StopIdleSpin();
  _stage.Wait(1);
  // Stopping the idle spin keeps the angle reached, unlike StopSpin and Reset, which go back to 0.
  EXPECT_LT(DegreesFrom(-36), 0.01f);

  _wheel.StartIdleSpin();
  _wheel.Reset();
  _stage.Wait(1);
  EXPECT_EQ(DegreesFrom(0), 0);
}

TEST_F(Wheel, RefusesAMissingSegmentButLandsWhenEmpty) {
  EXPECT_THROW(_wheel.Spin(8), ArgumentOutOfRangeException);
  EXPECT_THROW(_wheel.Spin(-1), ArgumentOutOfRangeException);
  _wheel.Spin(2);
  // The landing was worked out when the spin began, so it still takes place after 1 + 4 + 2.1 =
  // 7.1 seconds.
  _wheel.Empty();
  _stage.Wait(8);
  EXPECT_EQ(_heard, "constant slowing landed ");
  // An empty wheel accepts the index and reuses the landing of segment 2, -270.
  SpinAndLand(0);
  EXPECT_LT(DegreesFrom(-270), 0.01f) << "the previous landing";
}

}  // namespace

}  // namespace qs::effects
