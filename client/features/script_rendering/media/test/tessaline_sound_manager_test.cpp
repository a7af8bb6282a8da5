/*
 * Sends sound commands to the manager and checks what is heard and which ends the page is told. A
 * fake decoder supplies clips whose samples are their frame numbers, and a real mixer writes into
 * a recording output, so a sample tells which place of the clip was played. Heard gives the
 * samples of the steps that it runs, to be compared with Frames, and Ended reads the finished
 * playbacks out of the page's scripts.
 */
#include "client/features/script_rendering/media/tessaline_sound_manager.h"

#include <gmock/gmock.h>

#include <numeric>

#include "client/features/script_rendering/bridge/testing/game_page.h"
#include "client/features/script_rendering/files/tessaline_file_contents.h"
#include "client/features/script_rendering/frames/commands.h"
#include "client/features/script_rendering/materials/materials_factory.h"
#include "client/features/script_rendering/materials/tessaline_deserializer.h"
#include "client/features/script_rendering/materials/testing/fake_sound_decoder.h"
#include "client/features/script_rendering/materials/testing/scene_file_writer.h"
#include "engine/media/audio_source.h"
#include "engine/media/voice_mixer.h"
#include "engine/scene/scene.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_files.h"
#include "engine/testing/installed.h"
#include "engine/testing/stage.h"

namespace qs::script_rendering {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

constexpr int kRate = 4096;
// 128 frames at 4096 a second last 1/32 of a second, which floating point holds exactly. The
// comparisons with Frames need a stage step to cover the same time.
constexpr int kFramesPerStep = 128;

// A device that plays without delay, and keeps the samples of its left side.
struct Ear final : IAudioOutput {
  void Play(std::vector<Voice> voices, double now) override {
    Mixer.SetVoices(std::move(voices));
    std::vector<float> pairs(2 * kFramesPerStep);
    // Mixes the block that ends at now, with the voices just set. The 256 floats are left and
    // right in turn, so every second one is kept.
    Mixer.Mix(now - double{kFramesPerStep} / kRate, kRate, pairs);
    for (std::size_t i = 0; i < pairs.size(); i += 2) Heard.push_back(pairs[i]);
  }
  void Reset() override {}

  VoiceMixer Mixer;
  std::vector<float> Heard;
};

class TessalineSoundManagerTest : public testing::Test {
 protected:
  TessalineSoundManagerTest() {
    FakeSoundDecoder::Install(*_stage.Platform().Libraries);
    _stage.Engine().GetScene().Create("Ears").Add<AudioListener>();
    _page.Open();
    _page.SendEvent("loaded", JsonObject{{"success", true}});
    _stage.Step();
    // Drops the scripts from loading, so that a test starts with none.
    _page.TakeScripts();
    _sounds = TessalineSoundManager::Instance();
    _root = _stage.Engine().GetScene().Find("/PellacorSoundRoot");
  }

