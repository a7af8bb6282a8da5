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

// The platform-independent wrapper of the vendor's agent. It caches settings and attributes that are set before Start.
class NewRelicAgent final : public Object {
 public:
  // Read by Start.
  bool SslEnabled = true;
  bool CrashReportingEnabled = true;
  NewRelicLogLevel LogLevel = NewRelicLogLevel::NONE;
  std::optional<std::string> ApplicationVersion;
  std::optional<std::string> ApplicationBuild;
  monitoring::FeatureFlags FeatureFlags = FeatureFlagsBuilder().Build();

  // The vendor has an agent only for Android. On other platforms all methods do nothing.
  static bool IsSupported();

  // A failure is logged and leaves Started false.
  void Start(const std::string& applicationToken);
  bool Started() const { return _started; }

  // Calls the vendor's agent without letting a Java exception reach the caller. Returns false before Start, on an
  // unsupported platform, and when the call fails; a failure is logged.
  bool Ask(const std::function<bool(NewRelicAndroid&)>& call) const;
  void Tell(const std::function<void(NewRelicAndroid&)>& call) const;
  // Null before Start and on an unsupported platform.
  const std::shared_ptr<NewRelicAndroid>& Native() const { return _native; }
  AnrToolAndroid& AnrTool() { return *_anrTool; }

  // Returns false if the value is null, or if it is only cached until Start.
  bool SetAttribute(const std::string& name, const Json& value);
  bool RemoveAttribute(const std::string& name);
  bool RemoveAllAttributes();

  // Adds the exception's type and stack trace to the attributes.
  bool RecordHandledException(const std::exception_ptr& exception, const JsonObject& attributes);

  void SetMaxOfflineStorageSize(std::uint32_t megabytes);
  void SetMaxEventBufferTime(std::uint32_t seconds);
  void SetMaxEventPoolSize(std::uint32_t size);

  // The first agent started in this process, for code that has no reference to an agent.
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
