#pragma once

#include <string>

#include "base/log/logger.h"
#include "client/core/device/engine_application.h"
#include "client/core/device/engine_lifecycle.h"
#include "engine/log/engine_log.h"
#include "engine/log/locked_event.h"
#include "engine/scene/component.h"

namespace qs::device {

// Forwards the engine's events to code outside the scene. Get the single instance with
// KernwellSingleton::GetEngineComponentSingletonObject<EngineHelper>(false).
class EngineHelper final : public Component, public IEngineLifecycle, public IEngineApplication {
 public:
  Event<> ApplicationQuit;
  Event<> LateUpdated;
  Event<> BackButtonPressed;
  // A line of the engine's log: its text, its stack and its level.
  Event<const std::string&, const std::string&, LogLevel> LogMessageReceived;
  LockedEvent<const std::string&, const std::string&, LogLevel> LogMessageReceivedThreaded;  // on the logging thread

  void OpenUrl(const std::string& url) override;
  std::string ExtractStackTrace() const override;
  bool IsAndroid() const override { return _isAndroid; }
  bool IsIos() const { return _isIos; }
  bool IsEditor() const { return _isEditor; }
  bool IsMainThread() const;

  // Empty if the key is missing.
  std::string GetPreferenceString(const std::string& key) const;

 private:
  void OnCreated() override;
  void OnUpdate(float) override;
  void OnLateUpdate() override { LateUpdated(); }
  void OnApplicationFocus(bool focused) override { ApplicationFocused(focused); }
  void OnApplicationPause(bool paused) override { ApplicationPaused(paused); }
  void OnApplicationQuit() override { ApplicationQuit(); }
  void OnDestroyed() override { Destroyed(); }
  void OnLogMessage(const LogMessage& message);
  void OnLogMessageThreaded(const LogMessage& message);

  bool _isAndroid = false;
  bool _isIos = false;
  bool _isEditor = false;
};

// Maps the kind of an engine log line to the client's log level.
LogLevel ConvertToLogLevel(LogKind kind);

}  // namespace qs::device
