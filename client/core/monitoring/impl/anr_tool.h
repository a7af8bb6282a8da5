#pragma once

#include <string>
#include <vector>

#include "base/object.h"
#include "engine/native/java_value.h"

namespace qs::monitoring {

// Controls the Java reporter of ANRs (application not responding). The reporter and its log collector are created on
// first use. If their classes are missing, this is logged and the calls do nothing.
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
