#pragma once

#include <memory>

#include "base/promise.h"
#include "client/features/rewards/reward_packs_payload.h"
#include "client/features/rewards/reward_types.h"
#include "engine/math.h"

namespace qs::rewards {

struct UncollectedRewardsCollectionResult {
  std::shared_ptr<IRewardPacksPayload> Payload;  // the packs among what was collected, to be revealed

  bool IsRewardPackPayloadAvailable() const { return Payload != nullptr; }
};

// Collects rewards, flies them to their counters and updates the counters.
class IUncollectedRewardsCollectionHelper {
 public:
  virtual ~IUncollectedRewardsCollectionHelper() = default;

  virtual std::shared_ptr<IPromise<UncollectedRewardsCollectionResult>> Collect(UncollectedRewardSeq rewards,
                                                                                Vector3 buttonPosition,
                                                                                bool skipRewardPackCollection) = 0;
  // For rewards that are already collected.
  virtual void SynchroniseRewards(RewardSeq rewards, Vector3 buttonPosition, bool collectAllByType,
                                  bool doNotSyncBalance) = 0;
};

}  // namespace qs::rewards
