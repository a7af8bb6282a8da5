#pragma once

#include "engine/scene/fields.h"
#include "engine/ui/canvas_group.h"

namespace qs::widgets {

// Moves a rectangle from its place to a target, and gives it the target's size. An animation clip drives the progress,
// so the target may be chosen, and may move, while the clip plays.
class RectTween final : public Component {
 public:
  Ref<RectTransform> TransitionRect{"TransitionRect"};
  Ref<RectTransform> NotificationRect{"NotificationRect"};  // the place it starts from
  Ref<RectTransform> MilestoneRect{"MilestoneRect"};        // the target
  Setting<float> TransitionState{"TransitionState"};        // 0 to 1
  Ref<CanvasGroup> RewardContainer{"RewardContainer", Presence::Optional};
  Setting<float> MilestoneImageOpacity{"MilestoneImageOpacity", 1};

  void SetRect();

 private:
  void OnLateUpdate() override { SetRect(); }
};

}  // namespace qs::widgets
