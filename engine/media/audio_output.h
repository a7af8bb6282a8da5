#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "base/event.h"

namespace qs {

class AudioClip;

// One sound that is playing, from some moment on. Times are seconds of the engine's real time.
struct Voice {
  std::uint64_t Id = 0;  // another one each time it starts anew or jumps
  std::shared_ptr<AudioClip> Clip;
  double StartTime = 0;
  double StartPosition = 0;  // in the clip, at that time
  double Speed = 1;
  float Volume = 1;
  bool Loops = false;

  // The second of the clip that is heard at a time; laps are not taken off.
  double PositionAt(double time) const { return StartPosition + (time - StartTime) * Speed; }
};

// Where sound goes.
class IAudioOutput {
 public:
  virtual ~IAudioOutput() = default;

  // All that plays now, once a frame. One that has ended stays for a moment, so that a device that lags can finish it.
  virtual void Play(std::vector<Voice> voices, double now) = 0;

  // Opens the device anew, as it is set now.
  virtual void Reset() = 0;

  // Another device is in use (true), or the same one was set anew. On the main thread.
  Event<bool> ConfigurationChanged;
};

}  // namespace qs
