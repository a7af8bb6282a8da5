#pragma once

#include "base/event.h"

namespace qs::widgets {

class ITooltip {
 public:
  virtual ~ITooltip() = default;

  virtual void ShowTooltip() = 0;
  virtual void CloseTooltip() = 0;
};

// Keeps at most one tooltip open.
class ITooltipManager {
 public:
  virtual ~ITooltipManager() = default;

  // Every tooltip owner closes its tooltip on this event, including the owner of the one about to open.
  Event<> OpeningTooltip;

  virtual void NotifyOpeningTooltip(ITooltip& tooltip) = 0;
};

}  // namespace qs::widgets
