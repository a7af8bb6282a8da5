/*
 * Declares the presenter that stands between the orbs popup and the reward, wallet, shop and error
 * services. The view raises events, the private handlers answer them, and the longer operations
 * are coroutines that keep their progress in three flags. The services are mostly declared in
 * advance here, so only the source file needs their headers.
 */
#pragma once

#include <string>

#include "base/task.h"
#include "client/features/rewards/popups/ui/uncollected_orbs_view.h"
#include "client/features/wallet/currency_type.h"
#include "client/gui/views/base_presenter.h"

namespace qs::analytics {
class IInteractionAnalyticsModel;
}
namespace qs::app {
class IUIStateModel;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::shop {
class IOpenShopCommands;
}
namespace qs::views {
class IQuellstarViewManager;
}
namespace qs::wallet {
class IDiamondTradeAnalyticsModel;
class IStoredWalletBalanceModel;
class ITradeDiamondCommand;
class IUncollectedOrbWalletModel;
class IUncollectedOrbWalletService;
class IWalletsModel;
}  // namespace qs::wallet

namespace qs::rewards {

class IRefreshUncollectedRewardsAndOrbBalanceCommand;
class IShowRewardPackRevealCommand;
class IUncollectedRewardsCollectionHelper;
class IUncollectedRewardsModel;

// Lets the player open the orbs that wait, and buy rare ones. What the backend has begun to collect or to sell goes on
// when the popup closes, and the counters still become exact.
class UncollectedOrbsPresenter final : public views::BaseClosablePresenter<UncollectedOrbsView> {
 public:
  void Initialize() override;
  // Clears the UI state and ends the recording that Initialize began.
  void Dispose() override;

 protected:
  // Overridden so that the list is fetched again after a collection. Every way of closing should
  // go through here and not straight to the base class.
  void CloseView() override;

 private:
  Task<> Load();
  void ShowOrbs();
  // Returns a snapshot. Build a new one for each use instead of keeping it, because the list
  // changes with every collection.
  UncollectedOrbsViewModel MakeViewModel() const;
  void SetLoader(bool isShown);
  void SynchroniseOrbsBalance();

  void CollectAll(Vector3 buttonPosition);
  void CollectOneRewardPack(std::string orbId, Vector3 buttonPosition);
  // Takes the orbs by value, since the coroutine outlives the press that started it. An empty list
  // is allowed and sends nothing.
  Task<> Collect(std::vector<UncollectedRewardPack> orbs, Vector3 buttonPosition);

  void OnTradeAsked(wallet::OrbDiamondTradeActionData offer) { Spawn(OpenWithDiamonds(std::move(offer))); }
  // Asks the player, trades, fetches the new orb and then updates the balances, in this order. A
  // refusal ends it before anything is spent.
  Task<> OpenWithDiamonds(wallet::OrbDiamondTradeActionData offer);
  void OnOrbsUpdated();
  void OnDisplayBalanceChanged(wallet::CurrencyType currency, std::int64_t balance);
  void OnOpenShop(shop::ShopTab tab, std::string orbId);
  void OnOddsInfoPressed();

  // True from the start until the orbs are shown, and again during a collection or a confirmed
  // trade. Change it through SetLoader, which keeps the spinner and the input in step with it.
  bool _isLoading = false;
  bool _mustFetchOrbsAgain = false;  // when the popup closes
  bool _isOpenMaxFlow = false;       // the player chose to open all orbs

  // The references are bound when the presenter is created and are not owned by it.
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  IShowRewardPackRevealCommand& _reveal = Inject<IShowRewardPackRevealCommand>();
  IUncollectedRewardsCollectionHelper& _collection = Inject<IUncollectedRewardsCollectionHelper>();
  IUncollectedRewardsModel& _rewards = Inject<IUncollectedRewardsModel>();
  IRefreshUncollectedRewardsAndOrbBalanceCommand& _refresh = Inject<IRefreshUncollectedRewardsAndOrbBalanceCommand>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  analytics::IInteractionAnalyticsModel& _interactions = Inject<analytics::IInteractionAnalyticsModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  shop::IOpenShopCommands& _shop = Inject<shop::IOpenShopCommands>();
  wallet::IStoredWalletBalanceModel& _storedBalances = Inject<wallet::IStoredWalletBalanceModel>();
  wallet::IUncollectedOrbWalletModel& _orbsWallet = Inject<wallet::IUncollectedOrbWalletModel>();
  wallet::IUncollectedOrbWalletService& _orbsWalletService = Inject<wallet::IUncollectedOrbWalletService>();
  wallet::IWalletsModel& _wallets = Inject<wallet::IWalletsModel>();
  wallet::IUncollectedOrbsDiamondTradeModel& _trades = Inject<wallet::IUncollectedOrbsDiamondTradeModel>();
  wallet::ITradeDiamondCommand& _confirmTrade = Inject<wallet::ITradeDiamondCommand>();
  wallet::IDiamondTradeAnalyticsModel& _tradeAnalytics = Inject<wallet::IDiamondTradeAnalyticsModel>();
};

}  // namespace qs::rewards
