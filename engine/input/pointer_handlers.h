#pragma once

#include <vector>

#include "engine/engine.h"
#include "engine/input/pointer_event.h"

namespace qs {

// Interfaces through which a component receives pointer events. From the hit object up, the first one that handles
// presses gets the press; if none does, the first that handles clicks. That object also gets the release, and the click
// if the pointer is over it.
class IPointerDownHandler {
 public:
  virtual ~IPointerDownHandler() = default;
  virtual void OnPointerDown(PointerEvent& event) = 0;
};
class IPointerUpHandler {
 public:
  virtual ~IPointerUpHandler() = default;
  virtual void OnPointerUp(PointerEvent& event) = 0;
};
class IPointerClickHandler {
 public:
  virtual ~IPointerClickHandler() = default;
  virtual void OnPointerClick(PointerEvent& event) = 0;
};

// The pointer entered or left the object, including its children. A finger enters when it presses and leaves when it
// lifts.
class IPointerEnterHandler {
 public:
  virtual ~IPointerEnterHandler() = default;
  virtual void OnPointerEnter(PointerEvent& event) = 0;
};
class IPointerExitHandler {
 public:
  virtual ~IPointerExitHandler() = default;
  virtual void OnPointerExit(PointerEvent& event) = 0;
};

// The nearest object that has an IDragHandler gets all of these.
class IInitializePotentialDragHandler {  // at the press
 public:
  virtual ~IInitializePotentialDragHandler() = default;
  virtual void OnInitializePotentialDrag(PointerEvent& event) = 0;
};
class IBeginDragHandler {
 public:
  virtual ~IBeginDragHandler() = default;
  virtual void OnBeginDrag(PointerEvent& event) = 0;
};
class IDragHandler {
 public:
  virtual ~IDragHandler() = default;
  virtual void OnDrag(PointerEvent& event) = 0;
};
class IEndDragHandler {
 public:
  virtual ~IEndDragHandler() = default;
  virtual void OnEndDrag(PointerEvent& event) = 0;
};

class IScrollHandler {
 public:
  virtual ~IScrollHandler() = default;
  virtual void OnScroll(PointerEvent& event) = 0;
};

// The object was selected, or was deselected by another selection or a press elsewhere.
class ISelectHandler {
 public:
  virtual ~ISelectHandler() = default;
  virtual void OnSelect() = 0;
};
class IDeselectHandler {
 public:
  virtual ~IDeselectHandler() = default;
  virtual void OnDeselect() = 0;
};

// Calls every live component of the object that implements Handler, and returns false if there is none. An exception
// from a handler is reported, and the other handlers are still called.
template <class Handler, class... Args>
bool Deliver(GameObject* to, void (Handler::*method)(Args&...), Args&... args) {
  if (!to || !to->IsActiveInHierarchy()) return false;
  bool isHandled = false;
  for (const auto& each : std::vector(to->Components())) {
    Handler* handler = each->IsLive() ? dynamic_cast<Handler*>(each.get()) : nullptr;
    if (!handler) continue;
    isHandled = true;
    try {
      (handler->*method)(args...);
    } catch (...) {
      Engine::Current().Failed()(std::current_exception());
    }
  }
  return isHandled;
}

// Returns the nearest object with such a handler, starting at `from` and going up, or null.
template <class Handler>
GameObject* FindHandler(GameObject* from) {
  for (; from; from = from->Parent()) {
    if (!from->IsActiveInHierarchy()) continue;
    for (const auto& each : from->Components()) {
      if (each->IsLive() && dynamic_cast<Handler*>(each.get())) return from;
    }
  }
  return nullptr;
}

// Passes an event on to the first handler from this object up:
//   DeliverUp(Owner().Parent(), &IDragHandler::OnDrag, event);
// Returns the object that received it, or null.
template <class Handler, class... Args>
GameObject* DeliverUp(GameObject* from, void (Handler::*method)(Args&...), Args&... args) {
  GameObject* handler = FindHandler<Handler>(from);
  Deliver(handler, method, args...);
  return handler;
}

}  // namespace qs
