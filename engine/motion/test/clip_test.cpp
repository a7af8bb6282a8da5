/*
 * Checks animation clips read from JSON against a live object. The fixture builds a wheel with a
 * child icon and one clip. Tests either write a single moment with Sample, which calls no events,
 * or use Play and engine steps, which do. Malformed JSON is refused on reading, while a track that
 * does not fit the object is refused by BoundClip.
 */
#include "base/json.h"
#include "engine/motion/bound_clip.h"
#include "engine/motion/clip_player.h"
#include "engine/motion/test/motion_test.h"

namespace qs {
namespace {

class Wheel : public Component {
 public:
  Setting<float> Speed{"Speed"};
  // Tracks address a setting by its quoted name, so the clip says Wheel.toIndex although the
  // member is Index.
  Setting<int> Index{"toIndex"};
  Setting<Color> Glow{"Glow"};
  Setting<std::string> Title{"Title"};
  Operation Stop{"HandleStop", &Wheel::HandleStop};

  void HandleStop(int segment) { Stopped += std::to_string(segment) + " "; }
  // Keeps the speed as the hook finds it, which shows that the tracks were written before the hook
  // ran.
  void OnAnimated() override { SeenByHook = *Speed; }

  std::string Stopped;
  float SeenByHook = -1;
};

std::shared_ptr<AnimationClip> Read(const std::string& text, std::string name = "") {
  return ReadClip(Json::Parse(text), std::move(name));
}

class ClipTest : public MotionTest {
 protected:
  GameObject& _object = Create("wheel");
  GameObject& _icon = _object.AddChild("icon");
  Wheel& _wheel = _object.Add<Wheel>();
  ClipPlayer& _player = _object.Add<ClipPlayer>();
  // The events stand out of time order and the lost track names a child that does not exist; the
  // clip must work all the same.
  const std::shared_ptr<AnimationClip> _clip = Read(R"({
    "tracks": {
      "Wheel.Speed": [[0, 8], [1, 0]],
      "Wheel.toIndex": [[0, 0], [1, 4]],
      "Wheel.Glow.A": [[0, 1], [1, 0]],
      "Rect.LocalEuler.Z": [[0, 0], [1, 360]],
      "Rect.LocalEuler.Y": [[0, 0], [1, 180]],
      "icon:Rect.SizeDelta.X": [[0, 10], [1, 20]],
      "icon:Object.Active": [[0, 1], [0.5, 0], [1, 0]],
      "lost:Rect.SizeDelta.X": [[0, 10]]
    },
    "events": [{"time": 1, "call": "HandleStop", "with": 7}, {"time": 0, "call": "HandleStop", "with": 1}]
  })");
};

TEST_F(ClipTest, WritesFieldsAndPlaces) {
  EXPECT_EQ(_clip->Length, 1);
  // Only Glow.A has a track, so the other channels must keep this 0.5.
  _wheel.Glow = {0.5f, 0.5f, 0.5f, 1};
  _player.Sample(_clip, 0.25f);
  EXPECT_FLOAT_EQ(_wheel.Speed, 6);
  EXPECT_EQ(_wheel.Index, 1);
  EXPECT_EQ(*_wheel.Glow, Color(0.5f, 0.5f, 0.5f, 0.75f));
  EXPECT_FLOAT_EQ(_icon.Rect().SizeDelta().X, 12.5f);
  // The Active track is halfway from 1 to 0 here, which still counts as on.
  EXPECT_TRUE(_icon.IsActive());
  _player.Sample(_clip, 0.75f);
  EXPECT_FALSE(_icon.IsActive());
  // Each angle follows its own track, although the rotation reads back as different angles.
  EXPECT_EQ(_object.Rect().LocalRotation(), Quaternion::Euler({0, 135, 270}));
  // A clip stays usable after a child it has already written to is destroyed.
  DestroyNow(_icon);
  _player.Sample(_clip, 1);
  EXPECT_EQ(_wheel.Speed, 0);
  EXPECT_EQ(_wheel.Stopped, "");
}

TEST_F(ClipTest, PlaysInTimeAndCallsOperations) {
  _player.Clip = _clip;
  _player.Play();
  EXPECT_TRUE(_player.IsPlaying());
  EXPECT_EQ(_player.Length(), 1);
  Step(0.25f);
  EXPECT_FLOAT_EQ(_wheel.Speed, 6);
  EXPECT_FLOAT_EQ(_wheel.SeenByHook, 6);
  EXPECT_EQ(_wheel.Stopped, "1 ");
  // 0.25 + 3 * 0.3 passes the end at 1, so the final values are written and the event at 1 still
  // fires.
  Step(0.3f, 3);
  EXPECT_EQ(_wheel.Speed, 0);
  EXPECT_EQ(_wheel.Stopped, "1 7 ");
  EXPECT_FALSE(_player.IsPlaying());
  _player.Rewind();
  EXPECT_EQ(_wheel.Speed, 8);

  _player.Clips.Add() = Read(R"({"length": 0.5, "loops": true, "tracks": {"Wheel.Speed": [[0, 0], [0.5, 1]]},
                                 "events": [{"time": 0.5, "call": "HandleStop", "with": 2}]})",
                             "Idle");
  EXPECT_FALSE(_player.Play("Unknown"));
  EXPECT_TRUE(_player.Play("Idle"));
  // 1.2 seconds in a loop of 0.5 leave 0.2, hence a speed of 0.4; the event at the loop's end
  // fired at 0.5 and 1.0.
  Step(0.3f, 4);
  EXPECT_NEAR(*_wheel.Speed, 0.4f, 1e-5);
  EXPECT_EQ(_wheel.Stopped, "1 7 2 2 ");
  _player.Stop();
  Step(0.3f);
  EXPECT_NEAR(*_wheel.Speed, 0.4f, 1e-5);
}

TEST_F(ClipTest, WithoutContentChangesNothing) {
  _player.Play();
  EXPECT_FALSE(_player.IsPlaying());
  EXPECT_EQ(_player.Length(), 0);
  _player.Clip = Make<AnimationClip>();
  // An empty clip lasts 1 second, so it still plays after 0.9 and has ended after 1.2.
  EXPECT_EQ(_player.Length(), 1);
  _player.Play();
  Step(0.3f, 3);
  EXPECT_TRUE(_player.IsPlaying());
  Step(0.3f);
  EXPECT_FALSE(_player.IsPlaying());
}

TEST_F(ClipTest, RefusesWhatItCannotChange) {
  for (const char* track : {"Wheel.Size", "Wheel.Title", "Panel.Speed", "Rect.Depth", "Wheel", "Wheel.Speed.Q"}) {
    const auto clip = Read("{\"tracks\": {\"" + std::string(track) + "\": [[0, 1]]}}");
    EXPECT_THROW(BoundClip(clip, _object), TemplateException) << track;
  }
  EXPECT_THROW(Read(R"({"events": [{"call": "HandleStop"}]})"), TemplateException);
  EXPECT_THROW(Read(R"({"tracks": {"Wheel.Speed": 3}})"), TemplateException);
}

}  // namespace
}  // namespace qs
