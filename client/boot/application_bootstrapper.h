#pragma once

#include <memory>

namespace qs {
class GameObject;
}

namespace qs::app {

// The debug overlays, which a development build ships as templates in its resources. Each function returns null in a
// build without them.
struct ApplicationBootstrapper {
  // Shown from the start if the debug console is enabled.
  static std::shared_ptr<GameObject> StatisticsMonitorTemplate();
  // Shown by a command of the console.
  static std::shared_ptr<GameObject> AppHealthCanaryTemplate();
};

}  // namespace qs::app
