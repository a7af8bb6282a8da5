/*
 * Turns pointer callbacks on an object into public events, so that other code can react to them
 * without a component class of its own. Each handler raises the one event that matches it and does
 * nothing else. The same PointerEvent is handed on by reference, so a subscriber works on the
 * caller's event and not on a copy. The class holds no state besides the events and expects no
 * order among the callbacks.
 */
#pragma once

#include "engine/input/pointer_handlers.h"
#include "engine/scene/component.h"

namespace qs {

// Raises an event for every pointer action on its object. The actions do not propagate to ancestors.
class EventTrigger : public Component,
                     public IPointerEnterHandler,
                     public IPointerExitHandler,
                     public IPointerDownHandler,
                     public IPointerUpHandler,
                     public IPointerClickHandler,
                     public IInitializePotentialDragHandler,
                     public IBeginDragHandler,
                     public IDragHandler,
                     public IEndDragHandler,
                     public IScrollHandler {
 public:
  Event<PointerEvent&> Entered;
  Event<PointerEvent&> Exited;
  Event<PointerEvent&> Pressed;
  Event<PointerEvent&> Released;
  Event<PointerEvent&> Clicked;
  // Comes from OnInitializePotentialDrag, so it does not mean that a drag has started; DragBegan
  // reports that.
  Event<PointerEvent&> DragExpected;
  Event<PointerEvent&> DragBegan;
  Event<PointerEvent&> Dragged;
  Event<PointerEvent&> DragEnded;
  Event<PointerEvent&> Scrolled;

  void OnPointerEnter(PointerEvent& event) override { Entered(event); }
  void OnPointerExit(PointerEvent& event) override { Exited(event); }
  void OnPointerDown(PointerEvent& event) override { Pressed(event); }
  void OnPointerUp(PointerEvent& event) override { Released(event); }
  void OnPointerClick(PointerEvent& event) override { Clicked(event); }
  void OnInitializePotentialDrag(PointerEvent& event) override { DragExpected(event); }
  void OnBeginDrag(PointerEvent& event) override { DragBegan(event); }
  void OnDrag(PointerEvent& event) override { Dragged(event); }
  void OnEndDrag(PointerEvent& event) override { DragEnded(event); }
  void OnScroll(PointerEvent& event) override { Scrolled(event); }
};

}  // namespace qs
