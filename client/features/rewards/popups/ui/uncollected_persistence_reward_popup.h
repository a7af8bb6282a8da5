/*
 * Declares a popup that receives its rewards as a payload and hands them to an injected command
 * when they are claimed.
 */
#pragma once

#include "client/features/rewards/popups/uncollected_rewards_presenter.h"
#include "client/features/rewards/popups/uncollected_rewards_view.h"
#include "client/features/rewards/uncollected/uncollected_rewards_handler.h"
#include "client/gui/views/payload.h"

namespace qs::wallet {
class IUncollectedOrbWalletModel;
}

namespace qs::rewards {

class ICollectUncollectedRewardsCommand;

// Adds no members; it only gives this popup a view type of its own, with which the presenter
// template is instantiated.
class UncollectedPersistenceRewardPopupView final : public UncollectedRewardsView {};

// Offers the rewards of a completed mission, or of an ad. The player can only leave by claiming them.
class UncollectedPersistenceRewardPopupPresenter final
    : public UncollectedRewardsPresenter<UncollectedPersistenceRewardPopupView>,
      public views::IPayloadReceiver<UncollectedRewardList> {
 public:
  void SetPayload(UncollectedRewardList rewards) override;
  void Initialize() override;

 private:
  Task<> Collect(Vector3 claimButtonPosition, CancellationToken token) override;

  // Both references are bound while the presenter is constructed and cannot be rebound, so the
  // services have to outlive it.
  ICollectUncollectedRewardsCommand& _collect = Inject<ICollectUncollectedRewardsCommand>();
  wallet::IUncollectedOrbWalletModel& _orbs = Inject<wallet::IUncollectedOrbWalletModel>();
  // Filled by SetPayload and passed whole to the command, including entries without an item.
  UncollectedRewardList _rewardsToShow;
};

}  // namespace qs::rewards
