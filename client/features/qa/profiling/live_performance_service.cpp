/*
 * Runs one measurement at a time, fed by the engine's update. A start clears the old state, each
 * update adds a frame, and the end combines the frame statistics with the device's memory at that
 * moment. The end comes from a call or from reaching the time limit, and only the latter runs the
 * callback.
 */
#include "client/features/qa/profiling/live_performance_service.h"

#include <utility>

#include "engine/device/device.h"
#include "engine/engine.h"
#include "engine/log/engine_log.h"
#include "engine/platform.h"

namespace qs::qa {

LivePerformanceService::LivePerformanceService(Engine& engine) : _engine(engine) {
  engine.At(Moment::Update) += {this, &LivePerformanceService::Sample};
}

void LivePerformanceService::StartMeasurement(const std::string& logDescriptor) {
  // A negative time means no limit.
  StartMeasurement(logDescriptor, -1, nullptr);
}

void LivePerformanceService::StartMeasurement(const std::string& logDescriptor, float measurementTimeInSeconds,
                                              Receiver callback) {
  // The running measurement goes on unchanged, and the new descriptor, time and callback are
  // dropped.
  if (_isRunning) {
    return Platform::Get<IEngineLog>().Warning(
        "A measurement is already running. Running measurement log descriptor: " + _descriptor +
        "; Trying to start measurement with log descriptor: " + logDescriptor);
  }
  // Must come before the assignments below, since it clears the same fields.
  ResetService();
  _descriptor = logDescriptor;
  if (measurementTimeInSeconds >= 0) _seconds = measurementTimeInSeconds;
  _callback = std::move(callback);
  _isRunning = true;
}

void LivePerformanceService::Sample() {
  if (!_isRunning) return;
  _frames.Sample();
  // The first frame counts as 0 ms, so with frames of 16 ms a limit of 1 second is reached at the
  // 64th sample, with 1.008 seconds.
  if (!_seconds || _frames.TotalSeconds() < *_seconds) return;
  const LivePerformanceData result = End();
  // The callback is moved out first and the measurement has already ended, so it may start a new
  // one. That start resets _callback, which would otherwise destroy the function while it runs.
  if (const Receiver callback = std::exchange(_callback, nullptr)) callback(result);
}

LivePerformanceData LivePerformanceService::EndMeasurement() {
  if (_isRunning) return End();
  Platform::Get<IEngineLog>().Warning("A measurement is not currently running");
  return {};
}

LivePerformanceData LivePerformanceService::End() {
  _isRunning = false;
  const MemoryUse memory = Platform::Get<IDevice>().Memory();
  return {.LogDescriptor = _descriptor,
          .AverageFps = _frames.AverageFps(),
          .FpsStandardDeviation = _frames.FpsStandardDeviation(),
          .TotalReservedMemoryInPools = memory.Reserved,
          .TotalUsedMemoryInPools = memory.Allocated,
          .TimeSinceAppStartAtMeasurementEnd = static_cast<float>(_engine.Time().RealSinceStart),
          .MeasurementPeriodDuration = _frames.TotalSeconds(),
          .AppHealthWistleVersion = kAppHealthWistleVersion};
}

void LivePerformanceService::ResetService() {
  _frames.Reset();
  _descriptor.clear();
  _seconds.reset();
  _callback = nullptr;
  _isRunning = false;
}

}  // namespace qs::qa
