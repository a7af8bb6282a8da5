#pragma once

#include <optional>

#include "client/gui/effects/base_animate_to_position.h"
#include "engine/motion/curve.h"
#include "engine/scene/fields.h"

namespace qs::effects {

// The orb of a reward pack on its way to where the orbs are counted. Its curves say how it swerves and grows.
class UncollectedOrbFlyToPosition : public BaseAnimateToPosition {
 public:
  Setting<Curve> UnlockedSizeAnimation{"_unlockedSizeAnimation", Curve::Constant(1)};
  Setting<Curve> VerticalDisplacementAnimation{"_verticalDisplacementAnimation", Curve::Constant(0)};
  Setting<Curve> HorizontalDisplacementAnimation{"_horizontalDisplacementAnimation", Curve::Constant(0)};
  Setting<Curve> EaseAnimationCurve{"_easeAnimationCurve"};
  Setting<bool> PlayOnEnable{"_playOnEnable", true};
  Setting<float> DelayStartTime{"_delayStartTime"};
  Setting<float> AnimationLengthInSeconds{"_animationLengthInSeconds", 1};
  Setting<bool> RandomStartTime{"_randomStartTime"};
  Setting<float> RandomStartTimeMax{"_randomStartTimeMax"};
  Ref<RectTransform> FXRectTransform{"_FXRectTransform"};                                  // what moves
  Ref<RectTransform> TargetFXRectTransform{"_targetFXRectTransform", Presence::Optional};  // without it nothing does

  // It flies from where it is now.
  void Initialize();
  void SetAnimationTargetPosition(Vector3 position) override { _targetPosition = position; }
  void Play();

 private:
  void OnEnabled() override;
  void OnDisabled() override;

  Routine Fly();
  void Pose(float progress);

  std::optional<Vector3> _initialPosition;
  Vector3 _targetPosition;
};

}  // namespace qs::effects
