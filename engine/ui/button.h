#pragma once

#include "engine/scene/bound_calls.h"
#include "engine/ui/selectable.h"

namespace qs {

// Raises Clicked when it is pressed and released. Calls bound in the template run first.
class Button : public Selectable, public IPointerClickHandler {
 public:
  Event<> Clicked;
  BoundCalls OnClick{"OnClick"};

  // Simulates a click. Does nothing unless the button is live and interactable.
  void Click();

  void OnPointerClick(PointerEvent& event) override;
};

}  // namespace qs
