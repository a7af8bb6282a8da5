#pragma once

#include "base/event.h"

namespace qs::monitoring {

enum class WarningLevel { NoWarning, ThrottlingImminent, Throttling };

struct ThermalMetrics {
  monitoring::WarningLevel WarningLevel = monitoring::WarningLevel::NoWarning;
  float TemperatureLevel = 0;  // 0 to 1
};

// Reports when the device overheats. Installed with Platform::Use on devices that support it.
class IAdaptivePerformance {
 public:
  virtual ~IAdaptivePerformance() = default;

  Event<const ThermalMetrics&> ThermalEvent;
  virtual bool IsActive() const = 0;
};

}  // namespace qs::monitoring
