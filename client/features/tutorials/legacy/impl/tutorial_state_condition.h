#pragma once

#include <functional>
#include <vector>

#include "client/core/app/ui_state.h"
#include "client/features/tutorials/tutorial_event.h"

namespace qs::tutorials {

class ITutorialModel;

// When a tutorial is due.
struct TutorialStateCondition {
  TutorialEvent Event;
  app::UIState Location;
  app::UILayer Layer;
  std::vector<std::function<bool()>> ExtraChecks = {};
  std::vector<TutorialEvent> PreviousEvents = {};  // the tutorials that the player must have seen

  bool Check(const ITutorialModel& tutorials, const app::StateProperties& state) const;
};

}  // namespace qs::tutorials
