#pragma once

#include "engine/motion/animator.h"
#include "engine/ui/button.h"

namespace qs::slots {

// A button of the bottom bar that the client draws for a game. It reports press and release as well as clicks.
class BottomBarButton final : public Component,
                              public IPointerDownHandler,
                              public IPointerUpHandler,
                              public IPointerEnterHandler,
                              public IPointerExitHandler {
 public:
  Event<> ButtonDown;
  Event<> ButtonUp;    // also after a press that was refused
  Event<> ButtonLeft;  // the finger has lifted or slid away, or the phone has taken the touch over
  Event<> Click;

  Ref<Button> Control{"_button"};  // on the same object, so that both components get the pointer's events
  Ref<Animator> Face{"_animator"};

  void SetInteractable(bool isInteractable);
  // Makes the button look released.
  void StopClick();

  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override;
  void OnPointerEnter(PointerEvent&) override { _overSprite = true; }
  void OnPointerExit(PointerEvent& event) override;

 private:
  void OnStart() override;

  bool _overSprite = false;
};

}  // namespace qs::slots
