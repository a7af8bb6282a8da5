#pragma once

#include "base/event.h"

namespace qs::zarnel {

// The second form of the Zarnel tier ladder.
class IExtraTiersV2Model {
 public:
  virtual ~IExtraTiersV2Model() = default;

  Event<> OnInitialized;

  // Until then, IsFeatureEnabled is not known.
  virtual bool IsInitialized() const = 0;
  virtual bool IsFeatureEnabled() const = 0;
};

}  // namespace qs::zarnel
