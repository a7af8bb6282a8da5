#pragma once

#include "engine/ui/button.h"

namespace qs::effects {
class UIShineEffectController;
}

namespace qs::widgets {

// A button that shines while it is interactable.
class ButtonWithShineEffect final : public Button {
 public:
  bool GetInteractable() const { return _isInteractable; }
  void SetInteractable(bool isInteractable);

 private:
  using Button::Interactable;  // hidden: setting it directly would not update the shine

  void OnCreated() override;

  Handle<effects::UIShineEffectController> _shineEffectController;
  Setting<bool> _isInteractable{"_isInteractable"};
};

}  // namespace qs::widgets
