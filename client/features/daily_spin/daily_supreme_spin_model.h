#pragma once

#include "base/event.h"

namespace qs::daily_spin {

// The daily wheel.
class IDailySupremeSpinModel {
 public:
  virtual ~IDailySupremeSpinModel() = default;

  Event<bool> DailySpinAvailableUpdated;  // raised after every evaluation, even if the value is the same

  // Whether the feature is on for this player.
  virtual bool IsDailySpinAvailable() const = 0;
};

}  // namespace qs::daily_spin
