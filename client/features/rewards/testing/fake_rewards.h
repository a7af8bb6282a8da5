/*
 * Fills the inherited fields of the API's reward records from constructor arguments, so that a
 * screen can show values, packs and uncollected rewards without a response.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "api/shared/records.h"
#include "client/features/rewards/reward_types.h"

// Rewards that no backend granted, for screens that run without one.
namespace qs::rewards {

// The type is a template argument, so it cannot disagree with the alias that a caller picks.
template <RewardType kType>
struct FakeValueReward final : api::shared::ValueReward {
  FakeValueReward(std::int64_t value, int id, std::optional<int> quantity = {}) {
    Id = id;
    Quantity = quantity;
    Type = kType;
    Value = value;
  }
};
using FakeCoinReward = FakeValueReward<RewardType::Coins>;

struct FakeRewardPack final : api::shared::RewardPack {
  FakeRewardPack(std::string assetId, std::vector<std::shared_ptr<IReward>> rewards) {
    // Copied first, because the next line moves from the same string; in the other order AssetId
    // could end up empty.
    AssetId = assetId;
    Name = std::move(assetId);
    Rewards = std::move(rewards);
  }
};

struct FakeRewardPackReward final : api::shared::RewardPackReward {
  FakeRewardPackReward(std::shared_ptr<const api::shared::RewardPack> pack, int id, std::optional<int> quantity = {}) {
    Id = id;
    Quantity = quantity;
    Type = RewardType::RewardPack;
    Value = std::move(pack);
  }
};

struct FakeUncollectedReward final : api::shared::UncollectedReward {
  FakeUncollectedReward(std::shared_ptr<IReward> item, std::optional<std::int64_t> id, RewardSourceType source) {
    // Stored as given, so an empty id gives a reward without one.
    UncollectedRewardId = id;
    Source = source;
    LinkedId = "xxx";  // matches no mission
    Item = std::move(item);
  }
};

}  // namespace qs::rewards
