#pragma once

#include <memory>

#include "client/core/audio/audio_clip.h"
#include "client/core/audio/audio_config.h"
#include "client/core/utils/scheduling/routine_runner.h"

namespace qs::audio {

class AudioSourceDecorator;
class IAudioChannel;

// One playback on a pooled source, which follows its channel's volume and mute. All its times are real time.
class AudioSourceClip final : public Object, public IAudioClip {
 public:
  // The configuration must have a clip.
  AudioSourceClip(std::shared_ptr<AudioSourceDecorator> source, WritableAudioConfig config,
                  std::shared_ptr<IAudioChannel> channel, utils::IRoutineRunner& runner);

  const WritableAudioConfig& Config() const { return _config; }
  float SecPosition() const;
  // Whether enough time has passed since Play to start the same sound again.
  bool CanStartNewClip() const;
  void Play(float position);

  bool IsPaused() const override { return _isPaused; }
  float Volume() const override { return _volume; }
  float ClipLength() const override { return _config.AudioClip->Length(); }
  void SetVolume(float volume) override;
  void SetPause(bool paused) override;
  void SetPitch(float pitch) override;
  void Stop(std::optional<float> fadeSeconds) override;

 private:
  void ApplyMute();
  void ApplyVolume();

  Routine FadeIn();
  Routine FadeOut(float seconds);
  Routine EndAfter(float seconds);
  Routine EndWithoutClip();
  void StopRoutine(const RoutineHandle& routine);
  void End();

  std::shared_ptr<AudioSourceDecorator> _source;  // null after the end
  const WritableAudioConfig _config;
  const std::shared_ptr<IAudioChannel> _channel;
  const Handle<utils::IRoutineRunner> _runner;
  RoutineHandle _fadeIn;
  RoutineHandle _fadeOut;
  RoutineHandle _validation;
  RoutineHandle _soundComplete;
  double _startPlayTime = 0;
  float _volume = 1;
  bool _isPaused = false;
  bool _isStopping = false;
};

}  // namespace qs::audio
