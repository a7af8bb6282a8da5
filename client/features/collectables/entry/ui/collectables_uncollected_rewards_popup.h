#pragma once

#include "client/features/rewards/popups/uncollected_rewards_presenter.h"
#include "client/features/rewards/popups/uncollected_rewards_view.h"
#include "client/features/rewards/uncollected/uncollected_rewards_handler.h"
#include "client/gui/views/payload.h"

namespace qs::rewards {
class IShowRewardPackRevealCommand;
class IUncollectedRewardsCollectionHelper;
class RewardPacksPayload;
}  // namespace qs::rewards

namespace qs::collectables {

class ICollectablesShowWalletCollectionCommand;

class CollectablesUncollectedRewardsPopupView final : public rewards::UncollectedRewardsView {};

// Hands over what the new levels of cards brought. If the backend has collected it already, it only flies to its
// counters.
class CollectablesUncollectedRewardsPopupPresenter final
    : public rewards::UncollectedRewardsPresenter<CollectablesUncollectedRewardsPopupView>,
      public views::IPayloadReceiver<rewards::UncollectedRewardList> {
 public:
  void SetPayload(rewards::UncollectedRewardList rewards) override;
  void Initialize() override;

 private:
  using Packs = std::shared_ptr<const rewards::RewardPacksPayload>;

  Task<> Collect(Vector3 claimButtonPosition, CancellationToken token) override;
  // Both return the packs to reveal, or null.
  Task<Packs> CollectFromBackend(Vector3 claimButtonPosition);
  Packs FlyCollected(Vector3 claimButtonPosition);

  rewards::IShowRewardPackRevealCommand& _reveal = Inject<rewards::IShowRewardPackRevealCommand>();
  rewards::IUncollectedRewardsCollectionHelper& _collection = Inject<rewards::IUncollectedRewardsCollectionHelper>();
  ICollectablesShowWalletCollectionCommand& _flyRewards = Inject<ICollectablesShowWalletCollectionCommand>();
  rewards::UncollectedRewardList _rewardsToShow;
  rewards::RewardSeq _items;
  bool _mustFly = false;  // the backend has collected the rewards, but the counters don't show them yet
};

}  // namespace qs::collectables
