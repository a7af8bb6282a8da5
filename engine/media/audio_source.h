#pragma once

#include <cstdint>

#include "engine/assets/asset_field.h"
#include "engine/media/audio_clip.h"
#include "engine/media/audio_mixer_group.h"
#include "engine/scene/component.h"

namespace qs {

struct Voice;

// Sound is audible only while at least one listener is live.
class AudioListener : public Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override;
};

// Plays one clip at a time, by the engine's real time. It stops when it is disabled.
class AudioSource : public Component {
 public:
  Asset<AudioClip> Clip{"Clip", Presence::Optional};  // changing it stops playback
  Asset<AudioMixerGroup> Output{"Output", Presence::Optional};
  Setting<bool> Loop{"Loop"};
  Setting<bool> Mute{"Mute"};
  Setting<float> Volume{"Volume", 1};
  Setting<bool> PlayOnAwake{"PlayOnAwake"};  // plays when it is enabled

  // Starts where it was paused, or at a position set while not playing, or else at 0.
  void Play();
  void PlayAt(double time);  // a time on AudioSystem's clock
  void Stop();
  void Pause();
  void Resume();
  // Also true while waiting for the start time given to PlayAt.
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
  // Subtracts the completed loops, so that the current one still plays to its end if Loop is switched off.
  void TakeLapsOff(double now);
  void Halt(State state);
  Voice GetVoice() const;

  Setting<float> _pitch{"Pitch", 1};
  State _state = State::Stopped;
  std::shared_ptr<AudioClip> _playing;
  std::uint64_t _id = 0;
  double _startTime = 0;
  double _startPosition = 0;  // the clip position at _startTime; while not playing, the position to start from
};

}  // namespace qs
