#pragma once

#include <memory>
#include <optional>
#include <set>

#include "base/collections/id_map.h"
#include "base/event.h"
#include "client/features/rewards/reward_types.h"

namespace qs::collectables {

using rewards::RewardList;
using rewards::UncollectedRewardList;

// The rewards for completing something. They are known from the start; then the player receives them, and collects
// them. Rewards with the same id are the same reward.
class RewardCollection {
 public:
  mutable Event<const RewardList&> RewardsUnlocked;  // received for the first time
  mutable Event<> RewardsUpdated;

  // Replaces the known rewards. Those that stay keep their state.
  void UpdateTemplates(const RewardList& templates);
  // Ignores the rewards that are not known.
  void Update(const UncollectedRewardList& received);
  void Collect(const RewardList& rewards);
  // Expects the backend to grant these. If it doesn't with its next response, the player has collected them already.
  void AddPending(const RewardList& rewards);

  RewardList UnlockedRewards() const;
  RewardList UncollectedRewards() const;
  RewardList CollectedRewards() const;
  // Returns whether the player must collect something himself.
  bool HasUncollectedRewards() const;

  bool IsReceived(const api::shared::IReward& reward) const;
  bool IsCollected(const api::shared::IReward& reward) const;
  bool IsAvailableToCollect(const api::shared::IReward& reward) const;
  std::shared_ptr<api::shared::IUncollectedReward> GetUncollectedReward(const api::shared::IReward& reward) const;

 private:
  struct KnownReward {
    std::shared_ptr<api::shared::IReward> Reward;
    std::shared_ptr<api::shared::IUncollectedReward> Record;  // null until received
  };

  template <class Predicate>
  RewardList Where(Predicate fits) const;

  collections::IdMap<KnownReward> _rewards;
  std::set<int> _pendingRewards;
  std::set<int> _inferredCollectedRewards;
};

}  // namespace qs::collectables
