#pragma once

#include <cstdint>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "client/core/monitoring/impl/anr_tool.h"
#include "client/core/monitoring/impl/feature_flags.h"
#include "client/core/monitoring/impl/new_relic_android.h"

namespace qs::monitoring {

// The vendor's agent as the client knows it on every platform. It keeps what it is told before the start.
class NewRelicAgent final : public Object {
 public:
  // Read by Start.
  bool SslEnabled = true;
  bool CrashReportingEnabled = true;
  NewRelicLogLevel LogLevel = NewRelicLogLevel::NONE;
  std::optional<std::string> ApplicationVersion;
  std::optional<std::string> ApplicationBuild;
  monitoring::FeatureFlags FeatureFlags = FeatureFlagsBuilder().Build();

  // The vendor has an agent for Android alone. Elsewhere everything does nothing.
  static bool IsSupported();

  // When it fails, the log says so, and Started stays false.
  void Start(const std::string& applicationToken);
  bool Started() const { return _started; }

  // Makes a call of the vendor's, which is never the undoing of whoever has something to report: before the start,
  // where there is no vendor, and when the call fails, which the log tells, the answer is false.
  bool Ask(const std::function<bool(NewRelicAndroid&)>& call) const;
  void Tell(const std::function<void(NewRelicAndroid&)>& call) const;
  // None before the start, and where there is none.
  const std::shared_ptr<NewRelicAndroid>& Native() const { return _native; }
  AnrToolAndroid& AnrTool() { return *_anrTool; }

  // False for one that waits for the start, or has no value.
  bool SetAttribute(const std::string& name, const Json& value);
  bool RemoveAttribute(const std::string& name);
  bool RemoveAllAttributes();

  // With the exception's source and stack.
  bool RecordHandledException(const std::exception_ptr& exception, const JsonObject& attributes);

  void SetMaxOfflineStorageSize(std::uint32_t megabytes);
  void SetMaxEventBufferTime(std::uint32_t seconds);
  void SetMaxEventPoolSize(std::uint32_t size);

  // The first one of the process that started, for those who have no agent at hand.
  static std::shared_ptr<NewRelicAndroid> Shared();

 private:
  void MakeNative(const std::string& applicationToken);
  void StartNative();
  void SendCachedAttributes();

  JsonObject _attributeCache;
  std::shared_ptr<NewRelicAndroid> _native;
  const std::shared_ptr<AnrToolAndroid> _anrTool = Make<AnrToolAndroid>();
  std::uint32_t _maxOfflineStorageSize = 100;
  std::uint32_t _maxEventBufferTime = 600;
  std::uint32_t _maxEventPoolSize = 1000;
  bool _started = false;
};

}  // namespace qs::monitoring
