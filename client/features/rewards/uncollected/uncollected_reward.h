/*
 * Pairs the backend's data for an uncollected reward with the client's object for the same reward,
 * and refuses a pair whose ids differ.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "base/exception.h"
#include "client/features/rewards/reward.h"

namespace qs::rewards {

// An uncollected reward, with the client's own Reward object for it.
struct UncollectedReward final {
  // Leaves Reward null, as there is no client object to check against Item.
  UncollectedReward(std::optional<std::int64_t> id, RewardSourceType source, std::string linkedId,
                    std::shared_ptr<IReward> item, bool collected)
      : Id(id), Source(source), LinkedId(std::move(linkedId)), Item(std::move(item)), Collected(collected) {}

  UncollectedReward(const IUncollectedReward& source, std::shared_ptr<rewards::Reward> reward)
      : UncollectedReward(source.UncollectedRewardId, source.Source, source.LinkedId, source.Item, source.Collected) {
    // The null checks come first because both ids are read through the pointers. A missing reward
    // or item throws the same exception as differing ids.
    if (!reward || !Item || reward->Id != Item->Id) {
      throw ArgumentException("RewardID from source is not the same as RewardID from reward provided");
    }
    Reward = std::move(reward);
  }

  std::optional<std::int64_t> Id;
  RewardSourceType Source;
  std::string LinkedId;
  std::shared_ptr<IReward> Item;
  bool Collected;
  std::shared_ptr<rewards::Reward> Reward;
};

}  // namespace qs::rewards
