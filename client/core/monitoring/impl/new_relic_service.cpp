/*
 * Feeds the vendor's agent with attributes, events, exceptions and interactions. Start configures
 * and starts the agent, describes the app and device, and then subscribes to changes. Events made
 * by RecordEvent wait in _events until a reachability check succeeds with a started agent; Flush
 * then sends them on the caller's thread or on a pool thread. Handled exceptions, breadcrumbs and
 * custom events skip that queue and go to the agent at once. Interactions do both: the vendor's
 * tracing is called directly, and a matching event is queued.
 */
#include "client/core/monitoring/impl/new_relic_service.h"

#include <algorithm>
#include <utility>

#include "base/format.h"
#include "base/task_threading.h"
#include "client/core/account/user_service.h"
#include "client/core/device/device_data_provider.h"
#include "client/core/monitoring/impl/context_log.h"
#include "client/core/monitoring/impl/event_attributes.h"
#include "client/core/monitoring/new_relic_caught_exception.h"
#include "client/core/network/network_reachability.h"
#include "engine/device/preferences.h"
#include "engine/log/engine_log.h"
#include "engine/native/java_bridge.h"
#include "engine/platform.h"

namespace qs::monitoring {
namespace {

// The event type used for events whose channel is empty.
constexpr const char* kEventType = "OV_Mobile";
constexpr const char* kLastReasonTimestamp = "lastReasonTimestamp";  // DeviceDataProvider skips older exits

// Missing text becomes a null value, which the agent's SetAttribute rejects with a warning, so
// unknown details do not show up as empty strings.
Json ToJson(const std::optional<std::string>& text) { return text ? Json(*text) : Json(); }

void Warn(std::string text) { Platform::Get<IEngineLog>().Warning(std::move(text)); }

}  // namespace

void NewRelicService::Start(const std::string& appToken, const std::string& appName, const std::string& appVersion,
                            const std::string& meridialVersion, NewRelicLogLevel logLevel) {
  // The agent reads its settings while starting, so they must be assigned before _agent->Start.
  // MakeNative hands on just the Android flags.
  _agent->FeatureFlags = FeatureFlagsBuilder()
                             .WithAndroidFlag(AndroidFeatureFlag::NetworkRequests, NetworkRequestEventsEnabled)
                             .WithAndroidFlag(AndroidFeatureFlag::NativeReporting, NativeReportingEnabled)
                             .WithAndroidFlag(AndroidFeatureFlag::InteractionTracing, InteractionTracingEnabled)
                             .WithIosFlag(IosFeatureFlag::NetworkRequests, NetworkRequestEventsEnabled)
                             .WithIosFlag(IosFeatureFlag::InteractionTracing, InteractionTracingEnabled)
                             .Build();
  _agent->LogLevel = logLevel;
  _agent->ApplicationVersion = appVersion;
  _agent->Start(appToken);

  // Set after the start, so these go to the native agent directly; if there is none, the agent
  // caches them.
  SetAttribute("build_number", appVersion);
  SetAttribute("meridial_version", meridialVersion);
  SetAttribute("application_name", appName);
  ReportProcessExits();
  SetDeviceAttributes();

  _user.UserChanged += {this, &NewRelicService::OnUserChanged};
  _reachability.ReachabilityHasVerified += {this, &NewRelicService::OnReachabilityVerified};
  _device.AndroidPowerSaveModeChanged += {this, &NewRelicService::OnPowerSaveModeChanged};
}

void NewRelicService::ReportProcessExits() {
  const auto& exits = _device.Details.ApplicationExitInfo;
  // An empty list must stop here, because the newest entry is dereferenced below.
  if (exits.empty()) return;
  for (std::size_t i = 0; i < exits.size(); ++i) {
    // The index keeps the attributes of different exits apart: the first exit has
    // "application_exit_info_0_reason", the second "application_exit_info_1_reason".
    const std::string prefix = "application_exit_info_" + std::to_string(i);
    const DateTime moment = DateTime::FromUnixMilliseconds(exits[i].Timestamp);
    RecordEvent("application_exit_info_raised",
                {{prefix + "_reason", exits[i].Reason},
                 {prefix + "_description", exits[i].Description},
                 {prefix + "_timestamp", std::to_string(exits[i].Timestamp)},
                 {prefix + "_dateTime", moment.ToString() + " +00:00"}},
                "ApplicationExitInfo");
  }
  // Searches for the largest timestamp, so the result does not depend on the order of the list.
  const auto newest = std::ranges::max_element(exits, {}, &ApplicationExitInfo::Timestamp);
  auto& preferences = Platform::Get<IPreferences>();
  preferences.SetText(kLastReasonTimestamp, std::to_string(newest->Timestamp));
  // Written at once, so that the next launch can tell which exits were already handled.
  preferences.Save();
}

void NewRelicService::SetDeviceAttributes() {
  const device::DeviceDetails& details = _device.Details;
  SetAttributes({{"media_performance_class", ToJson(details.MediaPerformanceClass)},
                 {"arm_variant_key", ToJson(details.ArmVariants)},
                 {"manufacturer_chip_info", ToJson(details.ManufacturerChipInfo)},
                 {"model_chip_info", ToJson(details.ModelChipInfo)},
                 {"webview_package_details", ToJson(details.WebViewPackageDetails)},
                 {"gpu_vendor", ToJson(details.GPUVendor)},
                 {"gpu_renderer", ToJson(details.GPURenderer)},
                 {"gpu_version", ToJson(details.GPUVersion)},
                 {"android_power_save_mode", _device.IsSavePowerModeAndroid()},
                 {"google_play_services_apk_version", ToJson(details.GooglePlayServicesVersion)},
                 {"device_total_ram", ToJson(details.TotalRam)},
                 {"device_family", ToJson(details.DeviceFamily)},
                 {"device_model", ToJson(details.DeviceModel)},
                 {"ios_name", ToJson(details.IOSName)},
                 {"ios_version", ToJson(details.IOSVersion)},
                 {"gpu_info", ToJson(details.GPUInfo)},
                 {"ios_is_jailbroken", details.IsIOSJailbroken}});
}

void NewRelicService::SetAttributes(const JsonObject& attributes) {
  // Set one by one, so a value that is refused does not stop the rest.
  for (const auto& [name, value] : attributes) SetAttribute(name, value);
}

bool NewRelicService::SetUserId(const std::string& userId) {
  // Unlike an attribute, the user id is not cached: before the agent has a native object this
  // returns false and the id has to be set again.
  return _agent->Ask([&](NewRelicAndroid& native) { return native.SetUserId(userId); });
}

void NewRelicService::OnUserChanged() {
  // Both ids are needed. While one is missing, for example midway through a login, the attributes
  // keep their previous values.
  if (_user.GameAccountId().empty() || _user.PlatformAccountId().empty()) return;
  SetAttribute("game_account_id", _user.GameAccountId());
  SetAttribute("platform_account_id", _user.PlatformAccountId());
}

void NewRelicService::OnPowerSaveModeChanged(bool isSaving) {
  // The empty channel makes Send use the default event type.
  RecordEvent("android_power_save_mode", {{"android_power_save_mode_changed", isSaving ? "True" : "False"}}, {});
}

void NewRelicService::RecordEvent(const std::string& name, JsonObject payload, const std::string& channel) {
  if (!NewRelicAgent::IsSupported()) return;  // the event would stay queued forever
  // Stored unconverted; Send converts the payload and shortens long values when the event goes
  // out.
  _events.push_back({name, std::move(payload), channel});
}

void NewRelicService::OnReachabilityVerified(bool isReachable) {
  // Checked first, so the warnings below appear only if something is waiting.
  if (_events.empty()) return;
  if (!isReachable) {
    // The events stay in _events and are tried again at the next check; the same holds when the
    // agent is not started.
    return Warn("Trying to send newrelic event while internet is not reachable. Skipping sending");
  }
  if (!_agent->Started()) return Warn("Trying to send newrelic event while agent is not started. Skipping sending");
  Flush();
}

void NewRelicService::Flush() {
  // Takes the whole queue and leaves it empty, so events recorded from now on wait for the next
  // flush and the pool thread never touches _events.
  auto events = std::exchange(_events, {});
  // The native object exists here, because OnReachabilityVerified has checked Started, which is
  // set after the native object is made.
  if (!UseAsyncBulkReporting) return Send(*_agent->Native(), events, MaxAttributeLength);
  // The task captures shared pointers, the events and the length limit by value and not this, so
  // it can outlive the service.
  Spawn(TaskThreading::RunOnThreadPool([java = Platform::Share<IJavaBridge>(), native = _agent->Native(),
                                        events = std::move(events), maxLength = MaxAttributeLength] {
    // Attaches the pool thread to Java for the duration of the sending; Java calls need an
    // attached thread.
    const JavaThread thread(*java);
    Send(*native, events, maxLength);
  }));
}

// Uses no state of the service, since it may run on a pool thread. An event that fails is dropped
// and not queued again.
void NewRelicService::Send(NewRelicAndroid& native, const std::vector<RecordableEvent>& events,
                           int maxAttributeLength) {
  for (const RecordableEvent& each : events) {
    try {
      native.RecordCustomEvent(each.Channel.empty() ? kEventType : each.Channel, each.Name,
                               ToEventAttributes(each.Payload, maxAttributeLength));
    } catch (const Exception&) {
      // An event that cannot be sent must not block the others.
    }
  }
}

// Sent immediately with the attributes as given: neither the queue nor ToEventAttributes is
// involved. Returns false if there is no native agent or the call fails.
bool NewRelicService::RecordCustomEvent(const std::string& type, const JsonObject& attributes) {
  return _agent->Ask([&](NewRelicAndroid& native) { return native.RecordCustomEvent(type, attributes); });
}

void NewRelicService::RecordExceptionWithName(const std::string& eventName, const std::string& condition,
                                              const std::string& stackTrace,
                                              const std::optional<std::string>& contextLog) {
  // An empty trace is replaced by the current call stack, and if that is empty too, by a fixed
  // text, so the attribute always has content.
  std::string trace = stackTrace.empty() ? CurrentCallStack() : stackTrace;
  if (trace.empty()) trace = "No stack trace available";
  RecordEvent(
      eventName,
      {{"condition", condition}, {"context_log", contextLog ? *contextLog : ContextLog()}, {"trace", std::move(trace)}},
      {});
}

void NewRelicService::RecordExceptionEvent(const std::string& condition, const std::string& trace,
                                           const std::optional<std::string>& contextLog, const std::string& channel) {
  // Wrapping the texts in NewRelicCaughtException lets the agent report the given trace instead of
  // one taken here. This goes out at once and not through the event queue.
  RecordHandledException(std::make_exception_ptr(NewRelicCaughtException(condition, trace)),
                         {{"context_log", contextLog ? *contextLog : ContextLog()}, {"channel", channel}});
}

bool NewRelicService::RecordHandledException(std::exception_ptr exception, JsonObject attributes) {
  // Values are converted here first; the agent then adds the exception's type and trace and
  // applies its own limit to text.
  return _agent->RecordHandledException(exception, Converted(attributes));
}

bool NewRelicService::RecordBreadcrumb(const std::string& name, JsonObject attributes) {
  // A disabled breadcrumb is reported in the engine log and returns false, the same result as a
  // failed call.
  if (!BreadCrumbEnabled) {
    Warn("Breadcrumb recording is disabled, event " + name + " has not sent");
    return false;
  }
  const JsonObject converted = Converted(attributes);
  return _agent->Ask([&](NewRelicAndroid& native) { return native.RecordBreadcrumb(name, converted); });
}

JsonObject NewRelicService::Converted(const JsonObject& attributes) const {
  return ToEventAttributes(attributes, MaxAttributeLength);
}

void NewRelicService::StartInteraction(const std::string& name, const std::optional<NewRelicMethodInfo>& method,
                                       JsonObject payload) {
  if (!_areInteractionsEnabled || name.empty()) return;
  // A different running interaction is closed first, with a copy of the payload. If "Shop" runs
  // and "Lobby" starts, a stop event for "Shop" is queued before the start event for "Lobby".
  if (_interaction && _interaction->Name != name) StopCurrentInteraction(payload);
  // Must exist before the call below, which stores the vendor's identifier in it. If that call
  // fails, the Id stays empty but the interaction still counts as running.
  _interaction = {.Id = {}, .Name = name, .Methods = {}};
  _agent->Tell([&](NewRelicAndroid& native) { _interaction->Id = native.StartInteraction(name); });
  RecordInteraction("Start", nullptr, std::move(payload));
  // Comes last, because TraceMethod ignores calls while no interaction is set.
  if (method) TraceMethod(*method, true, {});
}

void NewRelicService::StopCurrentInteraction(JsonObject payload) {
  if (!_areInteractionsEnabled || !_interaction) return;
  // Closes the method traces that are still open before the interaction that contains them; with
  // two entries left, the vendor's exit call is made twice.
  for (std::size_t i = 0; i < _interaction->Methods.size(); ++i) _agent->Tell(&NewRelicAndroid::EndTracingMethod);
  // Has to come before the reset below; afterwards the event would be named "unknown_interaction".
  RecordInteraction("Stop", nullptr, std::move(payload));
  _agent->Tell([&](NewRelicAndroid& native) { native.StopCurrentInteraction(_interaction->Id); });
  _interaction.reset();
}

void NewRelicService::TraceMethod(const NewRelicMethodInfo& method, bool startTrace, JsonObject payload) {
  if (!_areInteractionsEnabled || !_interaction) return;
  if (startTrace) {
    _interaction->Methods.emplace(method.Hash, method);
    _agent->Tell([&](NewRelicAndroid& native) { native.StartTracingMethod(method); });
  } else {
    // An end without a recorded start is ignored: the vendor's exit call names no method and would
    // close some other trace.
    if (_interaction->Methods.erase(method.Hash) == 0) return;
    _agent->Tell(&NewRelicAndroid::EndTracingMethod);
  }
  RecordInteraction(startTrace ? "StartTracingMethod" : "EndTracingMethod", &method, std::move(payload));
}

void NewRelicService::RecordInteractionEvent(const std::string& actionName, JsonObject payload) {
  // Needs no running interaction; without one the event carries "unknown_interaction".
  if (_areInteractionsEnabled) RecordInteraction(actionName, nullptr, std::move(payload));
}

void NewRelicService::RecordInteraction(const std::string& actionName, const NewRelicMethodInfo* method,
                                        JsonObject payload) {
  // Overwrites a payload entry of the same name, whereas the funnel service throws on a duplicate.
  payload["interaction_name"] = _interaction ? _interaction->Name : "unknown_interaction";
  if (method) {
    payload["method_name"] = method->MethodName;
    payload["class_name"] = method->ClassName;
    payload["method_hash"] = method->Hash;
  }
  // The action is a prefix: "Start" is queued as "StartInteractionEvent" and "EndTracingMethod" as
  // "EndTracingMethodInteractionEvent".
  RecordEvent(actionName + "InteractionEvent", std::move(payload), {});
}

void NewRelicService::CrashNow(const std::string& message) {
  // Does nothing until the agent has a native object; after that the call ends the process.
  if (_agent->Native()) _agent->Native()->CrashNow(message);
}

}  // namespace qs::monitoring
