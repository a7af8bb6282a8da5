/*
 * Sets up two loggers, the application's and the kit's, and tunes the engine's log. The
 * constructor replaces the targets and, without the debug console, lowers the output to errors.
 * The destructor removes the targets again and sets both loggers to the debug level.
 */
#include "client/boot/impl/log_set_up.h"

#include "base/log/buffered_log_target.h"
#include "base/log/kit_log_stations.h"
#include "client/core/device/scheduler.h"
#include "client/core/utils/log/console_log_target.h"
#include "client/core/utils/log/native_log_target.h"
#include "engine/log/engine_log.h"
#include "engine/platform.h"

namespace qs::app {
namespace {

constexpr int kErrorTruncationLength = 200;

void ClearTargets() {
  Logger::Instance().ClearLogTargets();
  kit::Log::LoggerInstance().ClearTargets();
}

void SetLevels(LogLevel level) {
  Logger::Instance().SetLogLevel(level);
  kit::Log::LoggerInstance().SetLogLevel(level);
}

void SetUpTargets(bool isDebugConsoleEnabled) {
  // Targets add up, so without this a second set-up would write each message more than once.
  ClearTargets();
  Logger& log = Logger::Instance();
  log.AddLogTarget(std::make_shared<utils::SyncConsoleLogTarget>());
  log.AddLogTarget(BufferedLogTarget::Instance());
  if (isDebugConsoleEnabled) log.AddLogTarget(std::make_shared<utils::NativeLogTarget>());
  kit::Log::LoggerInstance().AddTarget(std::make_shared<kit::KernwellLogTarget>());
  BufferedLogTarget::ErrorTruncationLength = kErrorTruncationLength;
}

}  // namespace

LogSetUp::LogSetUp(bool isDebugConsoleEnabled) {
  SetUpTargets(isDebugConsoleEnabled);
  if (isDebugConsoleEnabled) {
    device::Scheduler::VerboseLog = false;
    // With the debug console, the levels and the engine's log settings stay as they are.
    return;
  }
  SetLevels(LogLevel::Error);
  auto& engineLog = Platform::Get<IEngineLog>();
  engineLog.SetMinimum(LogKind::Error);
  for (const LogKind each : {LogKind::Log, LogKind::Warning, LogKind::Assert, LogKind::Error}) {
    engineLog.SetStackTraceMode(each, StackTraceMode::ScriptOnly);
  }
  // Exceptions keep their full stack trace, while the kinds above are cut down to script frames.
  engineLog.SetStackTraceMode(LogKind::Exception, StackTraceMode::Full);
}

LogSetUp::~LogSetUp() {
  ClearTargets();
  SetLevels(LogLevel::Debug);
}

}  // namespace qs::app
