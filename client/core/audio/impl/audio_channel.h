/*
 * Implements IAudioChannel for one AudioChannelType. Callers and clips share its two observable
 * properties, while the preference key chosen at construction keeps the stored mutes of music and
 * effects apart.
 */
#pragma once

#include <string>

#include "client/core/audio/audio_channel.h"
#include "client/core/utils/scheduling/routine_runner.h"

namespace qs::audio {

class AudioChannel final : public Object, public IAudioChannel {
 public:
  AudioChannel(AudioChannelType type, utils::IRoutineRunner& runner);

  bindings::IBindableProperty<bool>& IsMuted() const override { return _mute; }
  bindings::IBindableProperty<float>& Volume() const override { return _volume; }

  void SetMute(bool muted, MuteReason reason) override;
  void SetVolume(float volume) override { _volume.Set(volume); }
  std::shared_ptr<IPromise<>> SetVolumeTo(float volume, float fadeSeconds) override;

 private:
  Routine Fade(float target, float seconds, std::shared_ptr<Promise<>> done);

  bindings::BindableProperty<bool> _mute;
  bindings::BindableProperty<float> _volume{1.0f};
  const std::string _prefsKey;
  const Handle<utils::IRoutineRunner> _runner;
  // A bit set of MuteReason values; _mute is true exactly while it is not zero.
  int _muteReasons = 0;
};

}  // namespace qs::audio
