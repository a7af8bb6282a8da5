#pragma once

#include "client/core/app/feature_flags.h"
#include "client/core/app/feature_flags_model.h"
#include "client/features/rewards/popups/ui/uncollected_orbs_top_bar_currency_view.h"
#include "client/features/wallet/stored_wallet_balance_model.h"
#include "client/gui/views/base_presenter.h"

namespace qs::effects {
class ICollectionAnimationModel;
}
namespace qs::seasons {
class IOpenSeasonsViewCommand;
}
namespace qs::shop {
class IOpenShopCommands;
}
namespace qs::wallet {
class IWalletsModel;
}

namespace qs::rewards {

class ITierRewardsModel;

// When the player returns from opening orbs, counts up from the balances of before. While the bar is open, rewards fly
// to it.
class UncollectedOrbsTopBarCurrencyPresenter final : public views::BasePresenter<UncollectedOrbsTopBarCurrencyView> {
 public:
  void Initialize() override;
  void Dispose() override;

 protected:
  void OnTransitionInFinished() override;

 private:
  using ViewType = wallet::StoredWalletBalanceViewType;

  void ShowBalances();
  topbar::TopBarCurrencyView::Amounts SupportedCurrencies(const wallet::StoredWalletBalanceValues& values) const;
  void OnOpenShopTab(shop::ShopTab tab);
  void OnOpenRewardsView();
  void OnDisplayBalanceChanged(wallet::CurrencyType currency, std::int64_t balance);
  void OnViewBalanceValuesChange(ViewType view);
  void OnUncollectedRewardsCount(int count) { View().UpdateUncollectedRewards(count); }

  wallet::IStoredWalletBalanceModel& _storedBalances = Inject<wallet::IStoredWalletBalanceModel>();
  wallet::IWalletsModel& _wallets = Inject<wallet::IWalletsModel>();
  effects::ICollectionAnimationModel& _animations = Inject<effects::ICollectionAnimationModel>();
  ITierRewardsModel& _tierRewards = Inject<ITierRewardsModel>();
  seasons::IOpenSeasonsViewCommand& _openSeasons = Inject<seasons::IOpenSeasonsViewCommand>();
  shop::IOpenShopCommands& _openShop = Inject<shop::IOpenShopCommands>();
  const bool _showsDiamonds = Inject<app::IFeatureFlagsModel>().IsFeatureEnabled(app::FeatureFlags::ShowDiamonds);
};

}  // namespace qs::rewards
