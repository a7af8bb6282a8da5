#include "client/features/zarnel/zarnel_strikes_extensions.h"

#include "api/shared/records.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/utils/timing/time.h"
#include "client/features/missions/mission.h"
#include "client/features/zarnel/zarnel_strikes_model.h"

namespace qs::zarnel {

using rewards::UncollectedRewardSeq;

UncollectedRewardSeq ZarnelStrikesExtensions::FilterZarnelStrikesObjectiveCountRewards(
    const IZarnelStrikesModel& strikes, const UncollectedRewardSeq& rewards) {
  return rewards.Where([mission = strikes.ZarnelStrikesMission()](const auto& reward) {
    if (reward->Source != rewards::RewardSourceType::ZarnelStrikeObjectiveCount) return false;
    return !mission || reward->LinkedId != mission->InstanceId;
  });
}

UncollectedRewardSeq ZarnelStrikesExtensions::FilterRewardsReadyToCollect(const UncollectedRewardSeq& rewards,
                                                                          const app::IServerTimeProvider& serverTime) {
  return rewards.Where(
      [now = serverTime.Time().Now()](const auto& reward) { return reward->CollectionTimestamp <= now; });
}

}  // namespace qs::zarnel
