#pragma once

#include <string_view>

#include "client/core/audio/impl/audio_manager.h"

namespace qs::app {
class IRestartNotifier;
}

namespace qs::audio {

// The client's manager: it stops all sounds at a soft restart, and can log what it is asked to do.
class QuellstarAudioManager final : public AudioManager {
 public:
  QuellstarAudioManager(utils::IRoutineRunner& runner, utils::IEngineLifecycle& lifecycle,
                        app::IRestartNotifier& restarts);

  bool EnableDebug = false;

  using AudioManager::Play;
  std::shared_ptr<IAudioClip> Play(const std::string& path) override;
  std::shared_ptr<IAudioClip> Play(const std::shared_ptr<AudioConfig>& config) override;
  void Stop(const std::string& path, std::optional<float> fadeSeconds) override;
  void Pause(const std::string& path) override;
  void UnPause(const std::string& path) override;

 private:
  void LogAction(std::string_view action, const std::string& path) const;
  void LogAction(std::string_view action, const std::string& path, const AudioConfig* config) const;
};

}  // namespace qs::audio
