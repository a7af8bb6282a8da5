#pragma once

#include <memory>

namespace qs::audio {

class IAudioClip;
class IAudioConfig;

// Plays every sound of the client.
class IAudioManager {
 public:
  virtual ~IAudioManager() = default;

  // What plays now, or none.
  virtual std::shared_ptr<IAudioClip> Play(std::shared_ptr<IAudioConfig> config) = 0;
};

}  // namespace qs::audio
