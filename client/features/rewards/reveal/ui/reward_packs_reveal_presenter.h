/*
 * Declares the presenter that links the reveal view to the reward, wallet and collectables models.
 * Its base classes supply the view and the payload, and the models are injected references. The
 * view's clicks and the transition out lead to the private handlers, which share one flag to hand
 * the rewards over a single time.
 */
#pragma once

#include <memory>
#include <utility>

#include "base/container.h"
#include "client/features/rewards/reveal/ui/reward_packs_reveal_payload.h"
#include "client/features/rewards/reveal/ui/reward_packs_reveal_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::app {
class IUIStateModel;
}
namespace qs::effects {
class ICollectionAnimationModel;
}
namespace qs::views {
class IQuellstarViewManager;
}
namespace qs::wallet {
class IStoredWalletBalanceModel;
}
namespace qs::zarnel {
class IZappyWinMetadataStore;
}

namespace qs::rewards {

class ICardCollection;
class IUncollectedRewardsCollectionHelper;

// Keeps the counters at their old values until the player has seen what the packs hold.
class RewardPacksRevealPresenter final : public views::BasePresenter<RewardPacksRevealView>,
                                         public views::PayloadKeeper<std::shared_ptr<const RewardPacksRevealPayload>> {
 public:
  void Initialize() override;
  void Dispose() override;

 private:
  void UpdateCollectablesAvailability();
  void OnCollectClicked(Vector3 buttonPosition);
  void OnOpenLabClicked();
  void OnTransitionOutStarted() override;
  // Leaves _areRewardsHandedOver alone, so the caller must test and set it first.
  void FlyRewards(Vector3 buttonPosition);
  // Tests and sets the flag itself and does nothing after an earlier hand-over, so more than one
  // exit can call it.
  void HandOverWithoutFlights();
  void LeaveForCollectablesHome();

  // The references are bound during construction, so the services must be available to Inject by
  // then.
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  IUncollectedRewardsCollectionHelper& _collection = Inject<IUncollectedRewardsCollectionHelper>();
  ICardCollection& _cards = Inject<ICardCollection>();
  effects::ICollectionAnimationModel& _flights = Inject<effects::ICollectionAnimationModel>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  wallet::IStoredWalletBalanceModel& _storedBalances = Inject<wallet::IStoredWalletBalanceModel>();
  zarnel::IZappyWinMetadataStore& _zappyWins = Inject<zarnel::IZappyWinMetadataStore>();
  // Handing them over twice would count bonuses twice.
  bool _areRewardsHandedOver = false;
};

}  // namespace qs::rewards
