#include "client/features/slots/player/slot_game_logger.h"

#include "base/enum_name.h"
#include "engine/log/engine_log.h"

namespace qs::slots {

// Every level is a plain line: an error in the engine's log would also open the error popup.
void SlotGameLogger::Log(std::string_view tag, LogLevel level, std::string_view message) const {
  if (!LoggingEnabled || level < MinimumReportingLogLevel) return;
  WriteToEngineLog(LogKind::Log, Format("[{0}]{1}:{2}", EnumName(level), tag, message));
}

}  // namespace qs::slots
