/*
 * Drives the Java ANR reporter and the log collector that can be attached to it. Both objects are
 * kept in fields after their first creation, and each operation passes through HasReporter or
 * HasLogSnatcher, which create them on demand.
 */
#include "client/core/monitoring/impl/anr_tool.h"

#include "base/log/log.h"
#include "engine/native/java_bridge.h"
#include "engine/platform.h"

namespace qs::monitoring {
namespace {

// Returns null if the object cannot be created.
template <class... Args>
JavaObject TryMake(const std::string& className, const Args&... arguments) {
  try {
    return Platform::Get<IJavaBridge>().New("com.orvane.android.anrtools." + className, arguments...);
  } catch (const JavaException&) {
    return {};
  }
}

}  // namespace

bool AnrToolAndroid::HasReporter() {
  // A failed creation leaves the field empty, so the next call tries again and logs again.
  if (!_reporter) _reporter = TryMake("AnrReporterNR");
  if (!_reporter) Log::Warn(this, "Unable to start AnrReporter, class is missing !");
  return static_cast<bool>(_reporter);
}

bool AnrToolAndroid::HasLogSnatcher() {
  if (!_logSnatcher) _logSnatcher = TryMake("LogSnatcher");
  if (!_logSnatcher) {
    Log::Warn(this, "Unable to start LogSnatcher - LogSnatcher class is missing!");
    return false;
  }
  // The flag is set only after the call, so an initialise that throws is repeated next time.
  if (!_isLogSnatcherInitialised) _logSnatcher.Call("initialise");
  _isLogSnatcherInitialised = true;
  return true;
}

template <class... Args>
void AnrToolAndroid::SetFilter(const std::string& className, const Args&... arguments) {
  const JavaObject filter = TryMake(className, arguments...);
  if (!filter) return Log::Warn(this, "Unable to create " + className + ", class is missing !");
  Tell("setupFilter", filter);
}

void AnrToolAndroid::SetAnrNamePrefixThreadFilter(const std::vector<std::string>& namePrefixes) {
  // An empty list would name no thread, so it selects the filter for all threads instead.
  if (namePrefixes.empty()) return SetAnrAllThreadsFilter();
  SetFilter("AnrNamePrefixesFilter", namePrefixes);
}

void AnrToolAndroid::StartLogSnatcherForAnr(int bufferSize) {
  // The reporter must exist first, because the collector is handed to it in the last step.
  if (!HasReporter()) return Log::Warn(this, "Starting LogSnatcher before starting AnrTools");
  if (!HasLogSnatcher()) return;
  _logSnatcher.Call("start", bufferSize);
  _reporter.Call("setLogsProvider", _logSnatcher);
}

void AnrToolAndroid::StopLogSnatcherForAnr() {
  if (HasLogSnatcher()) _logSnatcher.Call("stop");
  // The empty object replaces the collector as the reporter's log source, even when no collector
  // could be created.
  Tell("setLogsProvider", JavaObject());
}

}  // namespace qs::monitoring
