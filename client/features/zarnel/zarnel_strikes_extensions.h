#pragma once

#include <memory>

#include "api/missions/forward.h"
#include "client/features/rewards/reward_types.h"

namespace qs::app {
class IServerTimeProvider;
}

namespace qs::missions {
struct Mission;
}

namespace qs::zarnel {

class IZarnelStrikesModel;

struct ZarnelStrikesExtensions {
  // Leaves out the points, which only count towards the orb level.
  static rewards::RewardSeq FilterVisibleRewardsTypes(const rewards::RewardSeq& rewards);
  // Returns the objective-count rewards of earlier strikes missions.
  static rewards::UncollectedRewardSeq FilterZarnelStrikesObjectiveCountRewards(
      const IZarnelStrikesModel& strikes, const rewards::UncollectedRewardSeq& rewards);
  static rewards::UncollectedRewardSeq FilterObjectiveRewardsOfEarlierMissions(
      const IZarnelStrikesModel& strikes, const rewards::UncollectedRewardSeq& rewards);
  static rewards::UncollectedRewardSeq FilterRewardsReadyToCollect(const rewards::UncollectedRewardSeq& rewards,
                                                                   const app::IServerTimeProvider& serverTime);
  // Returns how many objectives of the current mission have rewards to collect.
  static int GetUncollectedObjectiveRewardsCount(const rewards::UncollectedRewardSeq& rewards,
                                                 const IZarnelStrikesModel& strikes);
  // Returns the reward of the day, or null.
  static std::shared_ptr<api::missions::IObjectiveCountReward> TryGetZarnelStrikeMissionObjectiveCountReward(
      const missions::Mission& mission);
};

}  // namespace qs::zarnel
