#pragma once

namespace qs::audio {

// Sounds are muted while there is any reason.
enum class MuteReason { TemporaryMute = 1, PermanentMute = 2, ApplicationPaused = 4 };

class IAudioManager {
 public:
  virtual ~IAudioManager() = default;

  virtual void SetMuteAll(bool muted, MuteReason reason) = 0;
};

}  // namespace qs::audio
