#pragma once

#include <cstdint>

#include "engine/assets/asset_field.h"
#include "engine/media/audio_clip.h"
#include "engine/media/audio_mixer_group.h"
#include "engine/scene/component.h"

namespace qs {

struct Voice;

// The ears of the client: without a live one nothing is heard.
class AudioListener : public Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override;
};

// Plays one clip at a time, by the engine's real time. It stops when it is disabled.
class AudioSource : public Component {
 public:
  Asset<AudioClip> Clip{"Clip", Presence::Optional};  // another one ends what is playing
  Asset<AudioMixerGroup> Output{"Output", Presence::Optional};
  Setting<bool> Loop{"Loop"};
  Setting<bool> Mute{"Mute"};
  Setting<float> Volume{"Volume", 1};
  Setting<bool> PlayOnAwake{"PlayOnAwake"};  // plays when it is enabled

  // From the position that was set while it was silent, or else from the beginning.
  void Play();
  void PlayAt(double time);  // of AudioSystem's clock
  void Stop();
  void Pause();
  void Resume();
  // Also while it waits for the time at which it is to begin.
  bool IsPlaying() const;

  // In seconds.
  float Position() const;
  void SetPosition(float seconds);

  float Pitch() const { return *_pitch; }  // also the speed
  void SetPitch(float pitch);

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  friend class AudioSystem;

  enum class State { Stopped, Playing, Paused };

  bool HasEnded(double now) const;
  double PositionAt(double now) const;
  // Takes finished laps off, so that a loop that is switched off still plays its last one to the end.
  void TakeLapsOff(double now);
  void Halt(State state);
  Voice GetVoice() const;

  Setting<float> _pitch{"Pitch", 1};
  State _state = State::Stopped;
  std::shared_ptr<AudioClip> _playing;
  std::uint64_t _id = 0;
  double _startTime = 0;
  double _startPosition = 0;  // where it was, or would have been, at that time; of a silent one: where it will begin
};

}  // namespace qs
