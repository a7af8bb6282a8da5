/*
 * Starts the vendor's Android agent and forwards calls to it. Start first builds the native object
 * in MakeNative, which hands over the settings, then StartNative launches it and sends what was
 * stored earlier. Until _native is set, attributes wait in _attributeCache and the limits in their
 * fields; afterwards both go straight through. Ask and Tell turn a JavaException into a logged
 * warning, while SetAttribute and the limit setters call _native directly.
 */
#include "client/core/monitoring/impl/new_relic_agent.h"

#include "base/log/log.h"
#include "base/text.h"
#include "client/core/monitoring/impl/java_map.h"
#include "client/core/monitoring/new_relic_caught_exception.h"
#include "engine/device/device.h"
#include "engine/native/java_bridge.h"
#include "engine/platform.h"

namespace qs::monitoring {
namespace {

constexpr std::size_t kMaxAttributeUnits = 4095;

// Empty text becomes "No Value", so the attribute is still present and readable. Longer text is
// cut to the limit: 5000 UTF-16 units become 4095.
std::string Truncate(const std::string& text) {
  return text.empty() ? "No Value" : std::string(TruncateUtf16(text, kMaxAttributeUnits));
}

// A NewRelicCaughtException carries a trace that was captured elsewhere, so its stored text is
// used. An exception that is neither of the two types gives an empty string, which Truncate then
// turns into "No Value".
std::string StackTraceOf(const std::exception_ptr& exception) {
  if (const auto* caught = As<NewRelicCaughtException>(exception)) return caught->StackTrace;
  const auto* own = As<Exception>(exception);
  return own ? own->StackText() : "";
}

// The pointer is weak, so it does not keep the native object alive; Shared returns null once its
// owner has gone.
std::weak_ptr<NewRelicAndroid>& FirstStarted() {
  static std::weak_ptr<NewRelicAndroid> native;
  return native;
}

}  // namespace

std::shared_ptr<NewRelicAndroid> NewRelicAgent::Shared() { return FirstStarted().lock(); }

bool NewRelicAgent::IsSupported() { return Platform::Get<IDevice>().Facts.Platform == RuntimePlatform::Android; }

void NewRelicAgent::Start(const std::string& applicationToken) {
  if (!IsSupported()) return;
  try {
    MakeNative(applicationToken);
    StartNative();
  } catch (...) {
    Log::Warn(this, "NewRelic start is failed due to exception: {0}", std::current_exception());
  }
}

void NewRelicAgent::MakeNative(const std::string& applicationToken) {
  const auto native = Make<NewRelicAndroid>(applicationToken, FeatureFlags.AndroidFeatureFlags);
  native->SetSslEnabled(SslEnabled);
  native->SetCrashReportingEnabled(CrashReportingEnabled);
  native->SetLogLevel(LogLevel);
  native->SetApplicationVersion(ApplicationVersion);
  native->SetApplicationBuild(ApplicationBuild);
  // Assigned last: if a setter above throws, _native stays null and attributes continue to be
  // cached.
  _native = native;
}

void NewRelicAgent::StartNative() {
  _native->Start();
  // A later agent takes this place only when the earlier native object no longer exists.
  if (FirstStarted().expired()) FirstStarted() = _native;
  _started = _native->Started();
  Log::Debug(this, "NewRelic is started: {0}", _started);
  // Needs _native to be set. Otherwise SetAttribute would write back into the cache while
  // SendCachedAttributes is iterating over it.
  SendCachedAttributes();
  _native->SetMaxOfflineStorageSize(_maxOfflineStorageSize);
  _native->SetMaxEventBufferTime(_maxEventBufferTime);
  _native->SetMaxEventPoolSize(_maxEventPoolSize);
}

void NewRelicAgent::SendCachedAttributes() {
  for (const auto& [name, value] : _attributeCache) SetAttribute(name, value);
  Log::Debug(this, "Cached attributes were sent to the newRelic native.");
  _attributeCache.clear();
}

// Without a native object the result is false and nothing is logged. Exceptions of other types
// than JavaException still reach the caller.
bool NewRelicAgent::Ask(const std::function<bool(NewRelicAndroid&)>& call) const {
  try {
    return _native && call(*_native);
  } catch (const JavaException& failure) {
    Log::Warn(this, "The call of New Relic failed: {0}", failure.Message());
    return false;
  }
}

void NewRelicAgent::Tell(const std::function<void(NewRelicAndroid&)>& call) const {
  Ask([&](NewRelicAndroid& native) {
    call(native);
    return true;
  });
}

bool NewRelicAgent::SetAttribute(const std::string& name, const Json& value) {
  if (value.IsNull()) {
    Log::Warn(this, "Attribute with name " + name + " is null.");
    return false;
  }
  if (!_native) {
    Log::Debug(this,
               "Native agent is null. Attribute with name " + name + " will be cached and set after NewRelic started.");
    _attributeCache[name] = value;
    return false;
  }
  Log::Debug(this, "Setting attribute {0} to {1}.", name, AttributeText(value));
  _native->SetAttribute(name, value);
  return true;
}

bool NewRelicAgent::RemoveAttribute(const std::string& name) {
  // Also drops a value that is still waiting, so that Start does not send an attribute that was
  // removed before it.
  _attributeCache.erase(name);
  return Ask([&](NewRelicAndroid& native) { return native.RemoveAttribute(name); });
}

bool NewRelicAgent::RemoveAllAttributes() {
  _attributeCache.clear();
  return Ask(&NewRelicAndroid::RemoveAllAttributes);
}

bool NewRelicAgent::RecordHandledException(const std::exception_ptr& exception, const JsonObject& attributes) {
  JsonObject all{{"exception_source", Truncate(TypeNameOf(exception))},
                 {"exception_stackTrace", Truncate(StackTraceOf(exception))}};
  for (const auto& [name, value] : attributes) {
    // Caller attributes are written last, so one named "exception_source" replaces the value
    // computed above. Values that are not text pass unchanged.
    all[name] = value.IsText() ? Json(Truncate(value.As<std::string>())) : value;
  }
  return Ask([&](NewRelicAndroid& native) { return native.RecordHandledException(MessageOf(exception), all); });
}

void NewRelicAgent::SetMaxOfflineStorageSize(std::uint32_t megabytes) {
  // The value is stored even when it can be forwarded at once; before Start the field is what
  // StartNative later sends.
  _maxOfflineStorageSize = megabytes;
  if (_native) _native->SetMaxOfflineStorageSize(megabytes);
}
void NewRelicAgent::SetMaxEventBufferTime(std::uint32_t seconds) {
  _maxEventBufferTime = seconds;
  if (_native) _native->SetMaxEventBufferTime(seconds);
}
void NewRelicAgent::SetMaxEventPoolSize(std::uint32_t size) {
  _maxEventPoolSize = size;
  if (_native) _native->SetMaxEventPoolSize(size);
}

}  // namespace qs::monitoring
