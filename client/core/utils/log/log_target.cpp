/*
 * Passes messages to InternalLog, directly on the main thread and as a deferred call from other
 * threads.
 */
#include "client/core/utils/log/log_target.h"

#include "base/main_thread.h"
#include "client/core/utils/scheduling/deferred_call_factory.h"

namespace qs::utils {

void LogTarget::Log(const std::string& message, LogLevel logLevel, const LogSource& source, std::int64_t timestamp) {
  if (MainThread::IsCurrent()) return InternalLog(message, logLevel, source, timestamp);
  // Holds copies and keeps the target alive; of the source, only the type is carried over.
  const auto write = [self = shared_from_this(), message, logLevel, type = source.Type(), timestamp] {
    self->InternalLog(message, logLevel, LogSource(type), timestamp);
  };
  // If deferring fails, writes on the calling thread so that the message is not lost.
  if (!GenericDeferredCall::Execute({}, write, false, true)) write();
}

}  // namespace qs::utils
