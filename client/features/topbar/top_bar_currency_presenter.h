#pragma once

#include <cstdint>

#include "client/features/topbar/top_bar_currency_view.h"
#include "client/features/wallet/stored_wallet_balance_model.h"
#include "client/gui/views/base_presenter.h"

namespace qs::effects {
class ICollectionAnimationModel;
}
namespace qs::rewards {
class ITierRewardsModel;
}
namespace qs::wallet {
class IWalletsModel;
}

namespace qs::topbar {

// Shows the player's balances on a screen's own bar. If the screen has stored them when the player left, they count up
// from there. While the bar is open, rewards fly to it.
class TopBarCurrencyPresenter : public views::BasePresenter<TopBarCurrencyView> {
 public:
  void Initialize() override;
  void Dispose() override;

 protected:
  using ViewType = wallet::StoredWalletBalanceViewType;

  // Diamonds also need the feature flag.
  explicit TopBarCurrencyPresenter(ViewType viewType, bool canShowDiamonds = true);

  void OnTransitionInFinished() override;
  virtual void OpenShop(shop::ShopTab tab) = 0;

 private:
  void ShowBalances();
  TopBarCurrencyView::Amounts SupportedCurrencies(const wallet::StoredWalletBalanceValues& values) const;
  void OnDisplayBalanceChanged(wallet::CurrencyType currency, std::int64_t balance);
  void OnViewBalanceValuesChange(ViewType viewType);
  void OnUncollectedRewardsCount(int count) { View().UpdateUncollectedRewards(count); }

  wallet::IStoredWalletBalanceModel& _storedBalances = Inject<wallet::IStoredWalletBalanceModel>();
  wallet::IWalletsModel& _wallets = Inject<wallet::IWalletsModel>();
  effects::ICollectionAnimationModel& _animations = Inject<effects::ICollectionAnimationModel>();
  rewards::ITierRewardsModel& _tierRewards = Inject<rewards::ITierRewardsModel>();
  const ViewType _viewType;
  const bool _showsDiamonds;
};

}  // namespace qs::topbar
