#pragma once

#include "base/bindings/bindable_property.h"
#include "base/event.h"
#include "base/time.h"

namespace qs::jackpot_tower {

enum class JackpotTowerStatus {
  FeatureFlagDisabled,
  InitializationInProgress,
  InitializedWithError,
  FreeAccessAvailable,
  PaidAccessAvailable,
  InProgress,
  ReplayLimitReached,
  Expired,
};

// The state of the door-picking tower event.
class IJackpotTowerModel {
 public:
  virtual ~IJackpotTowerModel() = default;

  Event<> JackpotTowerExpired;

  virtual bindings::IMutableBindableProperty<JackpotTowerStatus>& Status() = 0;
  virtual TimeSpan TimeRemaining() const = 0;  // until the event ends
  // Whether the lobby's button shows its attention mark.
  virtual bool ShouldDisplayIndicator() const = 0;
};

}  // namespace qs::jackpot_tower
