#pragma once

namespace qs::liveops {

// What the push channel of the events tells about itself.
enum class LogLevel { Trace, Debug, Info, Warning, Error, Fatal };

class ILiveOpsService {
 public:
  virtual ~ILiveOpsService() = default;

  virtual liveops::LogLevel LogLevel() const = 0;
  virtual void SetLogLevel(liveops::LogLevel level) = 0;
};

}  // namespace qs::liveops
