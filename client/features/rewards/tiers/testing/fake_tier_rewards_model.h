/*
 * Holds tier state in plain fields that a test writes, and hands out references to those same
 * fields through the interface, so the code under test reads what the test has set. The one
 * operation that moves state is SynchroniseCurrentTier, which copies the server tier to the shown
 * tier. The lookups and setters that would need real rules go to NotFaked and throw, so a test
 * that reaches one fails loudly.
 */
#pragma once

#include "base/exception.h"
#include "client/features/rewards/tiers/tier_rewards_model.h"

namespace qs::rewards {

// A track whose state the test sets. It computes nothing; override what the test needs:
//   struct Track final : Object, FakeTierRewardsModel {};
class FakeTierRewardsModel : public ITierRewardsModel {
 public:
  using TierProperty = collections::MutableBindableProperty<std::shared_ptr<RewardTier>>;

  collections::MutableBindableProperty<std::shared_ptr<const RewardTierList>> Ladder;
  // Separate from ServerTier, so a test can show tier 2 while the server is at tier 3.
  TierProperty ShownTier;
  TierProperty ServerTier;
  TierProperty LastTier;
  collections::MutableBindableProperty<int> Uncollected;
  bool HasHeadStart = false;

  bool IsHeadStartInProgress() const override { return HasHeadStart; }
  void SetIsHeadStartInProgress(bool isInProgress) override { HasHeadStart = isInProgress; }
  collections::IBindableProperty<std::shared_ptr<const RewardTierList>>& RewardTiers() override { return Ladder; }
  TierProperty& CurrentTier() override { return ShownTier; }
  TierProperty& CurrentServerTier() override { return ServerTier; }
  TierProperty& TopTier() override { return LastTier; }
  collections::IBindableProperty<int>& UncollectedRewardsCount() override { return Uncollected; }
  void SynchroniseCurrentTier() override { ShownTier.Set(ServerTier.Value()); }

  bool IsTierFiveUnlocked() const override { NotFaked(); }
  bool HasAdditionalTiers() const override { NotFaked(); }
  std::vector<std::shared_ptr<Reward>>& RecentlyReceivedRewards() override { NotFaked(); }
  std::shared_ptr<RewardTier> GetTierByAmount(std::int64_t) const override { NotFaked(); }
  std::shared_ptr<RewardMilestone> GetMilestoneByAmount(std::int64_t) const override { NotFaked(); }
  void SetUpgradedTierSeen(int) override { NotFaked(); }
  void SetExtraRewards(const std::shared_ptr<const zarnel::MilestoneRewardsData>&) override { NotFaked(); }
  void ResetExtraRewards() override { NotFaked(); }

 private:
  // The attribute lets the overrides that return a value or a reference end without a return
  // statement.
  [[noreturn]] static void NotFaked() { throw InvalidOperationException("Use the real TierRewardsModel for this"); }
};

}  // namespace qs::rewards
