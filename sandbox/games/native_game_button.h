#pragma once

#include "engine/input/pointer_handlers.h"
#include "engine/scene/component.h"

namespace qs::sandbox {

// Lies over a button in the picture of a native game, so that the button can be found and tapped as a part of the
// scene. The touch goes on to the game below.
class NativeGameButton final : public Component,
                               public IPointerDownHandler,
                               public IPointerUpHandler,
                               public IPointerExitHandler,
                               public IDragHandler {
 public:
  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override;
  void OnPointerExit(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
};

}  // namespace qs::sandbox
