#pragma once

#include "base/event.h"

namespace qs::marketing {

// Whether the platform's analytics may collect anything about the player.
class IAnalyticsCollectionPermissionProvider {
 public:
  virtual ~IAnalyticsCollectionPermissionProvider() = default;

  Event<bool> OnPermissionChanged;  // raised for every answer of the player, even an unchanged one

  virtual bool IsCollectionEnabled() const = 0;
};

}  // namespace qs::marketing
