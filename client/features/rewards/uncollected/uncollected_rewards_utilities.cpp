/*
 * Selects and regroups rewards by type, source or linked id, without changing the lists passed in.
 * The functions work on two levels: an uncollected reward wraps an item, and an item can be a pack
 * that holds further rewards. TryGetRewardsOfType joins both levels, while GetRewardsOfType sees
 * only the items themselves; neither opens a pack inside a pack.
 */
#include "client/features/rewards/uncollected/uncollected_rewards_utilities.h"

#include <algorithm>

#include "api/shared/records.h"
#include "client/features/rewards/impl/starscapes_currency.h"
#include "client/features/rewards/uncollected/collection_animation_reward.h"

namespace qs::rewards {
namespace {

// Throws instead of returning null, so the pack list that SplitRewardPacks builds has no null
// entries.
template <class Record>
std::shared_ptr<Record> Cast(const std::shared_ptr<IReward>& reward) {
  if (auto record = std::dynamic_pointer_cast<Record>(reward)) return record;
  throw InvalidCastException("The reward is not what its type says.");
}

bool IsOfType(const std::shared_ptr<IUncollectedReward>& reward, RewardType type) {
  return TypeOf(reward->Item) == type;
}

}  // namespace

RewardSeq UncollectedRewardsUtilities::FilterByType(const RewardSeq& rewards, std::vector<RewardType> types) {
  // The predicate owns the list of types, so it does not depend on the parameter still being alive
  // when it runs. An empty list matches nothing.
  return rewards.Where([types = std::move(types)](const Reward& reward) {
    return std::ranges::find(types, reward->Type) != types.end();
  });
}

bool UncollectedRewardsUtilities::AnyWithType(const RewardSeq& rewards, RewardType type) {
  return rewards.Any([type](const Reward& reward) { return reward->Type == type; });
}

RewardSeq UncollectedRewardsUtilities::GetRewardsOfType(const UncollectedRewardSeq& rewards, RewardType type) {
  return rewards.Where([type](const UncollectedReward& reward) { return IsOfType(reward, type); })
      .Select([](const UncollectedReward& reward) { return reward->Item; });
}

UncollectedRewardSeq UncollectedRewardsUtilities::FilterBySourceTypes(const UncollectedRewardSeq& rewards,
                                                                      const Seq<RewardSourceType>& sources) {
  return rewards.Where([sources](const UncollectedReward& reward) {
    return sources.Any([&](RewardSourceType source) { return source == reward->Source; });
  });
}

UncollectedRewardSeq UncollectedRewardsUtilities::FilterByLinkedIds(const UncollectedRewardSeq& rewards,
                                                                    std::vector<std::string> linkedIds) {
  return rewards.Where([linkedIds = std::move(linkedIds)](const UncollectedReward& reward) {
    return std::ranges::find(linkedIds, reward->LinkedId) != linkedIds.end();
  });
}

std::pair<std::vector<std::shared_ptr<IUncollectedReward>>, std::vector<std::shared_ptr<IUncollectedReward>>>
UncollectedRewardsUtilities::SplitWithRewardType(const UncollectedRewardSeq& rewards, RewardType type) {
  std::vector<UncollectedReward> ofType;
  std::vector<UncollectedReward> others;
  // The conditional yields a reference to one of the two vectors, so each reward is added to
  // exactly one of them, in input order.
  for (const auto& reward : rewards) (IsOfType(reward, type) ? ofType : others).push_back(reward);
  return {std::move(ofType), std::move(others)};
}

UncollectedRewardSeq UncollectedRewardsUtilities::WithAllocatedItemsLast(const UncollectedRewardSeq& rewards) {
  // The pair has the matching rewards first, so the parts are swapped when they are joined: item
  // A, coins B, item C becomes B, A, C.
  const auto [items, others] = SplitWithRewardType(rewards, RewardType::AllocatedItem);
  return UncollectedRewardSeq(others).Concat(items);
}

std::pair<std::vector<std::shared_ptr<IReward>>, std::vector<std::shared_ptr<api::shared::IRewardPackReward>>>
UncollectedRewardsUtilities::SplitRewardPacks(const RewardSeq& rewards) {
  std::vector<Reward> others;
  std::vector<RewardPackReward> packs;
  for (const auto& reward : rewards) {
    if (reward->Type == RewardType::RewardPack) {
      packs.push_back(Cast<api::shared::IRewardPackReward>(reward));
    } else {
      others.push_back(reward);
    }
  }
  return {std::move(others), std::move(packs)};
}

// Contents go to the end, not to the place where the pack stood: coins, a pack of gems and energy,
// then a badge gives coins, badge, gems, energy. A pack without a Value adds nothing, and a pack
// inside a pack stays packed.
std::vector<std::shared_ptr<IReward>> UncollectedRewardsUtilities::Unpack(const RewardSeq& rewards) {
  auto [all, packs] = SplitRewardPacks(rewards);
  for (const auto& pack : packs) {
    if (pack->Value) all.insert(all.end(), pack->Value->Rewards.begin(), pack->Value->Rewards.end());
  }
  return all;
}

std::pair<std::vector<std::shared_ptr<IReward>>, std::vector<CollectionAnimationReward>>
UncollectedRewardsUtilities::SplitRewardPacksAsCollectionAnimationReward(
    const Seq<CollectionAnimationReward>& rewards) {
  std::vector<Reward> others;
  std::vector<CollectionAnimationReward> packs;
  for (const auto& each : rewards) {
    // A pack keeps its whole entry, while another reward is reduced to the reward itself.
    if (each.Reward->Type == RewardType::RewardPack) {
      packs.push_back(each);
    } else {
      others.push_back(each.Reward);
    }
  }
  return {std::move(others), std::move(packs)};
}

bool UncollectedRewardsUtilities::TryGetRewardsOfType(const UncollectedRewardSeq& rewards, RewardType type,
                                                      std::vector<Reward>& found) {
  // For packs the loose part stays empty, so if pack P holds pack Q, a search for RewardPack finds
  // Q but not P. Whatever `found` held before is replaced.
  const RewardSeq loose = type == RewardType::RewardPack ? RewardSeq() : GetRewardsOfType(rewards, type);
  found = loose.Concat(GetRewardPackRewardsOfType(rewards, type)).ToVector();
  return !found.empty();
}

RewardSeq UncollectedRewardsUtilities::GetRewardPackRewardsOfType(const UncollectedRewardSeq& rewards,
                                                                  RewardType type) {
  // Packs are picked by interface here, not by their Type, so a mismatch is passed over rather
  // than thrown.
  return rewards.Select([](const UncollectedReward& reward) { return reward->Item; })
      .OfType<api::shared::IRewardPackReward>()
      .SelectMany<Reward>(
          [](const RewardPackReward& pack) { return pack->Value ? pack->Value->Rewards : std::vector<Reward>(); })
      .Where([type](const Reward& reward) { return reward->Type == type; });
}

std::vector<std::shared_ptr<IReward>> UncollectedRewardsUtilities::FilterStarscapesCurrency(
    const std::vector<Reward>& rewards) {
  // The elements are already rewards, so the accessor returns them as they are.
  return WithoutStarscapesCurrency(rewards, [](const Reward& each) { return each; });
}

}  // namespace qs::rewards
