/*
 * Turns the multipliers that charms grant for a kind of mission into MissionRewardMultiplier
 * objects, for one display type or for a fixed set of three.
 */
#include "client/features/missions/mission_reward_multiplier.h"

#include "api/shared/records.h"
#include "client/features/charms/charms_boost_rewards_multiplier_model.h"
#include "client/features/missions/mission_display_type.h"

namespace qs::missions {

std::vector<std::shared_ptr<const MissionRewardMultiplier>> MissionRewardMultipliersHelper::GetMissionRewardMultipliers(
    const charms::ICharmsBoostRewardsMultiplierModel& charms) {
  std::vector<std::shared_ptr<const MissionRewardMultiplier>> found;
  for (const char* type :
       {MissionDisplayType::DailyMission, MissionDisplayType::PremiumMission, MissionDisplayType::MissionChase}) {
    // Kinds without a multiplier are skipped, so the result can be empty and an index doesn't
    // identify the kind; read MissionDisplayType for that.
    if (auto multiplier = GetMissionRewardMultiplier(type, charms)) found.push_back(std::move(multiplier));
  }
  return found;
}

std::shared_ptr<const MissionRewardMultiplier> MissionRewardMultipliersHelper::GetMissionRewardMultiplier(
    const std::string& displayType, const charms::ICharmsBoostRewardsMultiplierModel& charms) {
  const auto item = charms.GetMissionAllocatedItemRewardMultiplier(displayType, true);
  if (!item) return nullptr;
  // An item without a value gets the factor 1, which leaves amounts unchanged.
  return std::make_shared<MissionRewardMultiplier>(item->GetRewardType(),
                                                   static_cast<float>(item->GetValue().value_or(1)), displayType);
}

}  // namespace qs::missions
