/*
 * Gives analytics the coin balance that the backend has reported, read afresh at each call,
 * because the displayed one can lag behind during a round.
 */
#pragma once

#include <cstdint>

#include "base/container.h"
#include "client/core/analytics/coin_balance_provider.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::wallet {

class CoinBalanceProvider final : public Object, public analytics::ICoinBalanceProvider {
 public:
  std::int64_t CoinBalance() const override { return _coins.ServerBalance().Value(); }

 private:
  ICoinWalletModel& _coins = Inject<ICoinWalletModel>();
};

}  // namespace qs::wallet
