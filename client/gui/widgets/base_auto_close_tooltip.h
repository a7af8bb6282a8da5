#pragma once

#include "client/gui/widgets/simple_tooltip.h"

namespace qs::widgets {

// A bubble that tells when it comes and goes.
class BaseAutoCloseTooltip : public SimpleTooltip {
 public:
  Event<> OnTooltipShown;
  Event<> OnTooltipDismissed;  // also for one that was hidden already

  void ShowToolTip() override;
  void DismissTooltip() override;
  void QuickHideTooltip() { HideTooltip(); }
};

}  // namespace qs::widgets
