#pragma once

#include "engine/motion/animator.h"

namespace qs::widgets {

// A bubble that goes by itself after some seconds. Showing it again meanwhile does not make it stay longer.
class BasicTooltip : public Component {
 public:
  Setting<float> TooltipTime{"TOOLTIP_TIME", 3};
  Ref<Animator> TooltipAnimator{"_tooltipAnimator"};

  virtual void ShowToolTip();
  virtual void DismissTooltip();
};

}  // namespace qs::widgets
