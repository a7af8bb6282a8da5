/*
 * Keeps a server and a display balance per currency in memory, so that tests can watch when
 * counters change. Synchronising copies the first to the second unless the wallet is held back,
 * and the event is raised from Show alone.
 */
#pragma once

#include <map>

#include "base/object.h"
#include "client/wallet/wallets_model.h"

namespace qs::wallet {

// Holds balances back as the real ones do. The test is the backend.
class FakeWalletsModel final : public Object, public IWalletsModel {
 public:
  // Not shown until somebody synchronises.
  void SetServerBalance(CurrencyType currency, std::int64_t balance) { _wallets[currency].ServerBalance = balance; }

  std::int64_t DisplayBalance(CurrencyType currency) const override {
    // Looks up without inserting; a currency not touched yet shows 0.
    const auto found = _wallets.find(currency);
    return found == _wallets.end() ? 0 : found->second.DisplayBalance;
  }
  void SynchroniseDisplayBalance(CurrencyType currency) override {
    Wallet& wallet = _wallets[currency];
    if (wallet.CanSynchronise) Show(currency, wallet.ServerBalance);
  }
  void SynchroniseDisplayBalance(CurrencyType currency, bool canSynchronise) override {
    _wallets[currency].CanSynchronise = canSynchronise;
    SynchroniseDisplayBalance(currency);
  }
  void IncrementDisplayBalance(CurrencyType currency, std::int64_t amount) override {
    // The server balance stays as it was. With 100 on both sides, adding 5 shows 105, and the next
    // synchronisation returns to 100.
    Show(currency, DisplayBalance(currency) + amount);
  }

 private:
  struct Wallet {
    std::int64_t ServerBalance = 0;
    std::int64_t DisplayBalance = 0;
    bool CanSynchronise = true;
  };

  void Show(CurrencyType currency, std::int64_t balance) {
    // Stores first and notifies only on a change.
    if (std::exchange(_wallets[currency].DisplayBalance, balance) != balance) DisplayBalanceChanged(currency, balance);
  }

  std::map<CurrencyType, Wallet> _wallets;
};

}  // namespace qs::wallet
