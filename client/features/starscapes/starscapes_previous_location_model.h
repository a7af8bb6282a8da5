#pragma once

#include "client/core/app/ui_state.h"

namespace qs::starscapes {

// The screen to which the seasons screen returns the player when it closes.
class IStarscapesPreviousLocationModel {
 public:
  virtual ~IStarscapesPreviousLocationModel() = default;
  virtual app::UIState PreviousUIState() const = 0;  // None if it was opened from elsewhere
  virtual void SetPreviousUIState(app::UIState state) = 0;
  virtual void ClearPreviousUIState() = 0;
};

}  // namespace qs::starscapes
