/*
 * Tests tweens, tween sequences, Bezier curves and splines, and the rotator. The stage supplies a
 * canvas and a clock that moves only when a test waits or steps, so values can be checked partway
 * through a movement as well as at its end. Components are added directly or, where their
 * serialized fields matter, opened from a JSON template. Tolerances are wide where the exact frame
 * matters and narrow where the result is a matter of geometry.
 */
#include <gmock/gmock.h>

#include "client/core/utils/motion/bezier.h"
#include "client/core/utils/motion/follow_bezier_spline.h"
#include "client/core/utils/motion/rotator.h"
#include "client/core/utils/motion/tween_extensions.h"
#include "client/core/utils/motion/tween_sequencer.h"
#include "engine/media/audio_source.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_random.h"
#include "engine/testing/stage.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"

namespace qs::utils {
namespace {

using testing::ElementsAre;

// Compares by distance, so one tolerance covers all three axes. A NaN in the value fails too,
// since no comparison with it is true.
void ExpectNear(Vector3 value, Vector3 expected, float tolerance = 0.01f) {
  EXPECT_LT((value - expected).Length(), tolerance) << value.X << " " << value.Y << " " << value.Z;
}

class MotionTest : public testing::Test {
 protected:
  template <class T>
  T& Add() {
    return stage.Canvas().AddChild("moved").Add<T>();
  }
  // Builds a template with a single component of type T, whose registered name comes from TypeKey.
  // The fields are pasted in as raw JSON, so they must be written without the outer braces.
  template <class T>
  T& OpenTemplate(const std::string& fields) {
    const std::string name = TypeKey::Of<T>().Name();
    return *stage.Open(R"({"name": "moved", "components": [{"type": ")" + name + R"(", "fields": {)" + fields + "}}]}")
                .template Get<T>();
  }

