/*
 * Writes messages to the engine's log with a kind and the name of their scene object.
 * ConsoleLogTarget delegates to SyncConsoleLogTarget, so both produce the same lines. The
 * timestamp is not written.
 */
#include "client/core/utils/log/console_log_target.h"

#include "engine/log/engine_log.h"
#include "engine/platform.h"
#include "engine/scene/game_object.h"

namespace qs::utils {
namespace {

LogKind KindOf(LogLevel level) {
  switch (level) {
    case LogLevel::Error:
    case LogLevel::Fatal:
      return LogKind::Error;
    case LogLevel::Warn:
      return LogKind::Warning;
    default:
      // The remaining levels become plain lines.
      return LogKind::Log;
  }
}

std::string NameInScene(const Object* source) {
  // A cast from null gives null, so a message without a source object gets an empty name.
  if (const auto* component = dynamic_cast<const Component*>(source)) return component->Name();
  if (const auto* object = dynamic_cast<const GameObject*>(source)) return object->Name();
  return {};
}

}  // namespace

void SyncConsoleLogTarget::Log(const std::string& message, LogLevel logLevel, const LogSource& source, std::int64_t) {
  Platform::Get<IEngineLog>().Write(KindOf(logLevel), message, NameInScene(source.Instance()));
}

void ConsoleLogTarget::InternalLog(const std::string& message, LogLevel logLevel, const LogSource& source,
                                   std::int64_t timestamp) {
  SyncConsoleLogTarget().Log(message, logLevel, source, timestamp);
}

}  // namespace qs::utils
