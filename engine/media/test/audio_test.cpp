/*
 * Checks playback from the source down to the mixed samples, without needing sound hardware. The
 * fixture steps an engine by hand while a recording output keeps the voices it receives, so the
 * expected positions are plain sums of step lengths. The stream test swaps in the silent output,
 * which does read samples. The last three tests use the mixer, the wave reader and the SDL output
 * directly, with no engine.
 */
#include <gtest/gtest.h>

#include <numeric>
#include <thread>

#include "engine/engine.h"
#include "engine/media/audio_source.h"
#include "engine/media/audio_system.h"
#include "engine/media/sdl_audio_output.h"
#include "engine/platform.h"
#include "engine/scene/scene.h"

namespace qs {
namespace {

// Two channels at 1000 frames a second make 2000 samples for each second.
std::shared_ptr<AudioClip> Silence(float seconds) {
  return Make<AudioClip>("silence", 2, 1000, std::vector<float>(static_cast<std::size_t>(seconds * 2000)));
}

// Records the voices of the last Play call.
class RecordingOutput : public IAudioOutput {
 public:
  std::vector<Voice> Voices;
  int Resets = 0;

  void Play(std::vector<Voice> voices, double) override { Voices = std::move(voices); }
  void Reset() override { ++Resets; }
};

class AudioTest : public testing::Test {
 protected:
  AudioTest() { Platform::Use<IAudioOutput>(_output); }
  ~AudioTest() override {
    // The engine goes first, as the destructor of AudioSystem may still need the output from
    // Platform.
    _engine.reset();
    Platform::Clear();
  }

  // The default of 0.25 is exact in binary, so steps add up without rounding. It also equals the
  // lag that AudioSystem allows the device.
  void Step(int frames = 1, float seconds = 0.25f) {
    while (frames-- > 0) _engine->Step(seconds);
  }

