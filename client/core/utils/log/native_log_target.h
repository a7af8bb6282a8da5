#pragma once

#include <string>

#include "client/core/utils/log/log_target.h"
#include "engine/native/java_value.h"

namespace qs::utils {

// To the platform's own log, under a channel. Where the platform has none, lines go nowhere.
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
