#include "base/container.h"
#include "client/core/app/application_configuration_storage.h"
#include "client/core/wiring/composition.h"
#include "client/features/qa/console/impl/debug_console_log_listener.h"
#include "client/gui/views/main_scene.h"
#include "engine/assets/assets.h"
#include "engine/scene/game_object.h"

namespace qs::qa {
namespace {

bool IsConsoleEnabled(Container& container) {
  return container.Get<app::ApplicationConfigurationStorage>().DebugConsoleEnabled;
}

// The listener begins to listen when it is created.
void BindListener(Container& container) {
  container.Bind<DebugConsoleLogListener>();
  if (IsConsoleEnabled(container)) container.Get<DebugConsoleLogListener>();
}

void CreateConsole(Container& container) {
  if (!IsConsoleEnabled(container)) return;
  const auto original = Assets::Current().BuiltIn().Load<GameObject>("DebugConsole");
  if (original) Instantiate(*original, &*container.Get<app::MainScene>().DebugConsoleLayer);
}

const CompositionStep kSteps[] = {
    {"DebugConsoleLogListener", BindListener},
    {"DebugConsole", CreateConsole},
};

}  // namespace
}  // namespace qs::qa
