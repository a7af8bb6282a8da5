#pragma once

namespace qs::utils {
class ITime;
}

namespace qs::app {

// The game clock, which follows the backend's.
class IServerTimeProvider {
 public:
  virtual ~IServerTimeProvider() = default;
  virtual utils::ITime& Time() const = 0;
};

}  // namespace qs::app
