#pragma once

#include "base/callback.h"

namespace qs::views {

// The payload of the popup that asks the player before the screen rotates to landscape.
struct OrientationChangeViewModel {
  Action ProceedAction = nullptr;
  Action CancelAction = nullptr;
  bool IsNeedToClose = false;  // if false, the popup stays until the next view replaces it
};

}  // namespace qs::views
