#pragma once

namespace qs::marketing {

// Tells the ad network what the player has allowed.
class IFacebookMediatorService {
 public:
  virtual ~IFacebookMediatorService() = default;
  virtual void Initialise() = 0;
};

}  // namespace qs::marketing
