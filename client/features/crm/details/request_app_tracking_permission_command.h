#pragma once

namespace qs::crm {

// Asks the player to allow app tracking. A popup covers the screen until the player has answered.
class IRequestAppTrackingPermissionCommand {
 public:
  virtual ~IRequestAppTrackingPermissionCommand() = default;
  virtual void Execute() = 0;
};

}  // namespace qs::crm
