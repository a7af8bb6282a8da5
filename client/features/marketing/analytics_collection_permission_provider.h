#pragma once

#include "base/event.h"

namespace qs::marketing {

// Whether the platform's analytics may collect anything about the player.
class IAnalyticsCollectionPermissionProvider {
 public:
  virtual ~IAnalyticsCollectionPermissionProvider() = default;

  Event<bool> OnPermissionChanged;  // with every answer of the player's, also one that changes nothing

  virtual bool IsCollectionEnabled() const = 0;
};

}  // namespace qs::marketing
