#pragma once

#include <string>

#include "client/core/app/ui_state.h"

namespace qs::seasons {

// Opens the seasons screen on the tab of a state. On closing, the screen leads back to where the player came from.
class IOpenSeasonsViewCommand {
 public:
  virtual ~IOpenSeasonsViewCommand() = default;
  virtual void Execute(app::UIState state, bool closePopups, app::UIState fromState = app::UIState::None,
                       std::string location = {}) = 0;
};

}  // namespace qs::seasons
