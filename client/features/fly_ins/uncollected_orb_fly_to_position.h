#pragma once

#include <optional>

#include "client/gui/effects/base_animate_to_position.h"
#include "engine/motion/curve.h"
#include "engine/scene/fields.h"

namespace qs::effects {

// The orb of a reward pack flying to the orb counter. Its curves control its path and size.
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
  Ref<RectTransform> FXRectTransform{"_FXRectTransform"};                                  // the transform that moves
  Ref<RectTransform> TargetFXRectTransform{"_targetFXRectTransform", Presence::Optional};  // if null, nothing moves

  // Uses the current position as the start of the flight.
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
