/*
 * Checks that a clip decodes its sound on demand, with a fake decoder in place of the sound
 * library. Samples equal their positions, so a read must give numbers that count up from where it
 * starts. The decoder's counters of frames, rewinds and open sounds show how much work the clip
 * has done.
 */
#include "client/features/script_rendering/materials/audio_clip_material.h"

#include <gmock/gmock.h>

#include <numeric>
#include <thread>

#include "client/features/script_rendering/materials/testing/fake_sound_decoder.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/stage.h"

namespace qs::script_rendering {
namespace {

using testing::Each;

class AudioClipMaterialTest : public testing::Test {
 protected:
  // The decoder must be in place before a test makes its first clip.
  AudioClipMaterialTest() { FakeSoundDecoder::Install(*_stage.Platform().Libraries); }

  static std::vector<float> Ramp(int first, int count) {
    std::vector<float> samples(static_cast<std::size_t>(count));
    std::iota(samples.begin(), samples.end(), static_cast<float>(first));
    return samples;
  }

  // A sound whose samples are their positions.
  static std::shared_ptr<AudioClipMaterial> Counting(int samples, FakeSoundDecoder::Sound sound = {}) {
    const std::string encoded = FakeSoundDecoder::Encode(sound, Ramp(0, samples));
    return Make<AudioClipMaterial>(0, 42, std::vector<std::uint8_t>(encoded.begin(), encoded.end()));
  }

  static std::vector<float> Read(AudioClipMaterial& clip, int position, int count) {
    // Starts at -1, so a sample that the clip leaves unwritten cannot pass for silence.
    std::vector<float> samples(static_cast<std::size_t>(count), -1);
    clip.DecodeSampleRange(position, samples);
    return samples;
  }

  Stage _stage;
};

TEST_F(AudioClipMaterialTest, DecodesEachFrameOnceAndRewindsForEarlierOnes) {
  const auto clip = Counting(10000, {.Channels = 2, .Rate = 22050});
  EXPECT_EQ(clip->Cells(), 5000);
  EXPECT_EQ(clip->Channels(), 2);
  EXPECT_EQ(clip->SampleRate(), 22050);

  const int frames = FakeSoundDecoder::FrameCount, rewinds = FakeSoundDecoder::RewindCount;
  EXPECT_EQ(Read(*clip, 0, 4096), Ramp(0, 4096));
  EXPECT_EQ(Read(*clip, 0, 4096), Ramp(0, 4096));
  // The count covers both reads: the second is served from samples that are already decoded.
  EXPECT_EQ(FakeSoundDecoder::FrameCount - frames, 4);
  EXPECT_EQ(Read(*clip, 8000, 1500), Ramp(8000, 1500));
  EXPECT_EQ(FakeSoundDecoder::RewindCount, rewinds);
  EXPECT_EQ(Read(*clip, 100, 50), Ramp(100, 50));  // the first frame's block was reused
  EXPECT_EQ(FakeSoundDecoder::RewindCount - rewinds, 1);
}

TEST_F(AudioClipMaterialTest, IsSilentWhereItHasNoSamples) {
  const auto clip = Counting(1500);
  auto expected = Ramp(1400, 100);
  // Only 100 samples are left from 1400 on; resize adds the other 200 as zeros.
  expected.resize(300);
  EXPECT_EQ(Read(*clip, 1400, 300), expected);
  const int frames = FakeSoundDecoder::FrameCount;
  EXPECT_THAT(Read(*clip, 1500, 10), Each(0));
  // This range reaches into the sound, up to position 4, yet all of it is silent.
  EXPECT_THAT(Read(*clip, -5, 10), Each(0));
  EXPECT_EQ(FakeSoundDecoder::FrameCount, frames);

  EXPECT_THAT(Read(*Counting(9000, {.FrameSize = 3000}), 0, 10), Each(0)) << "the library breaks its limit";
  EXPECT_THAT(Read(*Counting(1000, {.Cells = 1 << 30}), 2000, 10), Each(0)) << "the sound is shorter than it says";
  AudioClipMaterial invalid(0, 1, {1, 2, 3});
  EXPECT_THAT(Read(invalid, 0, 10), Each(0));
  EXPECT_EQ(invalid.Cells(), 0);
}

TEST_F(AudioClipMaterialTest, EndsAtAFrameThatIsLongerThanTheSound) {
  const auto clip = Counting(1500, {.FrameSize = 600, .Cells = 1000});  // frames of 600, 600 and 300 samples
  // The second frame would end at 1200, past the 1000 cells. The second round checks that going
  // back to the start still works after that.
  for (int i = 0; i < 2; ++i) {
    EXPECT_EQ(Read(*clip, 0, 600), Ramp(0, 600));
    EXPECT_THAT(Read(*clip, 600, 100), Each(0));
    EXPECT_THAT(Read(*clip, 700, 100), Each(0)) << "the last frame would fit, but does not belong there";
  }
}

TEST_F(AudioClipMaterialTest, CanBeDisposedWhileItPlays) {
  const int open = FakeSoundDecoder::OpenCount;
  const auto clip = Counting(20000);
  std::atomic<int> heard = 0;
  const auto play = [&](int first) {
    // A read ends before 19500, within the 20000 samples, so silence cannot come from the end of
    // the sound.
    for (int position = first;; position = (position + 3000) % 17000) {
      const auto samples = Read(*clip, position, 2500);
      // The first sample is 0 at position 0 even while the clip plays, so the second one is
      // tested.
      if (samples[1] == 0) break;  // only a disposed clip is silent there
      EXPECT_EQ(samples, Ramp(position, 2500));
      ++heard;
    }
  };
  std::thread one(play, 0), other(play, 9000);
  while (heard < 20) std::this_thread::yield();
  clip->Dispose();
  // Checked before the threads are joined: the decoder has to be closed when Dispose returns.
  EXPECT_EQ(FakeSoundDecoder::OpenCount, open);
  one.join();
  other.join();
  clip->Dispose();
}

}  // namespace
}  // namespace qs::script_rendering
