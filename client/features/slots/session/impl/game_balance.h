/*
 * Mirrors the wallet's balance into a bindable property that the games can follow.
 */
#pragma once

#include "base/container.h"
#include "client/features/slots/player/game_balance_provider.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::slots {

// The coin wallet's server balance.
class GameBalance final : public Object, public IGameBalanceProvider {
 public:
  GameBalance() {
    // The listener is also called at once, so the property has the wallet's value as soon as the
    // object is constructed.
    Inject<wallet::ICoinWalletModel>().ServerBalance().AddListenerAndCallIt({this, &GameBalance::OnBalanceChanged});
  }

  bindings::IBindableProperty<std::int64_t>& Balance() const override { return _balance; }

 private:
  void OnBalanceChanged(std::int64_t balance) { _balance.Set(balance); }

  bindings::BindableProperty<std::int64_t> _balance;
};

}  // namespace qs::slots
