#pragma once

#include <string>
#include <vector>

#include "base/object.h"
#include "engine/native/java_value.h"

namespace qs::monitoring {

// Drives the application's Java reporter of times in which it does not respond. The reporter and its log collector are
// made when first needed; where their classes are missing, the log says so and nothing else happens.
class AnrToolAndroid final : public Object {
 public:
  void StartRecordingAnr() { Tell("start"); }
  void StopRecordingAnr() { Tell("stop"); }
  void SimulateAnr(int milliseconds) { Tell("simulateAnr", milliseconds); }

  void SetAnrPartialDuration(int duration) { Tell("setAnrPartialDuration", duration); }
  void SetAnrPartialEnabled(bool isEnabled) { Tell("setAnrPartialEnabled", isEnabled); }
  void SetAnrTick(int tick) { Tell("setAnrTick", tick); }
  void SetLogThreadsWithoutStackTrace(bool isEnabled) { Tell("setLogThreadsWithoutStackTrace", isEnabled); }

  void SetAnrAllThreadsFilter() { SetFilter("AnrAllThreadsFilter"); }
  void SetAnrMainThreadOnlyFilter() { SetFilter("AnrMainOnlyFilter"); }
  void SetAnrNamePrefixThreadFilter(const std::vector<std::string>& namePrefixes);

  void StartLogSnatcherForAnr(int bufferSize);
  void StopLogSnatcherForAnr();

 private:
  template <class... Args>
  void Tell(const char* method, const Args&... arguments) {
    if (HasReporter()) _reporter.Call(method, arguments...);
  }
  template <class... Args>
  void SetFilter(const std::string& className, const Args&... arguments);

  bool HasReporter();
  bool HasLogSnatcher();

  JavaObject _reporter;
  JavaObject _logSnatcher;
  bool _isLogSnatcherInitialised = false;
};

}  // namespace qs::monitoring
