#pragma once

#include "client/gui/effects/ui_shine_effect_controller.h"
#include "engine/ui/button.h"

namespace qs::widgets {

// A button that shines while it can be used.
class ButtonWithShineEffect final : public Button {
 public:
  bool GetInteractable() const { return _isInteractable; }
  void SetInteractable(bool isInteractable);

 private:
  using Button::Interactable;  // setting it would leave out the shine

  void OnCreated() override;

  Handle<effects::UIShineEffectController> _shineEffectController;
  Setting<bool> _isInteractable{"_isInteractable"};
};

}  // namespace qs::widgets
