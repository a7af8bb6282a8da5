/*
 * Declares the presenter that takes a player from an offer to its winnings. Its payload describes
 * the earlier purchase and the offer, and OnPurchased may add to it that orbs were won. Two flags
 * follow the end of the popup: one for the decision to close and one for the loss of the view,
 * since a payment may finish after either.
 */
#pragma once

#include <memory>
#include <vector>

#include "base/task.h"
#include "client/features/rewards/reward_types.h"
#include "client/features/store/transaction_result.h"
#include "client/features/store/upsale/ui/upsale_slot_view.h"
#include "client/features/store/upsale/upsale_event_payload.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::app {
// These names are enough for the reference members below; the full types are needed where their
// methods are called.
class IBackgroundRestartManager;
class ICatalogReloadManager;
class IUIStateModel;
}  // namespace qs::app
namespace qs::collectables {
class ICollectablesModel;
class IOpenCollectablesCommand;
}  // namespace qs::collectables
namespace qs::errors {
class Error;
}
namespace qs::rewards {
class IRefreshUncollectedRewardsAndOrbBalanceCommand;
class IRewardPackDropRatesModel;
class IShowRewardPackRevealCommand;
class IUncollectedRewardsCollectionHelper;
}  // namespace qs::rewards
namespace qs::views {
class IQuellstarOrientationManager;
class IQuellstarViewManager;
}  // namespace qs::views
namespace qs::wallet {
class IWalletsModel;
}

namespace qs::store {

class IStoreModel;
class IUpsaleAnalyticsModel;

// The purchase before it has blocked the reloads of the catalogs. They are unblocked here, however the popup closes.
class UpsaleSlotPresenter final : public views::BaseClosablePresenter<UpsaleSlotView>,
                                  public views::PayloadKeeper<UpsaleEventPayload> {
 public:
  // Takes the restart block and sets the UI state that Dispose later reverses.
  void Initialize() override;
  void Dispose() override;

 private:
  // Unknown if the offer has no awards.
  api::shared::AwardType MainAwardType() const;
  std::string CatalogId() const;
  // The config is a copy, because the coroutine can still be waiting after Initialize has
  // returned.
  Task<> PopulateInfoPopup(UpsaleSlotViewConfig config, CancellationToken closed);
  void OpenOrbInfoView();

  void Purchase();
  // Can run after Dispose, and then settles the balances instead of spinning.
  void OnPurchased(const TransactionResult& result);
  void OnPurchaseCancelled();
  void OnPurchaseFailed(const errors::Error& error);

  void Collect(Vector3 buttonPosition);
  // Updates the displayed balances of the currencies in _rewards and empties the list.
  void SynchroniseBalances();
  void Dismiss();
  Task<> CollectOrbs(CancellationToken closed);
  // Can be called after the view has gone, as the error reporter may do with it.
  void Leave();

  app::IBackgroundRestartManager& _backgroundRestarts = Inject<app::IBackgroundRestartManager>();
  app::ICatalogReloadManager& _catalogReloads = Inject<app::ICatalogReloadManager>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  collectables::ICollectablesModel& _collectables = Inject<collectables::ICollectablesModel>();
  collectables::IOpenCollectablesCommand& _openCollectables = Inject<collectables::IOpenCollectablesCommand>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  IStoreModel& _store = Inject<IStoreModel>();
  IUpsaleAnalyticsModel& _analytics = Inject<IUpsaleAnalyticsModel>();
  rewards::IRefreshUncollectedRewardsAndOrbBalanceCommand& _refreshRewards =
      Inject<rewards::IRefreshUncollectedRewardsAndOrbBalanceCommand>();
  rewards::IRewardPackDropRatesModel& _dropRates = Inject<rewards::IRewardPackDropRatesModel>();
  rewards::IShowRewardPackRevealCommand& _reveal = Inject<rewards::IShowRewardPackRevealCommand>();
  rewards::IUncollectedRewardsCollectionHelper& _collection = Inject<rewards::IUncollectedRewardsCollectionHelper>();
  views::IQuellstarOrientationManager& _orientation = Inject<views::IQuellstarOrientationManager>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  wallet::IWalletsModel& _wallets = Inject<wallet::IWalletsModel>();

  std::vector<std::shared_ptr<rewards::IReward>> _rewards;  // bought here, and not yet on their counters
  // Set by the first Dismiss; from then on Purchase, Collect and another Dismiss do nothing.
  bool _isDismissed = false;
  // Separate from _isDismissed, because the popup can be replaced without a Dismiss while a
  // payment is still running.
  bool _isDisposed = false;
};

}  // namespace qs::store
