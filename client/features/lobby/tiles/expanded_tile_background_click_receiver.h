#pragma once

#include "base/event.h"
#include "engine/input/pointer_handlers.h"

namespace qs::lobby {

// Detects presses outside its object, and clicks inside it that no child takes. It also takes the drags that start
// inside, so that they do not scroll the strip behind it.
class ExpandedTileBackgroundClickReceiver final : public Component,
                                                  public IInitializePotentialDragHandler,
                                                  public IDragHandler,
                                                  public IPointerClickHandler {
 public:
  Event<> ClickOnTheEmptySpace;

  void OnInitializePotentialDrag(PointerEvent&) override { _clickedThisFrame = true; }
  void OnDrag(PointerEvent&) override {}
  void OnPointerClick(PointerEvent&) override { ClickOnTheEmptySpace(); }

 private:
  // A quick tap is pressed and released in one frame. The tap that opens the tile must not also close it.
  void OnEnabled() override { _clickedThisFrame = true; }
  void OnLateUpdate() override;

  bool _clickedThisFrame = false;
};

}  // namespace qs::lobby
