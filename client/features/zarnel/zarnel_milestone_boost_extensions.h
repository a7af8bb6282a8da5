#pragma once

#include <memory>

#include "client/features/zarnel/boosted_reward_data.h"

namespace qs::zarnel {

struct ZarnelMilestoneBoostExtensions {
  // The sequence is lazy: each iteration creates a new record for each boost.
  static Seq<std::shared_ptr<BoostedRewardData>> ConvertToBoostedRewardData(
      const Seq<std::shared_ptr<api::shared::IZarnelMilestoneBoost>>& boosts);
};

}  // namespace qs::zarnel
