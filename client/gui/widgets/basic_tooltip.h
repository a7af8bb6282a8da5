#pragma once

#include "engine/motion/animator.h"

namespace qs::widgets {

// A tooltip that hides itself after some seconds. Showing it again meanwhile does not extend that time.
class BasicTooltip : public Component {
 public:
  Setting<float> TooltipTime{"TOOLTIP_TIME", 3};
  Ref<Animator> TooltipAnimator{"_tooltipAnimator"};

  virtual void ShowToolTip();
  virtual void DismissTooltip();
};

}  // namespace qs::widgets
