/*
 * Builds a real audio manager for tests, passing the one running engine instance as both of its
 * constructor arguments.
 */
#include "client/core/audio/testing/make_audio_manager.h"

#include "client/core/audio/impl/audio_manager.h"
#include "client/core/utils/engine/virtual_engine.h"

namespace qs::audio {

std::shared_ptr<IAudioManager> MakeAudioManager() {
  utils::IVirtualEngine& engine = utils::EngineHelper::Instance();
  return Make<AudioManager>(engine, engine);
}

}  // namespace qs::audio
