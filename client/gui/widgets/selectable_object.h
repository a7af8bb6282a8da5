#pragma once

#include "base/event.h"
#include "engine/input/pointer_handlers.h"
#include "engine/scene/component.h"

namespace qs::widgets {

// For a view that closes when the player touches something else. Touching the view itself keeps it selected.
class SelectableObject final : public Component, public ISelectHandler, public IDeselectHandler {
 public:
  Event<> Deselected;

  void SetAsSelected();

  void OnSelect() override {}
  void OnDeselect() override { Deselected(); }
};

}  // namespace qs::widgets