  Stage stage;
};

TEST_F(MotionTest, FadesWithinItsBounds) {
  auto& group = Add<CanvasGroup>();
  auto& audio = Add<AudioSource>();
  TweenExtensions::DOFade(group, -1, 1).SetEase(Easing::Linear);
  // The target of 1.4 lies above full volume, so the fade must end at exactly 1.
  TweenExtensions::DOFade(audio, 1.4f, 1);
  audio.Volume = 0.5f;
  stage.Wait(0.5f);
  EXPECT_NEAR(group.Alpha(), 0.5f, 0.05f);  // on the way to 0, not to -1
  stage.Wait(1);
  EXPECT_EQ(group.Alpha(), 0);
  EXPECT_EQ(audio.Volume, 1);
}

TEST_F(MotionTest, MovesSlidersAndRectanglesAtTheirPace) {
  auto& slider = Add<Slider>();
  TweenExtensions::DoValue(slider, 0.8f, 1).SetEase(Easing::Linear);
  TweenExtensions::DORectTransformMove(slider.Rect(), Vector2(100, 0), 1, Easing::Linear);
  stage.Wait(0.5f);
  // Halfway through a linear second, the slider has covered half of 0.8 and the rectangle half of
  // 100. The tolerance allows for about a frame or two.
  EXPECT_NEAR(slider.Value(), 0.4f, 0.04f);
  EXPECT_NEAR(slider.Rect().AnchoredPosition().X, 50, 5);
}

TEST_F(MotionTest, MovesRectanglesInWholeUnitsAndInHeight) {
  auto& rect = Add<Image>().Rect();
  rect.SetSizeDelta({100, 100});
  // The last argument asks for whole units, so 10.4 ends at 10 and the positions on the way are
  // whole as well.
  TweenExtensions::DORectTransformMove(rect, {10.4f, 7}, 1, true);
  TweenExtensions::DORectTransformScaleHeight(rect, 300, 1);
  stage.Wait(0.4f);
  const Vector2 position = rect.AnchoredPosition();
  EXPECT_GT(position.X, 0);
  EXPECT_EQ(position.X, std::round(position.X));
  // Changes the width while the height is still being tweened. It must still be 50 at the end, so
  // the tween may write the height only.
  rect.SetSizeDelta({50, rect.SizeDelta().Y});
  stage.Wait(1);
  EXPECT_EQ(rect.AnchoredPosition(), Vector2(10, 7));
  EXPECT_EQ(rect.SizeDelta(), Vector2(50, 300));
}

TEST_F(MotionTest, SwingsAboutAStraightLine) {
  auto& rect = Add<Image>().Rect();
  // A factor of 0.5 on a path of 100 units gives swings of 50, and 2 is the number of full waves.
  const auto swing = TweenExtensions::DORectMoveSinePath(&rect, {0, 0}, {100, 0}, 1, 0.5f, 2).SetEase(Easing::Linear);
  stage.Step();
  float furthest = 0;
  for (int i = 0; i <= 16; ++i) {
    swing.Seek(static_cast<float>(i) / 16);
    // Two waves cross the straight line at each quarter of the path, which is every fourth sample.
    // The peaks fall on samples 2, 6, 10 and 14, so sampling in sixteenths finds the full 50.
    if (i % 4 == 0) ExpectNear(rect.Position(), {i * 100 / 16.0f, 0});
    furthest = std::max(furthest, std::abs(rect.Position().Y));
  }
  EXPECT_NEAR(furthest, 50, 0.01f);
  EXPECT_FALSE(TweenExtensions::DORectMoveSinePath(nullptr, {}, {}, 1, 1, 1));
  // With equal ends the path has no length and no direction to swing across. The rectangle must
  // still arrive at the point.
  TweenExtensions::DORectMoveSinePath(&rect, {7, 8}, {7, 8}, 1, 1, 1);
  stage.Wait(0.5f);
  ExpectNear(rect.Position(), {7, 8});
}

TEST_F(MotionTest, PlaysTheStepsOfATemplate) {
  const auto& steps = OpenTemplate<TweenSequencer>(R"("StepSequence": [
      {"TweenerType": 1, "EndValue": 50, "AnimationTime": 0.25},
      {"TweenerType": 4, "IsEndValueRandom": true, "MinEndValue": 2, "MaxEndValue": 4, "DelayTime": 0.25},
      {"TweenerType": 6, "EndVector": [0, 0, 90], "AnimationTime": 0.25}])");
  // At 0.4 seconds the first step, which takes 0.25, is over, and the second is still in its delay
  // until 0.5. The scale is therefore unchanged.
  stage.Wait(0.4f);
  EXPECT_EQ(steps.Rect().AnchoredPosition(), Vector2(50, 0));
  EXPECT_EQ(steps.StepSequence[0].EndVector, Vector3(50, 0));
  EXPECT_EQ(steps.Rect().LocalScale(), Vector3(1, 1, 1));
  stage.Wait(0.5f);
  // The drawn value is written back to the step's EndValue, so the test can compare with it
  // without knowing it in advance.
  EXPECT_EQ(steps.Rect().LocalScale(), Vector3(steps.StepSequence[1].EndValue, 1, 1));
  EXPECT_GE(steps.Rect().LocalScale().X, 2);
  ExpectNear(steps.Rect().LocalEuler(), {0, 0, 90});
}

TEST_F(MotionTest, DrawsNewValuesForEachPass) {
  // Three passes draw 10, 20 and 30, one number each. The rectangle ends at 30 and 40 is left
  // over, so the value is neither drawn once for all passes nor drawn once too often.
  stage.Platform().Random->Reals = {10, 20, 30, 40};
  const auto& steps = OpenTemplate<RandomLoopTweenSequencer>(R"("NumberOfLoops": 3, "StepSequence": [
      {"TweenerType": 2, "IsEndValueRandom": true, "MaxEndValue": 100, "AnimationTime": 0.25}])");
  stage.Wait(2);
  EXPECT_EQ(steps.Rect().AnchoredPosition(), Vector2(0, 30));
  EXPECT_THAT(stage.Platform().Random->Reals, ElementsAre(40));
}

TEST(BezierTest, StaysWithinItsEndsOrGoesOn) {
  constexpr Vector3 a(0, 0), b(0, 10), c(10, 10), d(10, 0);
  // GetPoint holds the parameter to the range up to 1 and so stops at the last point, while
  // BezierCurveUtil continues the curve. There y is 30t(1 - t), and 1.5 gives -22.5.
  EXPECT_EQ(Bezier::GetPoint(a, b, c, d, 1.5f), d);
  EXPECT_EQ(BezierCurveUtil::Cubic(a, b, c, d, 1.5f), Vector3(0, -22.5f));
  EXPECT_EQ(Bezier::GetPoint(a, b, c, d, 0.5f), Vector3(5, 7.5f));
  EXPECT_EQ(Bezier::GetFirstDerivative(a, b, c, d, 0), Vector3(0, 30));
  EXPECT_EQ(Bezier::GetPoint(a, b, c, 2), c);
  // The derivative is not held to the range: at 2 it is -2 times (0, 10) plus 4 times (10, 0),
  // which is (40, -20).
  EXPECT_EQ(Bezier::GetFirstDerivative(a, b, c, 2), Vector3(40, -20));
}

