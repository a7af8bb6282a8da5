/*
 * Holds the season's tiers and the player's place in them. The getters hand out the model's own
 * properties by reference, so that callers can read them and listen, while the private handlers
 * fill them from the events of the service, the wallet and the uncollected rewards. The last five
 * fields carry the result of one update of the uncollected rewards to the next balance change, so
 * they have to be changed together.
 */
#pragma once

#include <optional>
#include <set>

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/rewards/tiers/tier_rewards_model.h"

namespace qs::app {
class IPersistentStoreModel;
}
namespace qs::wallet {
class IZarnelWalletModel;
}

namespace qs::rewards {

class IUncollectedRewardsModel;

class TierRewardsModel final : public Model, public ITierRewardsModel {
  template <class T>
  using Property = collections::ResettableMutableBindableProperty<T>;

 public:
  TierRewardsModel();
  void Reset() override;

  bool IsHeadStartInProgress() const override { return _isHeadStartInProgress; }
  void SetIsHeadStartInProgress(bool isInProgress) override { _isHeadStartInProgress = isInProgress; }
  bool IsTierFiveUnlocked() const override;
  bool HasAdditionalTiers() const override;

  Property<std::shared_ptr<const RewardTierList>>& RewardTiers() override { return _rewardTiers; }
  Property<std::shared_ptr<RewardTier>>& CurrentTier() override { return _currentTier; }
  Property<std::shared_ptr<RewardTier>>& CurrentServerTier() override { return _currentServerTier; }
  Property<std::shared_ptr<RewardTier>>& TopTier() override { return _topTier; }
  // Callers get the list itself; this class only clears it, in Reset.
  std::vector<std::shared_ptr<Reward>>& RecentlyReceivedRewards() override { return _recentlyReceivedRewards; }
  Property<int>& UncollectedRewardsCount() override { return _uncollectedRewardsCount; }

  std::shared_ptr<RewardTier> GetTierByAmount(std::int64_t points) const override;
  std::shared_ptr<RewardMilestone> GetMilestoneByAmount(std::int64_t points) const override;
  void SetUpgradedTierSeen(int tierId) override;
  // A new server tier does not reach CurrentTier until this is called. Without a server tier it
  // sets null.
  void SynchroniseCurrentTier() override { _currentTier.Set(_currentServerTier.Value()); }
  void SetExtraRewards(const std::shared_ptr<const zarnel::MilestoneRewardsData>& data) override;
  void ResetExtraRewards() override;

 private:
  using Milestones = std::vector<std::shared_ptr<RewardMilestone>>;

  void OnTiersReceived(const RewardTierList& tiers);
  void OnTierIdReceived(std::optional<int> tierId);
  void RefreshServerTier();
  void OnUncollectedRewardsUpdated();
  void SynchroniseCollectedRewards();
  void OnBalanceChanged(std::int64_t balance);
  int CountNewMilestones(std::int64_t balance) const;

  bool IsInSavedCount(const RewardMilestone& milestone) const;
  std::int64_t Balance() const;
  // Both are empty while no tiers are known.
  Milestones MilestonesReachedAt(std::int64_t balance) const;
  Milestones MilestonesAhead() const;

  // These initialisers run before the constructor's body, which already subscribes to the events
  // of the first two.
  IUncollectedRewardsModel& _uncollectedRewards = Inject<IUncollectedRewardsModel>();
  wallet::IZarnelWalletModel& _wallet = Inject<wallet::IZarnelWalletModel>();
  app::IPersistentStoreModel& _store = Inject<app::IPersistentStoreModel>();

  Property<std::shared_ptr<const RewardTierList>> _rewardTiers;
  Property<std::shared_ptr<RewardTier>> _currentTier;
  Property<std::shared_ptr<RewardTier>> _currentServerTier;
  Property<std::shared_ptr<RewardTier>> _topTier;
  Property<int> _uncollectedRewardsCount;
  std::vector<std::shared_ptr<Reward>> _recentlyReceivedRewards;
  bool _isHeadStartInProgress = false;
  // Kept apart from the tier itself, because the id can arrive before the tiers in which it is
  // looked up.
  std::optional<int> _serverTierId;

  // From the last update of the uncollected rewards: the highest milestone that they covered, and their count.
  std::int64_t _unlockedMilestonePoints = 0;
  std::int64_t _listedPoints = 0;  // the list has the rewards of all milestones up to here
  // Counts distinct linked ids, so two waiting rewards of one milestone add 1.
  int _savedUncollectedCount = 0;
  std::set<int> _countedRewardIds;  // the rewards of the milestones in the saved count
};

}  // namespace qs::rewards
