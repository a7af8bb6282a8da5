#pragma once

#include "base/cancellation.h"
#include "base/task.h"
#include "engine/math.h"
#include "engine/motion/easing.h"
#include "engine/motion/tween.h"
#include "engine/scene/fields.h"

namespace qs::charms {

// A crystal that flies in an S-shaped curve from where it is created to a card.
class FlyingFragment final : public Component {
 public:
  Setting<float> Speed{"_speed", 2000};  // in world units a second
  Setting<float> MinAnimationDuration{"_minAnimationDuration", 0.5f};
  Setting<float> MinAnchorOffset{"_minAnchorOffset", 50};  // how far the curve bends at least, in world units
  // How far it bends, as fractions of the distance.
  Setting<float> AnchorOffsetPercentMin{"_anchorOffsetPercentMin", 0.1f};
  Setting<float> AnchorOffsetPercentMax{"_anchorOffsetPercentMax", 0.3f};
  Setting<Vector3> StartScale{"_startScale", {1, 1, 1}};
  Setting<Vector3> EndScale{"_endScale", {1, 1, 1}};
  Setting<Easing> AnimationEase{"_animationEase"};
  Ref<GameObject> Crystal{"_crystal"};

  // The first, third and so on bend up first, the others down.
  void Initialize(Vector3 target, int index);
  // Ends with the arrival.
  Task<> StartFlyingAnimation(CancellationToken token);
  void Hide();

 private:
  float BendOffset() const;
  void MoveTo(float progress);

  Vector3 _start;
  Vector3 _firstAnchor;
  Vector3 _secondAnchor;
  Vector3 _end;
  float _seconds = 0;
  Tween _flight;
};

}  // namespace qs::charms
