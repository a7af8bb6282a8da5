#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

#include "base/object.h"
#include "client/features/qa/profiling/frame_statistics.h"

namespace qs {
class Engine;
}

namespace qs::qa {

inline constexpr const char* kAppHealthWistleVersion = "1.0.1 - Pectoral sandpiper";

// The result of a measurement. Times are in seconds and sizes in bytes.
struct LivePerformanceData {
  std::string LogDescriptor;
  float AverageFps = 0;
  float FpsStandardDeviation = 0;
  std::int64_t TotalReservedMemoryInPools = 0;
  std::int64_t TotalUsedMemoryInPools = 0;
  float TimeSinceAppStartAtMeasurementEnd = 0;
  float MeasurementPeriodDuration = 0;
  std::string AppHealthWistleVersion;
};

// Measures frame rate and memory over a named period, one at a time.
class LivePerformanceService final : public Object {
 public:
  using Receiver = std::function<void(const LivePerformanceData&)>;

  explicit LivePerformanceService(Engine& engine);

  // With a time, the measurement ends by itself at the first frame that reaches it, and the callback gets the result.
  void StartMeasurement(const std::string& logDescriptor);
  void StartMeasurement(const std::string& logDescriptor, float measurementTimeInSeconds, Receiver callback);
  // Returns an empty result if none is running.
  LivePerformanceData EndMeasurement();
  void ResetService();

  bool ServiceRunning() const { return _isRunning; }
  const FrameStatistics& Frames() const { return _frames; }

 private:
  void Sample();
  LivePerformanceData End();

  Engine& _engine;
  FrameStatistics _frames;
  std::string _descriptor;
  std::optional<float> _seconds;
  Receiver _callback;
  bool _isRunning = false;
};

}  // namespace qs::qa
