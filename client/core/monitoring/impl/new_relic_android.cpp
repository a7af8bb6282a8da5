/*
 * Translates typed calls into calls on the vendor's Java classes through the Java bridge. The
 * constructor finds the activity and classes and makes a builder; the setters configure that
 * builder, and Start applies the feature flags before launching the agent with the activity. After
 * that, the recording methods call the vendor's main class and convert attributes with
 * DictionaryToHashMap. Apart from SetAttribute, these methods do not catch Java exceptions, so
 * NewRelicAgent::Ask or a similar handler has to surround them.
 */
#include "client/core/monitoring/impl/new_relic_android.h"

#include <limits>
#include <utility>

#include "base/format.h"
#include "base/log/log.h"
#include "base/time.h"
#include "client/core/device/java_calls.h"
#include "client/core/monitoring/impl/java_map.h"
#include "engine/log/engine_log.h"

namespace qs::monitoring {
namespace {

const std::string kPackage = "com.newrelic.agent.android.";

// Takes the name relative to kPackage: "tracing.TraceMachine" is looked up as
// "com.newrelic.agent.android.tracing.TraceMachine".
JavaObject ClassOf(const std::string& name) { return Platform::Get<IJavaBridge>().Class(kPackage + name); }

// A null activity and a Java exception end the same way: an error is logged and an empty object is
// returned, so construction continues.
JavaObject FindActivity() {
  try {
    if (const JavaObject activity = device::AndroidComponentsProvider::CurrentActivity()) return activity;
  } catch (const JavaException&) {
    // Treated the same as a null activity.
  }
  Log::Error(LogSource(TypeKey::Of<NewRelicAndroid>()), "Could not load activity context");
  return {};
}

JavaObject MakeBuilder(const JavaObject& newRelic, const std::string& applicationToken) {
  const auto builder = newRelic.Call<JavaObject>("withApplicationToken", applicationToken);
  if (!builder) Log::Error(LogSource(TypeKey::Of<NewRelicAndroid>()), "Making the New Relic builder failed");
  return builder;
}

// Numbers are passed as doubles, because the vendor has no overload for integers.
JavaValue ToJavaAttribute(const Json& value) {
  // The order of the checks matters: a value that is neither text nor a number is read as a bool,
  // and an Exception from that conversion is handled in SetAttribute.
  if (value.IsText()) return value.As<std::string>();
  if (value.IsNumber()) return value.As<double>();
  return value.As<bool>();
}

}  // namespace

// Members are initialized in the order of their declaration in the class. _newRelic has to be
// declared before _builder, because MakeBuilder already calls it.
NewRelicAndroid::NewRelicAndroid(const std::string& applicationToken, OrderedMap<std::string, bool> featureFlags)
    : _activity(FindActivity()),
      _newRelic(ClassOf("NewRelic")),
      _builder(MakeBuilder(_newRelic, applicationToken)),
      _traceMachine(ClassOf("tracing.TraceMachine")),
      _featureFlag(ClassOf("FeatureFlag")),
      _metricUnit(ClassOf("metric.MetricUnit")),
      _featureFlags(std::move(featureFlags)) {}

// Changes nothing and ignores its argument. NewRelicAgent calls it while preparing the native
// object, so the warning appears at each such start.
void NewRelicAndroid::SetSslEnabled(bool) {
  Log::Warn(this,
            "The SSL Enabled/Disable feature has been removed from the public API of the NR framework. Can be returned "
            "in future releases.");
}

void NewRelicAndroid::SetLogLevel(NewRelicLogLevel level) {
  const bool isLogging = level != NewRelicLogLevel::NONE;
  _builder.Call("withLoggingEnabled", isLogging);
  // The level is passed as its number, so the enumerator values must be the ones the vendor
  // expects. For NONE no level is sent, because logging is already switched off.
  if (isLogging) _builder.Call("withLogLevel", static_cast<int>(level));
}

void NewRelicAndroid::Start() {
  const auto native = _featureFlags.find("NativeReporting");
  // Warns only if the flag is listed and off; a flag that is absent from the map gives no warning.
  if (native != _featureFlags.end() && !native->second) {
    Log::Warn(this,
              "IMPORTANT: Android.NativeReporting is disabled. Crash events will not appear in the New Relic console "
              "when used with engine-infrastructure-plugin 4.1.0 or higher. It is highly recommended to enable this "
              "feature!");
  }
  // The flags have to be in place before the agent starts with them.
  ApplyFeatureFlags();
  _builder.Call("start", _activity);
}

void NewRelicAndroid::ApplyFeatureFlags() {
  for (const auto& [name, isOn] : _featureFlags) {
    Platform::Get<IEngineLog>().Info(Format("ApplyFeatureFlag {0} {1}", name, isOn));
    // The map's key is used as the name of a static field of the Java FeatureFlag class, so it
    // must match the Java spelling exactly.
    _newRelic.Call(isOn ? "enableFeature" : "disableFeature", _featureFlag.Field<JavaObject>(name));
  }
}

void NewRelicAndroid::CrashNow(const std::string& message) {
  // The conditional yields a temporary string, and binding it to a const reference keeps it alive
  // to the end of the method.
  const std::string& text = message.empty() ? "This is a demonstration crash" : message;
  Platform::Get<IEngineLog>().Info("New Relic Force Crash. Message " + text);
  Platform::Get<IJavaBridge>().FatalError(text);
}

bool NewRelicAndroid::SetAttribute(const std::string& name, const Json& value) {
  // Covers both the conversion and the Java call: an Exception from either is reported as a
  // warning and false, so one bad value does not interrupt a run of attributes.
  try {
    return _newRelic.Call<bool>("setAttribute", name, ToJavaAttribute(value));
  } catch (const Exception&) {
    Log::Warn(this, "setAttribute called with unsupported type: {0}, variable key: {1}", NameOf(value.GetKind()), name);
    return false;
  }
}

void NewRelicAndroid::StartTracingMethod(const NewRelicMethodInfo& method) {
  // Class "Shop", method "Open" and hash "7f" give the trace name "Shop.Open.7f".
  _traceMachine.Call("enterMethod", Format("{0}.{1}.{2}", method.ClassName, method.MethodName, method.Hash));
}

bool NewRelicAndroid::RecordCustomEvent(const std::string& type, const std::string& name,
                                        const JsonObject& attributes) {
  return _newRelic.Call<bool>("recordCustomEvent", type, name, DictionaryToHashMap(attributes));
}

bool NewRelicAndroid::RecordCustomEvent(const std::string& type, const JsonObject& attributes) {
  return _newRelic.Call<bool>("recordCustomEvent", type, DictionaryToHashMap(attributes));
}

bool NewRelicAndroid::RecordHandledException(const std::string& message, const std::optional<JsonObject>& attributes) {
  // The new Java exception carries just the message, and its own stack is that of this call. The
  // original type and trace therefore have to travel in the attributes, where NewRelicAgent puts
  // them.
  const JavaObject exception = Platform::Get<IJavaBridge>().New("java.lang.Exception", message);
  return _newRelic.Call<bool>("recordHandledException", exception, DictionaryToHashMap(attributes));
}

bool NewRelicAndroid::RecordBreadcrumb(const std::string& name, const JsonObject& attributes) {
  return _newRelic.Call<bool>("recordBreadcrumb", name, DictionaryToHashMap(attributes));
}

void NewRelicAndroid::RecordMetric(const std::string& name, const std::string& category, int count, double totalValue,
                                   double exclusiveValue, const std::string& countUnit, const std::string& valueUnit) {
  // The unit names are looked up as static fields of the Java MetricUnit class, so they are
  // case-sensitive.
  _newRelic.Call("recordMetric", name, category, count, totalValue, exclusiveValue,
                 _metricUnit.Field<JavaObject>(countUnit), _metricUnit.Field<JavaObject>(valueUnit));
}

void NewRelicAndroid::NoticeHttpTransaction(const HttpTransaction& transaction) {
  // Arguments are matched by position with the Java method, so the two nulls must stay in place
  // before the attributes.
  _newRelic.Call("noticeHttpTransaction", transaction.Url, transaction.HttpMethod, transaction.HttpStatusCode,
                 transaction.StartTime, transaction.EndTime, transaction.BytesSent, transaction.BytesReceived,
                 transaction.ResponseBody, nullptr, nullptr, DictionaryToHashMap(transaction.Attributes));
}

void NewRelicAndroid::NoticeNetworkFailure(const NetworkFailure& failure) {
  // The vendor's method takes its own enum object, so the number is translated first. This class
  // is looked up at each call, unlike those kept as members.
  const auto reason =
      ClassOf("util.NetworkFailure").Call<JavaObject>("fromErrorCode", static_cast<int>(failure.FailureCode));
  _newRelic.Call("noticeNetworkFailure", failure.Url, failure.HttpMethod, failure.StartTime, failure.EndTime, reason,
                 "", DictionaryToHashMap(failure.Attributes));
}

OrderedMap<std::string, std::string> NewRelicAndroid::NoticeDistributedTrace() {
  const auto trace = _newRelic.Call<JavaObject>("noticeDistributedTrace", nullptr);
  const auto payload = trace.Call<JavaObject>("getTracePayload");
  const auto ask = [&](const char* method) { return trace.Call<std::string>(method); };
  const std::string traceId = ask("getTraceId");
  const std::string parentId = ask("getParentId");
  const std::string spanId = payload.Call<std::string>("getSpanId");
  const std::string now = std::to_string(DateTime::UtcNow().ToUnixMilliseconds());
  return {{payload.Call<std::string>("getHeaderName"), payload.Call<std::string>("getHeaderValue")},
          {"traceparent", "00-" + traceId + "-" + parentId + "-00"},
          {"tracestate", ask("getVendor") + "=0-2-" + ask("getAccountId") + "-" + ask("getApplicationId") + "-" +
                             parentId + "----" + now},
          {"trace.id", traceId},
          {"id", spanId},
          {"guid", spanId}};
}

void NewRelicAndroid::SetMaxOfflineStorageSize(std::uint32_t megabytes) {
  // Converts megabytes to bytes, so 100 becomes 104857600. Widening to 64 bits comes before the
  // shift; in 32 bits, 4096 megabytes would wrap to 0.
  SetLimit("setMaxOfflineStorageSize", std::uint64_t{megabytes} << 20);
}
void NewRelicAndroid::SetMaxEventBufferTime(std::uint32_t seconds) { SetLimit("setMaxEventBufferTime", seconds); }
void NewRelicAndroid::SetMaxEventPoolSize(std::uint32_t size) { SetLimit("setMaxEventPoolSize", size); }

// The Java methods take a signed 32-bit int, so larger values are capped at 2147483647 with a
// warning. A storage size of 2047 megabytes still fits, while 2048 is 2147483648 bytes and is
// capped.
void NewRelicAndroid::SetLimit(const char* method, std::uint64_t value) {
  constexpr auto kMax = std::numeric_limits<std::int32_t>::max();
  if (value > kMax) Log::Warn(this, "{0}: the value is too large, {1} is used instead.", method, kMax);
  _newRelic.Call(method, value > kMax ? kMax : static_cast<std::int32_t>(value));
}

}  // namespace qs::monitoring
