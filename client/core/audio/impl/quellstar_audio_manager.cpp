/*
 * Writes a debug message for each play, stop, pause or unpause while EnableDebug is set, and then
 * leaves the work and the result to the base class. The message comes first, so a call that throws
 * in the base class has been logged by then. A restart goes straight to StopAllSounds and is not
 * logged here.
 */
#include "client/core/audio/impl/quellstar_audio_manager.h"

#include "base/enum_name.h"
#include "base/format.h"
#include "base/log/log.h"
#include "client/core/app/restart_manager.h"
#include "client/core/audio/audio_config.h"

namespace qs::audio {
namespace {

// A configuration without a clip is described with an empty audio name and length 0.
std::string Describe(const AudioConfig& config) {
  const auto& clip = config.AudioClip.Get();
  return Format(" ConfigName:{0}, AudioName:{1}, Length: {2}", config.Name, clip ? clip->Name() : std::string(),
                clip ? clip->Length() : 0.0f) +
         Format(" Type:{0}, Group:{1}, Loop:{2}", EnumName(*config.AudioType), *config.GroupId, *config.Loop);
}

}  // namespace

QuellstarAudioManager::QuellstarAudioManager(utils::IRoutineRunner& runner, utils::IEngineLifecycle& lifecycle,
                                             app::IRestartNotifier& restarts)
    : AudioManager(runner, lifecycle) {
  restarts.RestartOccured += {this, &AudioManager::StopAllSounds};
}

std::shared_ptr<IAudioClip> QuellstarAudioManager::Play(const std::string& path) {
  LogAction("Play", path);
  return AudioManager::Play(path);
}

std::shared_ptr<IAudioClip> QuellstarAudioManager::Play(const std::shared_ptr<AudioConfig>& config) {
  // The empty path keeps the "Path:" part out of the message, as the caller gave a configuration
  // and no path.
  LogAction("Play", "", config.get());
  return AudioManager::Play(config);
}

void QuellstarAudioManager::Stop(const std::string& path, std::optional<float> fadeSeconds) {
  LogAction("Stop", path);
  AudioManager::Stop(path, fadeSeconds);
}

void QuellstarAudioManager::Pause(const std::string& path) {
  LogAction("Pause", path);
  AudioManager::Pause(path);
}

void QuellstarAudioManager::UnPause(const std::string& path) {
  LogAction("UnPause", path);
  AudioManager::UnPause(path);
}

void QuellstarAudioManager::LogAction(std::string_view action, const std::string& path) const {
  // The flag is tested before the lookup, so no configuration is searched for while logging is
  // off. The overload tests it again, because Play with a configuration calls it directly.
  if (EnableDebug) LogAction(action, path, GetAudioConfig(path).get());
}

void QuellstarAudioManager::LogAction(std::string_view action, const std::string& path,
                                      const AudioConfig* config) const {
  if (!EnableDebug) return;
  std::string message = Format("[SND] {0} Audio\n", action);
  if (!path.empty()) message += Format("Path:{0}", path);
  message += config ? Describe(*config) : " Audio Config not found!";
  Log::Debug(this, message + "\n");
}

}  // namespace qs::audio
