/*
 * Starts or stops a screen's music through SharedAudioManager. The player settles on one
 * configuration and leaves a track that is already playing alone, so it runs on without a restart;
 * the stopper looks up what its group is playing.
 */
#include "client/core/audio/idle_music.h"

#include "client/core/audio/audio_clip.h"
#include "client/core/audio/audio_manager.h"
#include "engine/log/engine_log.h"

template class qs::KnownComponent<qs::audio::IdleMusicPlayer>;
template class qs::KnownComponent<qs::audio::IdleMusicStop>;

namespace qs::audio {

void IdleMusicPlayer::Play() {
  if (!MusicClip && !MusicClips.empty()) MusicClip = MusicClips[0].Get();
  if (!MusicClip) return WriteToEngineLog(LogKind::Warning, "[IdleMusicPlayer] AudioConfig is null - " + Name());
  IAudioManager& manager = SharedAudioManager();
  if (!manager.IsPlaying(MusicClip->PlayingPath())) manager.Play(MusicClip);
}

void IdleMusicStop::OnStart() {
  if (!DoNotStopMusicOnStart) Stop();
}

void IdleMusicStop::Stop() {
  // Without an argument, Stop uses the fade of the playing sound's own configuration.
  if (const auto music = SharedAudioManager().GetPlayingAudioClipByGroup(StopMusicGroupId)) music->Stop();
}

}  // namespace qs::audio
