#pragma once

#include "client/features/rewards/reward_types.h"

namespace qs::app {
class IServerTimeProvider;
}

namespace qs::zarnel {

class IZarnelStrikesModel;

struct ZarnelStrikesExtensions {
  // Returns the objective-count rewards of earlier strikes missions.
  static rewards::UncollectedRewardSeq FilterZarnelStrikesObjectiveCountRewards(
      const IZarnelStrikesModel& strikes, const rewards::UncollectedRewardSeq& rewards);
  static rewards::UncollectedRewardSeq FilterRewardsReadyToCollect(const rewards::UncollectedRewardSeq& rewards,
                                                                   const app::IServerTimeProvider& serverTime);
};

}  // namespace qs::zarnel
