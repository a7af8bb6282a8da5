/*
 * Turns each step of a game's life into an action type with a few named arguments. They all go
 * through the private Send, which adds the game's id, while the session's id is added just to the
 * recovery events.
 */
#pragma once

#include <string>

#include "base/container.h"
#include "client/features/script_slots/connection/pellacor_analytics_service.h"

namespace qs {
class IDevice;
}

namespace qs::script_slots {

class PellacorAnalyticsService final : public Object, public IPellacorAnalyticsService {
 public:
  void LogGameLoaded() override { Send("wrapper_loading_completed"); }
  void LogConnectionDropped(int consecutiveCount, double secondsSinceRecovery) override;
  void LogConnectionRecovered(double secondsSinceDrop) override {
    Send("pellacor_connection_recovered", {{"time_since_last_pellacor_connection_dropped", secondsSinceDrop}});
  }
  void LogRecoveryStarted() override {
    Send("pellacor_recovery_started", {{"session_id", GameAnalyticsData.GameSessionId}});
  }
  void LogRecoveryEnded(bool success) override {
    Send("pellacor_recovery_ended", {{"session_id", GameAnalyticsData.GameSessionId}, {"success", success}});
  }
  void LogError(int errorCode) override { Send("pellacor_error", {{"error_code", errorCode}}); }
  void LogConnectionTimeout() override { Send("pellacor_socket_timeout"); }

 private:
  // Events without arguments are sent with an empty object.
  void Send(std::string actionType, JsonObject customArguments = {});

  // Both are injected while the service is constructed, so their bindings must be in place before
  // it is resolved.
  slots::ISlotEventSender& _eventSender = Inject<slots::ISlotEventSender>();
  IDevice& _device = Inject<IDevice>();
};

}  // namespace qs::script_slots
