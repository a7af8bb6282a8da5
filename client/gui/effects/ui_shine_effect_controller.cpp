/*
 * Moves a shader's shine position from 0 to 1 over an image again and again, with a routine that
 * starts one tween per period. Setup gives the image a private material, to which all later steps
 * write. Starting first stops what is running, so two routines never compete. While the effect
 * runs, each update also passes the target area to the shader.
 */
#include "client/gui/effects/ui_shine_effect_controller.h"

#include <algorithm>

#include "client/gui/effects/effect_materials.h"
#include "engine/input/screen.h"
#include "engine/motion/value_tween.h"
#include "engine/platform.h"

template class qs::KnownComponent<qs::effects::UIShineEffectController>;

namespace qs::effects {

void UIShineEffectController::Setup() {
  _camera = Camera::Main();
  if (!TargetImage) return;
  _shineMaterial = UsePrivateMaterial(*TargetImage);
  if (ShineTexture) _shineMaterial->Set("_ShineTex", ShineTexture.Get());
}

void UIShineEffectController::StartShineEffect() {
  StopShineEffect();
  _isEffectRunning = true;
  _sweeps = StartRoutine(ShineEffect());
}

void UIShineEffectController::StopShineEffect() {
  _isEffectRunning = false;
  SetShinePosition(0);
  if (_shineMaterial) Tween::KillAllOf(*_shineMaterial, /*complete=*/true);
  _shineTween.Kill();
  StopRoutine(_sweeps);
}

Routine UIShineEffectController::ShineEffect() {
  // Taking the longer time lets a sweep end before the next one kills its tween: a Speed of 3 with
  // a delay of 2 waits 3 seconds.
  const float period = std::max(*Speed, *DelayBetweenShines);
  co_yield Wait::ForSeconds(DelayAtStart);
  while (_isEffectRunning) {
    SetShinePosition(0);
    _shineTween.Kill();
    _shineTween = TweenValue(0.0f, 1.0f, Speed, {this, &UIShineEffectController::SetShinePosition}).SetEase(*EaseType);
    co_yield Wait::ForSeconds(period);
  }
}

// The button may start or stop the effect before this component has its material.
void UIShineEffectController::SetShinePosition(float position) {
  if (_shineMaterial) _shineMaterial->Set("_ShinePosition", position);
}

void UIShineEffectController::OnUpdate(float) {
  if (_isEffectRunning && _shineMaterial && TargetCoordinatesRectTransform) RemapScreenCoords();
}

void UIShineEffectController::RemapScreenCoords() {
  const auto corners = TargetCoordinatesRectTransform->WorldCorners();
  // Corners 0 and 2 lie opposite each other. Dividing by the screen size below turns them into
  // fractions, such as 480 of 1920 pixels into 0.25.
  const Vector2 min = WorldToScreen(_camera.Get(), corners[0]);
  const Vector2 max = WorldToScreen(_camera.Get(), corners[2]);
  const auto [width, height] = Platform::Get<IScreen>().Size();
  _shineMaterial->Set("_ShineAnchors", Vector4{min.X / width, min.Y / height, max.X / width, max.Y / height});
}

}  // namespace qs::effects
