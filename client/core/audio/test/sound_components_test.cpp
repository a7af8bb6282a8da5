/*
 * Drives the sound components as a scene would, by opening, tapping, enabling and disabling their
 * objects, and listens to the mixed output. Each sound has its own level or is a ramp, so the
 * sample tells what plays and from where.
 */
#include "client/core/audio/sound_components.h"

#include "client/core/audio/idle_music.h"
#include "client/core/audio/test/audio_stage.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"
#include "engine/ui/button.h"
#include "engine/ui/toggle.h"

namespace qs::audio {
namespace {

using SoundComponentsTest = AudioStage;

TEST_F(SoundComponentsTest, SoundWhenThePlayerActs) {
  auto& button = _stage.Open<Button>();
  button.Owner().Add<ButtonClickSound>().Sound = Tone("click", 1);
  button.Owner().Add<PopupOpenSound>().Sound = Tone("open", 2);
  EXPECT_EQ(HeardAfter(), 2);
  _stage.Tap(button.Owner());
  EXPECT_EQ(HeardAfter(), 3);
  DestroyNow(button.Owner());
  _audio->StopAllSounds();

  auto& toggle = _stage.Open<Toggle>();
  toggle.Owner().Add<ToggleClickSound>().OnSound = Tone("on", 4);
  _stage.Step();
  // The first tap plays the tone of 4. The second has no sound assigned and must be silent, which
  // is why the first tone is stopped in between.
  for (int tap = 0; tap < 2; ++tap) {
    _stage.Tap(toggle.Owner());
    EXPECT_EQ(HeardAfter(), toggle.IsOn() ? 4 : 0);
    _audio->StopAllSounds();
  }
}

TEST_F(SoundComponentsTest, WarnOfAMissingSound) {
  auto& button = _stage.Open<Button>();
  button.Owner().SetName("Shop");
  button.Owner().Add<PopupOpenSound>();
  button.Owner().Add<IdleMusicPlayer>();
  // The popup and the idle music warn at their start, but the click sound only when the button is
  // tapped, so its warning comes last.
  button.Owner().Add<ButtonClickSound>();
  _stage.Step();
  _stage.Tap(button.Owner());
  EXPECT_THAT(_stage.Platform().Log->Texts(LogKind::Warning),
              testing::ElementsAre("[PopupOpenSound] AudioConfig is null - Shop",
                                   "[IdleMusicPlayer] AudioConfig is null - Shop",
                                   "[ButtonClickSound] AudioConfig is null - Shop"));
}

TEST_F(SoundComponentsTest, FollowTheirObjectBeingEnabled) {
  GameObject& object = _stage.Canvas().AddChild("Sparks");
  // The object is inactive while the component is set up, because enabling it plays the sound at
  // once with the settings it finds.
  object.SetActive(false);
  auto& sound = object.Add<SceneObjectEnabledSound>();
  sound.AudioClipSettings = Tone("sparks", 1, 0.5f);
  sound.AudioClipSettings->Loop = true;
  sound.LoopForTime = 3;
  object.SetActive(true);
  // The clip lasts only 0.5 seconds but loops, so the fade over three seconds decides the level:
  // half after 1.5 seconds, none after 3.
  EXPECT_NEAR(HeardAfter(1.5f), 0.5f, 0.02f);
  EXPECT_EQ(HeardAfter(1.5f), 0);

  sound.LoopForTime = 0;
  object.SetActive(false);
  object.SetActive(true);
  object.SetActive(false);
  // With LoopForTime at 0 the loop does not fade, and disabling the object does not stop it unless
  // StopSoundOnDisable is set.
  EXPECT_EQ(HeardAfter(4), 1);
  sound.StopSoundOnDisable = true;
  sound.DisableFadeTime = 2;
  object.SetActive(true);
  object.SetActive(false);
  EXPECT_NEAR(HeardAfter(1), 0.5f, 0.02f);
  object.SetActive(true);  // it still plays when the scene is destroyed
}

TEST_F(SoundComponentsTest, StartAndStopTheIdleMusic) {
  auto& player = _stage.Canvas().AddChild("Lobby").Add<IdleMusicPlayer>();
  player.MusicClips.Add() = AsMusic(Ramp("lobby"));
  _stage.Wait(1);
  // The ramp goes on from 1 to 2; a new start would give 1.
  player.Play();
  EXPECT_NEAR(HeardAfter(1), 2, 0.04f) << "it did not start again";

  auto& patient = _stage.Canvas().AddChild("Game").Add<IdleMusicStop>();
  patient.StopMusicGroupId = "music";
  patient.DoNotStopMusicOnStart = true;
  EXPECT_NEAR(HeardAfter(1), 3, 0.04f);
  // This component stops the group as it starts, unlike the patient one, whose start left the ramp
  // running to 3.
  _stage.Canvas().AddChild("OtherGame").Add<IdleMusicStop>().StopMusicGroupId = "music";
  EXPECT_EQ(HeardAfter(), 0);
  patient.Stop();
  player.Play();
  EXPECT_NEAR(HeardAfter(1), 1, 0.04f);
}

}  // namespace
}  // namespace qs::audio
