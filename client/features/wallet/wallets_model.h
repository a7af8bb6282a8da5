#pragma once

#include <cstdint>
#include <utility>
#include <vector>

#include "base/event.h"
#include "base/ordered_map.h"
#include "client/features/wallet/currency_type.h"

namespace qs::wallet {

// The wallets of all currencies; the orbs have their own, and to ask for them here throws.
class IWalletsModel {
 public:
  // Coins, gems, Zarnel, diamonds, normal shards, special shards.
  using Balances = OrderedMap<CurrencyType, std::int64_t>;

  virtual ~IWalletsModel() = default;

  Event<CurrencyType, std::int64_t> DisplayBalanceChanged;
  Event<CurrencyType, std::int64_t> ServerBalanceChanged;

  // What the counters show.
  virtual const Balances& DisplayBalance() const = 0;
  std::int64_t DisplayBalance(CurrencyType currency) const { return DisplayBalance().at(currency); }
  // What the backend says.
  virtual const Balances& ServerBalance() const = 0;
  std::int64_t ServerBalance(CurrencyType currency) const { return ServerBalance().at(currency); }

  // Lets the counters show what the backend says, unless the wallet is held back; then it waits until that ends.
  virtual void SynchroniseDisplayBalance(CurrencyType currency) = 0;
  void SynchroniseDisplayBalance(const std::vector<CurrencyType>& currencies) {
    for (const CurrencyType each : currencies) SynchroniseDisplayBalance(each);
  }
  // Holds the wallet back or releases it first.
  virtual void SynchroniseDisplayBalance(CurrencyType currency, bool canSynchronise) = 0;
  void SynchroniseDisplayBalance(const std::vector<CurrencyType>& currencies, bool canSynchronise) {
    for (const CurrencyType each : currencies) SynchroniseDisplayBalance(each, canSynchronise);
  }

  // Until the next synchronisation.
  virtual void IncrementDisplayBalance(CurrencyType currency, std::int64_t amount) = 0;
  void IncrementDisplayBalances(const std::vector<std::pair<CurrencyType, std::int64_t>>& amounts) {
    for (const auto& [currency, amount] : amounts) IncrementDisplayBalance(currency, amount);
  }
};

}  // namespace qs::wallet
