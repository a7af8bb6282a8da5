/*
 * Tests the two ways to play a clip: with a share of its length, which shows that one moment, and
 * without, which lets it run. A clip moves the object along X, so its position tells which moment
 * is shown.
 */
#include "client/gui/widgets/animation_clip_player.h"

#include <gmock/gmock.h>

#include "engine/motion/animator.h"
#include "engine/testing/stage.h"

namespace qs::widgets {
namespace {

// The clip goes from 0 to the given value in one second, so half of Slide(10) is at 5.
std::shared_ptr<AnimationClip> Slide(float to) {
  auto clip = Make<AnimationClip>();
  clip->Tracks = {{"", "Rect.LocalPosition.X", Curve::Line({{0, 0}, {1, to}})}};
  return clip;
}

TEST(AnimationClipPlayerTest, ShowsClipsAfterAShareOfTheirLength) {
  Stage stage;
  auto& object = stage.Canvas().AddChild("tile");
  object.Add<Animator>();
  auto& clips = object.Add<AnimationClipPlayer>();
  const auto at = [&] { return object.Rect().LocalPosition().X; };
  const auto near = Slide(10);
  const auto far = Slide(100);

  clips.Play(near, 0.5f);
  EXPECT_EQ(at(), 5);
  // Moving the object away reveals whether the next call writes the position again.
  object.Rect().SetLocalPosition({});
  clips.Play(near, 0.5f);
  EXPECT_EQ(at(), 0);  // the same sample is not applied again
  clips.Play(far, 0.5f);
  EXPECT_EQ(at(), 50);
  clips.Play(far, 1);
  EXPECT_EQ(at(), 100);
  stage.Step(5);
  EXPECT_EQ(at(), 100);

  clips.Play(near);
  stage.Wait(0.5f);
  // After 0.75 seconds the clip is near 7.5; a restart here would leave it near 2.5.
  clips.Play(near);
  stage.Wait(0.25f);
  EXPECT_GT(at(), 6);  // the clip did not restart
  // Clear makes the player forget the clip, so the same one starts from the beginning.
  clips.Clear();
  clips.Play(near);
  stage.Step(2);
  EXPECT_LT(at(), 2);
}

// Without an Animator, both ways of playing leave the object where it is.
TEST(AnimationClipPlayerTest, NeedsAnAnimator) {
  Stage stage;
  auto& clips = stage.Canvas().AddChild("tile").Add<AnimationClipPlayer>();
  clips.Play(Slide(10), 1);
  clips.Play(Slide(10));
  stage.Step(5);
  EXPECT_EQ(clips.Rect().LocalPosition().X, 0);
}

}  // namespace
}  // namespace qs::widgets
