#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/core/audio/impl/audio_source_decorator.h"
#include "client/core/utils/scheduling/routine_runner.h"

namespace qs::audio {

class AudioSourceClip;
class IAudioChannel;

// The sounds that share a group id. A named group plays one at a time; the unnamed group plays any number.
class AudioGroup final : public Object {
 public:
  using Clip = std::shared_ptr<AudioSourceClip>;

  AudioGroup(std::shared_ptr<AudioSourcePool> pool, utils::IRoutineRunner& runner)
      : _audioSourcePool(std::move(pool)), _runner(&runner) {}

  Clip AddSound(const WritableAudioConfig& config, std::shared_ptr<IAudioChannel> channel);
  Clip GetPlayingAudioClip(const std::string& path) const;
  Clip GetPlayingAudioClip() const;  // the oldest
  void StopAllPlayingAudioClips();

 private:
  template <class Matches>
  Clip FindPlaying(Matches matches) const;
  float SyncPositionFor(const WritableAudioConfig& config) const;
  void FadeOutOldest();

  const std::shared_ptr<AudioSourcePool> _audioSourcePool;
  const Handle<utils::IRoutineRunner> _runner;
  std::vector<Clip> _playingClips;   // oldest first
  std::vector<Clip> _replacedClips;  // still fading out
};

}  // namespace qs::audio
