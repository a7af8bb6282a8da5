/*
 * Turns the milestone boosts of the backend into the client's own records, one for each boost,
 * with its amount and rewards.
 */
#include "client/features/zarnel/zarnel_milestone_boost_extensions.h"

#include "api/shared/records.h"

namespace qs::zarnel {

Seq<std::shared_ptr<BoostedRewardData>> ZarnelMilestoneBoostExtensions::ConvertToBoostedRewardData(
    const Seq<std::shared_ptr<api::shared::IZarnelMilestoneBoost>>& boosts) {
  return boosts.Select(
      [](const auto& boost) { return std::make_shared<BoostedRewardData>(boost->Amount, boost->Rewards); });
}

}  // namespace qs::zarnel
