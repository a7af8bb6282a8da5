#pragma once

#include <gmock/gmock.h>

#include "client/core/app/application_configuration_storage.h"
#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/audio/audio_channel.h"
#include "client/core/audio/audio_clip.h"
#include "client/core/audio/audio_config.h"
#include "client/core/audio/audio_manager.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/core/utils/engine/virtual_engine.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "engine/media/voice_mixer.h"
#include "engine/platform.h"
#include "engine/testing/stage.h"

namespace qs::audio {

// Mixes what a sound device would play during each frame.
class MixedOutput final : public IAudioOutput {
 public:
  static constexpr int kRate = 1024;

  void Play(std::vector<Voice> voices, double now) override {
    _mixer.SetVoices(std::move(voices));
    _mixer.Mix(now - Lag, kRate, Samples);
  }
  void Reset() override { ++Resets; }

  std::vector<float> Samples = std::vector<float>(2 * static_cast<std::size_t>(kRate * Stage::kFrameSeconds));
  double Lag = 0;  // how far the device is behind the engine, in seconds
  int Resets = 0;

 private:
  VoiceMixer _mixer;
};

// The audio manager as the composition binds it. The tests listen to the samples that reach the device.
class AudioStage : public testing::Test {
 protected:
  using Sound = std::shared_ptr<AudioConfig>;
  static constexpr float kFrame = Stage::kFrameSeconds;

  AudioStage() {
    Platform::Use<IAudioOutput>(_output);
    Compose();
  }
  ~AudioStage() override { utils::ApplicationFacade::Clear(); }

  // Creates a new manager, as a new start of the application does.
  void Compose(bool hasDebugConsole = false) {
    const auto container = Make<Container>();
    container->Instance(Self(dynamic_cast<utils::VirtualEngine*>(&utils::EngineHelper::Instance())))
        .As<utils::IVirtualEngine>();
    container->Instance(_restarts).As<app::IRestartNotifier>();
    container->Instance(std::make_shared<app::ApplicationConfigurationStorage>(
        app::ApplicationConfigurationStorage{.DebugConsoleEnabled = hasDebugConsole}));
    app::BindSlot(*container, "QuellstarAudioManager");
    _audio = container->Resolve<IAudioManager>();
    utils::ApplicationFacade::Initialize({.AudioManager = _audio});
  }

  // Every sample is `level`, so the output shows which sounds play and how loud.
  static Sound Tone(std::string name, float level, float seconds = 100) {
    const auto sound = std::static_pointer_cast<AudioConfig>(DataType::Of<AudioConfig>().Make());
    sound->AudioClip = Make<AudioClip>(name + "_clip", 1, 64, std::vector(std::size_t(seconds * 64), level));
    sound->Name = std::move(name);
    return sound;
  }
  // Ten seconds in which each sample is its own time, so the output shows the playback position.
  static Sound Ramp(std::string name) {
    std::vector<float> samples(640);
    for (std::size_t i = 0; i < samples.size(); ++i) samples[i] = static_cast<float>(i) / 64;
    const Sound sound = Tone(name, 0);
    sound->AudioClip = Make<AudioClip>(name, 1, 64, std::move(samples));
    return sound;
  }
  static Sound AsMusic(Sound sound, std::string group = "Music") {
    sound->AudioType = AudioChannelType::Music;
    sound->GroupId = std::move(group);
    sound->Loop = true;
    return sound;
  }

  // Runs the frames of that time, and returns the first sample of the last one.
  float HeardAfter(float seconds = kFrame) {
    _stage.Step(static_cast<int>(seconds / kFrame));
    return _output->Samples[0];
  }
  IAudioChannel& Effects() { return _audio->GetChannel(AudioChannelType::Sfx); }
  IAudioChannel& Music() { return _audio->GetChannel(AudioChannelType::Music); }

  Stage _stage;
  const std::shared_ptr<MixedOutput> _output = std::make_shared<MixedOutput>();
  const std::shared_ptr<app::FakeRestartManager> _restarts = Make<app::FakeRestartManager>();
  std::shared_ptr<IAudioManager> _audio;
};

}  // namespace qs::audio
