#pragma once

#include "client/features/rewards/reward_types.h"

namespace qs::liveops {
class ILiveOpsModel;
}

namespace qs::rewards {

// A live-ops reward is invalid once its event is over. The filters query the model lazily, during iteration.
struct LiveOpsRewards {
  static bool CheckRewardValidity(const std::shared_ptr<IReward>& reward, const liveops::ILiveOpsModel& events);
  static UncollectedRewardSeq FilterOutFinishedLiveOpsEvents(const UncollectedRewardSeq& rewards,
                                                             const liveops::ILiveOpsModel& events);
  static RewardSeq FilterOutFinishedLiveOpsEvents(const RewardSeq& rewards, const liveops::ILiveOpsModel& events);
};

}  // namespace qs::rewards
