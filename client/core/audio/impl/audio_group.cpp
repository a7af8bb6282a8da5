/*
 * Decides what happens when a sound joins its group: a sound that is already playing may be
 * reused, resumed or restarted, and in a named group the previous sound fades out. A new clip
 * borrows a source from the pool, and its PlayEnded listener removes the clip from the lists and
 * gives the source back. Replaced clips leave _playingClips, so lookups no longer find them while
 * they fade.
 */
#include "client/core/audio/impl/audio_group.h"

#include <ranges>
#include <utility>

#include "client/core/audio/impl/audio_source_clip.h"

namespace qs::audio {

template <class Matches>
AudioGroup::Clip AudioGroup::FindPlaying(Matches matches) const {
  for (const Clip& each : _playingClips) {
    if (matches(each->Config())) return each;
  }
  return nullptr;
}

AudioGroup::Clip AudioGroup::AddSound(const WritableAudioConfig& config, std::shared_ptr<IAudioChannel> channel) {
  if (const Clip same = FindPlaying([&](const WritableAudioConfig& each) { return each.Name == config.Name; })) {
    // With a MinSecondsDiff of 0.01, a repeat after 0.005 s returns the running clip instead of
    // starting a second one.
    if (!same->CanStartNewClip()) return same;
    if (same->IsPaused()) {
      same->SetPause(false);
      return same;
    }
    // Stop(0) ends the clip at once, so its listener has removed it from _playingClips before
    // FadeOutOldest could pick it.
    if (same->Config().IsUniquePlay) same->Stop(0);
  }

  const auto source = _audioSourcePool->GetObject();
  const auto clip = Make<AudioSourceClip>(source, config, std::move(channel), *_runner);
  float position = 0;
  if (!config.GroupId.empty()) {
    // Read before FadeOutOldest, which takes the leader out of the list that this search covers.
    position = SyncPositionFor(config);
    if (!_playingClips.empty()) FadeOutOldest();
  }

  const auto release = [this, source](IAudioClip& ended) {
    const auto isEnded = [&](const Clip& each) { return each.get() == &ended; };
    std::erase_if(_playingClips, isEnded);
    std::erase_if(_replacedClips, isEnded);
    _audioSourcePool->ReturnObject(source);
  };
  clip->PlayEnded += {this, release};
  // Listed before Play, which may end the clip at once: the release listener must then find it in
  // the list to remove it.
  _playingClips.push_back(clip);
  clip->Play(position);
  return clip;
}

float AudioGroup::SyncPositionFor(const WritableAudioConfig& config) const {
  if (!config.NeedSyncPosition) return 0;
  const Clip leader = FindPlaying(
      [&](const WritableAudioConfig& each) { return each.AudioType == config.AudioType && each.NeedSyncPosition; });
  return leader ? leader->SecPosition() : 0;
}

void AudioGroup::FadeOutOldest() {
  // Moved before it is stopped, because it may end inside Stop.
  const Clip oldest = _playingClips.front();
  _playingClips.erase(_playingClips.begin());
  _replacedClips.push_back(oldest);
  oldest->Stop(std::nullopt);
}

AudioGroup::Clip AudioGroup::GetPlayingAudioClip(const std::string& path) const {
  return FindPlaying([&](const WritableAudioConfig& each) { return path.ends_with("/" + each.Name); });
}

AudioGroup::Clip AudioGroup::GetPlayingAudioClip() const {
  return _playingClips.empty() ? nullptr : _playingClips.front();
}

void AudioGroup::StopAllPlayingAudioClips() {
  // A copy, because each clip that ends is erased from the group's lists. Stop(0) also ends clips
  // that are already fading.
  std::vector<Clip> clips = _replacedClips;
  clips.insert(clips.end(), _playingClips.begin(), _playingClips.end());
  for (const Clip& each : std::views::reverse(clips)) each->Stop(0);
}

}  // namespace qs::audio
