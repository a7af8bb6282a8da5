/*
 * Collects the rewards that wait on the backend and then brings the displayed balances in line,
 * either at once or as flights to the counters land. A filter setter stores a lazy view in
 * _filtered, which the objective overload of Collect and AreAllRewardsCollected read, so a filter
 * has to be set before them. A collect first requests the regular rewards and then the packs; its
 * outcome carries the payload of the packs, or null if there are none.
 */
#pragma once

#include <exception>
#include <vector>

#include "base/container.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::app {
class IRestartManager;
}
namespace qs::bonuses {
class IZarnelBonusModel;
}
namespace qs::effects {
class ICollectionAnimationModel;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::liveops {
class ILiveOpsModel;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::rewards {

class IAllocatedItemsTimeExtensionModel;
class ICardCollection;
class IRefreshUncollectedRewardsAndOrbBalanceCommand;
class IUncollectedRewardsModel;
struct RunningCollects;

class UncollectedRewardsCollectionHelper final : public Object, public IUncollectedRewardsCollectionHelper {
 public:
  using IUncollectedRewardsCollectionHelper::Collect;
  using IUncollectedRewardsCollectionHelper::SynchroniseRewards;

  // The view is evaluated when it is read: one that lists 1, 2 and 5 lists 2 and 5 once reward 1
  // is collected, without a new call.
  UncollectedRewardSeq UncollectedRewards() const override { return _filtered; }
  void SetUncollectedRewards(UncollectedRewardSeq rewards) override { _filtered = std::move(rewards); }
  void SetFilteringBySourceType(Seq<RewardSourceType> sources) override;
  void SetFilteringByMissionAndSourceType(std::shared_ptr<const missions::Mission> mission,
                                          Seq<RewardSourceType> sources) override;
  // Looks at _filtered and not at the whole list, so it also returns true while no filter is set,
  // even if rewards of the objective wait.
  bool AreAllRewardsCollected(const missions::Objective& objective) const override;

  Outcome Collect(UncollectedRewardSeq rewards, Positions positions, bool isSequentialAnimationNeeded,
                  bool skipRewardPackCollection) override;
  Outcome Collect(const missions::Objective& objective, Vector3 buttonPosition) override;

  Outcome GetLatestUncollectedRewardsAndCollectRewardsFromSourceType(RewardSourceType source,
                                                                     bool skipRewardPackCollection) override;
  // Leaves its filter in _filtered. If the refresh fails, the outcome fails without an error
  // report.
  Outcome RefreshAndCollectRewardsByLinkedId(std::string linkedId, bool skipRewardPackCollection) override;
  // Cancelling the token ends the wait, not the work: the rewards are still fetched, collected and
  // flown.
  Task<UncollectedRewardsCollectionResult> RefreshAndCollectRewards(RewardSourceType source, Vector3 buttonPosition,
                                                                    Callback<float> progress, CancellationToken token,
                                                                    bool skipRewardPackCollection) override;

  std::vector<std::shared_ptr<void>> Withhold(const RewardSeq& rewards) override;
  void SynchroniseRewards(RewardSeq rewards, Vector3 buttonPosition, bool collectAllByType,
                          bool doNotSyncBalance) override;
  void SynchroniseRewards(Seq<CollectionAnimationReward> rewards, Vector3 claimButtonPosition) override;
  void SynchroniseSingleOrb(const CollectionAnimationReward& orb) override;
  void SynchroniseRewardsOnOrientationChange(RewardSeq rewards) override;
  void SynchroniseNonCurrencyRewards(RewardSeq rewards) override;
  std::shared_ptr<effects::CurrencyCollectionAnimationUtility> CreateCollectionAnimationUtility(
      const CollectionAnimationReward& orb) override;

 private:
  // The reference member rules out assignment, so a vector of these can't be sorted in place.
  struct Currency {
    effects::CollectionItemType ItemType;
    RewardType Type;
    wallet::IWalletModel& Wallet;
  };

  // A live view of the model's list, without the collectibles of events that are over.
  UncollectedRewardSeq Collectable() const;
  UncollectedRewardSeq From(Seq<RewardSourceType> sources) const;
  Outcome RefreshAndCollect(UncollectedRewardSeq filtered, Vector3 buttonPosition, bool skipRewardPackCollection);
  Task<> CollectAndSynchronise(UncollectedRewardSeq rewards, Positions positions, bool isSequential);
  // Holds the payload weakly so as not to keep it alive: if its last owner drops it without taking
  // it over, the contents are counted into the balances.
  Task<> CollectPacks(UncollectedRewardSeq packs, std::weak_ptr<const RewardPacksPayload> payload);
  // Currencies without a position are updated at once; the others fly one after the other in the
  // order of CurrenciesIn, not of the positions.
  void SynchroniseSequentialRewards(const RewardSeq& rewards, const Positions& positions);
  void SynchroniseBoxes(const UncollectedRewardSeq& regular, const UncollectedRewardSeq& packs);
  Task<> CountContents(std::vector<std::shared_ptr<IReward>> contents, int run);
  // A conflict opens a popup and is reported as minor, without a callback; another refusal is
  // reported with the restart action.
  void OnFailed(const std::exception_ptr& failure);
  // In the order in which they fly.
  std::vector<Currency> CurrenciesIn(const RewardSeq& rewards) const;

  UncollectedRewardSeq _filtered;

  Container& _container = Inject<Container>();
  IUncollectedRewardsModel& _rewards = Inject<IUncollectedRewardsModel>();
  // Shared by the helpers, which are created anew for each resolve, so a reopened screen doesn't
  // request a reward twice.
  RunningCollects& _running = Inject<RunningCollects>();
  wallet::IWalletModel& _coins = Inject<wallet::ICoinWalletModel>();
  wallet::IWalletModel& _gems = Inject<wallet::IGemWalletModel>();
  wallet::IWalletModel& _zarnel = Inject<wallet::IZarnelWalletModel>();
  wallet::IWalletModel& _diamonds = Inject<wallet::IDiamondWalletModel>();
  wallet::IWalletModel& _orbs = Inject<wallet::IUncollectedOrbWalletModel>();
  effects::ICollectionAnimationModel& _animations = Inject<effects::ICollectionAnimationModel>();
  IAllocatedItemsTimeExtensionModel& _timeExtensions = Inject<IAllocatedItemsTimeExtensionModel>();
  liveops::ILiveOpsModel& _liveOps = Inject<liveops::ILiveOpsModel>();
  bonuses::IZarnelBonusModel& _zarnelBonus = Inject<bonuses::IZarnelBonusModel>();
  ICardCollection& _cards = Inject<ICardCollection>();
  IRefreshUncollectedRewardsAndOrbBalanceCommand& _refresh = Inject<IRefreshUncollectedRewardsAndOrbBalanceCommand>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::rewards
