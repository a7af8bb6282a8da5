#pragma once

#include <memory>

#include "client/gui/widgets/button_with_shine_effect.h"
#include "engine/graphics/camera.h"
#include "engine/motion/easing.h"
#include "engine/motion/tween.h"
#include "engine/ui/image.h"

namespace qs::effects {

// Sweeps a light over a button again and again.
class UIShineEffectController final : public Component {
 public:
  Sibling<widgets::ButtonWithShineEffect> Button;
  Ref<Image> TargetImage{"TargetImage"};
  Asset<Texture> ShineTexture{"ShineTexture", Presence::Optional};
  // The area onto which the shine is mapped.
  Ref<RectTransform> TargetCoordinatesRectTransform{"TargetCoordinatesRectTransform", Presence::Optional};
  Setting<float> DelayAtStart{"DelayAtStart", 0.5f};
  Setting<float> Speed{"Speed", 1};                            // the seconds of one sweep
  Setting<float> DelayBetweenShines{"DelayBetweenShines", 2};  // from the start of one sweep to the start of the next
  Setting<Easing> EaseType{"EaseType"};

  // Always begins with the start delay, even if the effect is already running.
  void StartShineEffect();
  void StopShineEffect();

 private:
  void OnCreated() override { Setup(); }
  void OnEnabled() override { StartShineEffect(); }
  void OnUpdate(float) override;
  void OnDisabled() override { StopShineEffect(); }
  void OnDestroyed() override { _shineTween.Kill(); }

  void Setup();
  Routine ShineEffect();
  void SetShinePosition(float position);
  void RemapScreenCoords();

  std::shared_ptr<Material> _shineMaterial;
  Handle<Camera> _camera;
  RoutineHandle _sweeps;
  Tween _shineTween;
  bool _isEffectRunning = false;
};

}  // namespace qs::effects
