#pragma once

#include "base/event.h"
#include "engine/input/pointer_handlers.h"
#include "engine/scene/component.h"

namespace qs::widgets {

// Tells when the player touches something else. Only what has the selection can lose it, so ask for that first.
class DeselectHandler final : public Component, public ISelectHandler, public IDeselectHandler {
 public:
  Event<> OnViewDeselected;

  void SetAsSelectedSceneObject();

  void OnSelect() override {}  // being a handler makes a touch of the object itself keep the selection
  void OnDeselect() override { OnViewDeselected(); }
};

}  // namespace qs::widgets
