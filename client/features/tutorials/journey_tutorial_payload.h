#pragma once

#include <string>

#include "client/features/tutorials/tutorial_event.h"

namespace qs::tutorials {

// The payload of the journey view, passed as a std::shared_ptr<const JourneyTutorialPayload>.
struct JourneyTutorialPayload {
  std::string JourneyName;
  tutorials::TutorialEvent TutorialEvent{};  // selects the view's configuration
};

}  // namespace qs::tutorials
