#pragma once

#include "client/features/account/social/native/social_account_client.h"

namespace qs::account {

class NativeBridgeFactory final : public Object, public INativeBridgeFactory {
 public:
  // Leaves out a network whose Java class this device does not have.
  std::vector<std::shared_ptr<ISocialAccountNativeBridge>> Create(
      std::shared_ptr<IAppTrackingStatusProvider> trackingStatus, bool stayLoggedInOnTrackingModeChange,
      const std::vector<AccountType>& types = {}) override;
};

}  // namespace qs::account
