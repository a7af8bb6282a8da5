#pragma once

#include "base/event.h"

namespace qs::monitoring {

enum class WarningLevel { NoWarning, ThrottlingImminent, Throttling };

struct ThermalMetrics {
  monitoring::WarningLevel WarningLevel = monitoring::WarningLevel::NoWarning;
  float TemperatureLevel = 0;  // 0 to 1
};

// Devices that tell when they grow too warm. Installed with Platform::Use on those that do.
class IAdaptivePerformance {
 public:
  virtual ~IAdaptivePerformance() = default;

  Event<const ThermalMetrics&> ThermalEvent;
  virtual bool IsActive() const = 0;
};

}  // namespace qs::monitoring
