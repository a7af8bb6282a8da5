#pragma once

#include <cstdint>
#include <vector>

#include "base/object.h"
#include "engine/media/audio_output.h"

namespace qs {

class AudioSource;
class Engine;

// Passes all playing sounds to the device once a frame: Engine::Current().Get<AudioSystem>().
class AudioSystem : public Object {
 public:
  explicit AudioSystem(Engine& engine);
  ~AudioSystem() override;

  double Time() const;  // the clock of all sounds

  // Reopens the device. All sources stop and keep their positions; their owners must play them again.
  void Restart();

 private:
  friend class AudioListener;
  friend class AudioSource;

  void Update();
  void AddTails(std::vector<Voice>& voices, double now) const;
  void OnPaused(bool paused);

  Engine& _engine;
  std::vector<AudioSource*> _sources;
  std::vector<Voice> _voices;  // of the last frame
  int _listeners = 0;
  std::uint64_t _lastVoice = 0;
};

}  // namespace qs
