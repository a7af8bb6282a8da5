#pragma once

#include <memory>

namespace qs {
class GameObject;
}

namespace qs::app {

struct ApplicationBootstrapper {
  // Shown from the start if the debug console is enabled. Null in a build without it.
  static std::shared_ptr<GameObject> StatisticsMonitorTemplate();
};

}  // namespace qs::app
