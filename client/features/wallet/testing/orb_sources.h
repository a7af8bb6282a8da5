/*
 * Stands in for two reward models at once, so that a test can supply uncollected rewards and
 * switch strike rewards with one object.
 */
#pragma once

#include "base/container.h"
#include "client/features/rewards/uncollected/testing/fake_uncollected_rewards_model.h"
#include "client/features/zarnel/zarnel_strikes_model.h"

namespace qs::wallet {

// What the wallet installer needs from other features to count orbs.
class OrbSources final : public rewards::FakeUncollectedRewardsModel, public zarnel::IZarnelStrikesAsyncRewardsModel {
 public:
  static std::shared_ptr<OrbSources> BindTo(Container& container) {
    // Both interfaces resolve to this one instance, so what the test changes through the returned
    // pointer is what the container's users see.
    const auto sources = Make<OrbSources>();
    container.Instance(sources).As<rewards::IUncollectedRewardsModel, zarnel::IZarnelStrikesAsyncRewardsModel>();
    return sources;
  }

  bool IsFeatureEnabled() const override { return AreStrikeRewardsAsync; }

  bool AreStrikeRewardsAsync = false;
};

}  // namespace qs::wallet
