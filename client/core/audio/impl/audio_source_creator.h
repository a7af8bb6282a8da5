#pragma once

#include <memory>
#include <vector>

#include "client/core/audio/impl/audio_source_decorator.h"

namespace qs {
class GameObject;
}

namespace qs::audio {

// Creates the pool's sources, and starts them again when the output's configuration changes.
class AudioSourceCreator final : public Object, public collections::IPoolObjectCreator<AudioSourceDecorator> {
 public:
  AudioSourceCreator();

  std::shared_ptr<AudioSourceDecorator> Create() override;

 private:
  void OnAudioConfigurationChanged(bool deviceChanged);

  const Handle<GameObject> _parent;
  std::vector<std::shared_ptr<AudioSourceDecorator>> _sources;
};

}  // namespace qs::audio
