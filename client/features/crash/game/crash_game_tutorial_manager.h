#pragma once

#include <string>

#include "base/event.h"
#include "base/object.h"

namespace qs::crash {

// Connects the tutorials with the running game, which pauses while one is shown.
class CrashGameTutorialManager final : public Object {
 public:
  Event<> ShowTutorial;
  Event<> CloseTutorial;
  Event<> GuidedTutorialViewed;
};

}  // namespace qs::crash
