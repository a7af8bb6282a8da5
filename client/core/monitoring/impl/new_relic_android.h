/*
 * Declares the C++ face of the vendor's Java agent and the two records that describe finished and
 * failed requests. An object is constructed with the token and flags, configured through the
 * builder setters and then started; the remaining methods act on the vendor's Java classes. Short
 * calls are forwarded inline, and those that need conversion are defined in the .cpp. The Java
 * handles are const and are set once by the constructor.
 */
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "base/json.h"
#include "base/object.h"
#include "base/ordered_map.h"
#include "client/core/monitoring/impl/network_failure_code.h"
#include "client/core/monitoring/new_relic_service.h"
#include "engine/native/java_value.h"

namespace qs::monitoring {

// A request that got a response. Times are Unix times in milliseconds.
struct HttpTransaction {
  std::string Url;
  std::string HttpMethod;
  int HttpStatusCode = 0;
  std::int64_t StartTime = 0;
  std::int64_t EndTime = 0;
  std::int64_t BytesSent = 0;
  std::int64_t BytesReceived = 0;
  std::string ResponseBody;
  // May be left unset; it is handed as an optional to DictionaryToHashMap.
  std::optional<JsonObject> Attributes;
};

// A request that got no response.
struct NetworkFailure {
  std::string Url;
  std::string HttpMethod;
  std::int64_t StartTime = 0;
  std::int64_t EndTime = 0;
  // Sent as its number and mapped to the vendor's own enum, so the enumerator values must agree
  // with the vendor's codes.
  NewRelicNetworkFailureCode FailureCode = NewRelicNetworkFailureCode::Unknown;
  std::optional<JsonObject> Attributes;
};

// The vendor's agent in the application's Java code. Its classes are looked up once, at construction.
class NewRelicAndroid final : public Object {
 public:
  NewRelicAndroid(const std::string& applicationToken, OrderedMap<std::string, bool> featureFlags);

  // Call these before Start.
  void SetSslEnabled(bool isEnabled);
  // Like the other builder setters, drops what the Java call returns and relies on the builder
  // being changed in place.
  void SetCrashReportingEnabled(bool isEnabled) { _builder.Call("withCrashReportingEnabled", isEnabled); }
  void SetLogLevel(NewRelicLogLevel level);
  void SetApplicationVersion(const std::optional<std::string>& version) {
    _builder.Call("withApplicationVersion", version);
  }
  void SetApplicationBuild(const std::optional<std::string>& build) { _builder.Call("withApplicationBuild", build); }

  void Start();
  // Asks Java at each call. NewRelicAgent keeps the answer it got right after Start instead.
  bool Started() const { return _newRelic.Call<bool>("isStarted"); }

  // Ends the process.
  void CrashNow(const std::string& message);
  bool SetUserId(const std::string& userId) { return _newRelic.Call<bool>("setUserId", userId); }

  // Accepts text, numbers and booleans. An Exception gives a warning and false instead of reaching
  // the caller.
  bool SetAttribute(const std::string& name, const Json& value);
  bool IncrementAttribute(const std::string& name, double amount) {
    return _newRelic.Call<bool>("incrementAttribute", name, amount);
  }
  bool RemoveAttribute(const std::string& name) { return _newRelic.Call<bool>("removeAttribute", name); }
  bool RemoveAllAttributes() { return _newRelic.Call<bool>("removeAllAttributes"); }

  // The returned identifier is what StopCurrentInteraction needs to end this interaction, so the
  // caller has to keep it.
  std::string StartInteraction(const std::string& name) {
    return _newRelic.Call<std::string>("startInteraction", name);
  }
  void StopCurrentInteraction(const std::string& identifier) { _newRelic.Call("endInteraction", identifier); }
  void StartTracingMethod(const NewRelicMethodInfo& method);
  // Takes no method, so it cannot choose which trace to end. Calls have to be paired with
  // StartTracingMethod, innermost first.
  void EndTracingMethod() { _traceMachine.Call("exitMethod"); }

  // May be called from any thread that is attached to Java.
  bool RecordCustomEvent(const std::string& type, const std::string& name, const JsonObject& attributes);
  bool RecordCustomEvent(const std::string& type, const JsonObject& attributes);
  bool RecordHandledException(const std::string& message, const std::optional<JsonObject>& attributes);
  bool RecordBreadcrumb(const std::string& name, const JsonObject& attributes);

  void RecordMetric(const std::string& name, const std::string& category) {
    _newRelic.Call("recordMetric", name, category);
  }
  void RecordMetric(const std::string& name, const std::string& category, double value) {
    _newRelic.Call("recordMetric", name, category, value);
  }
  // The units must be the vendor's unit names.
  void RecordMetric(const std::string& name, const std::string& category, int count, double totalValue,
                    double exclusiveValue, const std::string& countUnit, const std::string& valueUnit);

  void NoticeHttpTransaction(const HttpTransaction& transaction);
  void NoticeNetworkFailure(const NetworkFailure& failure);
  // Returns the headers that continue a trace in the backend.
  OrderedMap<std::string, std::string> NoticeDistributedTrace();

  void SetMaxOfflineStorageSize(std::uint32_t megabytes);
  void SetMaxEventBufferTime(std::uint32_t seconds);
  void SetMaxEventPoolSize(std::uint32_t size);

 private:
  void ApplyFeatureFlags();
  // Caps the value to the range of a Java int before calling the named method.
  void SetLimit(const char* method, std::uint64_t value);

  // Empty if no activity was found at construction; it is not looked up again in Start.
  const JavaObject _activity;
  // The vendor's main class. Must stay above _builder, whose initializer uses it.
  const JavaObject _newRelic;
  const JavaObject _builder;
  const JavaObject _traceMachine;
  const JavaObject _featureFlag;
  const JavaObject _metricUnit;
  // Stored at construction and applied in Start, in the map's order.
  const OrderedMap<std::string, bool> _featureFlags;
};

}  // namespace qs::monitoring