class SplineTest : public MotionTest {
 protected:
  // At the origin, the expected positions need no offset.
  SplineTest() { spline.Rect().SetPosition({}); }

  BezierSpline& spline = Add<BezierSpline>();
};

TEST_F(SplineTest, MovesEvenlyAlongItsLength) {
  ExpectNear(spline.GetPoint(1), {100, 0});
  spline.AddCurve();
  EXPECT_EQ(spline.CurveCount(), 2);
  spline.SetControlPoint(1, {34, 0});
  spline.SetControlPoint(2, {67, 0});
  // Counts down so that end point 6 is placed before its tangent 5, because moving a joint carries
  // its tangents along. The points become 1000, 700 and 400, evenly spaced from the joint at 100.
  for (int i = 6; i > 3; --i) spline.SetControlPoint(i, {100.0f + 300 * (i - 3), 0});
  ExpectNear(spline.GetPoint(0.75f), {550, 0});
  // The first curve runs from 1 to 100 and the second on to 1000. Plain parameter 0.5 is the joint
  // at 100, but half of the length lies at 500.5.
  ExpectNear(spline.GetNormalizedPoint(0.5f), {500.5f, 0}, 1);
  ExpectNear(spline.GetDirection(0.2f), {1, 0});
  EXPECT_EQ(spline.GetBezierFraction(-1), 0);
  EXPECT_EQ(spline.GetBezierFraction(2), 1);

  auto& follower = OpenTemplate<FollowBezierSpline>(R"("_relativePosition": 1, "lookForward": true)");
  follower.UpdateSpline(&spline);
  stage.Step();
  // A relative position of 1 puts the follower at the far end, and looking forward turns its z
  // axis along the curve.
  ExpectNear(follower.Rect().Position(), {1000, 0}, 0.1f);
  ExpectNear(follower.Rect().Rotation() * Vector3(0, 0, 1), {1, 0});
  follower.Reset();
  ExpectNear(follower.Rect().Position(), {1, 0});
}

TEST_F(SplineTest, KeepsTheTangentsOfAJointTogether) {
  spline.AddCurve();
  spline.SetControlPointMode(3, BezierControlPointMode::Mirrored);
  spline.SetControlPoint(2, {90, 20});
  // The joint is at (100, 0), so the mirror image of (90, 20) is (110, -20).
  EXPECT_EQ(spline.GetControlPoint(4), Vector3(110, -20));
  spline.SetControlPoint(3, {100, 100});  // moves both tangents too
  EXPECT_EQ(spline.GetControlPoint(2), Vector3(90, 120));
  EXPECT_EQ(spline.GetControlPoint(4), Vector3(110, 80));
  spline.SetControlPointMode(3, BezierControlPointMode::Aligned);
  spline.SetControlPoint(4, {100, 50});
  // Aligned tangents share a line but keep their own lengths. Point 4 now lies straight below the
  // joint, so point 2 goes straight above it at its old distance, the root of 10 squared plus 20
  // squared.
  ExpectNear(spline.GetControlPoint(2), {100, 100 + std::sqrt(500.0f)});

  spline.SetControlPointMode(0, BezierControlPointMode::Mirrored);
  // Closing the loop makes points 0 and 6 one joint with one mode, so moving either moves both,
  // and tangents 1 and 5 mirror each other across it.
  spline.SetLoop(true);
  EXPECT_EQ(spline.GetControlPoint(6), spline.GetControlPoint(0));
  EXPECT_EQ(spline.GetControlPointMode(6), BezierControlPointMode::Mirrored);
  spline.SetControlPoint(6, {0, 0});
  EXPECT_EQ(spline.GetControlPoint(0), Vector3(0, 0));
  spline.SetControlPoint(1, {5, 5});
  EXPECT_EQ(spline.GetControlPoint(5), Vector3(-5, -5));
}

TEST_F(MotionTest, SpinsByFrames) {
  auto& rotator = OpenTemplate<Rotator>(R"("_zSpeed": 2)");
  const float before = rotator.Rect().LocalEuler().Z;
  stage.Step(30);
  // The speed counts degrees per frame and not per second: 30 frames at 2 make 60.
  EXPECT_NEAR(rotator.Rect().LocalEuler().Z - before, 60, 0.01f);
}

}  // namespace
}  // namespace qs::utils
