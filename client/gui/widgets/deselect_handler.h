#pragma once

#include "base/event.h"
#include "engine/input/pointer_handlers.h"
#include "engine/scene/component.h"

namespace qs::widgets {

// Raises OnViewDeselected when the player touches something else. Call SetAsSelectedSceneObject first: only the
// selected object can be deselected.
class DeselectHandler final : public Component, public ISelectHandler, public IDeselectHandler {
 public:
  Event<> OnViewDeselected;

  void SetAsSelectedSceneObject();

  void OnSelect() override {}  // needed so that touching this object keeps it selected
  void OnDeselect() override { OnViewDeselected(); }
};

}  // namespace qs::widgets
