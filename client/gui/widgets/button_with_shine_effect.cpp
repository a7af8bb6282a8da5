/*
 * Keeps a button's interactable state and its shine in step, using the effect controller found on
 * the same object at creation.
 */
#include "client/gui/widgets/button_with_shine_effect.h"

#include "client/gui/effects/ui_shine_effect_controller.h"

template class qs::KnownComponent<qs::widgets::ButtonWithShineEffect>;

namespace qs::widgets {

void ButtonWithShineEffect::OnCreated() {
  _shineEffectController = Owner().Get<effects::UIShineEffectController>();
  Button::OnCreated();
}

void ButtonWithShineEffect::SetInteractable(bool isInteractable) {
  _isInteractable = isInteractable;
  Interactable = isInteractable;
  // By now the state is stored and applied; a missing controller or an inactive object only skips
  // the shine.
  if (!_shineEffectController || !Owner().IsActiveInHierarchy()) return;
  if (isInteractable) {
    _shineEffectController->StartShineEffect();
  } else {
    _shineEffectController->StopShineEffect();
  }
}

}  // namespace qs::widgets
