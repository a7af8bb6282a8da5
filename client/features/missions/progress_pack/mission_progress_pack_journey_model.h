#pragma once

#include "base/cancellation.h"
#include "base/task.h"

namespace qs::missions {

// Remembers on the backend that the player has been told once that the pack ends soon.
class IMissionProgressPackJourneyModel {
 public:
  virtual ~IMissionProgressPackJourneyModel() = default;

  virtual void Startup() = 0;
  virtual bool CanExpiresSoonPopupBeShown() const = 0;
  virtual Task<> SetExpireSoonPopupShown(CancellationToken token) = 0;
};

}  // namespace qs::missions
