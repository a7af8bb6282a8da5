#pragma once

#include "base/event.h"

namespace qs::zarnel {

// The second form of the Zarnel tier ladder.
class IExtraTiersV2Model {
 public:
  virtual ~IExtraTiersV2Model() = default;

  // Raised each time that the feature flags become known or unknown. The first time, they are not known yet.
  Event<> OnInitialized;

  virtual bool IsInitialized() const = 0;
  virtual bool IsFeatureEnabled() const = 0;

  // The animation with which the ladder opens for the first time in a season.
  virtual bool IsIntroAnimationViewed() const = 0;
  virtual void SetIntroAnimationViewed() = 0;
  virtual void ResetIntroAnimationViewed() = 0;
};

}  // namespace qs::zarnel
