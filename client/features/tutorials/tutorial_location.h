#pragma once

#include <string>

namespace qs::app {
class IUIStateModel;
}
namespace qs::slots {
class ICurrentGameSession;
}

namespace qs::tutorials {

// Where the player is, as the analytics events of tutorials name it. Logs a warning, and returns nothing, for a screen
// without a name.
std::string TutorialLocation(const app::IUIStateModel& uiState, const slots::ICurrentGameSession& session);

}  // namespace qs::tutorials
