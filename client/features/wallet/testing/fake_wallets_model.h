/*
 * Keeps a server balance and a displayed balance for each currency and raises a change event when
 * a stored value differs from the one before. A test moves the server side. The displayed side
 * follows when a synchronise call finds the currency not held, or moves by itself through an
 * increment.
 */
#pragma once

#include <set>

#include "base/object.h"
#include "client/features/wallet/wallets_model.h"

namespace qs::wallet {

// Locks displayed balances as the real wallets do. The test sets the server balances.
class FakeWalletsModel final : public Object, public IWalletsModel {
 public:
  using IWalletsModel::DisplayBalance;
  using IWalletsModel::ServerBalance;
  using IWalletsModel::SynchroniseDisplayBalance;

  FakeWalletsModel() {
    using enum CurrencyType;
    // Both maps start with a zero for these currencies, so a reader of a whole map finds them
    // before the test sets anything.
    for (const auto each : {Coins, Gems, Zarnel, Diamonds, NormalShards, SpecialShards}) {
      _display[each] = _server[each] = 0;
    }
  }

  // The displayed balance does not change until it is synchronised.
  void SetServerBalance(CurrencyType currency, std::int64_t balance) {
    // The new balance is stored before the event goes out, so a listener that reads the map sees
    // it. Setting the same balance again raises nothing.
    if (std::exchange(_server[currency], balance) != balance) ServerBalanceChanged(currency, balance);
  }

  const Balances& DisplayBalance() const override { return _display; }
  const Balances& ServerBalance() const override { return _server; }
  void SynchroniseDisplayBalance(CurrencyType currency) override {
    if (!_held.contains(currency)) Show(currency, ServerBalance(currency));
  }
  void SynchroniseDisplayBalance(CurrencyType currency, bool canSynchronise) override {
    // The latest call decides: true lifts an earlier hold and shows the server balance at once,
    // false holds the currency, so the call below changes nothing.
    _held.erase(currency);
    if (!canSynchronise) _held.insert(currency);
    SynchroniseDisplayBalance(currency);
  }
  std::shared_ptr<void> Withhold(CurrencyType, std::int64_t) override { return nullptr; }
  void IncrementDisplayBalance(CurrencyType currency, std::int64_t amount) override {
    Show(currency, DisplayBalance(currency) + amount);
  }

 private:
  void Show(CurrencyType currency, std::int64_t balance) {
    if (std::exchange(_display[currency], balance) != balance) DisplayBalanceChanged(currency, balance);
  }

  Balances _display;
  Balances _server;
  std::set<CurrencyType> _held;
};

}  // namespace qs::wallet
