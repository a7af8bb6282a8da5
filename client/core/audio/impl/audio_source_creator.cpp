/*
 * Creates each pooled source as a child of one object that is kept across scene changes, and holds
 * on to every decorator it made, so that a change of the sound output can reach them all.
 */
#include "client/core/audio/impl/audio_source_creator.h"

#include "engine/engine.h"
#include "engine/media/audio_output.h"
#include "engine/media/audio_source.h"
#include "engine/media/audio_system.h"
#include "engine/platform.h"
#include "engine/scene/scene.h"

namespace qs::audio {

AudioSourceCreator::AudioSourceCreator() : _parent(&Engine::Current().GetScene().Create("AudioManager")) {
  _parent->GetScene()->KeepAcrossScenes(*_parent);
  Platform::Get<IAudioOutput>().ConfigurationChanged += {this, &AudioSourceCreator::OnAudioConfigurationChanged};
}

std::shared_ptr<AudioSourceDecorator> AudioSourceCreator::Create() {
  auto& source = _parent->AddChild("AudioSource").Add<AudioSource>();
  return _sources.emplace_back(std::make_shared<AudioSourceDecorator>(source));
}

void AudioSourceCreator::OnAudioConfigurationChanged(bool deviceChanged) {
  if (deviceChanged) Engine::Current().Get<AudioSystem>().Restart();
  // An idle source has no clip, so it stays silent.
  for (const auto& each : _sources) {
    // A paused source is skipped, because Play would make it sound although its clip still counts
    // as paused.
    if (!each->IsPaused()) each->Play(0);
  }
}

}  // namespace qs::audio
