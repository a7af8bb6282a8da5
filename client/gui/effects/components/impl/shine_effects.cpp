/*
 * Copies shine settings from component fields into the material of an image. Both controllers
 * fetch the material in OnCreated, so ApplyValues must not run earlier. The mask controller
 * applies its values right on creation, while the logo controller waits for a call.
 */
#include "client/gui/effects/components/shine_effects.h"

#include "client/gui/effects/effect_materials.h"

template class qs::KnownComponent<qs::effects::UIShineEffectWithMaskController>;
template class qs::KnownComponent<qs::effects::ZarnelBonusBottomBarViewLogoFXController>;

namespace qs::effects {

void UIShineEffectWithMaskController::OnCreated() {
  _material = UseSharedMaterial(*_image);
  ApplyValues();
}

void UIShineEffectWithMaskController::ApplyValues() {
  _material->Set("_ShineMaskFactor", *ShineMaskFactor);
  _material->Set("_ShineColor", *ShineColor);
  _material->Set("_ShinePosition", *ShinePosition);
}

void ZarnelBonusBottomBarViewLogoFXController::OnCreated() { _logoMaterial = UsePrivateMaterial(*_image); }

void ZarnelBonusBottomBarViewLogoFXController::ApplyValues() {
  // Turns the upward direction by LightDirection degrees: 0 gives (0, 1) and 90 gives (-1, 0).
  const Vector3 light = Quaternion::Euler({0, 0, LightDirection}) * Vector3(0, 1);
  _logoMaterial->Set("_ShineTint", *ShineColor);
  _logoMaterial->Set("_ShineWidth", *ShineWidth);
  _logoMaterial->Set("_ShinePosition", *ShinePosition);
  _logoMaterial->Set("_LightColor", *BevelColor);
  _logoMaterial->Set("_LightPosition", Vector4{light.X, light.Y});
}

}  // namespace qs::effects
