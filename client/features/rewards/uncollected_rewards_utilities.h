#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "client/features/rewards/reward_types.h"

namespace qs::rewards {

struct CollectionAnimationReward;

// Picks what a feature cares about out of the rewards that wait to be collected. Everything keeps its order, except
// where it says otherwise.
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

  // Those of the type, then the others.
  static std::pair<std::vector<UncollectedReward>, std::vector<UncollectedReward>> SplitWithRewardType(
      const UncollectedRewardSeq& rewards, RewardType type);
  // What is no pack, then the packs.
  static std::pair<std::vector<Reward>, std::vector<RewardPackReward>> SplitRewardPacks(const RewardSeq& rewards);
  static std::pair<std::vector<Reward>, std::vector<CollectionAnimationReward>>
  SplitRewardPacksAsCollectionAnimationReward(const Seq<CollectionAnimationReward>& rewards);

  // Returns whether there are any: first the loose ones, then those in packs. Packs themselves count only inside
  // others.
  static bool TryGetRewardsOfType(const UncollectedRewardSeq& rewards, RewardType type, std::vector<Reward>& found);

  // Returns whether there are any in packs that are of the type and of the interface:
  //   std::vector<std::shared_ptr<ICollectablesBoxReward>> boxes;
  //   if (UncollectedRewardsUtilities::TryGetRewardPackRewardsOfType(rewards, RewardType::CollectablesBox, boxes)) ...
  template <class Interface>
  static bool TryGetRewardPackRewardsOfType(const UncollectedRewardSeq& rewards, RewardType type,
                                            std::vector<std::shared_ptr<Interface>>& found) {
    found = GetRewardPackRewardsOfType(rewards, type).template OfType<Interface>().ToVector();
    return !found.empty();
  }

  // Without the currency of the star map. The other currencies move behind all other rewards.
  static std::vector<Reward> FilterStarscapesCurrency(const std::vector<Reward>& rewards);

 private:
  static RewardSeq GetRewardPackRewardsOfType(const UncollectedRewardSeq& rewards, RewardType type);
};

}  // namespace qs::rewards
