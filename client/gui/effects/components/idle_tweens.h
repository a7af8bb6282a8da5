#pragma once

#include "engine/motion/easing.h"
#include "engine/motion/tween.h"
#include "engine/ui/image.h"

namespace qs::effects {

// Repeats a quarter turn from a random angle at a random pace. It suits art that looks the same after such a turn.
class ContinualRandomRotationTween final : public Component {
  void OnStart() override;
  void OnDestroyed() override { _rotateTween.Kill(); }

  Setting<float> _animationTimeMin{"_animationTime_Min", 5};
  Setting<float> _animationTimeMax{"_animationTime_Max", 7};
  Setting<bool> _isReversedDirection{"isReversedDirection"};
  Setting<float> _quarterCircle{"_quarterCircle", 90};
  Tween _rotateTween;
};

// Drifts and turns from one random pose to the next, around the pose that the object had when it was enabled.
class ContinualRandomWobbleTween final : public Component {
  void OnEnabled() override;
  void OnDestroyed() override;

  void CreateRotationTween(float seconds);
  void CreatePositionTween(float seconds);

  Setting<float> _animationTimeMin{"_animationTime_Min", 5};
  Setting<float> _animationTimeMax{"_animationTime_Max", 7};
  Setting<float> _xMovementRange{"_xMovementRange", 5};
  Setting<float> _yMovementRange{"_yMovementRange", 5};
  Setting<float> _rotationRange{"_rotationRange", 30};
  Setting<Easing> _easeType{"_easeType", Easing::InSine};
  Vector3 _startPosition;
  Vector3 _startRotation;
  Tween _rotationTween;
  Tween _positionTween;
};

// Fades an image back and forth between two colours. A random delay keeps many such images out of step.
class YoYoColorTween final : public Component {
  void OnStart() override;
  void OnDestroyed() override { _colorTween.Kill(); }

  Setting<Color> _startColor{"_startColor"};
  Setting<Color> _endColor{"_endColor"};
  Setting<float> _animationLength{"_animationLength", 0.5f};
  Sibling<Image> _image;
  Tween _colorTween;
};

}  // namespace qs::effects
