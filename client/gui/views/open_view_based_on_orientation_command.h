#pragma once

#include "base/callback.h"

namespace qs::views {

// Opens what exists in landscape only. In portrait the player is asked first.
class IOpenViewBasedOnOrientationCommand {
 public:
  virtual ~IOpenViewBasedOnOrientationCommand() = default;
  // Without shouldCloseConfirmPopup the question stays until the opened view replaces it.
  virtual void Execute(Action proceedAction, bool shouldCloseConfirmPopup) = 0;
};

}  // namespace qs::views
