/*
 * Steers the messaging connection from the console and changes how much three services log: the
 * Vantor websocket, the CRM inbox and live ops. Describe binds the names to methods that call the
 * injected services directly. Two commands set all three levels through SetLogLevels, while the
 * one with a parameter goes through ParseLogLevel and changes Vantor alone. Levels are read back
 * from the Vantor service for the message, so the log shows what is in force.
 */
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "base/enum_name.h"
#include "base/log/log.h"
#include "client/core/debug/debug_command.h"
#include "client/core/network/push/messaging_model.h"
#include "client/core/network/push/vantor_websocket_service.h"
#include "client/features/inbox/crm_inbox_push_service.h"
#include "client/features/liveops/live_ops_service.h"

namespace qs::network::push {
namespace {

// Accepts a level's name or its number.
std::optional<LogLevel> ParseLogLevel(const std::string& text) {
  // The comparison is exact. Another letter case than that of EnumName, a stray space or a leading
  // zero matches nothing, and the result is empty. Only these four levels can be chosen.
  for (const LogLevel each : {LogLevel::Debug, LogLevel::Info, LogLevel::Warning, LogLevel::Error}) {
    if (text == EnumName(each) || text == std::to_string(static_cast<int>(each))) return each;
  }
  return std::nullopt;
}

}  // namespace

// Opens and closes the main push channel, and sets the log level of the channels.
class WebsocketDebugCommand final : public debug::DebugCommand {
 public:
  void Describe(debug::CommandList& commands) override {
    using Self = WebsocketDebugCommand;
    // The method's type is left open because one command takes a string and the others take
    // nothing. The parameter list must agree with the method's signature.
    const auto add = [&](const char* name, auto method, std::vector<debug::DebugParameter> parameters = {}) {
      commands.Add(name, this, method, {.Group = debug::groups::kWebSocket, .Parameters = std::move(parameters)});
    };
    add("ConnectToWebSocket", &Self::ConnectToWebSocket);
    add("DisconnectWebSocket", &Self::DisconnectWebSocket);
    add("ReConnectWebSocketAndDrop", &Self::ReConnectWebSocketAndDrop);
    add("LogWebsocketMessages", &Self::LogWebsocketMessages);
    add("ResetWebsocketLoggingToInfo", &Self::ResetWebsocketLoggingToInfo);
    add("ChangeVantorWebsocketLogLevel", &Self::ChangeVantorWebsocketLogLevel, {{"level"}});
    add("LogAllWebsocketStatus", &Self::LogAllWebsocketStatus);
  }

 private:
  void ConnectToWebSocket() { _messaging.Connect(); }
  void DisconnectWebSocket() { _messaging.Disconnect(); }
  // The two calls follow each other directly, without waiting for an outcome of the first.
  void ReConnectWebSocketAndDrop() {
    _messaging.Disconnect();
    _messaging.Connect();
  }

  // Live ops has its own level type, so a level is passed for it separately: Debug for the two
  // push services goes with Trace there.
  void LogWebsocketMessages() { SetLogLevels(LogLevel::Debug, liveops::LogLevel::Trace); }
  void ResetWebsocketLoggingToInfo() { SetLogLevels(LogLevel::Info, liveops::LogLevel::Info); }
  void SetLogLevels(LogLevel level, liveops::LogLevel liveOpsLevel) {
    _vantor.SetLogLevel(level);
    _inbox.SetLogLevel(level);
    _liveOps.LogLevel = liveOpsLevel;
    // Only Vantor's level is printed, though all three were set.
    Log::Warn(this, "VANTOR WebsocketLogLevel = {0}", _vantor.LogLevel());
  }

  // Leaves the inbox and live ops at their levels. Text that can't be parsed changes nothing, and
  // the message then gives the level that stays.
  void ChangeVantorWebsocketLogLevel(const std::string& level) {
    if (const auto parsed = ParseLogLevel(level)) {
      _vantor.SetLogLevel(*parsed);
      Log::Warn(this, "VANTOR Websocket Log Level set to : {0}", _vantor.LogLevel());
    } else {
      Log::Warn(this, "VANTOR Websocket Log Level could not be parsed and remains unchanged at {0}",
                _vantor.LogLevel());
    }
  }

  void LogAllWebsocketStatus() {
    Log::Warn(this, "Websocket Log Levels = VANTOR = {0} ||CRMInbox = {1} ||", _vantor.IsConnected(),
              _inbox.IsSubscribed());
  }

  IMessagingModel& _messaging = Inject<IMessagingModel>();
  IVantorWebsocketService& _vantor = Inject<IVantorWebsocketService>();
  inbox::ICrmInboxPushService& _inbox = Inject<inbox::ICrmInboxPushService>();
  liveops::ILiveOpsService& _liveOps = Inject<liveops::ILiveOpsService>();
};

namespace {
// Constructed during static initialization, like the constants of the other command files.
const debug::DebugCommandClass<WebsocketDebugCommand> kCommands;
}

}  // namespace qs::network::push
