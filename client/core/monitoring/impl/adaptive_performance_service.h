#pragma once

#include <memory>

#include "base/container.h"
#include "client/core/monitoring/adaptive_performance.h"
#include "client/core/wiring/model.h"

namespace qs::monitoring {

// Lowers the frame rate before the device has to throttle itself.
class AndroidAdaptivePerformanceService final : public Model {
 public:
  using Interfaces = TypeList<>;

  void Initialize() override;

 private:
  void OnThermalEvent(const ThermalMetrics& metrics);

  const std::shared_ptr<IAdaptivePerformance> _adaptivePerformance = InjectOptional<IAdaptivePerformance>();
};

}  // namespace qs::monitoring
