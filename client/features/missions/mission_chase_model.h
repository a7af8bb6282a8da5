#pragma once

#include <memory>

namespace qs::missions {

struct Mission;

// The mission chase that is running and not complete.
class IMissionChaseModel {
 public:
  virtual ~IMissionChaseModel() = default;

  // Null if there is none. It may have expired.
  virtual std::shared_ptr<Mission> CurrentMissionChase() const = 0;
  // There is a chase, and its time ran out before it was complete.
  virtual bool HasMissionChaseExpired() const = 0;
  // There is a chase, and it has not expired.
  virtual bool HasValidMissionChase() const = 0;
};

}  // namespace qs::missions
