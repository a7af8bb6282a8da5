/*
 * Runs the whole client through a soft restart and checks by the mixed samples that the sounds
 * stop while a permanent mute remains.
 */
#include "client/boot/testing/client_stage.h"
#include "client/core/audio/test/audio_stage.h"

namespace qs::audio {
namespace {

TEST(ClientSoundTest, StopsSoundsAndKeepsTheMutesAtASoftRestart) {
  app::ClientStage stage;
  const auto output = std::make_shared<MixedOutput>();
  Platform::Use<IAudioOutput>(output);
  stage.StartToLobby();
  const auto clip = Make<AudioClip>("hum", 1, 64, std::vector(64, 1.0f));
  const auto heard = [&] {
    stage.Step();
    return output->Samples[0];
  };
  // The manager is looked up at each call, so the same function also serves after the restart.
  const auto playBoth = [&] {
    SharedAudioManager().Play(WritableAudioConfig{.Name = "effect", .AudioClip = clip, .Loop = true});
    SharedAudioManager().Play(
        WritableAudioConfig{.Name = "music", .AudioClip = clip, .AudioType = AudioChannelType::Music, .Loop = true});
  };
  playBoth();
  EXPECT_EQ(heard(), 2);
  stage.Get<IAudioManager>().GetChannel(AudioChannelType::Music).SetMute(true, MuteReason::PermanentMute);

  stage.Restart();
  EXPECT_EQ(heard(), 0);
  stage.WaitForLobby();
  playBoth();
  // Both loops have level 1, so 1 instead of 2 means that the music is still muted.
  EXPECT_EQ(heard(), 1);
}

}  // namespace
}  // namespace qs::audio
