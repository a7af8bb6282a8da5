#pragma once

#include "base/enum_name.h"
#include "base/log/log_text.h"
#include "client/core/network/push/log_level.h"
#include "engine/log/engine_log.h"

namespace qs::network::push {

// Writes one push channel's lines to the engine's log, as plain messages whatever their level.
class WebSocketLogger {
 public:
  LogLevel MinLogLevel = LogLevel::Debug;

  template <class... Args>
  void Log(LogLevel level, std::string_view message, const Args&... args) const {
    if (level < MinLogLevel) return;
    const std::string text = sizeof...(args) == 0 ? std::string(message) : LogText(message, args...);
    WriteToEngineLog(LogKind::Log, "[WebSocket][" + EnumName(level) + "]: " + text);
  }
};

}  // namespace qs::network::push
