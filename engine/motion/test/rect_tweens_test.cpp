/*
 * Checks tweens that move, scale, turn and punch a rectangle, with the engine stepped by hand. The
 * rectangle is a child, so world and local positions can differ. Angles are compared as read back,
 * within one turn, so tests of longer turns look at the halfway point to tell the routes apart.
 * One test chains several turns in a Sequence.
 */
#include "engine/motion/rect_tweens.h"

#include "engine/motion/sequence.h"
#include "engine/motion/test/motion_test.h"

namespace qs {
namespace {

class RectTweensTest : public MotionTest {
 protected:
  RectTransform& _rect = Create("parent").AddChild("wheel").Rect();
};

// Compares by the distance between two vectors; the variable arguments let the components be
// written with their commas.
#define EXPECT_CLOSE(actual, ...) EXPECT_NEAR(((actual) - Vector3(__VA_ARGS__)).Length(), 0, 1e-3)

TEST_F(RectTweensTest, MovesAndScales) {
  _rect.Owner().Parent()->Rect().SetPosition({100, 0});
  TweenPosition(_rect, {100, 50}, 0.5f);
  Step(0.25f, 2);
  // The parent stands at x 100, so the world position (100, 50) is the local (0, 50).
  EXPECT_CLOSE(_rect.LocalPosition(), 0, 50);
  TweenLocalPosition(_rect, {10, 0}, 1).SetEase(Easing::Linear);
  TweenScale(_rect, 3, 1).SetEase(Easing::Linear);
  TweenSizeDelta(_rect, {0, 8}, 1).SetEase(Easing::Linear);
  Step(0.25f, 2);
  EXPECT_CLOSE(_rect.LocalPosition(), 5, 25);
  EXPECT_CLOSE(_rect.LocalScale(), 2, 2, 2);
  EXPECT_CLOSE(_rect.SizeDelta(), 0, 4);
  // These tweens have half their time left and would fight the path below over the position.
  Tween::KillAllOf(_rect);

  TweenPath(_rect, [](float share) { return Vector3(share, share * share); }, 1).SetEase(Easing::Linear);
  Step(0.25f, 2);
  EXPECT_CLOSE(_rect.Position(), 0.5f, 0.25f);
}

TEST_F(RectTweensTest, TurnsTheWayItWasTold) {
  struct Case {
    float From, To;
    Turn Way;
    float AtHalf, AtEnd;
  };
  // Shortest goes from 350 to 10 through 0, while Full runs down through 180. 810 is two turns and
  // 90, so Full is at 405 halfway, which reads as 45.
  const Case kCases[] = {
      {350, 10, Turn::Shortest, 0, 10},  {350, 10, Turn::Full, 180, 10},  {0, 720 + 90, Turn::Shortest, 45, 90},
      {0, 720 + 90, Turn::Full, 45, 90}, {90, -270, Turn::Full, 270, 90}, {10, 350, Turn::Shortest, 0, 350},
  };
  for (const Case& each : kCases) {
    _rect.SetLocalEuler({0, 0, each.From});
    TweenLocalRotation(_rect, {0, 0, each.To}, 1, each.Way).SetEase(Easing::Linear);
    Step(0.25f, 2);
    EXPECT_NEAR(_rect.LocalEuler().Z, each.AtHalf, 1e-2);
    Step(0.25f, 2);
    EXPECT_NEAR(_rect.LocalEuler().Z, each.AtEnd, 1e-2);
  }
}

TEST_F(RectTweensTest, SpinsAboutItsOwnAxes) {
  _rect.SetLocalEuler({0, 90, 0});
  TweenSpin(_rect, {0, 0, -1125}, 1).SetEase(Easing::Linear);  // three turns and an eighth
  Step(0.25f, 4);
  // The odd eighth is -45 degrees about the rectangle's own Z, giving (√0.5, -√0.5, 0), and the
  // turn of 90 about Y then carries X onto -Z. Turning about the parent's Z instead would leave
  // the vector at (0, 0, -1).
  EXPECT_CLOSE(_rect.LocalRotation() * Vector3(1, 0, 0), 0, -std::sqrt(0.5f), -std::sqrt(0.5f));
  TweenRotation(_rect, Quaternion(), 1);
  Step(0.25f, 4);
  EXPECT_EQ(_rect.LocalRotation(), Quaternion());
}

// A prize wheel: it winds back, turns at full speed, and slows down onto its segment.
TEST_F(RectTweensTest, LandsAWheel) {
  _rect.SetLocalEuler({0, 0, 15});
  const auto turn = [&](float to, float seconds, Easing easing) {
    return TweenLocalRotation(_rect, {0, 0, to}, seconds, Turn::Full).SetEase(easing);
  };
  // A turn starts from the angle the one before it left. 5760 is sixteen whole turns, so the turn
  // to 0 that takes no time does not move the wheel visibly.
  Sequence::Create()
      .Append(turn(45, 1, Easing::OutCubic))
      .AppendCallback(Say("fast"))
      .Append(turn(-5760, 4, Easing::Linear))
      .Append(turn(0, 0, Easing::Linear))
      .AppendCallback(Say("slow"))
      .Append(turn(-270, 2, Easing::OutQuart))
      .OnComplete(Say("landed"));
  Step(0.25f, 4);
  EXPECT_NEAR(_rect.LocalEuler().Z, 45, 1e-2);
  Step(0.25f, 8);
  // Half of the 5805 degrees from 45 to -5760 are done; adding eight turns brings -2857.5 to 22.5.
  EXPECT_NEAR(_rect.LocalEuler().Z, 45 - 5805.0f / 2 + 8 * 360, 1e-2);
  Step(0.25f, 16);
  // The last turn ends at -270, which reads as 90.
  EXPECT_NEAR(_rect.LocalEuler().Z, 90, 1e-2);
  EXPECT_EQ(TakeLog(), "fast slow landed ");
}

TEST_F(RectTweensTest, PunchesTheScaleAndRests) {
  _rect.SetLocalScale({2, 2, 2});
  TweenPunchScale(_rect, {1, 1, 1}, 1, 4, 0);
  // Both start outside the expected range so that the first sample replaces them.
  float most = 0, least = 9;
  // 60 of 64 small steps keep the punch running and come close to its peak at 2 + 1.
  for (int i = 0; i < 60; ++i) {
    Step(1 / 64.0f);
    most = std::max(most, _rect.LocalScale().X);
    least = std::min(least, _rect.LocalScale().X);
  }
  EXPECT_GT(most, 2.9f);
  EXPECT_LE(most, 3);
  EXPECT_EQ(least, 2);
  Step(0.25f);
  // The end restores the starting scale exactly, so repeated punches do not drift.
  EXPECT_EQ(_rect.LocalScale(), Vector3(2, 2, 2));
}

}  // namespace
}  // namespace qs
