#pragma once

#include "base/object.h"
#include "client/features/zarnel/extra_tiers_v2_model.h"

namespace qs::zarnel {

// The test sets the values. At first the feature is off.
class FakeExtraTiersV2Model final : public Object, public IExtraTiersV2Model {
 public:
  bool IsInitialized() const override { return IsReady; }
  bool IsFeatureEnabled() const override { return IsOn; }

  bool IsReady = false;
  bool IsOn = false;
};

}  // namespace qs::zarnel
