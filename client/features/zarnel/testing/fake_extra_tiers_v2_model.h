#pragma once

#include "base/object.h"
#include "client/features/zarnel/extra_tiers_v2_model.h"

namespace qs::zarnel {

// The test sets the values. At first the feature is off.
class FakeExtraTiersV2Model final : public Object, public IExtraTiersV2Model {
 public:
  bool IsInitialized() const override { return false; }
  bool IsFeatureEnabled() const override { return IsOn; }
  bool IsIntroAnimationViewed() const override { return IsIntroSeen; }
  void SetIntroAnimationViewed() override { IsIntroSeen = true; }
  void ResetIntroAnimationViewed() override { IsIntroSeen = false; }

  bool IsOn = false;
  bool IsIntroSeen = false;
};

}  // namespace qs::zarnel
