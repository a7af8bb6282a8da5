#pragma once

#include <memory>
#include <vector>

#include "api/shared/forward.h"
#include "base/seq.h"

// The names that features use for the backend's reward types.
namespace qs::rewards {

using api::shared::IReward;
using api::shared::IUncollectedReward;
using api::shared::RewardSourceType;
using api::shared::RewardType;

using RewardList = std::vector<std::shared_ptr<IReward>>;
using UncollectedRewardList = std::vector<std::shared_ptr<IUncollectedReward>>;
using RewardSeq = Seq<std::shared_ptr<IReward>>;
using UncollectedRewardSeq = Seq<std::shared_ptr<IUncollectedReward>>;

// Returns Unknown for null.
RewardType TypeOf(const std::shared_ptr<IReward>& reward);

}  // namespace qs::rewards
