/*
 * Connects the top bar to the shop and to the two shard wallets. Initialize puts the current
 * display balances into the counters and then listens for changes, which reach the counters
 * through IncrementTo. Once the opening transition has finished, the display balances are
 * synchronized, and the change arrives through the same listeners.
 */
#pragma once

#include <cstdint>

#include "client/features/shop/open_shop_commands.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/views/base_presenter.h"

namespace qs::charms {

// The logic of a CharmsTopBarView. The counters follow the backend's balances when the screen has opened.
template <class TView>
class CharmsTopBarPresenter : public views::BasePresenter<TView> {
 public:
  void Initialize() override {
    TView& view = this->View();
    // Both buy buttons lead to the same handler, so an override of OnShardsBuyClicked can't tell
    // which shards were asked for.
    view.BuyNormalShardsButton->Clicked += {this, &CharmsTopBarPresenter::OnShardsBuyClicked};
    view.BuySpecialShardsButton->Clicked += {this, &CharmsTopBarPresenter::OnShardsBuyClicked};
    view.InfoButton->Clicked += {this, &CharmsTopBarPresenter::OnInfoButtonClicked};
    // The counters start from the display balance and not the backend's. If it says 100 and the
    // backend 150, the bar opens with 100 and counts to 150 after the transition.
    view.NormalShardsAmount->InitializeWithFormat(_normalShards.DisplayBalance().Value());
    view.SpecialShardsAmount->InitializeWithFormat(_specialShards.DisplayBalance().Value());
    _normalShards.DisplayBalance().OnChange += {this, &CharmsTopBarPresenter::ShowNormalShards};
    _specialShards.DisplayBalance().OnChange += {this, &CharmsTopBarPresenter::ShowSpecialShards};
  }

 protected:
  void OnTransitionInFinished() override {
    // An override in a derived presenter must call this one, or the counters stay at the old
    // display balances.
    views::BasePresenter<TView>::OnTransitionInFinished();
    _normalShards.SynchronizeDisplayBalance();
    _specialShards.SynchronizeDisplayBalance();
  }
  virtual void OnShardsBuyClicked() { _shop.OpenFromCharms(false); }
  virtual void OnInfoButtonClicked() {}

  shop::IOpenShopCommands& _shop = Inject<shop::IOpenShopCommands>();

 private:
  // The amount is the new total and not the difference.
  void ShowNormalShards(std::int64_t amount) { this->View().NormalShardsAmount->IncrementTo(amount); }
  void ShowSpecialShards(std::int64_t amount) { this->View().SpecialShardsAmount->IncrementTo(amount); }

  wallet::INormalShardsWalletModel& _normalShards = Inject<wallet::INormalShardsWalletModel>();
  wallet::ISpecialShardsWalletModel& _specialShards = Inject<wallet::ISpecialShardsWalletModel>();
};

}  // namespace qs::charms
