/*
 * Puts an event queue and the state of the current interaction in front of one NewRelicAgent.
 * Single attributes, attribute removal and the ANR calls go straight to the agent, so no copy of
 * those settings is kept here. Events are held as name, payload and channel until they can be sent
 * as a batch, and changes of user, reachability and power saving have private handlers. The agent
 * and the three services are obtained during construction, so Inject must be able to supply the
 * services by then.
 */
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/container.h"
#include "client/core/monitoring/impl/new_relic_agent.h"
#include "client/core/monitoring/new_relic_service.h"

namespace qs::account {
class IUserService;
}
namespace qs::device {
class IDeviceDataProvider;
}
namespace qs::network {
class INetworkReachability;
}

namespace qs::monitoring {

class NewRelicService final : public Object, public INewRelicService {
 public:
  void Start(const std::string& appToken, const std::string& appName, const std::string& appVersion,
             const std::string& meridialVersion, NewRelicLogLevel logLevel) override;

  // No attribute is cached in this class: the result is the agent's own, including the false that
  // the interface promises before Start.
  bool SetAttribute(const std::string& name, const Json& value) override { return _agent->SetAttribute(name, value); }
  void SetAttributes(const JsonObject& attributes) override;
  bool RemoveAttribute(const std::string& name) override { return _agent->RemoveAttribute(name); }
  bool RemoveAllAttributes() override { return _agent->RemoveAllAttributes(); }
  bool SetUserId(const std::string& userId) override;

  void RecordEvent(const std::string& name, JsonObject payload, const std::string& channel) override;
  void RecordExceptionEvent(const std::string& condition, const std::string& trace,
                            const std::optional<std::string>& contextLog, const std::string& channel) override;
  void RecordExceptionWithName(const std::string& eventName, const std::string& condition,
                               const std::string& stackTrace, const std::optional<std::string>& contextLog) override;
  bool RecordHandledException(std::exception_ptr exception, JsonObject attributes) override;
  bool RecordBreadcrumb(const std::string& name, JsonObject attributes) override;
  bool RecordCustomEvent(const std::string& type, const JsonObject& attributes) override;

  bool AreInteractionsEnabled() const override { return _areInteractionsEnabled; }
  // Only the flag changes: an interaction already held in _interaction is neither ended nor
  // cleared by switching this off.
  void SetInteractionsEnabled(bool areEnabled) override { _areInteractionsEnabled = areEnabled; }
  void StartInteraction(const std::string& name, const std::optional<NewRelicMethodInfo>& method,
                        JsonObject payload) override;
  void StopCurrentInteraction(JsonObject payload) override;
  void TraceMethod(const NewRelicMethodInfo& method, bool startTrace, JsonObject payload) override;
  void RecordInteractionEvent(const std::string& actionName, JsonObject payload) override;

  void CrashNow(const std::string& message) override;
  std::string UncaughtExceptionHandlerAddress() override { return {}; }

  void StartRecordingANR() override { _agent->AnrTool().StartRecordingAnr(); }
  void StopRecordingANR() override { _agent->AnrTool().StopRecordingAnr(); }
  void StartLogSnatcherForANR(int bufferSize) override { _agent->AnrTool().StartLogSnatcherForAnr(bufferSize); }
  void StopLogSnatcherForANR() override { _agent->AnrTool().StopLogSnatcherForAnr(); }
  void SimulateANR(int milliseconds) override { _agent->AnrTool().SimulateAnr(milliseconds); }
  void SetANRAllThreadsFilter() override { _agent->AnrTool().SetAnrAllThreadsFilter(); }
  void SetANRMainThreadOnlyFilter() override { _agent->AnrTool().SetAnrMainThreadOnlyFilter(); }
  void SetANRNamePrefixThreadFilter(const std::vector<std::string>& namePrefixes) override {
    _agent->AnrTool().SetAnrNamePrefixThreadFilter(namePrefixes);
  }
  void SetANRPartialDuration(int duration) override { _agent->AnrTool().SetAnrPartialDuration(duration); }
  void SetANRPartialEnabled(bool isEnabled) override { _agent->AnrTool().SetAnrPartialEnabled(isEnabled); }
  void SetANRTick(int tick) override { _agent->AnrTool().SetAnrTick(tick); }
  void SetLogThreadsWithoutStackTrace(bool isEnabled) override {
    _agent->AnrTool().SetLogThreadsWithoutStackTrace(isEnabled);
  }

 private:
  // Owns its strings and payload, because the event may wait in the queue long after the caller of
  // RecordEvent has returned.
  struct RecordableEvent {
    std::string Name;
    JsonObject Payload;
    std::string Channel;
  };
  struct CurrentInteraction {
    std::string Id;
    std::string Name;
    // Equal names do not collide: two infos made one after the other for the same method may have
    // the hashes "4" and "5" and take two entries. Only the same info or a copy of it finds its
    // entry again.
    OrderedMap<std::string, NewRelicMethodInfo> Methods;  // by their hashes
  };

  void ReportProcessExits();
  void SetDeviceAttributes();

  void OnUserChanged();
  void OnReachabilityVerified(bool isReachable);
  void OnPowerSaveModeChanged(bool isSaving);

  void Flush();
  // Static, so it sees no instance member: the batch and the length limit are handed in. With the
  // default limit of 3500, a text of 8000 characters needs at least three attributes.
  static void Send(NewRelicAndroid& native, const std::vector<RecordableEvent>& events, int maxAttributeLength);

  void RecordInteraction(const std::string& actionName, const NewRelicMethodInfo* method, JsonObject payload);
  JsonObject Converted(const JsonObject& attributes) const;

  const std::shared_ptr<NewRelicAgent> _agent = Make<NewRelicAgent>();
  std::vector<RecordableEvent> _events;
  // A single slot, so interactions do not nest; empty means that none is held.
  std::optional<CurrentInteraction> _interaction;
  bool _areInteractionsEnabled = true;

  // These references cannot be rebound, so all three services must outlive this object.
  device::IDeviceDataProvider& _device = Inject<device::IDeviceDataProvider>();
  account::IUserService& _user = Inject<account::IUserService>();
  network::INetworkReachability& _reachability = Inject<network::INetworkReachability>();
};

}  // namespace qs::monitoring
