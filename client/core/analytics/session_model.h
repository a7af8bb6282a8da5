#pragma once

#include <cstdint>

namespace qs::analytics {

// Counts how often the client was started on this device.
class ISessionModel {
 public:
  virtual ~ISessionModel() = default;
  // The first call in a process increments the count. A soft restart is not a new session.
  virtual std::int64_t SessionCount() = 0;
  virtual void IncrementSessionCount() = 0;

  bool IsFirstSession() { return SessionCount() == 1; }
};

}  // namespace qs::analytics