  // Stereo; a sample is its frame's number, counted from 1.
  void LoadClip(std::uint32_t hash, int steps) {
    std::vector<float> samples(static_cast<std::size_t>(2 * steps * kFramesPerStep));
    // Both channels of a frame get the same number: samples 0 and 1 are 1, samples 2 and 3 are 2.
    // Silence is 0 and so differs from every frame.
    for (std::size_t i = 0; i < samples.size(); ++i) samples[i] = static_cast<float>(i / 2 + 1);
    const std::string path = _stage.Platform().Root / "sounds.tessaline";
    _stage.Platform().Files->Write(
        path, SceneFile({SceneNode::Sound(hash, FakeSoundDecoder::Encode({.Channels = 2, .Rate = kRate}, samples))}));
    TessalineFileContents contents;
    // A failed assertion leaves just this function; the calling test goes on.
    ASSERT_TRUE(TessalineDeserializer(path, *MaterialsFactory::Instance(), contents).IsValid());
  }
  void Send(SoundOp operation, std::uint32_t playback, std::uint32_t clip = 0, float volume = 1, int loops = 0) {
    _sounds->Process({.InstanceId = playback,
                      .AudioClipHash = clip,
                      .Operation = static_cast<std::uint32_t>(operation),
                      .Volume = volume,
                      .LoopCount = loops});
  }
  // A node's name holds its current playback and clip, so it changes when the node is reused.
  AudioSource& SourceOf(const char* name) { return *_root->FindChild(name)->Get<AudioSource>(); }
  static std::vector<float> Frames(int first, int steps) {
    std::vector<float> samples(static_cast<std::size_t>(steps * kFramesPerStep));
    // Frames(2, 3) runs from 2 * 128 + 1 = 257 to 640, the third to fifth step of a clip.
    std::iota(samples.begin(), samples.end(), static_cast<float>(first * kFramesPerStep + 1));
    return samples;
  }
  std::vector<float> Heard(int steps) {
    _ear->Heard.clear();
    _stage.Step(steps);
    return _ear->Heard;
  }
  // The playbacks whose end the page was told.
  std::vector<int> Ended() {
    std::vector<int> playbacks;
    for (const std::string& each : _page.TakeScripts()) {
      constexpr std::string_view kMessage = R"(tessaline.Native.receiveMessage("audio", {"op":0,"playbackId":)";
      // One script may hold several messages, so the search goes on behind each match. stoi stops
      // at the first character after the number.
      for (std::size_t at = 0; (at = each.find(kMessage, at)) != std::string::npos;) {
        at += kMessage.size();
        playbacks.push_back(std::stoi(each.substr(at)));
      }
    }
    // The scripts were taken, so the next call reports later ends only.
    return playbacks;
  }

