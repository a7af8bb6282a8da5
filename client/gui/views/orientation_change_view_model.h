#pragma once

#include "base/callback.h"

namespace qs::views {

// What the popup is opened with that asks before the screen turns to landscape.
struct OrientationChangeViewModel {
  Action ProceedAction = nullptr;
  Action CancelAction = nullptr;
  bool IsNeedToClose = false;  // otherwise it stays until what the player agreed to replaces it
};

}  // namespace qs::views
