/*
 * Checks the audio manager by the samples that reach the output while a stage steps through its
 * frames. A tone keeps one level, so a sum such as 102 tells which sounds are heard, and a ramp's
 * sample tells its playback position. HeardAfter moves time on before it listens, so times add up
 * within a test and its steps depend on their order.
 */
#include "base/json.h"
#include "client/core/audio/test/audio_stage.h"
#include "engine/assets/assets.h"
#include "engine/assets/template_reader.h"
#include "engine/media/audio_source.h"
#include "engine/scene/scene.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/fake_preferences.h"
#include "engine/testing/device/scripted_random.h"
#include "engine/testing/log_lines.h"

namespace qs::audio {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::ThrowsMessage;

// A little more than a frame of 1/32 second, because the sample heard is the first of the last
// frame and so lags the full time by up to one frame.
constexpr float kOneStep = 0.04f;  // of a fade that takes a second

using AudioManagerTest = AudioStage;

// The tones add up to 1 + 2 = 3 until the short one ends after a second, while the loop repeats
// its half second. IsPlaying accepts any folder before the name, but not the bare name without a
// slash.
TEST_F(AudioManagerTest, PlaysSoundsTogetherEachToItsEnd) {
  int ends = 0;
  _stage.Engine().SetTimeScale(0);  // sounds follow real time
  _audio->Play(Tone("short", 1, 1))->PlayEnded += [&](IAudioClip&) { ++ends; };
  const Sound loop = Tone("loop", 2, 0.5f);
  loop->Loop = true;
  _audio->Play(loop);
  EXPECT_EQ(HeardAfter(), 3);
  EXPECT_EQ(HeardAfter(0.875f), 3);
  EXPECT_TRUE(_audio->IsPlaying("any/folder/short"));
  EXPECT_FALSE(_audio->IsPlaying("short"));
  EXPECT_EQ(HeardAfter(2), 2);
  EXPECT_EQ(ends, 1);
  EXPECT_FALSE(_audio->IsPlaying("/short"));

  _audio->Play(Tone("next", 4));
  EXPECT_EQ(HeardAfter(), 6);
  EXPECT_EQ(_stage.Engine().GetScene().FindAll<AudioSource>().size(), 2u) << "the idle source is used again";
}

// The device plays two frames late, so a source stopped as soon as the clip's length has passed
// would lose its last two frames. All four frames of 1/32 second must be heard.
TEST_F(AudioManagerTest, PlaysAShortSoundWholeOnADeviceThatLags) {
  _output->Lag = 2 * kFrame;
  _audio->Play(Tone("click", 1, 0.125f));
  int frames = 0;
  for (int each = 0; each < 20; ++each) frames += HeardAfter() > 0;
  EXPECT_EQ(frames, 4);
}

TEST_F(AudioManagerTest, TreatsASecondPlayOfASoundAsItsConfigurationSays) {
  const Sound sound = Ramp("spin");
  const auto first = _audio->Play(sound);
  EXPECT_EQ(_audio->Play(sound), first) << "too soon";
  EXPECT_NEAR(HeardAfter(1), 1, kOneStep);

  const auto second = _audio->Play(sound);
  EXPECT_NE(second, first);
  // Had the first playback gone on, its position of about 1.5 would be added and the sum would be
  // about 2.
  EXPECT_NEAR(HeardAfter(0.5f), 0.5f, kOneStep) << "it replaces the first";

  _audio->Pause("/spin");
  EXPECT_EQ(HeardAfter(1), 0);
  EXPECT_EQ(_audio->Play(sound), second) << "it resumes";
  // The pause kept the position at 0.5, so another half second leads to 1; a new start would give
  // only 0.5.
  EXPECT_NEAR(HeardAfter(0.5f), 1, kOneStep);
  _audio->StopAllSounds();

  const Sound layered = Tone("coin", 1);
  // Without unique play the second start leaves the first one playing, so the levels add up to 2.
  // One frame between the two calls is enough here.
  layered->IsUniquePlay = false;
  _audio->Play(layered);
  EXPECT_EQ(HeardAfter(), 1);
  _audio->Play(layered);
  EXPECT_EQ(HeardAfter(), 2);
}

// Group names match whatever their case, so the game music in "MUSIC" replaces the lobby music in
// "Music": 100 + 2 = 102. The effect is outside that group and plays on throughout.
TEST_F(AudioManagerTest, PlaysOneSoundOfAGroupAtATime) {
  _audio->Play(Tone("effect", 100));
  _audio->Play(AsMusic(Tone("lobby", 1)));
  const Sound game = AsMusic(Tone("game", 2), "MUSIC");
  game->FadeOutSeconds = 1;
  const auto playing = _audio->Play(game);
  EXPECT_EQ(HeardAfter(), 102);
  EXPECT_EQ(_audio->GetPlayingAudioClipByGroup("music"), playing);
  EXPECT_EQ(_audio->GetPlayingAudioClipByGroup("voices"), nullptr);

  _audio->Play(AsMusic(Tone("bonus", 10)));
  EXPECT_FALSE(_audio->IsPlaying("/game"));
  // Halfway through its fade of one second the old music adds 2 * 0.5 = 1 to 100 + 10. It has
  // already stopped counting as playing, though it can still be heard.
  EXPECT_NEAR(HeardAfter(0.5f), 111, 2 * kOneStep) << "the replaced music fades out";
  EXPECT_EQ(HeardAfter(0.75f), 110);
  EXPECT_TRUE(_audio->IsPlaying("/bonus"));
}

// The old ramp has reached 2 when the new one starts, so a second later the new one is at 3 if it
// took over the position and at 1 if it began anew. On the other channel the result is 1 and not 1
// + 3 = 4: the old sound is still replaced, but its position is not passed on.
TEST_F(AudioManagerTest, ContinuesFromTheReplacedSoundIfBothAskForIt) {
  const struct {
    bool OldSyncs, NewSyncs;
    AudioChannelType NewChannel;
    float Expected;
  } cases[] = {
      {true, true, AudioChannelType::Music, 3},
      {false, true, AudioChannelType::Music, 1},
      {true, false, AudioChannelType::Music, 1},
      {true, true, AudioChannelType::Sfx, 1},
  };
  for (const auto& each : cases) {
    const Sound calm = AsMusic(Ramp("calm"));
    const Sound wild = AsMusic(Ramp("wild"));
    calm->NeedSyncPosition = each.OldSyncs;
    wild->NeedSyncPosition = each.NewSyncs;
    wild->AudioType = each.NewChannel;
    _audio->Play(calm);
    _stage.Wait(2);
    _audio->Play(wild);
    EXPECT_NEAR(HeardAfter(1), each.Expected, kOneStep) << &each - cases;
    _audio->StopAllSounds();
  }
}

TEST_F(AudioManagerTest, FadesInAfterItsDelayAndOutOnce) {
  const Sound sound = Tone("swell", 1);
  sound->DelaySeconds = 1.01f;  // between two frames
  sound->FadeInSeconds = 1;
  sound->FadeOutSeconds = 2;
  sound->MinVolume = 0.25f;
  const auto clip = _audio->Play(sound);
  // These 32 frames cover exactly one second, just short of the delay of 1.01. Every sample is
  // checked, so a start rounded to an earlier frame would be noticed.
  for (int frame = 0; frame < 32; ++frame) {
    _stage.Step();
    ASSERT_THAT(_output->Samples, testing::Each(0)) << frame;
  }
  EXPECT_NEAR(HeardAfter(0.5f), 0.5f, kOneStep);
  EXPECT_EQ(HeardAfter(1), 1);

  int ends = 0;
  clip->PlayEnded += [&](IAudioClip& ended) {
    ++ends;
    // Stopping the clip from its own end handler must not raise the event a second time.
    ended.Stop(0);
  };
  // Without an argument the configured two seconds apply, so half the volume is left after one
  // second. Had the later call with 0.25 seconds been obeyed, nothing would be left by then.
  clip->Stop();
  _audio->Stop("/swell", 0.25f);  // ignored: it is fading already
  EXPECT_NEAR(HeardAfter(1), 0.5f, kOneStep);
  EXPECT_EQ(HeardAfter(1), 0);
  EXPECT_EQ(ends, 1);

  _audio->Play(Tone("other", 1));
  // On an ended clip SetPitch and Stop do nothing, while SetVolume and SetPause throw.
  clip->SetPitch(0);
  clip->Stop();
  EXPECT_EQ(HeardAfter(), 1) << "the ended clip no longer controls the source";
  EXPECT_THAT([&] { clip->SetVolume(1); },
              ThrowsMessage<InvalidOperationException>(
                  "[AudioSourceClip] Attempt to change volume for stopped audio clip: swell"));
  EXPECT_THAT([&] { clip->SetPause(true); },
              ThrowsMessage<InvalidOperationException>("[AudioSourceClip] Attempt to pause stopped audio clip: swell"));
}

TEST_F(AudioManagerTest, MultipliesTheVolumesOfClipChannelAndMixerGroup) {
  const Sound sound = Ramp("wind");
  sound->MinVolume = 0.25f;
  sound->RandomStartPosition = true;
  sound->AudioMixerGroup = Make<AudioMixerGroup>();
  sound->AudioMixerGroup->Volume = 0.5f;
  // The first number becomes the clip's volume and the second its start position. After one second
  // the ramp is at 8, and clip and mixer group give 0.5 * 0.5 = 0.25.
  _stage.Platform().Random->Reals = {0.5f, 7};
  const auto clip = _audio->Play(sound);
  EXPECT_NEAR(HeardAfter(1), 8 * 0.25f, kOneStep);
  // The effects channel halves the factor to 0.125, while the music channel at 0 has no influence
  // on this sound.
  Effects().SetVolume(0.5f);
  Music().SetVolume(0);
  EXPECT_NEAR(HeardAfter(1), 9 * 0.125f, kOneStep);
  clip->SetVolume(1);
  EXPECT_NEAR(HeardAfter(0.5f), 9.5f * 0.25f, kOneStep);
  // From position 7 only three of the ramp's ten seconds are left, and the waits of 1, 1, 0.5 and
  // 0.5 seconds use them up.
  _stage.Wait(0.5f);
  EXPECT_FALSE(_audio->IsPlaying("/wind")) << "only the rest of the clip was played";
}

TEST_F(AudioManagerTest, HandsOnASourceWithoutItsPitchPauseAndPosition) {
  const Sound sound = Ramp("reel");
  const auto first = _audio->Play(sound);
  first->SetPitch(2);
  EXPECT_NEAR(HeardAfter(1), 2, 2 * kOneStep);
  first->SetPause(true);
  first->Stop();
  // The stopped playback left a pitch of 2 and a pause behind. A value of 1 after one second shows
  // normal speed, no pause and a start from 0.
  _audio->Play(sound);
  EXPECT_NEAR(HeardAfter(1), 1, kOneStep);

  _audio->Play(Tone("paused", 100))->SetPause(true);
  // The sources that are not paused are started again at this event. The next value is 2, not 1,
  // as the ramp keeps its position, and not 102, as the paused tone stays silent.
  _output->ConfigurationChanged(true);
  EXPECT_EQ(_output->Resets, 1);
  EXPECT_NEAR(HeardAfter(1), 2, kOneStep) << "it continues on the new device";
  _audio->UnPause("/paused");
  EXPECT_NEAR(HeardAfter(), 102, 2 * kOneStep);
}

TEST_F(AudioManagerTest, FadesAChannel) {
  _audio->Play(AsMusic(Tone("lobby", 1)));
  EXPECT_EQ(HeardAfter(), 1);
  EXPECT_EQ(Music().SetVolumeTo(0, 0)->State(), PromiseState::Fulfilled);
  const auto rise = Music().SetVolumeTo(1, 1);
  EXPECT_NEAR(HeardAfter(0.5f), 0.5f, kOneStep);
  // One frame before the full second the volume is already 1, but the promise is fulfilled only by
  // the next step.
  EXPECT_EQ(HeardAfter(0.5f - kFrame), 1);
  EXPECT_EQ(rise->State(), PromiseState::Pending);
  _stage.Step();
  EXPECT_EQ(rise->State(), PromiseState::Fulfilled);

  Music().SetVolume(0.5f);
  const auto up = Music().SetVolumeTo(1, 1);
  // The second fade takes over from the first, whose promise is still fulfilled, so code that
  // waits for it is not left hanging.
  const auto down = Music().SetVolumeTo(0, 1);
  EXPECT_EQ(HeardAfter(1), 0);
  EXPECT_EQ(up->State(), PromiseState::Fulfilled);
  EXPECT_EQ(down->State(), PromiseState::Fulfilled);
}

TEST_F(AudioManagerTest, KeepsOnlyThePlayersMuteForTheNextStart) {
  FakePreferences& preferences = *_stage.Platform().Preferences;
  EXPECT_EQ(preferences.GetInteger("audio_mute_Sfx", -1), 0);
  const auto playBoth = [&] {
    _audio->Play(Tone("effect", 1));
    _audio->Play(AsMusic(Tone("lobby", 2)));
  };
  playBoth();
  Music().SetMute(true, MuteReason::PermanentMute);
  EXPECT_EQ(HeardAfter(), 1);
  _audio->SetMuteAll(true, MuteReason::TemporaryMute);
  _stage.Engine().Pause(true);
  // Lifting the temporary mute does not end the silence while the engine is paused. Once it
  // resumes, only the effect returns, because the music is still muted permanently.
  _audio->SetMuteAll(false, MuteReason::TemporaryMute);
  EXPECT_TRUE(Effects().IsMuted().Value());
  _stage.Engine().Pause(false);
  EXPECT_EQ(HeardAfter(), 1);
  _audio->SetMuteAll(true, MuteReason::TemporaryMute);
  EXPECT_EQ(HeardAfter(), 0);

  _audio->StopAllSounds();
  // Dropping unsaved preferences shows that the permanent mute was saved when it was set. The new
  // manager then plays the effect, as the temporary mute was not kept, but not the music.
  preferences.LoseUnsaved();
  EXPECT_EQ(preferences.GetInteger("audio_mute_Music"), 1);
  Compose();
  playBoth();
  EXPECT_EQ(HeardAfter(), 1);
  Music().SetMute(false, MuteReason::PermanentMute);
  EXPECT_EQ(HeardAfter(), 3);
  EXPECT_EQ(preferences.GetInteger("audio_mute_Music", -1), 0);
}

// Three sounds are heard before the restart, because the replaced music is still in its fade of
// five seconds. The restart must cut that one off too. After quitting, Play returns null even for
// an unknown path, which would otherwise throw.
TEST_F(AudioManagerTest, FallsSilentAtARestartAndForGoodAtQuit) {
  for (const char* name : {"replaced", "playing"}) {
    const Sound music = AsMusic(Tone(name, 1));
    music->FadeOutSeconds = 5;
    _audio->Play(music);
  }
  _audio->Play(Tone("effect", 1));
  EXPECT_GT(HeardAfter(), 2.9f);
  _restarts->Restart();
  EXPECT_EQ(HeardAfter(), 0);

  _audio->Play(Tone("effect", 1));
  EXPECT_EQ(HeardAfter(), 1);
  _stage.Engine().Quit();
  EXPECT_EQ(_audio->Play(Tone("late", 1)), nullptr);
  EXPECT_EQ(_audio->Play("unknown"), nullptr);
  EXPECT_EQ(HeardAfter(), 0);
}

// Destroying the clip ends its playback within a frame, although the loop would have gone on. The
// configuration survives, but it can no longer be played.
TEST_F(AudioManagerTest, EndsASoundWhoseDataIsUnloaded) {
  const Sound music = AsMusic(Tone("lobby", 1));
  _audio->Play(music);
  music->AudioClip->Destroy();
  EXPECT_EQ(HeardAfter(), 0);
  EXPECT_FALSE(_audio->IsPlaying("/lobby"));
  EXPECT_THAT([&] { _audio->Play(music); },
              ThrowsMessage<ArgumentException>(HasSubstr("No audio clip attached to the AudioConfig lobby")));
}

TEST_F(AudioManagerTest, PlaysAShippedSoundByItsPathAndLogsItForQa) {
  Bundle& shipped = Assets::Current().BuiltIn();
  // 128 samples at 64 per second make the length of 2 that the log shows.
  shipped.Add("Sounds/bell.wav", Make<AudioClip>("bell", 1, 64, std::vector(128, 1.0f)));
  const auto win = ReadData(Json::Parse(R"({"type": "AudioConfig", "fields": {"_audioClip": "bell", "_audioType": 1,
                                            "_groupId": "Wins", "_minVolume": 0.5, "_maxVolume": 0.5}})"),
                            Assets::Current());
  win->Name = "Win";
  shipped.Add("Audio/Win.asset", win);

  const LogLines log(LogLevel::Debug);
  _audio->Play("Audio/Win");
  EXPECT_EQ(HeardAfter(), 0.5f);
  _audio->Stop("Audio/Win");
  EXPECT_THAT([&] { _audio->Play("Audio/Loss"); },
              ThrowsMessage<ArgumentException>(HasSubstr("Can't find audio config with path: Audio/Loss")));
  EXPECT_THAT(log(), ElementsAre());

  // The first manager logged nothing; this one is composed with the debug console enabled, which
  // turns the messages on.
  Compose(true);
  _audio->Play("Audio/Win");
  EXPECT_EQ(_audio->Play(Sound()), nullptr);
  _audio->Pause("/Loss");
  EXPECT_THAT(log(), ElementsAre("[D][QuellstarAudioManager] [SND] Play Audio\nPath:Audio/Win ConfigName:Win, "
                                 "AudioName:bell, Length: 2 Type:Music, Group:Wins, Loop:False\n",
                                 HasSubstr("Play Audio\n Audio Config not found!"),
                                 HasSubstr("Pause Audio\nPath:/Loss Audio Config not found!")));
}

}  // namespace
}  // namespace qs::audio
