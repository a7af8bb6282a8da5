#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "base/event.h"

namespace qs {

class AudioClip;

// One playback of a clip. Times are seconds of the engine's real time.
struct Voice {
  std::uint64_t Id = 0;  // changes on every restart or seek
  std::shared_ptr<AudioClip> Clip;
  double StartTime = 0;
  double StartPosition = 0;  // the position in the clip at StartTime
  double Speed = 1;
  float Volume = 1;
  bool Loops = false;

  // The position in the clip at a given time, not wrapped around for loops.
  double PositionAt(double time) const { return StartPosition + (time - StartTime) * Speed; }
};

// The device that plays sound.
class IAudioOutput {
 public:
  virtual ~IAudioOutput() = default;

  // Called once a frame with all playing voices. A finished voice stays briefly, so that a lagging device can finish
  // it.
  virtual void Play(std::vector<Voice> voices, double now) = 0;

  // Reopens the device with its current settings.
  virtual void Reset() = 0;

  // Raised on the main thread when the device was replaced (true) or reconfigured (false).
  Event<bool> ConfigurationChanged;
};

}  // namespace qs
