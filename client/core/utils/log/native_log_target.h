#pragma once

#include <string>

#include "client/core/utils/log/log_target.h"
#include "engine/native/java_value.h"

namespace qs::utils {

// Writes to the platform's native log, under a channel. Lines are dropped if the platform has no such log.
class NativeLogTarget final : public LogTarget {
 public:
  static constexpr const char* kDefaultChannel = "Kernwell";
  static constexpr const char* kAndroidLoggerClass = "android.util.Log";

  explicit NativeLogTarget(std::string channel = kDefaultChannel);

 private:
  void InternalLog(const std::string& message, LogLevel logLevel, const LogSource& source,
                   std::int64_t timestamp) override;

  const std::string _channel;
  JavaObject _logger;
};

}  // namespace qs::utils
