#pragma once

namespace qs::marketing {

// Whether the player lets the application track him.
class IAppTrackingService {
 public:
  virtual ~IAppTrackingService() = default;
  virtual void Initialise() = 0;
};

}  // namespace qs::marketing
