/*
 * Loads the monitor's template from the built-in assets by name; the caller makes the instance.
 */
#include "client/boot/application_bootstrapper.h"

#include "engine/assets/assets.h"
#include "engine/scene/game_object.h"

namespace qs::app {

std::shared_ptr<GameObject> ApplicationBootstrapper::StatisticsMonitorTemplate() {
  return Assets::Current().BuiltIn().Load<GameObject>("StatisticsMonitorTemplate");
}

}  // namespace qs::app
