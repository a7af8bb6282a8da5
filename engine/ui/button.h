#pragma once

#include "engine/scene/bound_calls.h"
#include "engine/ui/selectable.h"

namespace qs {

// Raises Clicked when it is pressed and let go of. What the template wires to it comes first.
class Button : public Selectable, public IPointerClickHandler {
 public:
  Event<> Clicked;
  BoundCalls OnClick{"OnClick"};

  // Does what a click does, while the control can be used.
  void Click();

  void OnPointerClick(PointerEvent& event) override;
};

}  // namespace qs
