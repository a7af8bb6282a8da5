/*
 * Registers the composition step that creates the audio manager, binds it as IAudioManager and
 * puts an AudioListener into the scene. The container must be able to supply the engine, the
 * restart notifier and the application configuration by the time the step runs.
 */
#include "base/container.h"
#include "client/core/app/application_configuration_storage.h"
#include "client/core/app/restart_manager.h"
#include "client/core/audio/impl/quellstar_audio_manager.h"
#include "client/core/utils/engine/virtual_engine.h"
#include "client/core/wiring/composition.h"
#include "engine/engine.h"
#include "engine/media/audio_source.h"
#include "engine/scene/scene.h"

namespace qs::audio {
namespace {

void BindAudioManager(Container& container) {
  auto& engine = container.Get<utils::IVirtualEngine>();
  const auto manager = Make<QuellstarAudioManager>(engine, engine, container.Get<app::IRestartNotifier>());
  manager->EnableDebug = container.Get<app::ApplicationConfigurationStorage>().DebugConsoleEnabled;
  container.Instance(manager).As<IAudioManager>();
  Engine::Current().GetScene().Create("AudioManager").Add<AudioListener>();
}

// Built during static initialisation. BindAudioManager has internal linkage, so it is reached
// through this object.
const CompositionStep kStep("QuellstarAudioManager", BindAudioManager);

}  // namespace
}  // namespace qs::audio
