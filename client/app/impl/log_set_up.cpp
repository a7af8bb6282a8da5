/*
 * Decides where the two loggers write, then how much is let through. The targets are rebuilt in
 * both cases, while the stricter levels and shorter stack traces apply only without the debug
 * console.
 */
#include "client/app/impl/log_set_up.h"

#include "base/log/buffered_log_target.h"
#include "base/log/kit_log_stations.h"
#include "client/device/scheduler.h"
#include "client/utils/log/console_log_target.h"
#include "client/utils/log/native_log_target.h"
#include "engine/log/engine_log.h"
#include "engine/platform.h"

namespace qs::app {
namespace {

constexpr int kErrorTruncationLength = 200;

void SetUpTargets(bool isDebugConsoleEnabled) {
  Logger& log = Logger::Instance();
  // Clearing first lets a repeated call replace the targets instead of adding a second set that
  // would write each line twice.
  log.ClearLogTargets();
  log.AddLogTarget(std::make_shared<utils::SyncConsoleLogTarget>());
  log.AddLogTarget(BufferedLogTarget::Instance());
  if (isDebugConsoleEnabled) log.AddLogTarget(std::make_shared<utils::NativeLogTarget>());

  kit::Log::LoggerInstance().ClearTargets();
  kit::Log::LoggerInstance().AddTarget(std::make_shared<kit::KernwellLogTarget>());
  BufferedLogTarget::ErrorTruncationLength = kErrorTruncationLength;
}

}  // namespace

void SetUpLogs(bool isDebugConsoleEnabled) {
  SetUpTargets(isDebugConsoleEnabled);
  if (isDebugConsoleEnabled) {
    // With the debug console, levels and stack traces stay as they were and only the scheduler's
    // own chatter is silenced.
    device::Scheduler::VerboseLog = false;
    return;
  }
  auto& engineLog = Platform::Get<IEngineLog>();
  engineLog.SetMinimum(LogKind::Error);
  Logger::Instance().SetLogLevel(LogLevel::Error);
  kit::Log::LoggerInstance().SetLogLevel(LogLevel::Error);
  for (const LogKind each : {LogKind::Log, LogKind::Warning, LogKind::Assert, LogKind::Error}) {
    engineLog.SetStackTraceMode(each, StackTraceMode::ScriptOnly);
  }
  // Exceptions keep the full trace, unlike the four kinds in the loop.
  engineLog.SetStackTraceMode(LogKind::Exception, StackTraceMode::Full);
}

}  // namespace qs::app
