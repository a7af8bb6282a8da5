/*
 * Raises OpeningTooltip before showing the new tooltip, so listeners can close theirs without
 * affecting it.
 */
#pragma once

#include "base/object.h"
#include "client/gui/widgets/tooltip_manager.h"

namespace qs::widgets {

class TooltipManager final : public Object, public ITooltipManager {
 public:
  void NotifyOpeningTooltip(ITooltip& tooltip) override {
    OpeningTooltip();
    tooltip.ShowTooltip();
  }
};

}  // namespace qs::widgets
