/*
 * Declares the presenter of the top bar with the coins, gems and zarnel counters and the
 * uncollected rewards. Initialize connects the buttons, balances and animation targets, and
 * Dispose takes the targets away. In between, the small handlers here carry each change from a
 * model to its widget.
 */
#pragma once

#include <cstdint>

#include "client/features/starscapes/shop/starscapes_top_bar_widget_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
class IABTestModel;
}
namespace qs::effects {
class ICollectionAnimationModel;
}
namespace qs::rewards {
class ITierRewardsModel;
}
namespace qs::shop {
class IOpenShopCommands;
}
namespace qs::views {
class IQuellstarViewManager;
}
namespace qs::wallet {
class ICoinWalletModel;
class IGemWalletModel;
class IZarnelWalletModel;
}  // namespace qs::wallet

namespace qs::starscapes {

class StarscapesTopBarWidgetPresenter final : public views::BasePresenter<StarscapesTopBarWidgetView> {
 public:
  void Initialize() override;
  void Dispose() override;

 private:
  void ListenToButtons();
  void ShowBalances();
  void RegisterAnimationTargets();
  // IncrementTo takes the new total, unlike the IncrementBy used for the opening balances, which
  // takes a difference. If the counter shows 100 and the balance becomes 130, 130 is passed.
  void OnCoinsChanged(std::int64_t balance) { View().Coins->IncrementTo(balance); }
  void OnGemsChanged(std::int64_t balance) { View().Gems->IncrementTo(balance); }
  void OnZarnelChanged(std::int64_t balance) { View().Zarnel->IncrementTo(balance); }
  void OnUncollectedRewardsChanged(int count) { View().UncollectedRewards->UpdateUncollectedRewards(count); }

  app::IABTestModel& _abTests = Inject<app::IABTestModel>();
  effects::ICollectionAnimationModel& _flights = Inject<effects::ICollectionAnimationModel>();
  rewards::ITierRewardsModel& _tierRewards = Inject<rewards::ITierRewardsModel>();
  shop::IOpenShopCommands& _openShop = Inject<shop::IOpenShopCommands>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  wallet::ICoinWalletModel& _coins = Inject<wallet::ICoinWalletModel>();
  wallet::IGemWalletModel& _gems = Inject<wallet::IGemWalletModel>();
  wallet::IZarnelWalletModel& _zarnel = Inject<wallet::IZarnelWalletModel>();
  // Looked up by the view's StoredViewType, so what is shown on opening depends on the screen that
  // holds the bar.
  wallet::IStoredWalletBalanceModel& _storedBalances = Inject<wallet::IStoredWalletBalanceModel>();
};

}  // namespace qs::starscapes
