#pragma once

#include <memory>

namespace qs::audio {

class IAudioClip;
class IAudioConfig;

// Sounds are muted while at least one reason is set.
enum class MuteReason { TemporaryMute = 1, PermanentMute = 2, ApplicationPaused = 4 };

// Plays every sound of the client.
class IAudioManager {
 public:
  virtual ~IAudioManager() = default;

  // Returns the clip that is now playing, or null.
  virtual std::shared_ptr<IAudioClip> Play(std::shared_ptr<IAudioConfig> config) = 0;
  virtual void SetMuteAll(bool muted, MuteReason reason) = 0;
};

}  // namespace qs::audio
