#pragma once

#include <memory>

#include "base/collections/object_pool.h"
#include "engine/scene/handle.h"

namespace qs {
class AudioSource;
}

namespace qs::audio {

struct WritableAudioConfig;

// One of the engine's audio sources, as the pool lends it. It does nothing once the scene has destroyed the source.
class AudioSourceDecorator final : public collections::IPoolable {
 public:
  explicit AudioSourceDecorator(AudioSource& source);

  // Sets the clip, the loop flag and the mixer group.
  void Load(const WritableAudioConfig& config);
  // False once the clip is destroyed, as it is when its bundle is unloaded.
  bool HasClip() const;

  void SetMute(bool muted);
  void SetVolume(float volume);
  void SetPitch(float pitch);
  float SecPosition() const;
  void SetSecPosition(float seconds);

  void Play(float delaySeconds);
  void Stop();
  bool IsPaused() const { return _isPaused; }
  void SetPaused(bool paused);

  void ResetState() override;

 private:
  const Handle<AudioSource> _source;
  bool _isPaused = false;
};

using AudioSourcePool = collections::ObjectPool<AudioSourceDecorator>;

}  // namespace qs::audio
