/*
 * Blends the transition rectangle's size and position between two others in each late update. Both
 * ends are read afresh, so they may move meanwhile.
 */
#include "client/gui/widgets/rect_tween.h"

#include "engine/math.h"
#include "engine/scene/rect_transform.h"

template class qs::KnownComponent<qs::widgets::RectTween>;

namespace qs::widgets {

void RectTween::SetRect() {
  if (!TransitionRect || !NotificationRect || !MilestoneRect) return;
  const float share = Clamp01(TransitionState);
  // Widths of 100 and 300 with a share of 0.25 give 150.
  const Vector2 size = Lerp(NotificationRect->Size(), MilestoneRect->Size(), share);
  TransitionRect->SetSize(Axis::Horizontal, size.X);
  TransitionRect->SetSize(Axis::Vertical, size.Y);
  TransitionRect->SetPosition(Lerp(NotificationRect->Position(), MilestoneRect->Position(), share));
  if (RewardContainer) RewardContainer->SetAlpha(MilestoneImageOpacity);
}

}  // namespace qs::widgets
