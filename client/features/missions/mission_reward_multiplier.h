#pragma once

#include <memory>
#include <string>

#include "client/features/rewards/base_multiplier_reward.h"

namespace qs::charms {
class ICharmsBoostRewardsMultiplierModel;
}

namespace qs::missions {

// Multiplies the rewards of one kind of missions.
class MissionRewardMultiplier final : public rewards::BaseMultiplierReward {
 public:
  MissionRewardMultiplier(Types rewardTypes, float multiplierValue, std::string missionDisplayType)
      : BaseMultiplierReward(std::move(rewardTypes), multiplierValue),
        MissionDisplayType(std::move(missionDisplayType)) {}

  const std::string MissionDisplayType;
};

struct MissionRewardMultipliersHelper {
  // Of daily missions, premium missions and mission chases, in this order.
  static std::vector<std::shared_ptr<const MissionRewardMultiplier>> GetMissionRewardMultipliers(
      const charms::ICharmsBoostRewardsMultiplierModel& charms);
  // The multiplier that a charm's boost grants. Null if there is none, or if it is 1.
  static std::shared_ptr<const MissionRewardMultiplier> GetMissionRewardMultiplier(
      const std::string& displayType, const charms::ICharmsBoostRewardsMultiplierModel& charms);
};

}  // namespace qs::missions