  std::shared_ptr<RecordingOutput> _output = std::make_shared<RecordingOutput>();
  std::shared_ptr<Engine> _engine = Make<Engine>();
  // Declared after _engine, which must exist first; the reference dangles once a test resets the
  // engine.
  AudioSource& _source = _engine->GetScene().Create("source").Add<AudioSource>();
};

TEST_F(AudioTest, PlaysAClipByTheEnginesTime) {
  _source.Clip = Silence(1);
  _engine->SetTimeScale(0);  // sounds ignore the time scale
  _source.Play();
  Step(3);
  EXPECT_TRUE(_source.IsPlaying());
  EXPECT_FLOAT_EQ(_source.Position(), 0.75f);
  Step();
  EXPECT_FALSE(_source.IsPlaying());
  EXPECT_EQ(_source.Position(), 0);
  // At 1.0 the sound is over, yet its voice stays, because AudioSystem tests for the end as of
  // 0.25 seconds earlier. The step to 1.25 removes it.
  EXPECT_EQ(_output->Voices.size(), 1u);
  Step();
  EXPECT_TRUE(_output->Voices.empty());

  _source.SetPosition(0.5f);
  _source.SetPitch(2);
  _source.PlayAt(_engine->Get<AudioSystem>().Time() + 0.25);
  // This step just reaches the start time, so the position is still 0.5; the next adds 0.25 * 2
  // and arrives at the end, 1.
  Step();
  EXPECT_TRUE(_source.IsPlaying());
  EXPECT_FLOAT_EQ(_source.Position(), 0.5f);
  Step();
  EXPECT_FALSE(_source.IsPlaying());
}

TEST_F(AudioTest, PausesLoopsAndStops) {
  _source.Clip = Silence(1);
  _source.Loop = true;
  _source.Play();
  Step(5);
  // Five steps make 1.25 seconds, which is one lap and a quarter.
  EXPECT_FLOAT_EQ(_source.Position(), 0.25f);
  _source.Pause();
  Step(3);
  EXPECT_FALSE(_source.IsPlaying());
  _source.Resume();
  _source.Loop = false;  // this lap still plays to its end
  Step(2);
  EXPECT_FLOAT_EQ(_source.Position(), 0.75f);
  EXPECT_TRUE(_source.IsPlaying());
  _source.Play();  // again from the beginning
  EXPECT_EQ(_source.Position(), 0);

  Step();
  _source.Pause();
  _source.Clip = Silence(2);  // the new clip does not inherit the old position
  _source.Play();
  EXPECT_EQ(_source.Position(), 0);

  _source.Clip->Destroy();
  EXPECT_FALSE(_source.IsPlaying());
  _source.Clip = Silence(1);
  _source.Play();
  _source.SetEnabled(false);
  EXPECT_FALSE(_source.IsPlaying());
  // A source that isn't live ignores Play.
  _source.Play();
  EXPECT_FALSE(_source.IsPlaying());
}

TEST_F(AudioTest, GroupsMutesAndTheListenerDecideHowLoudItIs) {
  const auto master = Make<AudioMixerGroup>();
  master->Volume = 0.5f;
  const auto music = Make<AudioMixerGroup>();
  music->Parent = master;
  _source.Output = music;
  _source.Volume = 0.5f;
  _source.Clip = Silence(10);
  _source.Play();
  const auto volume = [&] {
    Step();
    return _output->Voices.at(0).Volume;
  };
  // Without a listener the voice is still passed on, but at volume 0.
  EXPECT_EQ(volume(), 0);
  auto& listener = _engine->GetScene().Create("listener").Add<AudioListener>();
  // 0.5 of the source times 0.5 of the parent group; the music group itself stays at 1.
  EXPECT_EQ(volume(), 0.25f);
  _source.Mute = true;
  EXPECT_EQ(volume(), 0);
  _source.Mute = false;
  listener.Owner().SetActive(false);
  EXPECT_EQ(volume(), 0);

  // Pausing empties the output at once, without waiting for a step.
  _engine->Pause(true);
  EXPECT_TRUE(_output->Voices.empty());
}

TEST_F(AudioTest, GoesOnWhereItWasAfterTheDeviceChanged) {
  _source.Clip = Silence(10);
  _source.Play();
  Step(4);
  _engine->Get<AudioSystem>().Restart();
  EXPECT_EQ(_output->Resets, 1);
  EXPECT_FALSE(_source.IsPlaying());
  // Restart leaves the position at 1, so Play goes on from there and one step makes 1.25.
  _source.Play();
  Step();
  EXPECT_FLOAT_EQ(_source.Position(), 1.25f);
}

TEST_F(AudioTest, IsSilentOnceTheEngineEnds) {
  _source.Clip = Silence(9);
  _source.Play();
  Step();
  EXPECT_EQ(_output->Voices.size(), 1u);
  _engine.reset();
  EXPECT_TRUE(_output->Voices.empty());
}

TEST_F(AudioTest, StreamsAreReadOffTheMainThread) {
  Platform::Use<IAudioOutput>(std::make_shared<SilentAudioOutput>());
  // Plain variables will do, since the silent output joins its thread before Play returns.
  std::size_t read = 0;
  std::vector<int> jumps;
  std::thread::id reader;
  const auto clip = Make<AudioClip>("stream", 44100, 2, 44100,
                                    AudioClip::Stream{[&](std::span<float> samples) {
                                                        read += samples.size() / 2;
                                                        reader = std::this_thread::get_id();
                                                      },
                                                      [&](int frame) { jumps.push_back(frame); }});
  _source.Clip = clip;
  _source.Loop = true;
  _source.Play();
  Step();
  Step(2);
  EXPECT_NE(reader, std::thread::id());
  EXPECT_NE(reader, std::this_thread::get_id());
  EXPECT_NEAR(static_cast<double>(read), 0.75 * 44100, 2048);
  EXPECT_TRUE(jumps.empty());
  Step(2);
  EXPECT_EQ(jumps, std::vector{0});  // the second lap
  _source.SetPosition(0.5f);
  Step();
  // Half a second at 44100 frames a second is frame 22050.
  EXPECT_EQ(jumps, (std::vector{0, 22050}));
  clip->Destroy();
  read = 0;
  Step(4);
  EXPECT_EQ(read, 0u);
}

TEST(VoiceMixerTest, AddsVoicesUpSampleBySample) {
  std::vector<float> ramp(4000);
  std::iota(ramp.begin(), ramp.end(), 0.0f);
  const auto mono = Make<AudioClip>("ramp", 1, 500, ramp);
  const auto stereo = Make<AudioClip>("sides", 2, 1000, std::vector<float>{1, 2, 1, 2, 1, 2});
  VoiceMixer mixer;
  // The clips have half the output rate, so every other sample is interpolated. The second voice is late and short.
  mixer.SetVoices({{1, mono, 10, 2, 1, 1, false}, {2, stereo, 10.002, 0, 1, 10, false}});
  std::vector<float> pairs(14);
  mixer.Mix(10, 1000, pairs);
  // The mono clip starts at frame 2 * 500 and advances half a frame per output frame. The stereo
  // clip begins 0.002 seconds later and lasts three frames, adding 1 * 10 on the left and 2 * 10
  // on the right: the third frame is 1001 + 10 here and 1001 + 20 in pairs[5].
  const std::vector<float> left{1000, 1000.5f, 1011, 1011.5f, 1012, 1002.5f, 1003};
  for (std::size_t i = 0; i < left.size(); ++i) EXPECT_NEAR(pairs[2 * i], left[i], 0.01) << i;
  EXPECT_NEAR(pairs[5], 1021, 0.01);

  // The frames of this clip are alike, so the looped output is 1 and 2 wherever in the lap time 5
  // falls.
  mixer.SetVoices({{3, stereo, 0, 0, 1, 1, true}});
  mixer.Mix(5, 1000, pairs);
  EXPECT_EQ(pairs[0], 1);
  EXPECT_EQ(pairs[13], 2);
}

TEST(AudioClipTest, ReadsWaveFiles) {
  // Two frames of stereo at 8000 Hz, 16 bits a sample.
  const std::vector<std::uint8_t> wave{'R', 'I', 'F', 'F', 44, 0, 0,  0,  'W', 'A', 'V', 'E', 'f', 'm', 't', ' ', 16, 0,
                                       0,   0,   1,   0,   2,  0, 64, 31, 0,   0,   0,   125, 0,   0,   4,   0,   16, 0,
                                       'd', 'a', 't', 'a', 8,  0, 0,  0,  0,   64,  0,   192, 0,   0,   255, 127};
  const auto clip = AudioClip::FromWave("click", wave);
  ASSERT_TRUE(clip);
  EXPECT_EQ(clip->Frames(), 2);
  EXPECT_EQ(clip->Rate(), 8000);
  // Room for three frames, one more than the clip has, so the last pair shows the padding.
  std::vector<float> samples(6);
  clip->Read(0, samples);
  EXPECT_NEAR(samples[0], 0.5, 0.001);
  EXPECT_NEAR(samples[1], -0.5, 0.001);
  EXPECT_NEAR(samples[3], 1, 0.001);
  EXPECT_EQ(samples[4], 0);
  EXPECT_FALSE(AudioClip::FromWave("broken", {wave.begin(), wave.begin() + 30}));
  EXPECT_FALSE(AudioClip::FromWave("empty", {}));
}

TEST(SdlAudioOutputTest, PlaysWithAndWithoutADevice) {
  for (const char* driver : {"dummy", "none such"}) {
    // SDL reads this variable when its audio subsystem starts, so it is set before the output
    // opens. Each output is destroyed at the end of its pass, which shuts the subsystem down and
    // lets the next driver take effect.
    setenv("SDL_AUDIODRIVER", driver, 1);
    SdlAudioOutput output;
    // Without voices the device isn't opened yet, whichever driver is set.
    output.Play({}, 0);
    EXPECT_FALSE(output.HasDevice());
    output.Play({{1, Silence(1)}}, 0);
    EXPECT_EQ(output.HasDevice(), std::string(driver) == "dummy");
    output.Reset();
  }
  unsetenv("SDL_AUDIODRIVER");
}

}  // namespace
}  // namespace qs
