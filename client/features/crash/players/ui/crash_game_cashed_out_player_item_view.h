#pragma once

#include "client/core/utils/motion/follow_bezier_spline.h"
#include "engine/motion/animator.h"
#include "engine/motion/curve.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/text.h"

namespace qs::crash {

// A badge with the multiplier at which somebody cashed out. It slides down the trail and fades.
class CrashGameCashedOutPlayerItemView final : public Component {
 public:
  static constexpr float ItemMovementAnimationDuration = 5;

  Ref<Animator> Animation{"_animator"};
  Ref<utils::FollowBezierSpline> Follower{"_splineFollower"};
  Ref<CanvasGroup> Group{"_canvasGroup"};
  Ref<Text> Multiplier{"_multiplierText"};
  Setting<Curve> Easing{"_easing"};

  void Initialize(float multiplier, float relativePosition);
  void ResetItem();

 private:
  Routine Slide(float from);

  RoutineHandle _slide;
};

}  // namespace qs::crash
