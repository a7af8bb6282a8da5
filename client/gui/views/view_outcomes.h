#pragma once

#include "base/event.h"

namespace qs {
class Engine;
}

namespace qs::views {

// What becomes of the views that are opened on the layers. A system of the engine, so it outlives soft restarts.
struct ViewOutcomes {
  explicit ViewOutcomes(Engine&) {}

  Event<> Opened;
  Event<> Failed;  // the view could not be loaded
};

}  // namespace qs::views
