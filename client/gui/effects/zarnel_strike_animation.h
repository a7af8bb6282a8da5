#pragma once

#include "client/gui/effects/base_animate_to_position.h"
#include "client/gui/effects/zarnel_graphic.h"

namespace qs::effects {

// Draws a bolt from this object to the target. The bolt flickers, fades and disappears.
class ZarnelStrikeAnimation : public BaseAnimateToPosition {
 public:
  Ref<effects::ZarnelGraphic> ZarnelGraphic{"ZarnelGraphic"};
  Ref<GameObject> HitEffect{"HitEffect", Presence::Optional};  // placed at the target during the strike
  Setting<Color> MiddleColor{"MiddleColor"};
  Setting<Color> InnerGlowColor{"InnerGlowColor"};
  Setting<Color> OuterGlowColor{"OuterGlowColor"};
  Setting<Curve> MiddleColorAnimation{"MiddleColorAnimation"};
  Setting<Curve> GlowColorAnimation{"GlowColorAnimation"};
  Setting<Curve> SeedAnimation{"SeedAnimation"};  // each integer value is a different bolt
  Setting<float> Duration{"Duration", 2};

  void SetAnimationTargetPosition(Vector3 position) override;

 protected:
  void OnCreated() override { SetShown(false); }
  void OnUpdate(float seconds) override;

 private:
  void SetShown(bool isShown);
  void Sample();

  float _currentTime = 0;
  std::int32_t _startSeed = 0;
};

}  // namespace qs::effects