  Stage _stage;
  const std::shared_ptr<Ear> _ear = Installed<IAudioOutput, Ear>();
  GamePage _page{_stage};
  Handle<TessalineSoundManager> _sounds;
  Handle<GameObject> _root;
};

TEST_F(TessalineSoundManagerTest, ReusesASoundAfterItHasEnded) {
  LoadClip(42, 4);
  LoadClip(43, 4);
  Send(SoundOp::Play, 6, 43);
  Send(SoundOp::Play, 7, 42);
  const auto clip = SourceOf("Sound_7_42").Clip.Get();
  EXPECT_EQ(clip->Name(), "TessalineClip_42");
  _stage.Step(3);
  EXPECT_THAT(Ended(), IsEmpty());
  _stage.Step(10);
  EXPECT_THAT(Ended(), ElementsAre(6, 7));
  Send(SoundOp::Play, 8, 42);
  EXPECT_EQ(SourceOf("Sound_8_42").Clip.Get(), clip);

  // Playback 8 still runs, so these make 16 sounds at once. The two nodes from before are used
  // again and 14 are added.
  for (std::uint32_t i = 0; i < 15; ++i) Send(SoundOp::Play, 100 + i, 42);
  EXPECT_EQ(_root->ChildCount(), 16);
  // All 16 nodes are busy, so one more is created instead of cutting a sound off.
  Send(SoundOp::Play, 200, 43);
  EXPECT_EQ(_root->ChildCount(), 17);
  _stage.Step(10);
  EXPECT_EQ(Ended().size(), 17u);
}

TEST_F(TessalineSoundManagerTest, GoesOnAfterAPauseWhereItStopped) {
  LoadClip(42, 8);
  Send(SoundOp::Play, 7, 42);
  EXPECT_EQ(Heard(2), Frames(0, 2));
  Send(SoundOp::Pause, 7);
  // A repeated pause must not lose the place at which the sound stopped.
  Send(SoundOp::Pause, 7);
  // The 20 silent steps are longer than the 6 that remain of the clip, so a pause must not count
  // as an end.
  EXPECT_THAT(Heard(20), testing::Each(0));
  EXPECT_THAT(Ended(), IsEmpty());
  Send(SoundOp::Resume, 7);
  EXPECT_EQ(Heard(3), Frames(2, 3));

  // A voice that was stopped in a pause is as good as any other.
  Send(SoundOp::Pause, 7);
  Send(SoundOp::Stop, 7);
  Send(SoundOp::Play, 8, 42);
  EXPECT_EQ(Heard(1), Frames(0, 1));
  _stage.Step(10);
  // Playback 7 is missing because a stop from the page is not reported back as an end.
  EXPECT_THAT(Ended(), ElementsAre(8));
}

TEST_F(TessalineSoundManagerTest, LoopsUntilItIsStopped) {
  LoadClip(42, 2);
  // A loop count of -1 repeats without end: the clip of 2 steps starts again at frame 1 each time.
  Send(SoundOp::Play, 7, 42, 1, -1);
  EXPECT_EQ(Heard(2), Frames(0, 2));
  EXPECT_EQ(Heard(2), Frames(0, 2));
  // No sound has playback 8, so this must leave 7 alone.
  Send(SoundOp::Stop, 8);
  EXPECT_EQ(Heard(1), Frames(0, 1));
  Send(SoundOp::Stop, 7);
  EXPECT_THAT(Heard(1), testing::Each(0));
  EXPECT_THAT(Ended(), IsEmpty());
}

TEST_F(TessalineSoundManagerTest, IsSilentWhileEitherMuteIsOn) {
  LoadClip(42, 100);
  _sounds->SetMasterMute(true);
  Send(SoundOp::Play, 7, 42, 0.5f);
  AudioSource& source = SourceOf("Sound_7_42");
  // A muted sound runs on at volume 0 and so keeps its place in time.
  EXPECT_TRUE(source.IsPlaying());
  EXPECT_EQ(source.Volume, 0);
  _sounds->SetRecoveryMute(true);
  _sounds->SetMasterMute(false);
  // The new volume is remembered under the mute and takes effect when the last mute goes.
  Send(SoundOp::Volume, 7, 0, 0.25f);
  EXPECT_EQ(source.Volume, 0);
  _sounds->SetRecoveryMute(false);
  EXPECT_EQ(source.Volume, 0.25f);
  // Operation 5 must not pass for a volume change, although the command carries a volume of 1.
  _sounds->Process({.InstanceId = 7, .Operation = 5, .Volume = 1});
  EXPECT_EQ(source.Volume, 0.25f);
}

TEST_F(TessalineSoundManagerTest, EndsAtOnceWithoutItsClip) {
  LoadClip(42, 4);
  Send(SoundOp::Play, 7, 42);
  MaterialsFactory::Instance()->UnloadMaterial(42);
  // The sound loses its clip while it plays. It falls silent in the next step, and its end is
  // reported once, not again in later steps.
  _sounds->HandleAudioClipUnload(42);
  EXPECT_THAT(Heard(1), testing::Each(0));
  _stage.Step(10);
  EXPECT_EQ(Ended().size(), 1u);

  Send(SoundOp::Play, 8, 42);
  // Without a clip, a sound that plays once ends at once, but one with a loop count does not and
  // has to be stopped.
  Send(SoundOp::Play, 9, 42, 1, 1);
  _stage.Step();
  EXPECT_THAT(Ended(), ElementsAre(8));
  Send(SoundOp::Stop, 9);

  // The same hash is loaded again, and a new play must find the new clip and start at its first
  // frame.
  LoadClip(42, 4);
  Send(SoundOp::Play, 10, 42);
  EXPECT_EQ(Heard(1), Frames(0, 1));
}

TEST_F(TessalineSoundManagerTest, EndsWithTheGame) {
  LoadClip(42, 100);
  // The count is shared by all fake decoders, so the test compares it with its value after
  // loading: the end of the game must close one.
  const int decoders = FakeSoundDecoder::OpenCount;
  // Keeps the manager alive past its game for the last call, which comes when the sound root is
  // already destroyed.
  const auto sounds = Self(_sounds.Get());
  Send(SoundOp::Play, 7, 42);
  EXPECT_EQ(Heard(1), Frames(0, 1));
  _page.Connection().MessageFromLobby("destroyGame", "");
  EXPECT_THAT(Heard(1), testing::Each(0));
  _stage.Step(5);
  EXPECT_FALSE(_root);
  EXPECT_EQ(FakeSoundDecoder::OpenCount, decoders - 1);
  sounds->Process({.AudioClipHash = 42});  // too late
}

}  // namespace
}  // namespace qs::script_rendering
