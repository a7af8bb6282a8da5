#include "client/core/device/engine_helper.h"

#include "base/main_thread.h"
#include "engine/device/device.h"
#include "engine/device/preferences.h"
#include "engine/engine.h"
#include "engine/input/input_system.h"
#include "engine/platform.h"

namespace qs::device {

void EngineHelper::OnCreated() {
  const DeviceFacts& facts = qs::Platform::Get<IDevice>().Facts;
  _isEditor = facts.IsEditor;
  _isAndroid = facts.Platform == RuntimePlatform::Android;
  _isIos = facts.Platform == RuntimePlatform::IPhone || facts.Model.find("iPad") != std::string::npos;

  // Other threads may only read the anchor, so make it resolve its owner now.
  std::shared_ptr<Object> self;
  GetAnchor()->Hold(self);
  auto& log = qs::Platform::Get<IEngineLog>();
  log.MessageReceived += {this, &EngineHelper::OnLogMessage};
  log.MessageReceivedThreaded += {this, &EngineHelper::OnLogMessageThreaded};
}

void EngineHelper::OnUpdate(float) {
  IEngineLifecycle::OnUpdate();
  if (Engine::Current().Get<InputSystem>().BackPressed()) BackButtonPressed();
}

void EngineHelper::OnLogMessage(const LogMessage& message) {
  LogMessageReceived(message.Text, message.Stack, ConvertToLogLevel(message.Kind));
}

void EngineHelper::OnLogMessageThreaded(const LogMessage& message) {
  const auto listeners = LogMessageReceivedThreaded.Snapshot();
  for (const auto& each : *listeners) each(message.Text, message.Stack, ConvertToLogLevel(message.Kind));
}

void EngineHelper::OpenUrl(const std::string& url) { qs::Platform::Get<IDevice>().OpenUrl(url); }

std::string EngineHelper::ExtractStackTrace() const { return CurrentCallStack(); }

bool EngineHelper::IsMainThread() const { return MainThread::IsCurrent(); }

std::string EngineHelper::GetPreferenceString(const std::string& key) const {
  return qs::Platform::Get<IPreferences>().GetText(key);
}

LogLevel ConvertToLogLevel(LogKind kind) {
  switch (kind) {
    case LogKind::Log:
      return LogLevel::Debug;
    case LogKind::Assert:
      return LogLevel::Info;
    case LogKind::Warning:
      return LogLevel::Warn;
    case LogKind::Exception:
      return LogLevel::Fatal;
    default:
      return LogLevel::Error;
  }
}

}  // namespace qs::device
