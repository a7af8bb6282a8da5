#pragma once

#include <optional>

#include "base/event.h"

namespace qs::audio {

// One playback of a sound. It continues when the caller releases it.
class IAudioClip {
 public:
  virtual ~IAudioClip() = default;

  // Raised once, whatever ends the playback. Stop may raise it before it returns.
  Event<IAudioClip&> PlayEnded;

  virtual bool IsPaused() const = 0;
  // The clip's own volume, before the channel's is applied.
  virtual float Volume() const = 0;
  virtual float ClipLength() const = 0;  // in seconds

  // These two throw InvalidOperationException after the playback has ended.
  virtual void SetVolume(float volume) = 0;
  virtual void SetPause(bool paused) = 0;  // a sound that does not loop still ends at its original time

  // These two do nothing after the playback has ended.
  virtual void SetPitch(float pitch) = 0;
  virtual void Stop(std::optional<float> fadeSeconds = std::nullopt) = 0;  // by default, the configuration's fade
};

}  // namespace qs::audio
