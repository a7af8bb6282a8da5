#pragma once

#include <string>

#include "client/core/monitoring/new_relic_anr_events.h"
#include "client/core/monitoring/new_relic_events.h"
#include "client/core/monitoring/new_relic_interactions.h"

namespace qs::monitoring {

enum class NewRelicLogLevel { NONE, ERROR, WARNING, INFO, VERBOSE, DEBUG, AUDIT };

// The crash and performance monitoring. Game code uses INewRelicFunnelService instead, which adds the game's
// attributes.
class INewRelicService : public INewRelicEvents, public INewRelicInteractions, public INewRelicAnrEvents {
 public:
  // Read by Start.
  bool InteractionTracingEnabled = false;
  bool NetworkRequestEventsEnabled = true;
  bool NativeReportingEnabled = false;

  bool UseAsyncBulkReporting = false;  // send events on a worker thread
  bool BreadCrumbEnabled = true;
  int MaxAttributeLength = 3500;  // longer texts are spread over several attributes

  // Call once. Only attributes and events may be recorded before it.
  virtual void Start(const std::string& appToken, const std::string& appName, const std::string& appVersion,
                     const std::string& meridialVersion, NewRelicLogLevel logLevel) = 0;

  // Sets an attribute for all later reports. Before Start, caches it and returns false.
  virtual bool SetAttribute(const std::string& name, const Json& value) = 0;
  virtual void SetAttributes(const JsonObject& attributes) = 0;
  virtual bool RemoveAttribute(const std::string& name) = 0;
  virtual bool RemoveAllAttributes() = 0;
  virtual bool SetUserId(const std::string& userId) = 0;

  // Sends the event immediately, with its attributes unchanged.
  virtual bool RecordCustomEvent(const std::string& type, const JsonObject& attributes) = 0;

  // Ends the process.
  virtual void CrashNow(const std::string& message) = 0;
  virtual void SetLogThreadsWithoutStackTrace(bool isEnabled) = 0;
  // Empty on Android.
  virtual std::string UncaughtExceptionHandlerAddress() = 0;
};

}  // namespace qs::monitoring
