/*
 * Holds the shared work of the one-currency bars in a base class, while the derived classes supply
 * the currency, the matching stored balance and, for coins, an extra step on disposal.
 */
#pragma once

#include "client/features/topbar/single_currency_topbar_view.h"
#include "client/features/wallet/currency_type.h"
#include "client/features/wallet/stored_wallet_balance_model.h"
#include "client/gui/views/base_presenter.h"

namespace qs::effects {
class ICollectionAnimationModel;
}
namespace qs::wallet {
class IWalletsModel;
}

namespace qs::topbar {

// Starts at the balance from before the rewards were granted, and replaces the main bar as their animation target.
class SingleCurrencyTopbarPresenter : public views::BasePresenter<ISingleCurrencyTopbarView> {
 public:
  void Initialize() override;
  void Dispose() override;

 protected:
  using StoredBalance = std::int64_t wallet::StoredWalletBalanceValues::*;
  // Both arguments must name the same currency: one filters the balance events, the other picks
  // the starting value.
  SingleCurrencyTopbarPresenter(wallet::CurrencyType currency, StoredBalance storedBalance)
      : _currency(currency), _storedBalance(storedBalance) {}

  // Protected because CoinsTopbarPresenter uses it after the base's Dispose has run.
  effects::ICollectionAnimationModel& _collectionAnimationModel = Inject<effects::ICollectionAnimationModel>();

 private:
  void OnDisplayBalanceChanged(wallet::CurrencyType currency, std::int64_t balance);

  const wallet::CurrencyType _currency;
  // Points to a member of StoredWalletBalanceValues, not to a value, so it can be set before a
  // balance is read.
  const StoredBalance _storedBalance;
  wallet::IWalletsModel& _walletsModel = Inject<wallet::IWalletsModel>();
  wallet::IStoredWalletBalanceModel& _storedWalletBalances = Inject<wallet::IStoredWalletBalanceModel>();
};

class CoinsTopbarPresenter final : public SingleCurrencyTopbarPresenter {
 public:
  CoinsTopbarPresenter()
      : SingleCurrencyTopbarPresenter(wallet::CurrencyType::Coins, &wallet::StoredWalletBalanceValues::Coins) {}

  // Notifies the main bar that it is the target for coins again.
  void Dispose() override;
};

// Keeps the base's Dispose, so the removal of its target is not announced.
class DiamondsTopbarPresenter final : public SingleCurrencyTopbarPresenter {
 public:
  DiamondsTopbarPresenter()
      : SingleCurrencyTopbarPresenter(wallet::CurrencyType::Diamonds, &wallet::StoredWalletBalanceValues::Diamonds) {}
};

}  // namespace qs::topbar
