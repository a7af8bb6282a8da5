/*
 * Builds reward records for tests, with defaults for what a test does not care about. Coins and
 * Gems go through Value, while the other reward builders fill an award object and share it with
 * the reward that MakeReward returns. Uncollected then wraps a reward with its source and linked
 * id.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/features/rewards/make_reward.h"

// Rewards as the backend sends them.
namespace qs::rewards::samples {

using api::shared::IReward;
using api::shared::RewardType;
using rewards::MakeReward;

// Rewards built without an id share the id 0, so pass distinct ids where the tested code tells
// rewards apart by them.
inline std::shared_ptr<IReward> Value(RewardType type, std::int64_t amount, int id = 0) {
  return MakeReward<api::shared::ValueReward>(type, amount, id);
}
inline std::shared_ptr<IReward> Coins(std::int64_t amount = 1, int id = 0) {
  return Value(RewardType::Coins, amount, id);
}
inline std::shared_ptr<IReward> Gems(std::int64_t amount = 1) { return Value(RewardType::Gems, amount); }

// An empty amount is passed on and gives an award without a value.
inline std::shared_ptr<IReward> Currency(std::string type, std::optional<std::int64_t> amount = 1) {
  auto award = std::make_shared<api::shared::CurrencyAward>();
  award->Type = std::move(type);
  award->Value = amount;
  return MakeReward<api::shared::CurrencyReward>(RewardType::Currency, award);
}

inline std::shared_ptr<IReward> Item(api::shared::AllocatedItem item) {
  return MakeReward<api::shared::AllocatedItemReward>(RewardType::AllocatedItem,
                                                      std::make_shared<api::shared::AllocatedItem>(std::move(item)));
}

// Without rewards the pack is empty, not null.
inline std::shared_ptr<api::shared::IRewardPackReward> Pack(std::string assetId,
                                                            std::vector<std::shared_ptr<IReward>> rewards = {}) {
  auto pack = std::make_shared<api::shared::RewardPack>();
  pack->AssetId = std::move(assetId);
  pack->Rewards = std::move(rewards);
  return MakeReward<api::shared::RewardPackReward>(RewardType::RewardPack, pack);
}

// The shard amount is stored even if isWildcard is false.
inline std::shared_ptr<IReward> Box(int wildcardShardAmount, bool isWildcard = true) {
  auto box = std::make_shared<api::shared::CollectablesBoxAward>();
  box->Wildcard = isWildcard;
  box->WildcardShardAmount = wildcardShardAmount;
  return MakeReward<api::shared::CollectablesBoxReward>(RewardType::CollectablesBox, box);
}

// Leaves Collected at the record's default; a test that needs a collected reward sets it
// afterwards.
inline std::shared_ptr<api::shared::IUncollectedReward> Uncollected(std::shared_ptr<IReward> item,
                                                                    std::string linkedId = "",
                                                                    api::shared::RewardSourceType source = {}) {
  auto reward = std::make_shared<api::shared::UncollectedReward>();
  reward->Item = std::move(item);
  reward->LinkedId = std::move(linkedId);
  reward->Source = source;
  return reward;
}

}  // namespace qs::rewards::samples
