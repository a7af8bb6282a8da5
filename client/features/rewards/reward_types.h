#pragma once

#include "api/shared/forward.h"
#include "base/seq.h"

// What the backend grants, under the names by which the features speak of it.
namespace qs::rewards {

using api::shared::IReward;
using api::shared::IUncollectedReward;
using api::shared::RewardSourceType;
using api::shared::RewardType;

using RewardSeq = Seq<std::shared_ptr<IReward>>;
using UncollectedRewardSeq = Seq<std::shared_ptr<IUncollectedReward>>;

// Unknown for none.
RewardType TypeOf(const std::shared_ptr<IReward>& reward);

}  // namespace qs::rewards
