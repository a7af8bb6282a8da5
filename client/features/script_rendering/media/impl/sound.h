#pragma once

#include <cstdint>
#include <memory>

#include "base/callback.h"
#include "engine/media/audio_source.h"
#include "engine/scene/handle.h"

namespace qs::script_rendering {

class AudioClipMaterial;
struct SoundCommand;

// One voice of a script game. It keeps the clip that it played last, so that it can play it again.
class Sound final : public Object {
 public:
  // The callback gets the id of a playback that has ended by itself.
  Sound(GameObject& root, Callback<std::uint32_t> completionCallback);

  bool Active() const { return _active; }  // from Play until it is stopped or has ended
  std::uint32_t Id() const { return _id; }
  std::uint32_t MaterialId() const { return _materialId; }
  bool PreviouslyUnassigned() const { return _materialId == 0; }

  void Play(const SoundCommand& command, bool masterMute);
  void Stop();
  void Pause();
  void Resume();
  void SetVolume(const SoundCommand& command, bool masterMute);
  void SetMute(bool mute);
  // Once a frame.
  void Update();
  // The next play looks the clip up again.
  void UnregisterAudioClip() { _tessalineClip = nullptr; }
  void Dispose();

 private:
  void SetActive(bool active);
  std::shared_ptr<AudioClip> GetActiveClip(std::uint32_t hash);
  bool IsDone() const;

  const Callback<std::uint32_t> _completionCallback;
  Handle<GameObject> _engineRef;
  Handle<AudioSource> _audioSource;
  std::shared_ptr<AudioClipMaterial> _tessalineClip;
  std::shared_ptr<AudioClip> _engineClip;  // reads from the clip above
  std::uint32_t _id = 0;
  std::uint32_t _materialId = 0;
  float _volume = 0;
  bool _active = false;
  bool _looping = false;
  bool _isPaused = false;
};

}  // namespace qs::script_rendering
