#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "client/features/rewards/reward_types.h"

namespace qs::rewards {

struct CollectionAnimationReward;

// Filters for uncollected rewards. They keep the order unless a comment says otherwise.
struct UncollectedRewardsUtilities {
  using Reward = std::shared_ptr<IReward>;
  using UncollectedReward = std::shared_ptr<IUncollectedReward>;
  using RewardPackReward = std::shared_ptr<api::shared::IRewardPackReward>;

  static RewardSeq FilterByType(const RewardSeq& rewards, std::vector<RewardType> types);
  static bool AnyWithType(const RewardSeq& rewards, RewardType type);
  static RewardSeq GetRewardsOfType(const UncollectedRewardSeq& rewards, RewardType type);
  static UncollectedRewardSeq FilterBySourceTypes(const UncollectedRewardSeq& rewards,
                                                  const Seq<RewardSourceType>& sources);
  static UncollectedRewardSeq FilterByLinkedIds(const UncollectedRewardSeq& rewards,
                                                std::vector<std::string> linkedIds);

  // Returns the rewards of the type, and the other rewards.
  static std::pair<std::vector<UncollectedReward>, std::vector<UncollectedReward>> SplitWithRewardType(
      const UncollectedRewardSeq& rewards, RewardType type);
  // The order in which to collect them: an allocated item can extend a boost that applies to the other rewards.
  static UncollectedRewardSeq WithAllocatedItemsLast(const UncollectedRewardSeq& rewards);
  // Returns the rewards that are not packs, and the packs.
  static std::pair<std::vector<Reward>, std::vector<RewardPackReward>> SplitRewardPacks(const RewardSeq& rewards);
  // Returns the rewards with the contents of packs in place of the packs.
  static std::vector<Reward> Unpack(const RewardSeq& rewards);
  static std::pair<std::vector<Reward>, std::vector<CollectionAnimationReward>>
  SplitRewardPacksAsCollectionAnimationReward(const Seq<CollectionAnimationReward>& rewards);

  // Returns whether any were found. `found` lists the loose rewards first, then those inside packs. A pack itself
  // matches only if it is inside another pack.
  static bool TryGetRewardsOfType(const UncollectedRewardSeq& rewards, RewardType type, std::vector<Reward>& found);

  // Finds the rewards inside packs that have the type and implement the interface. Returns whether any were found:
  //   std::vector<std::shared_ptr<ICollectablesBoxReward>> boxes;
  //   if (UncollectedRewardsUtilities::TryGetRewardPackRewardsOfType(rewards, RewardType::CollectablesBox, boxes)) ...
  template <class Interface>
  static bool TryGetRewardPackRewardsOfType(const UncollectedRewardSeq& rewards, RewardType type,
                                            std::vector<std::shared_ptr<Interface>>& found) {
    found = GetRewardPackRewardsOfType(rewards, type).template OfType<Interface>().ToVector();
    return !found.empty();
  }

  // Removes the Starscapes currency and moves the other currencies to the end.
  static std::vector<Reward> FilterStarscapesCurrency(const std::vector<Reward>& rewards);

 private:
  static RewardSeq GetRewardPackRewardsOfType(const UncollectedRewardSeq& rewards, RewardType type);
};

}  // namespace qs::rewards
