#pragma once

#include <string>

#include "client/core/app/ui_state.h"

namespace qs::seasons {

// Opens the seasons screen on the tab for the given state. Closing it returns the player to the previous screen.
class IOpenSeasonsViewCommand {
 public:
  virtual ~IOpenSeasonsViewCommand() = default;
  virtual void Execute(app::UIState state, bool closePopups, app::UIState fromState = app::UIState::None,
                       std::string location = {}) = 0;
};

}  // namespace qs::seasons
