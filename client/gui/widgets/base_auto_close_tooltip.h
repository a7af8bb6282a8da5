#pragma once

#include "client/gui/widgets/simple_tooltip.h"

namespace qs::widgets {

// A tooltip that raises events when it is shown and dismissed.
class BaseAutoCloseTooltip : public SimpleTooltip {
 public:
  Event<> OnTooltipShown;
  Event<> OnTooltipDismissed;  // raised even if the tooltip was already hidden

  void ShowToolTip() override;
  void DismissTooltip() override;
  void QuickHideTooltip() { HideTooltip(); }
};

}  // namespace qs::widgets
