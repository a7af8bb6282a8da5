#pragma once

#include <memory>
#include <optional>
#include <string>

#include "client/core/audio/audio_types.h"

namespace qs::audio {

class AudioConfig;
class IAudioChannel;
class IAudioClip;
struct WritableAudioConfig;

// Plays the client's sounds, except those of script games. A soft restart stops them all.
//
// Playing sounds are found by any path that ends with "/" and the configuration's name: see AudioConfig::PlayingPath.
class IAudioManager {
 public:
  virtual ~IAudioManager() = default;

  // Each returns the clip that is now playing, or null after the application has quit. They throw ArgumentException for
  // an unknown path and for a configuration without a clip. A null configuration plays nothing.
  virtual std::shared_ptr<IAudioClip> Play(const std::string& path) = 0;
  virtual std::shared_ptr<IAudioClip> Play(const std::shared_ptr<AudioConfig>& config) = 0;
  virtual std::shared_ptr<IAudioClip> Play(const WritableAudioConfig& config) = 0;

  // These do nothing if the sound is not playing. The default fade is the configuration's.
  virtual void Stop(const std::string& path, std::optional<float> fadeSeconds = std::nullopt) = 0;
  virtual void Pause(const std::string& path) = 0;
  virtual void UnPause(const std::string& path) = 0;
  virtual void StopAllSounds() = 0;  // without fades

  // A paused sound, and one that Stop is fading out, count as playing.
  virtual bool IsPlaying(const std::string& path) const = 0;
  virtual std::shared_ptr<IAudioClip> GetPlayingAudioClip(const std::string& path) const = 0;
  virtual std::shared_ptr<IAudioClip> GetPlayingAudioClipByGroup(const std::string& groupId) const = 0;  // any case

  virtual IAudioChannel& GetChannel(AudioChannelType type) const = 0;
  virtual void SetMuteAll(bool muted, MuteReason reason) = 0;

  // Loads a configuration that ships with the application. Returns null if there is none.
  virtual std::shared_ptr<AudioConfig> GetAudioConfig(const std::string& path) const = 0;
};

// The application facade's manager, for views and components. Other code injects IAudioManager.
IAudioManager& SharedAudioManager();

}  // namespace qs::audio
