/*
 * Steps a video player in frames of a tenth of a second and collects its events as text, so that
 * each check sees both their order and their number.
 */
#include <gtest/gtest.h>

#include "engine/engine.h"
#include "engine/media/video_player.h"
#include "engine/scene/scene.h"

namespace qs {
namespace {

TEST(VideoPlayerTest, TellsWhenItCanBeginAndWhenItHasEnded) {
  const auto engine = Make<Engine>();
  auto& player = engine->GetScene().Create("player").Add<VideoPlayer>();
  std::string events;
  player.Prepared += [&] { events += "prepared "; };
  player.Ended += [&] { events += "ended "; };
  engine->Step(0.1f);
  player.Clip = Make<VideoClip>();
  player.Clip->Length = 0.25f;
  player.Play();
  EXPECT_EQ(events, "");
  engine->Step(0.1f);
  EXPECT_EQ(std::exchange(events, ""), "prepared ");
  // Getting ready adds no time, so these steps reach 0.2 of 0.25 seconds.
  for (int i = 0; i < 2; ++i) engine->Step(0.1f);
  EXPECT_TRUE(player.IsPlaying());
  engine->Step(0.1f);
  EXPECT_EQ(std::exchange(events, ""), "ended ");
  EXPECT_FALSE(player.IsPlaying());

  player.Loop = true;
  player.Play();
  // The end at 0.3 wraps to 0.05, and two more steps reach 0.25 again.
  for (int i = 0; i < 5; ++i) engine->Step(0.1f);
  EXPECT_EQ(std::exchange(events, ""), "ended ended ");
  player.Stop();
  engine->Step(1);
  EXPECT_EQ(events, "");
}

}  // namespace
}  // namespace qs
