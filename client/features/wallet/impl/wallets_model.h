/*
 * Declares the model that keeps a list of wallets by currency and a copy of their balances, from
 * which the two getters answer without asking a wallet.
 */
#pragma once

#include <vector>

#include "client/core/wiring/model.h"
#include "client/features/wallet/wallets_model.h"

namespace qs::wallet {

class IWalletModel;

class WalletsModel final : public Model, public IWalletsModel {
 public:
  WalletsModel();

  void Initialize() override;

  const Balances& DisplayBalance() const override { return _displayBalance; }
  const Balances& ServerBalance() const override { return _serverBalance; }

  void SynchroniseDisplayBalance(CurrencyType currency) override;
  void SynchroniseDisplayBalance(CurrencyType currency, bool canSynchronise) override;
  void IncrementDisplayBalance(CurrencyType currency, std::int64_t amount) override;
  std::shared_ptr<void> Withhold(CurrencyType currency, std::int64_t amount) override;

 private:
  struct Member {
    CurrencyType Currency;
    // Held by reference and not owned, so the wallet has to outlive this model.
    IWalletModel& Wallet;
  };

  void Add(CurrencyType currency, IWalletModel& wallet);
  // Searches the list in order and throws KeyNotFoundException if no member has the currency.
  IWalletModel& WalletOf(CurrencyType currency) const;

  std::vector<Member> _members;
  Balances _displayBalance;
  Balances _serverBalance;
};

}  // namespace qs::wallet
