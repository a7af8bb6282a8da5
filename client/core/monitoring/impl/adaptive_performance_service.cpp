/*
 * Adjusts the device's target frame rate to its thermal state. Initialize sets the normal rate and
 * subscribes to thermal events, and each event then writes a newly chosen rate into the shared
 * IDevice setting.
 */
#include "client/core/monitoring/impl/adaptive_performance_service.h"

#include "base/enum_name.h"
#include "base/log/log.h"
#include "engine/device/device.h"
#include "engine/platform.h"

namespace qs::monitoring {
namespace {

constexpr int kTargetFrameRate = 30;
constexpr int kReducedTargetFrameRate = 24;
constexpr int kThrottlingTargetFrameRate = 20;

int FrameRateFor(const ThermalMetrics& metrics, int current) {
  switch (metrics.WarningLevel) {
    case WarningLevel::NoWarning:
      return kTargetFrameRate;
    case WarningLevel::ThrottlingImminent:
      // The comparison is strict: a level of 0.8 keeps 30 frames, while 0.85 lowers the target to
      // 24.
      return metrics.TemperatureLevel > 0.8f ? kReducedTargetFrameRate : kTargetFrameRate;
    case WarningLevel::Throttling:
      return kThrottlingTargetFrameRate;
  }
  // Reached only for a value outside the enumerators, which leaves the rate as it was.
  return current;
}

}  // namespace

void AndroidAdaptivePerformanceService::Initialize() {
  // Without an active source the device's frame rate is left untouched.
  if (!_adaptivePerformance || !_adaptivePerformance->IsActive()) return;
  Platform::Get<IDevice>().TargetFrameRate = kTargetFrameRate;
  _adaptivePerformance->ThermalEvent += {this, &AndroidAdaptivePerformanceService::OnThermalEvent};
}

void AndroidAdaptivePerformanceService::OnThermalEvent(const ThermalMetrics& metrics) {
  int& frameRate = Platform::Get<IDevice>().TargetFrameRate;
  frameRate = FrameRateFor(metrics, frameRate);
  Log::Info(this, "ThermalMetrics: ({0}, {1}); TargetFrameRate: {2}", EnumName(metrics.WarningLevel),
            metrics.TemperatureLevel, frameRate);
}

}  // namespace qs::monitoring
