#pragma once

namespace qs::liveops {

// The log level of the live-ops push channel.
enum class LogLevel { Trace, Debug, Info, Warning, Error, Fatal };

class ILiveOpsService {
 public:
  virtual ~ILiveOpsService() = default;

  virtual liveops::LogLevel LogLevel() const = 0;
  virtual void SetLogLevel(liveops::LogLevel level) = 0;
};

}  // namespace qs::liveops
