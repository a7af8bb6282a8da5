#pragma once

#include <string>
#include <vector>

namespace qs::monitoring {

// Controls the reporter of ANRs (application not responding). Durations are in milliseconds.
class INewRelicAnrEvents {
 public:
  virtual ~INewRelicAnrEvents() = default;

  virtual void StartRecordingANR() = 0;
  virtual void StopRecordingANR() = 0;
  // Adds the latest lines of the device's log to the reports.
  virtual void StartLogSnatcherForANR(int bufferSize) = 0;
  virtual void StopLogSnatcherForANR() = 0;
  virtual void SimulateANR(int milliseconds) = 0;

  // The filters select the threads whose stacks are reported.
  virtual void SetANRAllThreadsFilter() = 0;
  virtual void SetANRMainThreadOnlyFilter() = 0;
  virtual void SetANRNamePrefixThreadFilter(const std::vector<std::string>& namePrefixes) = 0;

  virtual void SetANRPartialDuration(int duration) = 0;
  virtual void SetANRPartialEnabled(bool isEnabled) = 0;
  virtual void SetANRTick(int tick) = 0;
};

}  // namespace qs::monitoring
