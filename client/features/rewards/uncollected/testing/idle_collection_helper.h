/*
 * Gives screens under test a collection helper that does nothing. Setters and synchronising calls
 * are ignored, and queries report that there is nothing left to collect. Calls that should yield
 * an outcome or a flight return null or throw, so a test must override those whose result its
 * screen uses.
 */
#pragma once

#include "base/exception.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"

namespace qs::rewards {

// Has no rewards and collects nothing. A test overrides what its screen uses:
//   struct Collection final : Object, IdleCollectionHelper {};
class IdleCollectionHelper : public IUncollectedRewardsCollectionHelper {
 public:
  UncollectedRewardSeq UncollectedRewards() const override { return {}; }
  void SetUncollectedRewards(UncollectedRewardSeq) override {}
  void SetFilteringBySourceType(Seq<RewardSourceType>) override {}
  void SetFilteringByMissionAndSourceType(std::shared_ptr<const missions::Mission>, Seq<RewardSourceType>) override {}
  // Agrees with the empty list above: no objective has anything left to collect.
  bool AreAllRewardsCollected(const missions::Objective&) const override { return true; }

  using IUncollectedRewardsCollectionHelper::Collect;
  // Null rather than a fulfilled promise, so a screen that calls Then on it needs an override. An
  // override of one Collect hides the other overloads in that class; repeat the using declaration
  // there if they are called through it.
  Outcome Collect(UncollectedRewardSeq, Positions, bool, bool) override { return nullptr; }
  Outcome Collect(const missions::Objective&, Vector3) override { return nullptr; }
  Outcome GetLatestUncollectedRewardsAndCollectRewardsFromSourceType(RewardSourceType, bool) override {
    return nullptr;
  }
  Outcome RefreshAndCollectRewardsByLinkedId(std::string, bool) override { return nullptr; }
  Task<UncollectedRewardsCollectionResult> RefreshAndCollectRewards(RewardSourceType, Vector3, Callback<float>,
                                                                    CancellationToken, bool) override {
    // This is not a coroutine, so the exception leaves the call itself instead of arriving through
    // the task.
    throw InvalidOperationException("This helper collects nothing");
  }

  std::vector<std::shared_ptr<void>> Withhold(const RewardSeq&) override { return {}; }
  void SynchroniseRewards(RewardSeq, Vector3, bool, bool) override {}
  void SynchroniseRewards(Seq<CollectionAnimationReward>, Vector3) override {}
  void SynchroniseSingleOrb(const CollectionAnimationReward&) override {}
  void SynchroniseRewardsOnOrientationChange(RewardSeq) override {}
  void SynchroniseNonCurrencyRewards(RewardSeq) override {}
  std::shared_ptr<effects::CurrencyCollectionAnimationUtility> CreateCollectionAnimationUtility(
      const CollectionAnimationReward&) override {
    // The caller is meant to start this flight, so a screen that does so needs an override.
    return nullptr;
  }
};

}  // namespace qs::rewards
