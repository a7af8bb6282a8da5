/*
 * Ties the audio parts together: AudioGroup decides how sounds replace each other, the channels
 * hold volume and mute, and the manager picks the group and the channel for a sound. The groups
 * borrow from one source pool and share one routine runner. The Play overloads lead to the one
 * that takes a WritableAudioConfig.
 */
#pragma once

#include <array>
#include <utility>
#include <vector>

#include "client/core/audio/audio_manager.h"
#include "client/core/audio/impl/audio_source_decorator.h"
#include "client/core/utils/engine/engine_lifecycle.h"
#include "client/core/utils/scheduling/routine_runner.h"

namespace qs::audio {

class AudioGroup;

// Sorts sounds into their groups and channels. It is muted while the application is paused.
class AudioManager : public Object, public IAudioManager {
 public:
  AudioManager(utils::IRoutineRunner& runner, utils::IEngineLifecycle& lifecycle);

  std::shared_ptr<IAudioClip> Play(const std::string& path) override;
  std::shared_ptr<IAudioClip> Play(const std::shared_ptr<AudioConfig>& config) override;
  std::shared_ptr<IAudioClip> Play(const WritableAudioConfig& config) override;

  void Stop(const std::string& path, std::optional<float> fadeSeconds) override;
  void Pause(const std::string& path) override;
  void UnPause(const std::string& path) override;
  void StopAllSounds() override;

  bool IsPlaying(const std::string& path) const override { return GetPlayingAudioClip(path) != nullptr; }
  std::shared_ptr<IAudioClip> GetPlayingAudioClip(const std::string& path) const override;
  std::shared_ptr<IAudioClip> GetPlayingAudioClipByGroup(const std::string& groupId) const override;

  IAudioChannel& GetChannel(AudioChannelType type) const override { return *ShareChannel(type); }
  void SetMuteAll(bool muted, MuteReason reason) override;

  std::shared_ptr<AudioConfig> GetAudioConfig(const std::string& path) const override;

 private:
  // Gives out the shared pointer because a clip keeps its channel. Throws KeyNotFoundException for
  // a type outside the enum.
  const std::shared_ptr<IAudioChannel>& ShareChannel(AudioChannelType type) const;
  // Ignores case. Null until Play has created the group.
  std::shared_ptr<AudioGroup> FindGroup(const std::string& groupId) const;
  void OnPause(bool paused);
  void OnQuit();

  const Handle<utils::IRoutineRunner> _runner;
  const std::shared_ptr<AudioSourcePool> _sources;
  const std::array<std::shared_ptr<IAudioChannel>, 2> _channels;             // indexed by AudioChannelType
  std::vector<std::pair<std::string, std::shared_ptr<AudioGroup>>> _groups;  // by lower-case id, oldest first
  // Set by OnQuit and never reset; Play and GetAudioConfig then return null.
  bool _isDisposed = false;
};

}  // namespace qs::audio
