/*
 * Turns an AudioManager missing from the application facade into an InvalidOperationException, so
 * callers get a reference and need no null check.
 */
#include "client/core/audio/audio_manager.h"

#include "base/exception.h"
#include "client/core/utils/engine/application_facade.h"

namespace qs::audio {

IAudioManager& SharedAudioManager() {
  const auto& manager = utils::ApplicationFacade::Instance().AudioManager;
  if (!manager) throw InvalidOperationException("The ApplicationFacade was initialised without an AudioManager.");
  return *manager;
}

}  // namespace qs::audio
