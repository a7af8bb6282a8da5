/*
 * Passes log lines to a method of the Java logger class that matches their level. The constructor
 * looks the class up once; if that throws a JavaException, _logger stays empty and later lines are
 * dropped.
 */
#include "client/core/utils/log/native_log_target.h"

#include <utility>

#include "engine/native/java_bridge.h"
#include "engine/platform.h"

namespace qs::utils {
namespace {

const char* MethodFor(LogLevel level) {
  switch (level) {
    case LogLevel::Debug:
      return "d";
    case LogLevel::Info:
      return "i";
    case LogLevel::Warn:
      return "w";
    case LogLevel::Error:
    case LogLevel::Fatal:
      return "e";
    default:
      return nullptr;
  }
}

}  // namespace

NativeLogTarget::NativeLogTarget(std::string channel) : _channel(std::move(channel)) {
  try {
    _logger = Platform::Get<IJavaBridge>().Class(kAndroidLoggerClass);
  } catch (const JavaException&) {
  }
}

void NativeLogTarget::InternalLog(const std::string& message, LogLevel logLevel, const LogSource&, std::int64_t) {
  const char* method = MethodFor(logLevel);
  if (!_logger || !method) return;
  try {
    // Until a scheduler exists this runs on the calling thread, and a native thread must be
    // attached to the JVM before it calls Java.
    const JavaThread attached(Platform::Get<IJavaBridge>());
    _logger.Call<int>(method, _channel, message);
  } catch (const JavaException&) {  // logging must not throw to the caller
  }
}

}  // namespace qs::utils
