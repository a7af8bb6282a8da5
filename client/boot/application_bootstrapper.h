#pragma once

#include <memory>

namespace qs {
class GameObject;
}

namespace qs::app {

// The overlays that a build for trying things out brings along, as templates of these names among its resources. Each
// is none in a build that doesn't.
struct ApplicationBootstrapper {
  // Shown from the start where the debug console is enabled.
  static std::shared_ptr<GameObject> StatisticsMonitorTemplate();
  // Shown by a command of the console.
  static std::shared_ptr<GameObject> AppHealthCanaryTemplate();
};

}  // namespace qs::app
