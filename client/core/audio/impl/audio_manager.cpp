/*
 * Routes play requests: a path is loaded as an AudioConfig, the configuration is cloned, and the
 * clone goes to the AudioGroup of its GroupId together with the channel of its type. Commands by
 * path look up the playing clip first and do nothing without one. The lifecycle's pause event
 * mutes both channels, and its quit event ends the sounds and makes later Play calls return null.
 */
#include "client/core/audio/impl/audio_manager.h"

#include "base/text.h"
#include "client/core/audio/impl/audio_channel.h"
#include "client/core/audio/impl/audio_group.h"
#include "client/core/audio/impl/audio_source_clip.h"
#include "client/core/audio/impl/audio_source_creator.h"
#include "engine/assets/assets.h"

namespace qs::audio {
namespace {

[[noreturn]] void ThrowMissingArgument(const std::string& name) {
  throw ArgumentException("Value cannot be null. (Parameter '" + name + "')");
}

}  // namespace

AudioManager::AudioManager(utils::IRoutineRunner& runner, utils::IEngineLifecycle& lifecycle)
    : _runner(&runner),
      _sources(std::make_shared<AudioSourcePool>(Make<AudioSourceCreator>())),
      _channels{Make<AudioChannel>(AudioChannelType::Sfx, runner),
                Make<AudioChannel>(AudioChannelType::Music, runner)} {
  lifecycle.OnPause += {this, &AudioManager::OnPause};
  lifecycle.OnQuit += {this, &AudioManager::OnQuit};
}

std::shared_ptr<IAudioClip> AudioManager::Play(const std::string& path) {
  // Checked first, because GetAudioConfig returns null after quitting, which would be reported as
  // a missing configuration.
  if (_isDisposed) return nullptr;
  const auto config = GetAudioConfig(path);
  if (!config) ThrowMissingArgument("Can't find audio config with path: " + path);
  return Play(config->Clone());
}

std::shared_ptr<IAudioClip> AudioManager::Play(const std::shared_ptr<AudioConfig>& config) {
  return config ? Play(config->Clone()) : nullptr;
}

std::shared_ptr<IAudioClip> AudioManager::Play(const WritableAudioConfig& config) {
  if (_isDisposed) return nullptr;
  // The pointer can outlive the engine's object, so a clip that is set but destroyed is refused
  // too.
  if (!config.AudioClip || config.AudioClip->IsDestroyed()) {
    ThrowMissingArgument("No audio clip attached to the AudioConfig " + config.Name);
  }
  auto group = FindGroup(config.GroupId);
  if (!group) {
    group = Make<AudioGroup>(_sources, *_runner);
    // Groups are created on first use and kept. Lower-casing makes "Music" and "music" one group,
    // and an empty id gets an entry of its own, the unnamed group.
    _groups.emplace_back(ToLower(config.GroupId), group);
  }
  return group->AddSound(config, ShareChannel(config.AudioType));
}

void AudioManager::Stop(const std::string& path, std::optional<float> fadeSeconds) {
  if (const auto clip = GetPlayingAudioClip(path)) clip->Stop(fadeSeconds);
}

void AudioManager::Pause(const std::string& path) {
  if (const auto clip = GetPlayingAudioClip(path)) clip->SetPause(true);
}

void AudioManager::UnPause(const std::string& path) {
  if (const auto clip = GetPlayingAudioClip(path)) clip->SetPause(false);
}

void AudioManager::StopAllSounds() {
  // A copy, because a listener of a stopped clip may play a sound in a new group.
  for (const auto& [id, group] : std::vector(_groups)) group->StopAllPlayingAudioClips();
}

std::shared_ptr<IAudioClip> AudioManager::GetPlayingAudioClip(const std::string& path) const {
  // Searched in order of creation, so the older group wins if two of them play a sound of the same
  // name.
  for (const auto& [id, group] : _groups) {
    if (auto clip = group->GetPlayingAudioClip(path)) return clip;
  }
  return nullptr;
}

std::shared_ptr<IAudioClip> AudioManager::GetPlayingAudioClipByGroup(const std::string& groupId) const {
  const auto group = FindGroup(groupId);
  return group ? group->GetPlayingAudioClip() : nullptr;
}

std::shared_ptr<AudioGroup> AudioManager::FindGroup(const std::string& groupId) const {
  const std::string wanted = ToLower(groupId);
  for (const auto& [id, group] : _groups) {
    if (id == wanted) return group;
  }
  return nullptr;
}

const std::shared_ptr<IAudioChannel>& AudioManager::ShareChannel(AudioChannelType type) const {
  // A stored 2 is one past the last channel, and a negative number wraps to a huge index; both are
  // refused below.
  const auto index = static_cast<std::size_t>(type);
  // Content stores the type as a number.
  if (index >= _channels.size()) throw KeyNotFoundException("There is no audio channel " + std::to_string(index));
  return _channels[index];
}

void AudioManager::SetMuteAll(bool muted, MuteReason reason) {
  for (const auto& each : _channels) each->SetMute(muted, reason);
}

std::shared_ptr<AudioConfig> AudioManager::GetAudioConfig(const std::string& path) const {
  return _isDisposed ? nullptr : Assets::Current().BuiltIn().Load<AudioConfig>(path);
}

void AudioManager::OnPause(bool paused) {
  // A reason of its own, so that resuming does not undo a mute that the player chose.
  if (!_isDisposed) SetMuteAll(paused, MuteReason::ApplicationPaused);
}

void AudioManager::OnQuit() {
  // Set before the sounds stop, so that a PlayEnded listener that tries to play another sound gets
  // null.
  _isDisposed = true;
  StopAllSounds();
}

}  // namespace qs::audio
