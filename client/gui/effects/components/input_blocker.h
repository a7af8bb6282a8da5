#pragma once

#include "engine/input/pointer_handlers.h"
#include "engine/scene/component.h"

namespace qs::effects {

// Swallows clicks, so that they reach no parent. It puts itself behind its siblings, which stay clickable.
class InputBlocker final : public Component, public IPointerClickHandler {
 public:
  void OnPointerClick(PointerEvent&) override {}

 private:
  void OnStart() override { StartRoutine(MoveBehindSiblings()); }
  Routine MoveBehindSiblings();
};

}  // namespace qs::effects
