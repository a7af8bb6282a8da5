#pragma once

#include "base/callback.h"

namespace qs::views {

// Opens a view that exists only in landscape. In portrait, the player is asked to confirm first.
class IOpenViewBasedOnOrientationCommand {
 public:
  virtual ~IOpenViewBasedOnOrientationCommand() = default;
  // Without shouldCloseConfirmPopup, the confirmation popup stays until the opened view replaces it.
  virtual void Execute(Action proceedAction, bool shouldCloseConfirmPopup) = 0;
};

}  // namespace qs::views
